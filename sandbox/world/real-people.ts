import type { World } from './world';

/** Simulated people, and a staff that is not there, think so long about who asks them. */
const THINKING_MS = 25_000;

/** People who signed in are real, also while their connection is down. The others are simulated. */
export const realPeople = (world: World): Set<string> =>
  new Set(world.sessions.save().sessions.map(({ userId }) => userId));

/** Answers later for those who were asked, unless one of them is real and can do it. */
export const answerFor = (world: World, asked: string[], answer: () => void): void =>
  void world.clock.after(THINKING_MS, () => {
    const real = realPeople(world);
    if (!asked.some((id) => real.has(id))) answer();
  });
