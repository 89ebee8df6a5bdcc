// Rankings of hosts by battles won, between teams of a room and between rooms. The best
// of each week get prizes.
import { BATTLE_WEEK_PRIZES } from '@/shared/board-prizes';
import { weekEnd, weekStart } from './calendar';
import { award } from './game-boards';
import { whenOver } from './periods';
import { realPeople } from './real-people';
import { type World, worldState } from './world';

const MODES = { team: 'PK Battles', room: 'Room Battles' };
export type BattleMode = keyof typeof MODES;

interface Won {
  wins: number;
  points: number;
}

interface Standing {
  week: Won;
  /** In all earlier weeks. */
  before: Won;
  /** What a simulated host wins in a usual week. */
  usual: Won;
}

const nothing = (): Won => ({ wins: 0, points: 0 });

/** By mode and host. */
const standings = worldState((world) => {
  const made = new Map<string, Standing>();
  for (const mode of Object.keys(MODES))
    for (const ownerId of new Set([...world.rooms.values()].map((room) => room.ownerId))) {
      const random = world.random(`battles:${mode}:${ownerId}`);
      const won = (most: number) => {
        const wins = Math.floor(random.next() ** 3 * most);
        return { wins, points: wins * random.int(900, 4_200) };
      };
      const usual = won(12);
      made.set(`${mode}:${ownerId}`, { usual, week: { ...usual }, before: won(60) });
    }
  return made;
});

const add = (to: Won, { wins, points }: Won) =>
  Object.assign(to, { wins: to.wins + wins, points: to.points + points });

/** Counts a victory for the host of the winning room. */
export function countVictory(world: World, mode: BattleMode, hostId: string, points: number): void {
  const key = `${mode}:${hostId}`;
  const standing = standings(world).get(key) ?? { week: nothing(), before: nothing(), usual: nothing() };
  standings(world).set(key, standing);
  add(standing.week, { wins: 1, points });
}

/** What a host has won this week, or ever. */
const wonBy = (world: World, mode: BattleMode, hostId: string, isWeek: boolean): Won => {
  const { week, before } = standings(world).get(`${mode}:${hostId}`) ?? {
    week: nothing(),
    before: nothing(),
  };
  return isWeek ? week : add({ ...before }, week);
};

/** How many battles the host's rooms have ever won. */
export function victoriesOf(world: World, hostId: string): number {
  const isWeek = false;
  return wonBy(world, 'team', hostId, isWeek).wins + wonBy(world, 'room', hostId, isWeek).wins;
}

/** All hosts with points of this week, or of all time, the best first. */
export const battleRanks = (world: World, mode: BattleMode, isWeek: boolean) =>
  [...world.people.values()]
    .filter(({ banned }) => !banned)
    .map((person) => ({ person, ...wonBy(world, mode, person.id, isWeek) }))
    .filter(({ points }) => points > 0)
    .sort((a, b) => b.points - a.points);

export function beginBattlePrizes(world: World): void {
  // Creates the standings now, so that hosts of later rooms begin with nothing.
  standings(world);
  whenOver(world, weekStart, weekEnd, () => {
    for (const [mode, name] of Object.entries(MODES))
      award(world, battleRanks(world, mode as BattleMode, true), BATTLE_WEEK_PRIZES, name);
    const real = realPeople(world);
    for (const [key, standing] of standings(world)) {
      add(standing.before, standing.week);
      standing.week = real.has(key.split(':')[1]!) ? nothing() : { ...standing.usual };
    }
  });
}
