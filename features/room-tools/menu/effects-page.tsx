/*
 * Shows a switch for each row of a fixed table and reads and writes the values through the effects
 * store, so the page holds no state of its own.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { type EffectsPrefs, useEffectsPrefs } from '@/features/effects/effects.store';
import type { IconName } from '@/ui/icon';
import { SwitchCard } from './switch-card';

/**
 * Each text is a translation key, and the same key with "Hint" added gives the explanation, so a
 * new row needs both: "giftSounds" goes with "giftSoundsHint". The type of pref only admits names
 * of stored preferences.
 */
const ROWS: { pref: keyof EffectsPrefs; text: string; icon: IconName }[] = [
  { pref: 'giftEffects', text: 'giftVisualEffects', icon: 'gift' },
  { pref: 'vehicleEffects', text: 'vehicleVisualEffects', icon: 'car-sport' },
  { pref: 'rocketEffects', text: 'rocketBlastAnimation', icon: 'rocket' },
  { pref: 'giftSounds', text: 'giftSounds', icon: 'volume-high' },
];

export function EffectsPage() {
  const { t } = useTranslation('rooms');
  const prefs = useEffectsPrefs();
  return (
    <View style={styles.rows}>
      {ROWS.map(({ pref, text, icon }) => (
        <SwitchCard
          key={pref}
          icon={icon}
          title={t(text)}
          hint={t(`${text}Hint`)}
          value={prefs[pref]}
          onChange={(isOn) => prefs.setPref(pref, isOn)}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ rows: { gap: 10 } });
