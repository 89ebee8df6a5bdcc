// Named initial states of a world. The same scenario gives the same world each time.
import { switchGuests } from '../guests';
import { seededRandom } from '../world/random';
import type { World } from '../world/world';
import { buildDemo } from './demo';

export const scenarios: Record<string, (world: World) => void> = {
  demo(world) {
    buildDemo(world);
    switchGuests(world, true);
  },
  /** The demo world without simulated guests: only real clients act. */
  quiet(world) {
    // The same people and numbers as in "demo".
    world.random = (label) => seededRandom(`demo:${label}`);
    buildDemo(world);
  },
  /** No people and no rooms, for tests that create their own. */
  empty: () => {},
};
