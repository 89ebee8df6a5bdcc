/*
 * Builds a list of shortcuts from the user's role and the state of the newbie tasks, and draws it
 * as a row of chips that scrolls sideways. Pressing a chip opens its sheet through the room's
 * modal store, so nothing is passed back to the parent. Only the owner's client asks the server
 * for the newbie tasks.
 */
import { skipToken, useQuery } from '@tanstack/react-query';
import { ScrollView, View } from 'react-native';
import { getDerizedTasks } from '@/features/rooms/api';
import { openRoomSheet, type SheetKey } from '@/features/rooms/room-modals.store';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { getRoomStyles, type RoomStyles } from '../room-styles';

/**
 * While the answer is younger than this, mounting the chips again uses the cached one.
 */
const FRESH_MS = 60_000;

interface Shortcut {
  /** Also shown on the chip, in every language. */
  name: string;
  icon: IconName;
  color: string;
  /**
   * Laid over the style that all chips share, so it needs only the differences.
   */
  style?: RoomStyles['quickTaskNewbie'];
  sheet: SheetKey;
}

/** Shortcuts to the room's tasks, right below its seats. */
export function QuickTasks({ roomId, isOwner }: { roomId: string; isOwner: boolean }) {
  const { s, scale } = useScale();
  const styles = getRoomStyles(scale);
  // `skipToken` keeps the query from running for anyone but the owner; `newbieTasks` is then
  // undefined unless the cache already holds an answer.
  const { data: newbieTasks } = useQuery({
    queryKey: APP_QUERY_KEYS.room.newbieTasks(roomId),
    queryFn: isOwner ? () => getDerizedTasks(roomId) : skipToken,
    staleTime: FRESH_MS,
  });
  // The order here is the order on screen. An owner with open newbie tasks sees three chips, an
  // owner who has completed them two, and everybody else one.
  const shortcuts: Shortcut[] = [
    {
      name: 'Room Tasks',
      icon: 'checkmark-done',
      color: hues.amber[200],
      sheet: 'dailyTasks',
    },
  ];
  // Until the tasks have loaded, the chip stays away. `isOwner` is checked again because
  // `skipToken` does not hide data that is already cached under this key.
  if (isOwner && newbieTasks && !newbieTasks.allCompleted)
    shortcuts.push({
      name: 'Newbie Tasks',
      icon: 'gift',
      color: '#f5d0fe',
      style: styles.quickTaskNewbie,
      sheet: 'newbieTasks',
    });
  if (isOwner)
    shortcuts.push({
      name: 'Weekly Target',
      icon: 'trophy',
      color: '#a5f3fc',
      style: styles.quickTaskWeekly,
      sheet: 'weeklyTarget',
    });

  return (
    <View style={styles.quickTasksContainer}>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.quickTasksScrollView}
        contentContainerStyle={styles.quickTasksContent}
      >
        {shortcuts.map(({ name, icon, color, style, sheet }) => (
          <Pressable
            key={name}
            accessibilityLabel={`${name} Shortcut`}
            hitSlop={8}
            onPress={() => openRoomSheet(sheet)}
            style={[styles.dailyTasksShortcutInner, style]}
          >
            <Icon name={icon} size={s(16)} color={color} />
            <Text numberOfLines={1} style={styles.dailyTasksShortcutText}>
              {name}
            </Text>
          </Pressable>
        ))}
      </ScrollView>
    </View>
  );
}
