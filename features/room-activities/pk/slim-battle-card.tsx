import { View } from 'react-native';
import { perScale } from '@/ui/per-scale';
import { useScale } from '@/ui/scale';
import { type BattleCardProps, BattleMiddle, Bump, ResultBanner, Score, ScoreBar } from './battle-parts';

/** Either kind of battle in two lines, beside a film. */
export function SlimBattleCard(props: BattleCardProps) {
  const { battle, view } = props;
  const styles = stylesOf(useScale().scale);
  return (
    <>
      <Bump battle={battle} style={styles.row}>
        <View style={styles.side}>
          <Score side="A" amount={battle.scoreA} />
        </View>
        <BattleMiddle
          {...props}
          isSlim
          badge={view.isTeam ? 'PK' : 'VS'}
          rulesLabel={`${view.isTeam ? 'PK' : 'Room'} Battle Rules`}
        />
        <View style={[styles.side, styles.right]}>
          <Score side="B" amount={battle.scoreB} />
        </View>
      </Bump>
      <ScoreBar battle={battle} isSlim />
      <ResultBanner {...props} />
    </>
  );
}

const stylesOf = perScale((px) => ({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: px(32) } as const,
  side: { flex: 1, alignItems: 'flex-start' } as const,
  right: { alignItems: 'flex-end' } as const,
}));
