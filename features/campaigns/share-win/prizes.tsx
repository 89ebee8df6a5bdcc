/*
 * Shows the prizes as three cards, for ranks 1 to 3, ranks 4 to 10 and all who take part. Amounts
 * and days are fixed in the code and no request is made. Prizes prepares the texts and Prize draws
 * each card.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Text } from '@/ui/text';
import { styles as shared } from './styles';

/** The first three prizes: gold, and for how many days the winner can use the frame and the theme. */
const TOP = [
  [5_000_000, 60],
  [3_000_000, 30],
  [1_500_000, 15],
] as const;

/**
 * Each amount is written separately for the pill and for the lines of text, so a changed prize
 * must be changed in both places.
 */
export function Prizes() {
  const { t } = useTranslation('common');
  const gold = (amount: number) => `• ${formatNumber(amount)} Gold`;
  const frame = (name: string, days: number) => `• ${t('shareWinFramePrize', { name, days })}`;
  return (
    <View style={styles.list}>
      <Prize
        title={`🥇 🥈 🥉 ${t('shareWinRanks', { from: 1, to: 3 })}`}
        amount={5_000_000}
        text={t('shareWinUpTo', { gold: formatNumber(5_000_000) })}
        color="#ffd35c"
        lines={TOP.map(([amount, days], index) => {
          // These names are inserted into the translated sentence as they are, the same for all
          // three ranks. The first entry gives rank 1, 5,000,000 gold and 60 days.
          const names = { frame: 'Fire Wings', theme: 'Share & Win' };
          return `• ${t('shareWinTopPrize', { rank: index + 1, gold: formatNumber(amount), days, ...names })}`;
        })}
      />
      <Prize
        title={`🏆 ${t('shareWinRanks', { from: 4, to: 10 })}`}
        amount={500_000}
        color="#ff9d3c"
        lines={[gold(500_000), frame('Starry Halo', 7)]}
      />
      <Prize
        title={`🎉 ${t('shareWinParticipationReward')}`}
        amount={25_000}
        color="#8fe0ff"
        lines={[t('shareWinForEverybody'), gold(25_000), frame('Galaxy Orb', 3)]}
      />
    </View>
  );
}

interface PrizeProps {
  title: string;
  /**
   * Still goes to the currency icon when text replaces it in the pill.
   */
  amount: number;
  /** Replaces the amount. */
  text?: string;
  /**
   * Must be a hex colour of six digits, because the border adds two more for opacity: '#ffd35c'
   * becomes '#ffd35c80', about half transparent. A colour name or an rgba value would give an
   * invalid colour.
   */
  color: string;
  lines: string[];
}

/**
 * The default of text reads amount, so amount has to stand before it in the parameter list.
 */
const Prize = ({ title, amount, text = formatNumber(amount), color, lines }: PrizeProps) => (
  <View style={[shared.card, { borderColor: `${color}80` }]}>
    <View style={styles.head}>
      <Text accessibilityRole="header" style={[shared.heading, styles.title]}>
        {title}
      </Text>
      <View style={styles.pill}>
        <CurrencyIcon type="gold" amount={amount} size={19} />
        <Text style={[styles.pillText, { color }]}>{text}</Text>
      </View>
    </View>
    <Text style={shared.text}>{lines.join('\n')}</Text>
  </View>
);

/**
 * The growing title pushes the pill to the far end, and wrapping moves the pill to the next line
 * when both do not fit.
 */
const styles = StyleSheet.create({
  list: { gap: 12 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  title: { flexGrow: 1 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 14,
    backgroundColor: 'rgba(10, 4, 22, 0.5)',
  },
  pillText: { fontSize: 13.5, lineHeight: 19, fontWeight: '900' },
});
