/*
 * Offers the built-in profile pictures in two rows by gender and hands the chosen key to the
 * caller. A tap on a tile changes only the local selection; nothing is applied until the gold
 * button calls onSelect. Tiles report pictures that fail to load, and the dialog keeps those keys
 * so that such a tile can't be picked and such a selection can't be applied. The dialog closes
 * after onSelect succeeds and stays open if it throws.
 */
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import {
  DEFAULT_AVATAR_ASSETS,
  type DefaultAvatarKey,
  defaultAvatarUrl,
} from '@/ui/identity/default-avatars';
import { Pressable } from '@/ui/pressable';
import { fs } from '@/ui/scale';
import { CenterModal } from '@/ui/sheets/center-modal';
import { Text } from '@/ui/text';
import { colors, fonts, gradients, tint, ZefaTokens as zefa } from '@/ui/theme';

export { DEFAULT_AVATAR_ASSETS } from '@/ui/identity/default-avatars';

/**
 * The row follows from the key's prefix: "avatar-f3" becomes female, and a key that doesn't start
 * with "avatar-f" becomes male. The const assertions keep the two words as literal types, to match
 * those in ROWS.
 */
const entry = (key: DefaultAvatarKey, label: string) => ({
  key,
  gender: key.startsWith('avatar-f') ? ('female' as const) : ('male' as const),
  label,
  url: defaultAvatarUrl(key),
});

/**
 * The order here is the order within each row. Four tiles of 68 take 272 of a row's width, and the
 * rest is spread between them.
 */
export const DEFAULT_AVATARS = [
  entry('avatar-f1', 'Anjali'),
  entry('avatar-f2', 'Tara'),
  entry('avatar-f3', 'Riya'),
  entry('avatar-f4', 'Noor'),
  entry('avatar-m1', 'Arjun'),
  entry('avatar-m2', 'Harpreet'),
  entry('avatar-m3', 'Rohan'),
  entry('avatar-m4', 'Dev'),
];

/**
 * Each gender does triple duty as the filter for the row, the icon's name and the translation key,
 * so a new value must work as all three.
 */
const ROWS = [
  { gender: 'female', color: '#ff6fb5' },
  { gender: 'male', color: '#5aa9ff' },
] as const;

interface DefaultAvatarPickerModalProps {
  visible: boolean;
  onClose: () => void;
  /** The dialog closes once the returned promise has resolved. */
  onSelect: (key: DefaultAvatarKey) => unknown;
  /**
   * Sets the first selection. Without it, the first picture of the female row starts out selected.
   */
  currentKey?: DefaultAvatarKey | null;
}

/** The eight built-in profile pictures. */
export function DefaultAvatarPickerModal({
  visible,
  onSelect,
  currentKey,
  ...props
}: DefaultAvatarPickerModalProps) {
  const close = useCloseIfMounted(props.onClose);
  const { t } = useTranslation('profile');
  // The initial value is read on mount only. A later change of currentKey doesn't move the
  // selection, and hiding the dialog through visible doesn't reset it while the component stays
  // mounted.
  const [selected, setSelected] = useState(currentKey ?? 'avatar-f1');
  // Keys are added but not removed, so a failed picture stays unavailable until the component
  // unmounts.
  const [failed, setFailed] = useState<readonly DefaultAvatarKey[]>([]);
  const [isApplying, setApplying] = useState(false);
  // The selected picture can fail too, as the initial one may before any tap. The gold button is
  // then disabled and says so until another tile is picked.
  const isUnavailable = failed.includes(selected);

  // The await accepts a plain return value as well as a promise, so a synchronous onSelect also
  // closes the dialog. An exception, whether thrown at once or by the promise, skips close.
  const apply = async () => {
    setApplying(true);
    try {
      await onSelect(selected);
      close();
    } catch {
      // The caller shows the error. The dialog stays open.
    }
    // Reached after success and failure alike, because the catch swallows the error. Without it, a
    // failed attempt would leave the button disabled and the user couldn't try again.
    setApplying(false);
  };

  // Failures are added with an updater function, since several pictures can fail before the next
  // render and each must build on the latest list. Cancel and the cross stay active while a choice
  // is being applied; only the gold button is locked.
  return (
    <CenterModal visible={visible} onClose={close}>
      <LinearGradient colors={gradients.sheet} style={styles.card}>
        <View style={styles.head}>
          <Text accessibilityRole="header" style={styles.title}>
            {t('chooseDefaultAvatar')}
          </Text>
          <Pressable accessibilityLabel={t('common:close')} hitSlop={12} onPress={close}>
            <Icon name="close" size={22} color={zefa.colors.textSecondary} />
          </Pressable>
        </View>
        {ROWS.map(({ gender, color }) => (
          <View key={gender} style={styles.section}>
            <View style={styles.sectionHead}>
              <Icon name={gender} size={16} color={color} />
              <Text style={styles.sectionName}>{t(gender)}</Text>
            </View>
            <View style={styles.row}>
              {DEFAULT_AVATARS.filter((avatar) => avatar.gender === gender).map(({ key, label }) => (
                <Tile
                  key={key}
                  avatarKey={key}
                  label={label}
                  color={color}
                  isSelected={key === selected}
                  isUnavailable={failed.includes(key)}
                  onPress={() => setSelected(key)}
                  onFail={() => setFailed((keys) => [...keys, key])}
                />
              ))}
            </View>
          </View>
        ))}
        <View style={styles.actions}>
          <Pressable onPress={close} style={styles.cancel}>
            <Text style={styles.cancelText}>{t('common:cancel')}</Text>
          </Pressable>
          <ZefaGoldButton
            title={isApplying ? '...' : isUnavailable ? t('avatarUnavailable') : t('apply')}
            disabled={isApplying || isUnavailable}
            onPress={apply}
            style={styles.apply}
          />
        </View>
      </LinearGradient>
    </CenterModal>
  );
}

