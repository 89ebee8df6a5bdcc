import { chance, save, svg } from '../draw';
import { places } from './places';
import { things } from './things';

/** Covers r01 to r50: the places first, then the things, each in the order of its table. */
export async function rooms() {
  const scenes = Object.values({ ...places, ...things });
  for (const [i, scene] of scenes.entries()) {
    const file = `sandbox/cdn/files/rooms/r${String(i + 1).padStart(2, '0')}.webp`;
    await save(file, svg(512, 512, scene(chance(i + 11))), { quality: 78 });
  }
}
