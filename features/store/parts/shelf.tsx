// A grid of cards. Also shows that they are loading, that there are none, or that loading failed.
import type { ReactElement } from 'react';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';
import { type Load, Loaded } from '@/ui/primitives/loaded';

const MARGIN = 14;
const GAP = 10;
const COLUMNS = 2;

interface ShelfProps<Item> {
  items: readonly Item[];
  keyOf: (item: Item) => string;
  render: (item: Item, width: number) => ReactElement;
  /** Other data that the cards depend on, besides their items. */
  extraData?: unknown;
  query: Load;
  empty: ReactElement;
  /** Number of cards in the first render and in each later one. */
  pace?: [first: number, then: number];
  header?: ReactElement | null;
}

export function Shelf<Item>({
  items,
  keyOf,
  render,
  extraData,
  query,
  empty,
  pace: [first, then] = [6, 4],
  header,
}: ShelfProps<Item>) {
  const { width } = useWindowDimensions();
  const cardWidth = Math.floor((width - 2 * MARGIN - (COLUMNS - 1) * GAP) / COLUMNS);
  return (
    <FlatList
      data={items}
      extraData={extraData}
      numColumns={COLUMNS}
      keyExtractor={keyOf}
      renderItem={({ item }) => render(item, cardWidth)}
      ListHeaderComponent={header}
      ListEmptyComponent={
        <View style={styles.placeholder}>
          <Loaded of={query}>{empty}</Loaded>
        </View>
      }
      initialNumToRender={first}
      maxToRenderPerBatch={then}
      windowSize={3}
      removeClippedSubviews={false}
      showsVerticalScrollIndicator={false}
      style={styles.list}
      columnWrapperStyle={styles.row}
      contentContainerStyle={styles.content}
    />
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  row: { gap: GAP },
  content: { gap: GAP, paddingHorizontal: MARGIN, paddingTop: 12, paddingBottom: 24 },
  placeholder: { minHeight: 260, justifyContent: 'center' },
});
