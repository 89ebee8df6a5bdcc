// Keeps users signed in when the sandbox restarts: the world begins anew, but people get the same ids. The
// file is readable by its owner only and is used for one restart.
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { SavedSessions } from './world/sessions';
import type { World } from './world/world';

const fileOf = (port: number) =>
  join(__dirname, `../node_modules/.cache/tavrio-sandbox/sessions-${port}.json`);

export function keepSessions(world: World, port: number): void {
  const file = fileOf(port);
  try {
    mkdirSync(dirname(file), { recursive: true });
    writeFileSync(file, JSON.stringify(world.sessions.save()), { mode: 0o600 });
  } catch (error) {
    console.error('Everybody will have to sign in again:', error);
  }
}

export function resumeSessions(world: World, port: number): void {
  const file = fileOf(port);
  if (!existsSync(file)) return;
  try {
    world.sessions.restore(JSON.parse(readFileSync(file, 'utf8')) as SavedSessions);
  } catch {
    // The process was killed while it wrote the file. Users have to sign in again.
  }
  rmSync(file, { force: true });
}
