// Runs what has to be settled at the end of a day, a week or a month in India.
import type { World } from './world';

/** Calls `settle` with the start and end of each period from now on, `lateMs` after it has ended. */
export function whenOver(
  world: World,
  startOf: (time: number) => number,
  endOf: (time: number) => number,
  settle: (start: number, end: number) => void,
  lateMs = 0,
): void {
  const follow = (start: number) =>
    world.clock.after(endOf(start) + lateMs - world.now(), () => {
      let next = start;
      do {
        settle(next, endOf(next));
        next = endOf(next);
      } while (endOf(next) + lateMs <= world.now());
      follow(next);
    });
  follow(startOf(world.now()));
}
