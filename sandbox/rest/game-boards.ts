// Rankings of games: by wins at tables, and by stakes in the lucky games.
import type { GameBoard, LuckyBoard } from '@/shared/wire/minigames';
import { text } from '../http/input';
import { get } from '../http/route';
import { dayStart, weekStart } from '../world/calendar';
import { luckyRanks, tableRanks } from '../world/game-boards';
import { entryOf } from './leaderboards';

/**
 * Both routes rank players from the start of a period, cut the list to its first rows and add the
 * user's own place. Names and pictures come from entryOf, which gets the viewer too and may return
 * another id than the person's own.
 */
const DAY_MS = 86_400_000;
const MAX_ROWS = 50;

export const routes = [
  get('/games/leaderboard', ({ world, user, query }): GameBoard => {
    // Any period other than "daily", including none, means the current week.
    const from = query.period === 'daily' ? dayStart(world.now()) : weekStart(world.now());
    const rows = tableRanks(world, text(query.game), from);
    // Searches all rows, not just those shown, so a user in place 73 still learns their rank
    // although the list ends after 50.
    const mine = rows.find(({ person }) => person === user);
    return {
      leaderboard: rows.slice(0, MAX_ROWS).map(({ person, rank, matches, wins, points }) => {
        const { userId, displayName, avatarUrl, avatarFrame } = entryOf(person, user);
        return {
          userId,
          displayName,
          avatarUrl,
          avatarFrame,
          rank,
          // Anonymous players are listed under another id, and don't show their level.
          accountLevel: userId === person.id ? person.blueLevel : 1,
          wins,
          matchesPlayed: matches,
          points,
        };
      }),
      myRank: mine ? { rank: mine.rank, points: mine.points, wins: mine.wins } : null,
    };
  }),

  get('/games/lucky-leaderboard', ({ world, user, query }): LuckyBoard => {
    const today = dayStart(world.now());
    // Today counts as one of the seven days, so only six are subtracted.
    const from = query.window === '7d' ? today - 6 * DAY_MS : today;
    // Without a game, luckyRanks gets null instead of an empty string.
    const rows = luckyRanks(world, text(query.game) || null, from);
    const mine = rows.find(({ person }) => person === user);
    return {
      entries: rows.slice(0, MAX_ROWS).map(({ person, rank, points }) => {
        const { userId, displayName, avatarUrl, avatarFrame } = entryOf(person, user);
        return {
          userId,
          rank,
          username: displayName,
          avatar: avatarUrl,
          frame: avatarFrame,
          totalBet: points,
        };
      }),
      myRank: mine?.rank ?? null,
      myScore: mine?.points ?? 0,
    };
  }),
];
