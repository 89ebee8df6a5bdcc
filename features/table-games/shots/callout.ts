import type { ShotRuling, TablePlayer } from '@/shared/wire/table-games';

export interface Callout {
  text: string;
  color: string;
}

/** Rulings with the name of the player that they affect. `prefix` is empty for the user. */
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
