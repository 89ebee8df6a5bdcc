// Named beginnings of a world. The same scenario gives the same world each time.
import { switchGuests } from '../guests';
import { seededRandom } from '../world/random';
import type { World } from '../world/world';
import { buildDemo } from './demo';

export const scenarios: Record<string, (world: World) => void> = {
  demo(world) {
    buildDemo(world);
    switchGuests(world, true);
  },
  /** The demo world without simulated guests: nobody moves but real clients. */
  quiet(world) {
    world.random = (label) => seededRandom(`demo:${label}`);
    buildDemo(world);
  },
  /** Nobody and nothing: for tests that make their own people. */
  empty: () => {},
};
