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

/** What a reference that the catalogue does not know seems to be. */
export const guessFormat = (reference: string | null | undefined): Guess | undefined =>
  reference ? GUESSES.find(([pattern]) => pattern.test(reference))?.[1] : undefined;

/** Formats that a player reads from a file on the phone. */
const EFFECT_FORMATS: readonly string[] = ['vap', 'video', 'pag', 'svga'] satisfies AssetFormat[];

export const isEffectFormat = (format: string): boolean => EFFECT_FORMATS.includes(format);
