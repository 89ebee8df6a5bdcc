/*
 * Shows the biggest spenders of a region as a ranked list. The rows are a part of the country's
 * statistics: `select` takes them out of the answer to statsQuery, so the cached statistics stay
 * whole and can serve other users of the same query. Each row brings its own rank, which decides
 * the colour of its badge; the position in the list plays no part. The button at the end of a row
 * passes only the id to the dossier opener.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';
import { listOf } from '@/lib/api/json';
import { formatNumber } from '@/lib/formatters';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { ConsoleList, type TabProps } from '../parts/console-list';
import { Portrait } from '../parts/person';
import { statsQuery } from '../queries';
import { usernameAndId } from '../region';

/**
 * Looked up by the rank in the data, which is 1 for the first and not 0. Rank 4 finds nothing here
 * and gets styles.lower instead.
 */
const RANK_COLORS: Record<number, string> = { 1: '#ffd35c', 2: '#d5dcea', 3: '#e39a5c' };

/** The users who have recharged most this month. */
export const WhalesTab = ({ country, region, open }: TabProps) => (
  <ConsoleList
    rows={useQuery({ ...statsQuery(country), select: ({ whales }) => listOf(whales) })}
    keyOf={({ _id }) => _id}
    header={
      <View style={styles.head}>
        <Icon name="trophy" size={19} color="#ffd35c" />
        <Text style={styles.title}>{`Top 20 Spenders in ${region}`}</Text>
      </View>
    }
    draw={(whale) => (
      <View style={styles.row}>
        <Text
          style={[
            styles.rank,
            RANK_COLORS[whale.rank] ? { backgroundColor: RANK_COLORS[whale.rank] } : styles.lower,
          ]}
        >{`#${whale.rank}`}</Text>
        <Portrait uri={whale.avatarUrl} size={42} />
        <View style={styles.words}>
          <Text numberOfLines={1} style={styles.name}>
            {whale.displayName}
          </Text>
          <Text numberOfLines={1} style={styles.fact}>
            {usernameAndId(whale)}
          </Text>
          <Text style={styles.exp}>{`Monthly EXP: ${formatNumber(whale.monthlyRechargeExp ?? 0)}`}</Text>
        </View>
        <Pressable
          accessibilityLabel={`Dossier of ${whale.displayName}`}
          onPress={() => open.dossier(whale._id)}
          style={styles.open}
        >
          <Icon name="document-text" size={19} color={hues.blue[400]} />
        </Pressable>
      </View>
    )}
  />
);

/**
 * The rank badge is a circle because width and line height are both 34 and the radius is half of
 * that; change all three together. Its dark text suits the three bright colours. `lower` comes
 * later in the style array, so it can set white text on its own dark background.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingBottom: 8 },
  title: { color: hues.gold[300], fontSize: 15, lineHeight: 21, fontWeight: '800' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  rank: {
    width: 34,
    borderRadius: 17,
    overflow: 'hidden',
    color: '#1a0f2e',
    fontSize: 12,
    lineHeight: 34,
    fontWeight: '900',
    textAlign: 'center',
  },
  lower: { backgroundColor: '#4b4270', color: hues.white },
  words: { flex: 1 },
  name: { color: hues.white, fontSize: 14, lineHeight: 20, fontWeight: '800' },
  fact: { color: hues.lilac[800], fontSize: 11.5, lineHeight: 16 },
  exp: { color: hues.green[400], fontSize: 12, lineHeight: 17, fontWeight: '700' },
  open: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: 'rgba(96, 165, 250, 0.15)',
  },
});
