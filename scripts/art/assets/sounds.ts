import { clips } from '../sounds/clips';
import { writeSound } from '../sounds/encode';
import { provide } from './files';

export async function drawSounds(): Promise<void> {
  for (const [name, play] of Object.entries(clips))
    await provide(`sounds/${name}.mp3`, (file) => writeSound(file, play()));
}
