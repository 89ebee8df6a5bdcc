/*
 * Draws the podium when there is nobody to put on it: numbered blank steps with a notice, or
 * placeholders during loading. Both use the same row of three equal columns, and the empty podium
 * takes its order and step heights from `PLACES`, which the filled one uses too.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Skeleton } from '@/ui/primitives/skeleton';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { PLACES } from './podium-place';

/**
 * Indexed by rank, which starts at 1, hence the blank entry at 0.
 */
const MEDALS = ['', '🥇', '🥈', '🥉'];

/** Shown if there were no winners yesterday. */
export function EmptyPodium() {
  const { t } = useTranslation('common');
  // Only rank 1 gets the crown, the larger circle and the gold number.
  return (
    <>
      <View style={styles.row}>
        {PLACES.map(({ rank, stage }) => (
          <View key={rank} style={styles.column}>
            {rank === 1 && <Text style={styles.crown}>👑</Text>}
            <View style={[styles.circle, rank === 1 && styles.first]}>
              <Text style={[styles.number, rank === 1 && styles.gold]}>{`#${rank}`}</Text>
            </View>
            <View style={[styles.pillar, { height: stage }]}>
              <Text style={styles.medal}>{MEDALS[rank]}</Text>
            </View>
          </View>
        ))}
      </View>
      <Text style={styles.notice}>{t('nobodyReachedSpotlight')}</Text>
      <View style={styles.bar}>
        <Text numberOfLines={1} style={styles.barText}>
          {t('saluteDisabledHint')}
        </Text>
      </View>
    </>
  );
}

/**
 * The middle column is the tallest, as the winner stands there. The heights also serve as keys, so
 * they must differ from each other.
 */
export const LoadingPodium = () => (
  <View style={styles.row}>
    {[50, 70, 40].map((height) => (
      <View key={height} style={styles.column}>
        <Skeleton height={height} borderRadius={10} />
      </View>
    ))}
  </View>
);

/**
 * `flex-end` lets columns of different heights stand on one line. `first` follows `circle` in the
 * style list, so its 46 replaces 38; the radius of 24 is still over half of 46, which keeps the
 * shape round.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  column: { flex: 1, alignItems: 'center' },
  crown: { fontSize: 18 },
  circle: {
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 6,
    borderRadius: 24,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: 'rgba(255, 255, 255, 0.3)',
  },
  first: { width: 46, height: 46, borderColor: colors.accent.gold },
  number: { color: '#a6a6b8', fontSize: 13, fontWeight: '800' },
  gold: { color: hues.gold[500] },
  pillar: {
    alignSelf: 'stretch',
    alignItems: 'center',
    justifyContent: 'center',
    borderTopLeftRadius: 10,
    borderTopRightRadius: 10,
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  medal: { fontSize: 17 },
  notice: { marginTop: 10, color: '#c9c2dd', fontSize: 13, textAlign: 'center' },
  bar: {
    alignItems: 'center',
    marginTop: 10,
    padding: 12,
    borderRadius: 22,
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  barText: { color: '#8f87a6', fontSize: 13, fontWeight: '700' },
});
