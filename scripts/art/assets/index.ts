// Makes the files that the asset CDN serves, if they are missing: delete a file to have it made again. The
// films take a quarter of an hour, and need ffmpeg.
import { drawFilms, drawLoops } from './films';
import { drawGiftBox } from './gift-box';
import { drawMovies } from './movies';
import { drawPieces } from './pieces';
import { drawSounds } from './sounds';
import { drawStills } from './stills';

export async function assets(): Promise<void> {
  await drawSounds();
  await drawStills();
  await drawPieces();
  await drawMovies();
  await drawGiftBox();
  await drawLoops();
  await drawFilms();
}
