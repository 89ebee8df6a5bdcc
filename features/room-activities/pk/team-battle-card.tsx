/*
 * Draws the card of a battle between the blue side A and the pink side B. Both columns come from
 * one local function, and the middle part stands between them. The score bar and the result banner
 * follow below. Each score has its own Bump, and the card keeps no state.
 */
import { View } from 'react-native';
import { perScale } from '@/ui/per-scale';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { fonts } from '@/ui/theme';
import {
  type BattleCardProps,
  BattleMiddle,
  Bump,
  ResultBanner,
  Score,
  ScoreBar,
  SimpleDiamondPill,
} from './battle-parts';
import { SIDE_COLORS } from './pk-view';

/** A battle between the two halves of this room. */
export function TeamBattleCard(props: BattleCardProps) {
  const { battle } = props;
  const styles = stylesOf(useScale().scale);
  // The letter completes the field names, so side('B') reads scoreB and diamondsB. It is called as
  // a function, not used as a component: a component created here would be a new type at each
  // render, and React would mount it afresh. Adding 88 to the ring colour makes it about 53%
  // opaque (136 of 255), which only works while that colour is written as #rrggbb.
  const side = (name: 'A' | 'B') => (
    <View style={[styles.side, name === 'B' && styles.right]}>
      <Text style={[styles.name, { color: SIDE_COLORS[name].text }]}>{name === 'A' ? 'BLUE' : 'PINK'}</Text>
      <Bump battle={battle} style={[styles.pill, { borderColor: `${SIDE_COLORS[name].ring}88` }]}>
        <Score side={name} amount={battle[`score${name}`]} />
      </Bump>
      <SimpleDiamondPill diamonds={battle[`diamonds${name}`] ?? 0} align={name === 'A' ? 'left' : 'right'} />
    </View>
  );
  return (
    <>
      <View style={styles.row}>
        {side('A')}
        <BattleMiddle {...props} badge="PK" rulesLabel="PK Battle Rules" />
        {side('B')}
      </View>
      <ScoreBar battle={battle} />
      <ResultBanner {...props} />
    </>
  );
}

const stylesOf = perScale((px, font) => ({
  row: { flexDirection: 'row', alignItems: 'center' } as const,
  side: { flex: 1, alignItems: 'flex-start', gap: px(2) } as const,
  right: { alignItems: 'flex-end' } as const,
  name: {
    fontFamily: fonts.displayExtraBold,
    fontSize: font(16, 13),
    lineHeight: font(21, 18),
    letterSpacing: 0.6,
  },
  pill: {
    paddingHorizontal: px(9),
    paddingVertical: px(1),
    borderRadius: px(14),
    borderWidth: 1,
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
  },
}));
