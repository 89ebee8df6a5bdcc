import { FlashList, type FlashListRef, type ListRenderItemInfo } from '@shopify/flash-list';
import { type ReactElement, useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { openRoom } from '@/features/room-session/open-room';
import type { RoomListItem } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { GoldRefreshControl } from '@/ui/primitives/gold-refresh-control';
import { useScale } from '@/ui/scale';
import { colors } from '@/ui/theme';
import { useScreenFocus } from '@/ui/use-active';
import { RoomCard } from '../room-card';

/** The room has opened by then, and covers the list. */
const COVERED_AFTER_MS = 2000;

/** True under an open room, where people stay, also while they look at other screens from there. */
function useIsCovered(): boolean {
  const isFocused = useScreenFocus();
  const isInRoom = useRoomStore((state) => state.isInRoomScreen);
  const [isCovered, setCovered] = useState(false);
  if (isFocused && isCovered) setCovered(false);
  useEffect(() => {
    if (isFocused || !isInRoom) return;
    const timer = setTimeout(() => setCovered(true), COVERED_AFTER_MS);
    return () => clearTimeout(timer);
  }, [isFocused, isInRoom]);
  return isCovered;
}

const renderRoom = ({ item }: ListRenderItemInfo<RoomListItem>) => (
  <View style={styles.row}>
    <RoomCard room={item} onPressRoom={openRoom} />
  </View>
);

const idOf = ({ _id }: RoomListItem) => _id;

interface RoomListProps {
  /** A new one brings the list back to its top. */
  listKey: string;
  rooms: RoomListItem[];
  margin: number;
  header: ReactElement | null;
  /** Shown without rooms. */
  nothing: ReactElement;
  isLoading: boolean;
  isLoadingMore: boolean;
  onEnd: () => void;
  onRefresh: () => Promise<void>;
}

export function RoomList(props: RoomListProps) {
  const { listKey, rooms, margin, header, nothing, isLoading, isLoadingMore, onEnd, onRefresh } = props;
  const list = useRef<FlashListRef<RoomListItem>>(null);
  const { bottom } = useSafeAreaInsets();
  const { s } = useScale();
  const [isPulled, setPulled] = useState(false);
  const isCovered = useIsCovered();
  /** Each card is a hundred views. */
  const renderPlace = ({ index }: ListRenderItemInfo<RoomListItem>) => (
    <View style={{ height: list.current?.getLayout(index)?.height }} />
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: the key is what calls for it
  useEffect(() => list.current?.scrollToOffset({ offset: 0, animated: false }), [listKey]);

  const pull = async () => {
    setPulled(true);
    await onRefresh();
    setPulled(false);
  };

  return (
    <FlashList
      ref={list}
      data={rooms}
      keyExtractor={idOf}
      renderItem={isCovered ? renderPlace : renderRoom}
      ListHeaderComponent={header}
      ListEmptyComponent={nothing}
      ListFooterComponent={
        isLoadingMore ? <ActivityIndicator color={colors.accent.gold} style={styles.spinner} /> : null
      }
      // All that is seen at once: by twos, each pair would cost the whole screen's layout.
      overrideProps={{ initialDrawBatchSize: 8 }}
      onEndReached={onEnd}
      onEndReachedThreshold={0.5}
      refreshControl={<GoldRefreshControl refreshing={isPulled || isLoading} onRefresh={pull} />}
      // Other rooms take the place of those shown; the list must not travel after the old ones.
      maintainVisibleContentPosition={{ disabled: true }}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{
        paddingHorizontal: margin,
        paddingTop: 12,
        // The tab bar floats over the end of the list.
        paddingBottom: s(72) + Math.max(bottom, 10) + 24,
      }}
    />
  );
}

const styles = StyleSheet.create({
  row: { paddingBottom: 10 },
  spinner: { paddingVertical: 14 },
});
