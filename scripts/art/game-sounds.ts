/*
 * Renders the sound clips of the games one at a time and writes each as an MP3.
 */
import { join } from 'node:path';
import { writeSound } from './sounds/encode';
import { gameClips } from './sounds/games';

export async function gameSounds(): Promise<void> {
  for (const [name, play] of Object.entries(gameClips))
    await writeSound(join(__dirname, `../../assets/${name}.mp3`), play());
}
