// Edits the rewards for one range of ranks.

import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { EventArtImage } from '@/features/campaigns/event-art-image';
import { AppAlert } from '@/lib/alert';
import { digitsOnly } from '@/lib/digits';
import { queryClient } from '@/lib/query-client';
import type { AdminEventAssets } from '@/shared/wire/admin-content';
import type { CampaignReward } from '@/shared/wire/campaign';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { DEFAULT_REWARD_DAYS, MAX_THEMES, withFrame, withThemeToggled } from './event-form';
import { FramePicker, ThemePicker } from './event-pickers';
import { Toggle } from './toggle';

export const EVENT_ASSETS_KEY = ['admin-event-assets'];

/** Numbers with more than fifteen digits are no longer exact. */
const wholeIn = (text: string) => Number(digitsOnly(text, 15));

interface TierEditorProps {
  tier: CampaignReward;
  assets: AdminEventAssets;
  locked: boolean;
  onChange: (tier: CampaignReward) => void;
}

export function TierEditor({ tier, assets, locked, onChange }: TierEditorProps) {
  const [picker, setPicker] = useState<'frame' | 'theme' | null>(null);
  const { fromRank, toRank, goldCoins, frameKey, frameDays = null, themeKeys = [], themeDays = null } = tier;
  const frame = assets.frames.find(({ key }) => key === frameKey);
  const themes = themeKeys.map(
    (key) => assets.themes.find((theme) => theme.key === key) ?? { key, name: key },
  );
  const toggleTheme = (key: string) => {
    const next = withThemeToggled(tier, key);
    if (next) onChange(next);
    else AppAlert.alert('Limit', `At most ${MAX_THEMES} themes per tier.`);
  };
  return (
    <View style={[styles.card, locked && styles.locked]}>
      <View style={styles.line}>
        <Text style={styles.heading}>
          {fromRank === toRank ? `Rank ${fromRank}` : `Ranks ${fromRank}-${toRank}`}
        </Text>
        <Text style={styles.label}>Gold</Text>
        <TextInput
          accessibilityLabel={`Gold for rank ${fromRank}`}
          value={goldCoins ? String(goldCoins) : ''}
          placeholder="0"
          placeholderTextColor="#7c7399"
          keyboardType="number-pad"
          editable={!locked}
          onChangeText={(text) => onChange({ ...tier, goldCoins: wholeIn(text) })}
          style={[styles.input, styles.gold]}
        />
      </View>
      <Prize
        icon="person-circle"
        preview={frame?.previewUrl}
        text={frameKey ? (frame?.name ?? frameKey) : 'Frame: none (tap to choose)'}
        onPress={() => setPicker('frame')}
      />
      {!!frameKey && (
        <DaysField
          label="Frame days"
          days={frameDays}
          onChange={(next) => onChange({ ...tier, frameDays: next })}
        />
      )}
      <Prize
        icon="image"
        preview={themes[0] && 'previewUrl' in themes[0] ? themes[0].previewUrl : null}
        text={themes.map(({ name }) => name).join(', ') || 'Room theme: none (tap to choose / upload)'}
        onPress={() => setPicker('theme')}
      />
      {themeKeys.length > 0 && (
        <DaysField
          label="Theme days"
          days={themeDays}
          onChange={(next) => onChange({ ...tier, themeDays: next })}
        />
      )}
      {picker === 'frame' && (
        <FramePicker
          assets={assets}
          onPick={(key) => {
            onChange(withFrame(tier, key));
            setPicker(null);
          }}
          onClose={() => setPicker(null)}
        />
      )}
      {picker === 'theme' && (
        <ThemePicker
          assets={assets}
          selected={themeKeys}
          onToggle={toggleTheme}
          onUploaded={() => void queryClient.invalidateQueries({ queryKey: EVENT_ASSETS_KEY })}
          onClose={() => setPicker(null)}
        />
      )}
    </View>
  );
}

interface PrizeProps {
  icon: IconName;
  preview?: string | null;
  text: string;
  onPress: () => void;
}

const Prize = ({ icon, preview, text, onPress }: PrizeProps) => (
  <Pressable onPress={onPress} style={styles.prize}>
    <View style={styles.thumb}>
      {preview ? (
        <EventArtImage source={{ uri: preview }} contentFit="contain" style={StyleSheet.absoluteFill} />
      ) : (
        <Icon name={icon} size={19} color={colors.text.faint} />
      )}
    </View>
    <Text numberOfLines={2} style={styles.prizeText}>
      {text}
    </Text>
    <Icon name="chevron-forward" size={15} color={colors.text.faint} />
  </Pressable>
);

interface DaysFieldProps {
  label: string;
  /** Null means forever. */
  days: number | null;
  onChange: (days: number | null) => void;
}

export const DaysField = ({ label, days, onChange }: DaysFieldProps) => (
  <View style={styles.line}>
    <Text style={[styles.label, styles.grow]}>{label}</Text>
    <TextInput
      accessibilityLabel={label}
      value={days === null ? '' : String(days)}
      placeholder={days === null ? '∞' : 'days'}
      placeholderTextColor="#7c7399"
      keyboardType="number-pad"
      editable={days !== null}
      onChangeText={(text) => onChange(wholeIn(text))}
      style={[styles.input, styles.days, days === null && styles.locked]}
    />
    <Text style={styles.label}>Permanent</Text>
    <Toggle
      label={`${label}: permanent`}
      value={days === null}
      onChange={(isPermanent) => onChange(isPermanent ? null : DEFAULT_REWARD_DAYS)}
    />
  </View>
);

const styles = StyleSheet.create({
  card: {
    gap: 8,
    padding: 11,
    borderRadius: 15,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.08)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  locked: { opacity: 0.5 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 9 },
  heading: { flex: 1, color: hues.gold[500], fontSize: 14.5, lineHeight: 20, fontWeight: '800' },
  label: { color: hues.lilac[400], fontSize: 12.5, lineHeight: 17, fontWeight: '700' },
  grow: { flex: 1 },
  input: {
    minHeight: 40,
    paddingHorizontal: 11,
    borderRadius: 11,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.14)',
    backgroundColor: 'rgba(8, 4, 20, 0.6)',
    color: hues.white,
    fontSize: 14,
    textAlign: 'right',
  },
  gold: { width: 132 },
  days: { width: 66 },
  prize: { flexDirection: 'row', alignItems: 'center', gap: 9, minHeight: 44 },
  thumb: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 11,
    overflow: 'hidden',
    backgroundColor: 'rgba(8, 4, 20, 0.5)',
  },
  prizeText: { flex: 1, color: '#e9e2fa', fontSize: 13, lineHeight: 18 },
});
