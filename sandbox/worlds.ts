// Holds all worlds of the process. A new name creates a world with the demo scenario.
import { refuse } from './http/refusal';
import { scenarios } from './scenarios';
import { createWorld, type World } from './world/world';

export const MAIN_WORLD = 'main';
const NAME = /^[a-z0-9][a-z0-9-]{0,62}$/;

export function createWorlds() {
  const worlds = new Map<string, World>();

  const begin = (name: string, scenario = 'demo'): World => {
    const build = scenarios[scenario];
    if (!build) throw refuse(404, 'NOT_FOUND', `There is no scenario "${scenario}".`);
    if (!NAME.test(name))
      throw refuse(400, 'INVALID_NAME', 'A world is named with small letters, digits and hyphens.');
    worlds.get(name)?.stop();
    const world = createWorld(name, scenario);
    build(world);
    worlds.set(name, world);
    return world;
  };

  return {
    begin,
    get: (name: string) => worlds.get(name) ?? begin(name),
    names: () => [...worlds.keys()],
    stop() {
      for (const world of worlds.values()) world.stop();
      worlds.clear();
    },
  };
}

export type Worlds = ReturnType<typeof createWorlds>;

/** The world that a request is meant for: its header, else the first label of "name.localhost". */
export function worldNameOf(headers: Record<string, string | string[] | undefined>): string {
  const named = headers['x-sandbox-world'];
  if (typeof named === 'string' && named) return named.toLowerCase();
  const host = String(headers.host ?? '').replace(/:\d+$/, '');
  return host.endsWith('.localhost') ? host.slice(0, -'.localhost'.length).toLowerCase() : MAIN_WORLD;
}
