// Named beginnings of a world. The same scenario gives the same world each time.
import type { World } from '../world/world';
import { buildDemo } from './demo';

export const scenarios: Record<string, (world: World) => void> = {
  demo: buildDemo,
  /** Nobody and nothing: for tests that make their own people. */
  empty: () => {},
};
