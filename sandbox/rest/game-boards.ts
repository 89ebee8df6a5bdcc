// The boards of the games: wins at tables, stakes in the lucky games.
import type { GameBoard, LuckyBoard } from '@/shared/wire/minigames';
import { text } from '../http/input';
import { get } from '../http/route';
import { playedBy } from '../world/game-boards';
import type { Person } from '../world/records';
import type { World } from '../world/world';
import { entryOf } from './leaderboards';

const MOST_ROWS = 50;
const LUCKY_GAMES = [
  'greedy',
  'hot-greedy',
  'animal-rush',
  'fruit-slot',
  'spin77',
  'mystery-box',
  'gem-cascade',
  'crash-rocket',
];
const XP_PER_WIN = 120;
const XP_PER_MATCH = 20;

/** Everybody with a score, the highest first. */
function ranked<Score>(world: World, scoreOf: (person: Person) => Score, pointsOf: (score: Score) => number) {
  return [...world.people.values()]
    .filter(({ banned }) => !banned)
    .map((person) => ({ person, score: scoreOf(person) }))
    .filter(({ score }) => pointsOf(score) > 0)
    .sort((a, b) => pointsOf(b.score) - pointsOf(a.score))
    .map((entry, place) => ({ ...entry, rank: place + 1 }));
}

export const routes = [
  get('/games/leaderboard', ({ world, user, query }): GameBoard => {
    const days = query.period === 'daily' ? 1 : 7;
    const rows = ranked(
      world,
      ({ id }) => {
        const { matches, wins } = playedBy(world, id, text(query.game), days);
        return { matches, wins, points: wins * XP_PER_WIN + matches * XP_PER_MATCH };
      },
      ({ points }) => points,
    );
    const mine = rows.find(({ person }) => person === user);
    return {
      leaderboard: rows.slice(0, MOST_ROWS).map(({ person, score, rank }) => {
        const { userId, displayName, avatarUrl, avatarFrame } = entryOf(person, user);
        return {
          userId,
          displayName,
          avatarUrl,
          avatarFrame,
          rank,
          accountLevel: userId === person.id ? person.blueLevel : 1,
          wins: score.wins,
          matchesPlayed: score.matches,
          points: score.points,
        };
      }),
      myRank: mine ? { rank: mine.rank, points: mine.score.points, wins: mine.score.wins } : null,
    };
  }),

  get('/games/lucky-leaderboard', ({ world, user, query }): LuckyBoard => {
    const games = query.game ? [query.game] : LUCKY_GAMES;
    const days = query.window === '7d' ? 7 : 1;
    const stakesOf = ({ id }: Person) =>
      games.reduce((sum, game) => sum + playedBy(world, id, game, days).staked, 0);
    const rows = ranked(world, stakesOf, (staked) => staked);
    const mine = rows.find(({ person }) => person === user);
    return {
      entries: rows.slice(0, MOST_ROWS).map(({ person, score, rank }) => {
        const { userId, displayName, avatarUrl, avatarFrame } = entryOf(person, user);
        return {
          userId,
          rank,
          username: displayName,
          avatar: avatarUrl,
          frame: avatarFrame,
          totalBet: score,
        };
      }),
      myRank: mine?.rank ?? null,
      myScore: mine?.score ?? 0,
    };
  }),
];
