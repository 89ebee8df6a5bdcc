// Editors for title, name colour and frame. Each is saved separately.

import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { setCustomFrame, setCustomTitle, setNameColor } from '@/features/users/api';
import { AppAlert } from '@/lib/alert';
import type { UserIdentity } from '@/shared/wire/identity';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { CUSTOM_FRAME_DISPLAY_SCALE, CUSTOM_FRAMES } from '@/ui/identity/custom-frames';
import { CustomTitle, isReservedTitle } from '@/ui/identity/custom-title';
import { FRAME_OVERLAP } from '@/ui/identity/frame-geometry';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { cutTo, type Gates, type savedIdentity } from './gates';
import { Chip, Chips, Editor, Field, Heading } from './parts';
import { EFFECTS, FRAMES, MAX_PLAQUE_LETTERS, NAME_COLOR_PRESETS, TITLE_GRADIENT_PRESETS } from './presets';
import { useSaving } from './use-saving';

export interface EditorsProps {
  user: Partial<UserIdentity>;
  gates: Gates;
  /** The saved values. */
  saved: ReturnType<typeof savedIdentity>;
  onSaved: () => void;
}

const nameOf = ({ displayName, username }: Partial<UserIdentity>) => displayName || username || '';

const Face = ({ user, color = hues.white }: { user: Partial<UserIdentity>; color?: string }) => (
  <View style={styles.face}>
    <Avatar uri={user.avatarUrl} label={nameOf(user)} size={74} />
    <Text numberOfLines={1} style={[styles.name, { color }]}>
      {nameOf(user)}
    </Text>
  </View>
);

export function TitleEditor({ user, gates, saved, onSaved }: EditorsProps) {
  const { t } = useTranslation('profile');
  const [title, setTitle] = useState(saved.title);
  const { busy, save } = useSaving(onSaved);
  const { color1, color2, effect } = title;
  const text = title.text.trim();

  const press = () => {
    if (!text) return AppAlert.alert('Title Required', 'Please enter a custom title.');
    if (isReservedTitle(text))
      return AppAlert.alert('Title Reserved', 'It looks like the badge of an official or a merchant.');
    save({
      send: () => setCustomTitle({ text, color1, color2, effect }),
      successText: 'Your custom title has been updated.',
      failed: t('couldNotSaveTitle'),
      failureMessage: t('checkRequirements'),
    });
  };

  return (
    <Editor
      preview={
        <>
          <CustomTitle
            customTitle={{ ...title, text: text || 'Crown Prince' }}
            size="md"
            style={!text && styles.example}
          />
          <Face user={user} />
        </>
      }
    >
      <Field
        label="Custom Title Text"
        value={title.text}
        maxLength={gates.maxTitleLetters}
        placeholder="Enter your personalized title..."
        onChange={(typed) => setTitle({ ...title, text: cutTo(typed, gates.maxTitleLetters) })}
      />
      <Heading text="Gradient Presets" />
      <Chips>
        {TITLE_GRADIENT_PRESETS.map(([name, one, other]) => (
          <Chip
            key={name}
            label={name}
            isChosen={color1 === one && color2 === other}
            onPress={() => setTitle({ ...title, color1: one, color2: other })}
          >
            <View style={[styles.dot, gradient(diagonal([one, other]))]} />
          </Chip>
        ))}
      </Chips>
      <Heading text="Illumination Effect" />
      <Chips>
        {EFFECTS.map(([label, value]) => {
          const isLocked = !gates.effects.includes(value);
          return (
            <Chip
              key={value}
              label={isLocked ? `${label} 🔒` : label}
              isChosen={effect === value}
              isLocked={isLocked}
              onPress={() => setTitle({ ...title, effect: value })}
            />
          );
        })}
      </Chips>
      <ZefaGoldButton title={t('saveTitle')} loading={busy} onPress={press} />
    </Editor>
  );
}

export function NameColorEditor({ user, gates, saved, onSaved }: EditorsProps) {
  const [color, setColor] = useState(saved.nameColor);
  const { busy, save } = useSaving(onSaved);
  const isUnlocked = gates.hasNameColor;
  return (
    <Editor preview={<Face user={user} color={color || undefined} />}>
      <Heading text="Name Styling Palette" note={isUnlocked ? undefined : 'VIP 3 / SVIP 3+'} />
      <Chips>
        {NAME_COLOR_PRESETS.map(([name, value]) => (
          <Chip
            key={name}
            label={name}
            accessibilityLabel={`Name color ${name}`}
            isChosen={color === value}
            isLocked={!isUnlocked}
            onPress={() => setColor(value)}
          >
            <View style={[styles.dot, value ? { backgroundColor: value } : styles.noColor]} />
          </Chip>
        ))}
      </Chips>
      <Text style={styles.hint}>
        Your nickname appears in this color in voice room seats, member lists, and profiles.
      </Text>
      <ZefaGoldButton
        title="Save Name Color"
        loading={busy}
        disabled={!isUnlocked}
        onPress={() =>
          save({
            send: () => setNameColor(color || null),
            successText: color ? 'Your name color has been updated.' : 'Your name color was reset.',
            failed: 'Could not save name color',
            failureMessage: 'Please check requirements.',
          })
        }
      />
    </Editor>
  );
}

