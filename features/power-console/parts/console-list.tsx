/*
 * Gives the console's tabs a common list, with rows in cards, a pull-down reload and a place for
 * loading, failure or emptiness. A tab passes its rows as a `Load` together with functions for the
 * key and the content of a row. The list draws the data, and when there are no rows it gives the
 * same `Load` to `Loaded`, which covers the other states. `TabProps` brings a tab its region and
 * the functions that open modals, so the modals' state can live above the lists.
 */
import { type ReactElement, useState } from 'react';
import { FlatList, type FlatListProps, StyleSheet, View } from 'react-native';
import { refreshAll } from '@/lib/query-client';
import type { Citizen } from '@/shared/wire/power-console';
import { Icon, type IconName } from '@/ui/icon';
import { GoldRefreshControl } from '@/ui/primitives/gold-refresh-control';
import { type Load, Loaded } from '@/ui/primitives/loaded';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { CONSOLE_KEY } from '../queries';

/** Functions that open the modals above the lists. */
export interface Openers {
  /**
   * An id is enough here, because the dossier modal loads the rest itself.
   */
  dossier: (userId: string) => void;
  recruits: (userId: string) => void;
  role: (citizen: Citizen) => void;
  trial: (citizen: Citizen) => void;
  ban: (citizen: Citizen) => void;
}

export interface TabProps {
  country?: string;
  /** The country's name. */
  region: string;
  open: Openers;
}

/**
 * Only these two list props can be passed through, for tabs that load further pages and show
 * something at the end.
 */
interface ConsoleListProps<Row> extends Pick<FlatListProps<Row>, 'onEndReached' | 'ListFooterComponent'> {
  rows: Load<Row[]>;
  keyOf: (row: Row, index: number) => string;
  /**
   * Draws just the content, as the list puts the card around it.
   */
  draw: (row: Row) => ReactElement;
  header?: ReactElement;
  /** Shown if there are no rows. */
  empty?: { icon: IconName; title: string; text: string };
}

/** The list of a tab. Pulling it down reloads the whole console. */
export function ConsoleList<Row>({ rows, keyOf, draw, header, empty, ...list }: ConsoleListProps<Row>) {
  const bottom = useBottomInset(16);
  // The spinner follows this flag alone, so reloads that nobody pulled for don't show it.
  const [isRefreshing, setRefreshing] = useState(false);
  const refresh = async () => {
    setRefreshing(true);
    // Waiting here keeps the spinner turning until the reload has finished.
    await refreshAll([CONSOLE_KEY]);
    setRefreshing(false);
  };
  // FlatList shows the empty component for missing data as well as for an empty array, hence the
  // `Loaded` inside it. Rows already loaded stay in view during a reload. The next page is asked
  // for when the end is within 0.4 of the visible length. 'handled' lets a button react to the
  // first tap while the keyboard is open.
  return (
    <FlatList
      data={rows.data}
      keyExtractor={keyOf}
      renderItem={({ item }) => <View style={styles.card}>{draw(item)}</View>}
      ListHeaderComponent={header}
      ListEmptyComponent={
        <Loaded of={rows}>
          {empty && (
            <View style={styles.empty}>
              <Icon name={empty.icon} size={40} color="#5d5380" />
              <Text style={styles.title}>{empty.title}</Text>
              <Text style={styles.text}>{empty.text}</Text>
            </View>
          )}
        </Loaded>
      }
      onEndReachedThreshold={0.4}
      keyboardShouldPersistTaps="handled"
      refreshControl={<GoldRefreshControl refreshing={isRefreshing} onRefresh={refresh} />}
      contentContainerStyle={[styles.list, { paddingBottom: bottom }]}
      {...list}
    />
  );
}

interface BannerProps {
  icon: IconName;
  color: string;
  text: string;
}

/**
 * Two opacity digits are appended to `color`, about 12% for the background and 33% for the border,
 * so it must be a six-digit hex value.
 */
export const Banner = ({ icon, color, text }: BannerProps) => (
  <View style={[styles.banner, { backgroundColor: `${color}1f`, borderColor: `${color}55` }]}>
    <Icon name={icon} size={17} color={color} />
    <Text style={styles.bannerText}>{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  list: { gap: 9, paddingHorizontal: 12, paddingTop: 10 },
  card: {
    gap: 10,
    padding: 12,
    borderRadius: 15,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.08)',
    backgroundColor: '#181229',
  },
  empty: { alignItems: 'center', gap: 7, paddingVertical: 46, paddingHorizontal: 30 },
  title: { color: hues.white, fontSize: 15.5, lineHeight: 22, fontWeight: '800', textAlign: 'center' },
  text: { color: hues.lilac[800], fontSize: 13, lineHeight: 19, textAlign: 'center' },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 9,
    marginBottom: 9,
    paddingHorizontal: 12,
    paddingVertical: 9,
    borderRadius: 13,
    borderWidth: 1,
  },
  bannerText: { flex: 1, color: '#e6def7', fontSize: 12, lineHeight: 17 },
});
