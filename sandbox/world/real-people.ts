import type { Person } from './records';
import type { World } from './world';

/** How long simulated people and absent staff take to answer a request. */
const THINKING_MS = 25_000;

const MINUTE_MS = 60_000;
/** How long after the founding of a family or agency simulated people apply to it. */
const VISITS_MS = [1, 6, 90, 24 * 60, 48 * 60].map((minutes) => minutes * MINUTE_MS);

/**
 * Everybody who has ever signed in, also while away. All others are simulated: they
 * play and give by themselves.
 */
export const realPeople = (world: World): ReadonlySet<string> => world.sessions.people;

/**
 * Runs `answer` after a while, in the name of the people who were `asked`. It does not run if one of
 * them is signed in or has registered here: then a real person decides. Check `realPeople`, too, before
 * this costs somebody's gold.
 */
export const answerFor = (world: World, asked: string[], answer: () => void): void =>
  void world.clock.after(THINKING_MS, () => {
    const signedIn = new Set(world.sessions.save().sessions.map(({ userId }) => userId));
    const hasRegistered = (id: string) => (world.people.get(id)?.createdAt ?? 0) >= world.beganAt;
    if (!asked.some((id) => signedIn.has(id) || hasRegistered(id))) answer();
  });

/**
 * Decides after a while as an administrator would, unless one is signed in. The administrator
 * `askerId` does not count.
 */
export const answerForStaff = (world: World, answer: () => void, askerId?: string): void =>
  answerFor(
    world,
    [...world.people.values()].filter(({ id, isAdmin }) => isAdmin && id !== askerId).map(({ id }) => id),
    answer,
  );

/** Lets simulated people apply, one after the other, to a family or agency that a user has just founded. */
export function expectVisitors(
  world: World,
  groupId: string,
  mayApply: (person: Person) => boolean,
  apply: (person: Person) => void,
): void {
  for (const after of VISITS_MS)
    world.clock.after(after, () => {
      const real = realPeople(world);
      const free = [...world.people.values()].filter(
        (person) => person.seemsOnline && !person.banned && !real.has(person.id) && mayApply(person),
      );
      if (free.length > 0) apply(world.random(`${groupId} ${after}`).pick(free));
    });
}