const FACE = 96;

/** Margins above and below the face, so that the whole frame is visible. */
function marginsFor(frameId: string) {
  const frame = CUSTOM_FRAMES[frameId];
  if (!frame) return { marginTop: 8, marginBottom: 8 };
  const scale = ((FACE * FRAME_OVERLAP) / frame.holeD) * CUSTOM_FRAME_DISPLAY_SCALE;
  const marginFor = (reach: number) => Math.max(8, Math.ceil(reach * scale - FACE / 2) + 4);
  return { marginTop: marginFor(frame.holeCy), marginBottom: marginFor(frame.height - frame.holeCy) };
}

export function FrameEditor({ user, gates, saved, onSaved }: EditorsProps) {
  const { t } = useTranslation('profile');
  const [frame, setFrame] = useState(saved.frame);
  const { busy, save } = useSaving(onSaved);
  const { frameId } = frame;
  const { unlockedFrames, vipTier, svipTier } = gates;
  const text = frame.text.trim();
  const isUnlocked = unlockedFrames.includes(frameId);
  const required = `Requires ${FRAMES.find(({ id }) => id === frameId)?.track ?? FRAMES[1].track}`;
  return (
    <Editor
      preview={
        <View style={marginsFor(frameId)}>
          <Avatar
            uri={user.avatarUrl}
            label={nameOf(user)}
            size={FACE}
            frame={`custom:${frameId}`}
            customFrame={{ frameId, text: text || nameOf(user) }}
            animated
            priority
          />
        </View>
      }
    >
      {unlockedFrames.length === 0 && (
        <Text style={styles.notice}>
          {`🔒 Custom frame requires VIP 3+ or SVIP 5+. Your tier: VIP ${vipTier}, SVIP ${Math.max(0, svipTier)}.`}
        </Text>
      )}
      <Heading text={t('selectFrame')} />
      {FRAMES.map(({ id, name, track }) => {
        const isFrameUnlocked = unlockedFrames.includes(id);
        return (
          <Pressable
            key={id}
            accessibilityRole="radio"
            accessibilityState={{ checked: id === frameId }}
            // Locked frames can be previewed, too.
            onPress={() => setFrame({ ...frame, frameId: id })}
            style={[styles.frame, id === frameId && styles.chosen, !isFrameUnlocked && styles.closed]}
          >
            <View style={styles.frameTexts}>
              <Text style={styles.frameName}>{t(name)}</Text>
              <Text style={styles.hint}>{track}</Text>
            </View>
            {!isFrameUnlocked && <Text style={styles.lock}>{`🔒 Requires ${track}`}</Text>}
            {isFrameUnlocked && id === frameId && (
              <Icon name="checkmark" size={20} color={colors.accent.gold} />
            )}
          </Pressable>
        );
      })}
      <Field
        label="Plaque Inscription"
        value={frame.text}
        maxLength={MAX_PLAQUE_LETTERS}
        placeholder={nameOf(user) || 'Your Name'}
        onChange={(typed) => setFrame({ ...frame, text: cutTo(typed, MAX_PLAQUE_LETTERS) })}
      />
      <ZefaGoldButton
        title={isUnlocked ? 'Save Frame' : required}
        loading={busy}
        disabled={!isUnlocked}
        onPress={() =>
          save({
            send: () => setCustomFrame({ frameId, text }),
            successText: 'Your custom frame has been updated.',
            failed: 'Could not save frame',
            failureMessage: 'Please check requirements.',
          })
        }
      />
    </Editor>
  );
}

const styles = StyleSheet.create({
  face: { alignItems: 'center', gap: 6 },
  name: { maxWidth: 240, fontSize: 17, lineHeight: 24, fontWeight: '800' },
  example: { opacity: 0.65 },
  dot: { width: 16, height: 16, borderRadius: 8 },
  noColor: { borderWidth: 2, borderColor: hues.white },
  hint: { fontSize: 12, lineHeight: 17, color: hues.lilac[600] },
  notice: {
    padding: 12,
    borderRadius: 14,
    fontSize: 13,
    lineHeight: 19,
    color: hues.gold[300],
    backgroundColor: 'rgba(255, 190, 60, 0.12)',
  },
  frame: {
    minHeight: 54,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 16,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  chosen: { borderColor: colors.accent.gold, backgroundColor: 'rgba(255, 200, 77, 0.13)' },
  closed: { opacity: 0.6 },
  frameTexts: { flex: 1 },
  frameName: { fontSize: 14, fontWeight: '800', color: hues.white },
  lock: { fontSize: 11, fontWeight: '700', color: '#ffb86b' },
});
