/*
 * Shows the outcome of a rain: the gold won, the bags caught with a hit rate, and a ranking below.
 * The figures come in as props and the card keeps no state of its own. Only the ranking scrolls,
 * so a long list leaves the result above it and the close button below it in place.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import { SURPRISE_MS, TapShield } from '@/lib/platform/tap-shield';
import type { LuckyBagRank } from '@/shared/wire/room-activity';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Avatar } from '@/ui/identity/avatar';
import { AssetImage } from '@/ui/media/asset-image';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { useReadFirst } from '@/ui/use-read-first';
import { Medal } from '../board/rank-marks';
import { hitRate } from './rain';

interface ResultCardProps {
  /**
   * Also gives the hit rate, where 18 bags count as full: 9 give 50%, 5 give 28%, and 20 are
   * capped at 100%.
   */
  grabbed: number;
  /**
   * Shown as a bare number beside a coin. The group around it has a spoken label, as the number
   * alone wouldn't say that it is gold.
   */
  won: number;
  /**
   * Drawn in the given order, without sorting. The rank is the key of a row, so no two entries may
   * share one. An empty list shows a message instead, a missing coin count is shown as 0, and a
   * row without a time leaves that line out.
   */
  luckyTop: LuckyBagRank[];
  /**
   * Called by the button at the bottom. The card doesn't hide itself, so the parent has to remove
   * it.
   */
  onClose: () => void;
}

/** Shown after a Super Rocket has rained lucky bags. */
export function ResultCard({ grabbed, won, luckyTop, onClose }: ResultCardProps) {
  // Only exactly 1 takes the singular; 0 reads "0 lucky bags". The rows below rename their own
  // bags field to count, which keeps it apart from this word.
  const bags = grabbed === 1 ? 'bag' : 'bags';
  const heading = useReadFirst();
  return (
    // The user is still tapping bags when this appears.
    <TapShield ms={SURPRISE_MS} style={styles.card}>
      <Text ref={heading} accessibilityRole="header" style={styles.title}>
        Congratulations !
      </Text>
      <View style={styles.bag}>
        <View style={styles.ring} />
        <AssetImage uri="gifts/icons/gift_red_envelope_hand" width={90} height={90} animated={false} />
      </View>
      <View accessible accessibilityLabel={`${formatNumber(won)} Gold Won`} style={styles.won}>
        <View style={styles.coin}>
          <CurrencyIcon type="gold" tier={1} size={30} />
        </View>
        <Text style={styles.amount}>{formatNumber(won)}</Text>
      </View>
      <Text style={styles.line}>
        {`You grabbed ${grabbed} lucky ${bags} this round with a ${hitRate(grabbed)}% hit rate, you're awesome!`}
      </Text>
      <View style={styles.divider}>
        <Text style={styles.leaf}>🌿</Text>
        <Text style={styles.heading}>Lucky Top 100</Text>
        <Text style={styles.leaf}>🌿</Text>
      </View>
      <ScrollView style={styles.scroll} contentContainerStyle={styles.list}>
        {luckyTop.length === 0 ? (
          <Text style={styles.first}>You are the first to claim today!</Text>
        ) : (
          luckyTop.map(({ rank, avatar, name, bags: count, coins = 0, time }) => (
            <View key={rank} style={styles.row}>
              <Medal rank={rank} size={26} />
              <Avatar uri={avatar} label={name} size={34} />
              <View style={styles.person}>
                <Text numberOfLines={1} style={styles.name}>
                  {name}
                </Text>
                <Text style={styles.small}>{`Lucky Bag: ${count}`}</Text>
              </View>
              <View style={styles.side}>
                <View style={styles.coins}>
                  <CurrencyIcon type="gold" amount={coins} size={12} />
                  <Text style={styles.gold}>{formatNumber(coins)}</Text>
                </View>
                {!!time && <Text style={styles.small}>{time}</Text>}
              </View>
            </View>
          ))
        )}
      </ScrollView>
      <ZefaGoldButton title="Close" onPress={onClose} style={styles.close} />
    </TapShield>
  );
}

/**
 * The card is limited in both directions: in a parent 400 wide it takes 360, and in one 600 wide
 * it stops at 440 instead of 540. If the height runs short, the scroll area gives way, as it alone
 * may shrink; with few rows it stays as small as its content because it doesn't grow. The card
 * centres its children, so the list and the button need their own stretch to fill the width. The
 * ring is placed absolutely and drawn before the picture, so it lies behind the bag without moving
 * it.
 */
const styles = StyleSheet.create({
  card: {
    width: '90%',
    maxWidth: 440,
    maxHeight: '85%',
    alignItems: 'center',
    gap: 6,
    padding: 16,
    borderRadius: 28,
    borderWidth: 1.5,
    borderColor: hues.gold[600],
    backgroundColor: '#2b0f5c',
    boxShadow: '0px 0px 44px rgba(255, 211, 78, 0.4)',
  },
  title: { fontFamily: fonts.displayExtraBold, fontSize: 24, lineHeight: 34, color: hues.gold[400] },
  bag: { width: 120, height: 96, alignItems: 'center', justifyContent: 'center' },
  ring: {
    position: 'absolute',
    width: 118,
    height: 62,
    borderRadius: 60,
    borderWidth: 3,
    borderColor: 'rgba(255, 211, 78, 0.75)',
    boxShadow: '0px 0px 20px rgba(255, 211, 78, 0.7)',
    transform: [{ rotate: '-18deg' }],
  },
  won: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  coin: {
    width: 42,
    height: 42,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 21,
    backgroundColor: 'rgba(255, 211, 78, 0.2)',
  },
  amount: { fontFamily: fonts.displayExtraBold, fontSize: 38, lineHeight: 52, color: hues.white },
  line: { fontSize: 13, lineHeight: 19, color: hues.lilac[200], textAlign: 'center' },
  divider: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 4 },
  leaf: { fontSize: 14, lineHeight: 20 },
  heading: { fontSize: 14, fontWeight: '800', color: hues.gold[400] },
  scroll: { alignSelf: 'stretch', flexGrow: 0, flexShrink: 1, maxHeight: 220 },
  list: { gap: 6, paddingVertical: 4 },
  first: { paddingVertical: 20, fontSize: 13, lineHeight: 19, color: hues.lilac[300], textAlign: 'center' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 9,
    padding: 8,
    borderRadius: 14,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  person: { flex: 1 },
  name: { fontSize: 13.5, fontWeight: '700', color: hues.white },
  small: { fontSize: 11, lineHeight: 15, color: hues.lilac[600] },
  side: { alignItems: 'flex-end' },
  coins: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  gold: { fontSize: 13, lineHeight: 18, fontWeight: '800', color: hues.gold[400] },
  close: { alignSelf: 'stretch', marginTop: 8 },
});
