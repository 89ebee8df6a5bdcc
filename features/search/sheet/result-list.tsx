/*
 * Draws one endless list of results that covers its parent, so that several can lie on top of each
 * other with one shown at a time. The owner supplies the items, the rows and the loading of more;
 * this component decides what a hidden list may still do. Hidden, it stays mounted but is
 * transparent, takes no touches and is skipped by screen readers.
 */
import { FlashList } from '@shopify/flash-list';
import type { ReactElement } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { ListCell } from '@/ui/list-cell';
import { colors } from '@/ui/theme';

interface ResultListProps<Item> {
  items: Item[];
  /** If false, the list is hidden, but keeps its scroll position. */
  isShown: boolean;
  isLoadingMore: boolean;
  onEnd: () => void;
  renderItem: (item: Item) => ReactElement;
}

export const ResultList = <Item extends { _id: string }>({
  items,
  isShown,
  isLoadingMore,
  onEnd,
  renderItem,
}: ResultListProps<Item>) => (
  <View
    aria-hidden={!isShown}
    importantForAccessibility={isShown ? 'auto' : 'no-hide-descendants'}
    style={[StyleSheet.absoluteFill, !isShown && styles.hidden]}
  >
    <FlashList
      data={items}
      keyExtractor={({ _id }) => _id}
      CellRendererComponent={ListCell}
      renderItem={({ item }) => renderItem(item)}
      keyboardShouldPersistTaps="handled"
      onEndReached={() => {
        // A hidden list is still laid out and can reach its end, so without this check it would
        // ask for more results for a list nobody sees.
        if (isShown) onEnd();
      }}
      onEndReachedThreshold={0.4}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.content}
      ListFooterComponent={
        isShown && isLoadingMore ? (
          <ActivityIndicator size="small" color={colors.accent.gold} style={styles.spinner} />
        ) : null
      }
    />
  </View>
);

const styles = StyleSheet.create({
  hidden: { opacity: 0, zIndex: -1, pointerEvents: 'none' },
  content: { paddingHorizontal: 16, paddingBottom: 16 },
  spinner: { paddingVertical: 12 },
});
