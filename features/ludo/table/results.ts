import type { LudoMatch, LudoPlayer, LudoResult } from '@/shared/wire/table-games';

const idAt = (ids: readonly unknown[] | undefined, place: number) =>
  ids?.[place] === undefined ? undefined : String(ids[place]);

const statusOf = ({ status }: LudoResult) => (status === 'cancelled' ? 'abandoned' : 'finished');

/** Makes a match from its result, if nothing else is left of it. */
export function matchOfResult(result: LudoResult): LudoMatch {
  const { matchId, winnerUserIds, ranks = [] } = result;
  return {
    _id: matchId ? String(matchId) : 'finished-match',
    status: statusOf(result),
    winnerUserId: idAt(winnerUserIds, 0),
    runnerUpUserId: idAt(winnerUserIds, 1),
    players: ranks.map(
      ({ userId, displayName, avatarUrl, rewardCoins = 0 }) =>
        ({ userId, displayName, avatarUrl, payoutCoins: rewardCoins, tokens: [] }) as unknown as LudoPlayer,
    ),
    gameResult: result,
  };
}

/** The match as it looks after its result has arrived. */
export function withResult(match: LudoMatch, result: LudoResult): LudoMatch {
  const { winnerUserIds, ranks = [], rewards = {} } = result;
  const coinsOf = ({ userId, payoutCoins }: LudoPlayer) => {
    const rank = ranks.find((one) => String(one.userId) === String(userId));
    return Number(rank?.rewardCoins ?? rewards[String(userId)] ?? payoutCoins ?? 0);
  };
  return {
    ...match,
    status: statusOf(result),
    winnerUserId: idAt(winnerUserIds, 0) ?? match.winnerUserId,
    runnerUpUserId: idAt(winnerUserIds, 1) ?? match.runnerUpUserId,
    players: match.players?.map((player) => ({ ...player, payoutCoins: coinsOf(player) })),
    gameResult: result,
  };
}
