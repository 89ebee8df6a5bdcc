import { StyleSheet, View } from 'react-native';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Text } from '@/ui/text';
import { styles as shared } from './styles';

const PRIZES = [
  {
    title: '🥇 🥈 🥉 Ranks 1 – 3',
    amount: 5_000_000,
    text: 'Up to 5,000,000',
    color: '#ffd35c',
    lines: [
      '• Rank 1: 5,000,000 Gold + Fire Wings Frame (60d) + Share & Win Room Theme (60d)',
      '• Rank 2: 3,000,000 Gold + Fire Wings Frame (30d) + Share & Win Room Theme (30d)',
      '• Rank 3: 1,500,000 Gold + Fire Wings Frame (15d) + Share & Win Room Theme (15d)',
    ],
  },
  {
    title: '🏆 Ranks 4 – 10',
    amount: 500_000,
    text: '500,000',
    color: '#ff9d3c',
    lines: ['• 500,000 Gold', '• Starry Halo Frame (7d)'],
  },
  {
    title: '🎉 Participation Reward',
    amount: 25_000,
    text: '25,000',
    color: '#8fe0ff',
    lines: ['Every creator with at least one approved post:', '• 25,000 Gold', '• Galaxy Orb Frame (3d)'],
  },
];

export const Prizes = () => (
  <View style={styles.list}>
    {PRIZES.map(({ title, amount, text, color, lines }) => (
      <View key={title} style={[shared.card, { borderColor: `${color}80` }]}>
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
    ))}
  </View>
);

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
