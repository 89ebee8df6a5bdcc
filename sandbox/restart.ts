// A restart begins the world anew, but whoever was signed in stays so: people's ids are the same every time.
// The file is readable by its owner only and serves one restart.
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
    // Half a file from a killed process: sign in again.
  }
  rmSync(file, { force: true });
}
