/*
 * Draws a battle as one row, with the scores around the middle part, above a slim score bar and
 * the result banner. The flag view.isTeam selects the kind: a room battle gets the badge VS and
 * both photos, while a team battle gets PK and no photos. The row as a whole sits inside Bump, the
 * middle part included.
 */
import { View } from 'react-native';
import { perScale } from '@/ui/per-scale';
import { useScale } from '@/ui/scale';
import { type BattleCardProps, BattleMiddle, Bump, ResultBanner, Score, ScoreBar } from './battle-parts';
import { RoomPhoto } from './room-battle-card';

/** A battle of either kind in two lines. Used while the room's video leaves little space. */
export function SlimBattleCard(props: BattleCardProps) {
  const { battle, view } = props;
  const styles = stylesOf(useScale().scale);
  return (
    <>
      <Bump battle={battle} style={styles.row}>
        <View style={styles.side}>
          {!view.isTeam && <RoomPhoto side="A" room={battle.roomA} style={styles.photo} />}
          <Score side="A" amount={battle.scoreA} />
        </View>
        <BattleMiddle
          {...props}
          isSlim
          badge={view.isTeam ? 'PK' : 'VS'}
          rulesLabel={`${view.isTeam ? 'PK' : 'Room'} Battle Rules`}
        />
        <View style={[styles.side, styles.right]}>
          {!view.isTeam && <RoomPhoto side="B" room={battle.roomB} style={styles.photo} />}
          <Score side="B" amount={battle.scoreB} />
        </View>
      </Bump>
      <ScoreBar battle={battle} isSlim />
      <ResultBanner {...props} />
    </>
  );
}

/**
 * The photo is as high as the row's minimum of 32, so it doesn't make the row higher. Its
 * borderWidth is needed, because RoomPhoto sets none itself.
 */
const stylesOf = perScale((px) => ({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: px(32) } as const,
  side: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: px(6) } as const,
  right: { flexDirection: 'row-reverse' } as const,
  photo: { width: px(32), height: px(32), borderWidth: 1.5 } as const,
}));
