import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Confetti } from '@/ui/confetti';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { useReadFirst } from '@/ui/use-read-first';

interface CelebrationProps {
  /** The text of the reward. */
  won: string;
  /** Which of the seven days of the cycle today is. */
  today: number;
  onDone: () => void;
}

export function Celebration({ won, today, onDone }: CelebrationProps) {
  const { t } = useTranslation('common');
  // Keeps the claimed day, as `today` changes at midnight.
  const [claimedDay] = useState(today);
  const heading = useReadFirst();
  return (
    <View style={styles.body}>
      <Confetti style={styles.confetti} />
      <Text style={styles.signs}>✨ 🎁 ✨</Text>
      <Text ref={heading} accessibilityRole="header" style={styles.title}>
        {t('dailyBonusClaimed')}
      </Text>
      <View style={styles.won}>
        <CurrencyIcon type="gold" size={38} tier={3} />
        <Text style={styles.wonText}>{won}</Text>
      </View>
      <Text style={styles.line}>
        {`🔥 Day ${claimedDay} Reward unlocked! Come back tomorrow to keep your 7-day cycle going.`}
      </Text>
      <ZefaGoldButton title={t('awesome')} size="lg" onPress={onDone} style={styles.button} />
    </View>
  );
}

const styles = StyleSheet.create({
  body: { alignItems: 'center', gap: 14, paddingHorizontal: 22, paddingVertical: 30 },
  confetti: { position: 'absolute', top: -70, width: 380, height: 380 },
  signs: { fontSize: 46 },
  title: {
    color: hues.gold[300],
    fontFamily: fonts.displayExtraBold,
    fontSize: 25,
    lineHeight: 34,
    textAlign: 'center',
  },
  won: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    paddingVertical: 14,
    paddingHorizontal: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.5)',
    backgroundColor: 'rgba(255, 200, 77, 0.14)',
  },
  wonText: { flexShrink: 1, color: hues.white, fontSize: 17, lineHeight: 24, fontWeight: '800' },
  line: { color: hues.lilac[200], fontSize: 14, lineHeight: 21, textAlign: 'center' },
  button: { alignSelf: 'stretch', marginTop: 4 },
});
