/*
 * Hands the clips of four collections to `provide` as MP3 files, one after another; if names are
 * equal, the later collection wins.
 */
import { cardClips } from '../sounds/cards';
import { carromClips } from '../sounds/carrom';
import { clips } from '../sounds/clips';
import { writeSound } from '../sounds/encode';
import { ludoClips } from '../sounds/ludo';
import { provide } from './files';

export async function drawSounds(): Promise<void> {
  for (const [name, play] of Object.entries({
    ...clips,
    ...ludoClips,
    ...cardClips,
    ...carromClips,
  }))
    await provide(`sounds/${name}.mp3`, (file) => writeSound(file, play()));
}
