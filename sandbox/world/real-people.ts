import type { World } from './world';

/** People who signed in are real, also while their connection is down. The others are simulated. */
export const realPeople = (world: World): Set<string> =>
  new Set(world.sessions.save().sessions.map(({ userId }) => userId));
