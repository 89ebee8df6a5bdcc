import type { ShotRuling, TablePlayer } from '@/shared/wire/table-games';

export interface Callout {
  text: string;
  color: string;
}

/**
 * Adds the name of the affected player to each ruling. Rulings are the server's decisions about a shot, such as fouls.
 * `prefix` is empty for the user's own ones.
 */
export function namedRulings(
  rulings: readonly ShotRuling[],
  players: readonly TablePlayer[],
  userId: string | null,
): (ShotRuling & { isOwn: boolean; name: string; prefix: string })[] {
  return rulings.map((ruling) => {
    const isOwn = String(ruling.userId) === userId;
    const player = players.find((one) => String(one.userId) === String(ruling.userId));
    const name = (player?.displayName || player?.username || 'Player').split(' ')[0]!.toUpperCase();
    return { ...ruling, isOwn, name, prefix: isOwn ? '' : `${name}: ` };
  });
}