interface TileProps {
  avatarKey: DefaultAvatarKey;
  label: string;
  color: string;
  isSelected: boolean;
  /**
   * Takes precedence over isSelected in the corner: the tile shows the badge instead of the check
   * mark.
   */
  isUnavailable: boolean;
  onPress: () => void;
  onFail: () => void;
}

/**
 * The silhouette lies beneath the picture, so it fills the circle while the picture loads and
 * remains after a failure. An unavailable tile no longer renders its Image, so onFail isn't called
 * again for it.
 */
function Tile({ avatarKey, label, color, isSelected, isUnavailable, onPress, onFail }: TileProps) {
  const { t } = useTranslation('profile');
  return (
    <Pressable
      accessibilityLabel={`${label} avatar${isUnavailable ? ' (unavailable)' : ''}`}
      accessibilityState={{ selected: isSelected, disabled: isUnavailable }}
      disabled={isUnavailable}
      onPress={onPress}
      disabledOpacity={0.45}
      style={styles.tile}
    >
      <View style={[styles.circle, isSelected && styles.selectedCircle]}>
        <View style={[StyleSheet.absoluteFill, styles.silhouette]}>
          <Icon name="person" size={30} color={color} />
        </View>
        {!isUnavailable && (
          <Image source={DEFAULT_AVATAR_ASSETS[avatarKey]} onError={onFail} style={styles.picture} />
        )}
      </View>
      {isUnavailable ? (
        <Text numberOfLines={1} style={styles.badge}>
          {t('avatarUnavailable')}
        </Text>
      ) : (
        isSelected && (
          <View style={styles.check}>
            <Icon name="checkmark" size={12} color={colors.onGold} />
          </View>
        )
      )}
      <Text numberOfLines={1} style={[styles.label, isSelected && styles.selectedLabel]}>
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * The picture's diameter. The circle around it is SIZE + 8 = 62, because a border of 2 and a
 * padding of 2 on each side take up 8 and leave exactly 54.
 */
const SIZE = 54;

/**
 * The check mark and the badge are positioned against the tile, not the circle. The badge starts
 * at 42 and is 14 high, so it ends at 56, within the lower part of the 62-high circle and clear of
 * the label.
 */
const styles = StyleSheet.create({
  card: {
    width: '100%',
    gap: 14,
    padding: 18,
    borderRadius: 24,
    borderWidth: 1.5,
    borderColor: zefa.colors.borderGold,
  },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  title: {
    flex: 1,
    fontFamily: fonts.displayBold,
    fontSize: fs(18),
    lineHeight: 26,
    color: colors.text.bright,
  },
  section: { gap: 8 },
  sectionHead: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  sectionName: { fontSize: 13, fontWeight: '700', color: zefa.colors.textSecondary },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  tile: { width: 68, alignItems: 'center', gap: 4 },
  circle: {
    width: SIZE + 8,
    height: SIZE + 8,
    padding: 2,
    borderRadius: 99,
    borderWidth: 2,
    borderColor: colors.border.plain,
  },
  selectedCircle: { borderColor: colors.accent.gold, boxShadow: `0 0 14px ${tint(colors.accent.gold, 0.5)}` },
  silhouette: { alignItems: 'center', justifyContent: 'center' },
  picture: { width: SIZE, height: SIZE, borderRadius: SIZE / 2 },
  check: {
    position: 'absolute',
    top: 0,
    right: 2,
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: colors.accent.gold,
  },
  badge: {
    position: 'absolute',
    top: 42,
    paddingHorizontal: 4,
    borderRadius: 6,
    fontSize: 9,
    lineHeight: 14,
    fontWeight: '800',
    color: colors.text.bright,
    backgroundColor: colors.status.dangerDeep,
    overflow: 'hidden',
  },
  label: { fontSize: 12, lineHeight: 17, color: zefa.colors.textSecondary },
  selectedLabel: { fontWeight: '700', color: zefa.colors.goldLight },
  actions: { flexDirection: 'row', gap: 12, marginTop: 4 },
  cancel: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 46,
    borderRadius: 23,
    borderWidth: 1,
    borderColor: zefa.colors.borderGlass,
  },
  cancelText: { fontSize: 15, fontWeight: '700', color: zefa.colors.textSecondary },
  apply: { flex: 1 },
});
