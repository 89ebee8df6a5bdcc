import { listOf } from '@/lib/api/json';
import type { RocketStatus, SuperRocketRank, SuperRocketStatus } from '@/shared/wire/room-activity';

export type RankingMode = 'user' | 'room';

/** A room's own rocket doesn't know who has caught how many lucky bags, and when. */
const NO_BAGS = { score: '', time: '' };

/** Today's ranking. If the server has none, it is made from the rocket of the room that the user is in. */
export function rankListOf(
  mode: RankingMode,
  status: SuperRocketStatus | undefined,
  currentRoom: { roomId: string; rocket: RocketStatus | null | undefined },
): SuperRocketRank[] {
  const ranked = mode === 'user' ? status?.userRankList : status?.roomRankList;
  if (ranked?.length) return ranked;
  const { roomId, rocket } = currentRoom;
  if (!rocket) return [];
  if (mode === 'user')
    return listOf(rocket.roomContributors).map(
      ({ rank, userId, userName, avatarUrl, coinsSpent }, place) => ({
        rank: rank ?? place + 1,
        id: String(userId),
        name: userName || 'Member',
        avatar: avatarUrl,
        fuel: coinsSpent,
        ...NO_BAGS,
      }),
    );
  const { totalCoinsToday = 0 } = rocket;
  return totalCoinsToday > 0
    ? [{ rank: 1, id: roomId, name: 'Current Room', avatar: null, fuel: totalCoinsToday, ...NO_BAGS }]
    : [];
}
