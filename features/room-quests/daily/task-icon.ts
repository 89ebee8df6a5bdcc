/*
 * Picks an icon for a daily task from an ordered table.
 */
import type { DailyRoomTask } from '@/shared/wire/room-tasks';
import type { IconName } from '@/ui/icon';

/** The first match counts: by the metric, or by a word in the task's id. */
const ICONS: [icon: IconName, metric: string | null, ...words: string[]][] = [
  ['mic', 'micMinutes', 'mic'],
  ['chatbubble-ellipses', 'chatMessages', 'chat'],
  ['gift', 'paidGifts', 'gift'],
  ['person-add', 'follows', 'follow'],
  ['game-controller', 'tableGames', 'game'],
  ['share-social', 'shares', 'share'],
  ['radio', 'hostMinutes', 'host'],
  ['image', null, 'cover', 'photo'],
  ['color-palette', null, 'theme'],
];

/**
 * Order matters: an id "host_mic" with metric "hostMinutes" gets 'mic', as that row's word matches
 * before the host row is reached. Rows with a null metric match by word only, and 'sparkles'
 * covers the rest.
 */
export function taskIconFor({ id, metric }: Pick<DailyRoomTask, 'id' | 'metric'>): IconName {
  const fitting = ICONS.find(
    ([, counted, ...words]) => (counted && metric === counted) || words.some((word) => id.includes(word)),
  );
  return fitting?.[0] ?? 'sparkles';
}
