// SVGA and PAG files are animations. VAP files are videos with transparency.
import type { AssetFormat } from '@/shared/wire/asset';

type Guess = 'svga' | 'pag' | 'vap';

const GUESSES: [RegExp, Guess][] = [
  [/\.svga(\?.*)?$/i, 'svga'],
  [/\/svga\/|_svga|rings_animated/, 'svga'],
  [/\.pag(\?.*)?$/i, 'pag'],
  [/\/pag\/|_pag/, 'pag'],
  [/\.mp4(\?.*)?$/i, 'vap'],
  [/vap/, 'vap'],
];

/** Guesses the format of a reference that is not in the catalogue. */
export const guessFormat = (reference: string | null | undefined): Guess | undefined =>
  reference ? GUESSES.find(([pattern]) => pattern.test(reference))?.[1] : undefined;

/** Formats whose players need a local file. */
const EFFECT_FORMATS: readonly string[] = ['vap', 'video', 'pag', 'svga'] satisfies AssetFormat[];

export const isEffectFormat = (format: string): boolean => EFFECT_FORMATS.includes(format);
