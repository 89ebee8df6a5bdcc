// Where each player sits, and in which colour.

import { isRobot } from '@/features/table-games/player-cards';
import type { TablePlayer } from '@/shared/wire/table-games';
import { hues } from '@/ui/theme';

export const VIRU_TABLE_COLORS: Record<string, string> = {
  red: hues.red[500],
  blue: hues.blue[500],
  green: hues.green[500],
  yellow: hues.yellow[400],
};
/** In the order of the seats. */
export const VIRU_SEAT_COLORS = [hues.red[500], hues.green[500], hues.blue[500], hues.yellow[500]] as const;

export type Side = 'top' | 'left' | 'right';

const SIDES: Record<number, Side[]> = { 2: ['top'], 3: ['left', 'right'], 4: ['left', 'top', 'right'] };

export const nameOf = (player?: TablePlayer): string => player?.displayName || player?.username || 'Player';

/** The viewer sits at the bottom. For spectators, the first player does. The others follow clockwise. */
export function seatsAround(players: readonly TablePlayer[], userId: string) {
  const ids = players.map((player) => String(player.userId));
  const first = Math.max(0, ids.indexOf(userId));
  const others = (SIDES[ids.length] ?? []).map((side, i) => ({
    side,
    userId: ids[(first + i + 1) % ids.length]!,
  }));
  return { bottom: ids[first], others, isWatching: !ids.includes(userId) };
}

export const seatColorOf = (players: readonly TablePlayer[], userId?: string): string =>
  VIRU_SEAT_COLORS[
    Math.max(
      0,
      players.findIndex((player) => String(player.userId) === userId),
    ) % VIRU_SEAT_COLORS.length
  ]!;

/** "Bot" for a bot, "Robot" while the server plays for somebody who is away. */
export function tagOf({ userId, isBot, isAutoPlaying }: TablePlayer): string | undefined {
  if (isBot || isRobot(userId)) return 'Bot';
  return isAutoPlaying ? 'Robot' : undefined;
}
