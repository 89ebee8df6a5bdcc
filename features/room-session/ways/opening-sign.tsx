/*
 * Shows a spinner with a short text over the screen while the count of rooms being opened is above
 * zero. The outer component reads the shared count and mounts the inner one, which owns the timer,
 * so each new wait starts with a fresh delay.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { useOpenings } from './opening';

/** The sign appears only after this time, because on a fast network the new room opens sooner. */
const QUICK_MS = 250;

/** Shows that another room is being opened. */
export function OpeningSign() {
  // Selects a boolean instead of the count, so a second opening, from 1 to 2, causes no new render
  // and doesn't restart the delay.
  const isOpening = useOpenings(({ count }) => count > 0);
  return isOpening && <Sign />;
}

function Sign() {
  const { t } = useTranslation('rooms');
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), QUICK_MS);
    // If the opening ends after 100 ms, the sign unmounts and the timer is cancelled before
    // anything has been shown.
    return () => clearTimeout(timer);
  }, []);
  return (
    isLate && (
      <View accessibilityLiveRegion="polite" style={styles.place}>
        <View style={styles.pill}>
          <ActivityIndicator size="small" color={colors.accent.gold} />
          <Text numberOfLines={1} style={styles.text}>
            {t('openingRoom')}
          </Text>
        </View>
      </View>
    )
  );
}

const styles = StyleSheet.create({
  place: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    zIndex: 1000,
    pointerEvents: 'none',
  },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 18,
    paddingVertical: 12,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.4)',
    backgroundColor: 'rgba(22, 10, 44, 0.94)',
  },
  text: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: hues.white },
});
