// Pictures of the demo's people and rooms: all files in their folders, sorted by name.
import { existsSync, readdirSync } from 'node:fs';
import { join } from 'node:path';

export const CDN_FOLDER = join(__dirname, 'files');
const PICTURE = /\.(?:webp|jpe?g|png)$/;

function picturesIn(folder: string): string[] {
  const path = join(CDN_FOLDER, folder);
  if (!existsSync(path)) return [];
  return readdirSync(path)
    .filter((name) => PICTURE.test(name))
    .sort()
    .map((name) => `/cdn/${folder}/${name}`);
}

/** Avatars. Files with odd numbers (a01, a03) show women, the others men. */
export function avatarPictures(): { female: string[]; male: string[] } {
  const faces = picturesIn('avatars');
  return {
    female: faces.filter((_, index) => index % 2 === 0),
    male: faces.filter((_, index) => index % 2 === 1),
  };
}

function numbered(start: string, number: number): string | null {
  const path = `${start}${String(number).padStart(2, '0')}.webp`;
  return existsSync(join(CDN_FOLDER, path)) ? `/cdn/${path}` : null;
}

/** A room's cover by its number; null if there is none. */
export const roomPicture = (number: number) => numbered('rooms/r', number);

/** The crest of a family or an agency. */
export const familyCrest = (number: number) => numbered('crests/c', number);
