// Emojis for gifts without an animation or image, chosen by keywords in the name. The first match is used.

type Row<Value> = readonly [keywords: RegExp, value: Value];

/**
 * Keywords match anywhere in the name, so the order of rows decides when several fit. It is
 * independent of the order in `EMOJIS`: a "candy car" gets sweets as particles here, but the
 * racing car as its emoji there.
 */
const PARTICLES: Row<readonly [string, string, string]>[] = [
  [/jackpot|777/, ['🪙', '💎', '🎉']],
  [/perfume|fragrance/, ['🌸', '✨', '💖']],
  [/lollipop|candy/, ['🍭', '🍬', '✨']],
  [/cowboy|hat/, ['⭐', '🌵', '✨']],
  [/rocket/, ['🔥', '✨', '💨']],
  [/yacht/, ['🌊', '🥂', '🌅']],
  [/jet/, ['💨', '☁️', '⚡']],
  [/helicopter|chopper/, ['💨', '🚁', '✨']],
  [/car/, ['💨', '🔥', '⚡']],
  [/crown/, ['💎', '✨', '🌟']],
  [/lion/, ['👑', '🦁', '✨']],
  [/dragon/, ['🔥', '⚡', '✨']],
  [/starship/, ['🌌', '⭐', '🌠']],
  [/fireworks/, ['🎆', '✨', '🎉']],
  [/chocolate/, ['🍫', '💖', '✨']],
  [/ring/, ['💍', '💎', '✨']],
  [/rose/, ['🌸', '🌺', '✨']],
  [/donut/, ['🍩', '🍬', '✨']],
];

/**
 * Special names must stay above general ones: a "lucky crown" shows the clover, because that row
 * comes before the crown.
 */
const EMOJIS: Row<string>[] = [
  [/lucky/, '🍀'],
  [/bell/, '🔔'],
  [/potion/, '🧪'],
  [/coins pile/, '💰'],
  [/teddy gold coins/, '🧸'],
  [/slot/, '🎰'],
  [/starship|galaxy/, '🛸'],
  [/dragon/, '🐉'],
  [/lion/, '🦁'],
  [/crown/, '👑'],
  [/jet/, '✈️'],
  [/rocket/, '🚀'],
  [/yacht/, '🛥️'],
  [/helicopter|chopper/, '🚁'],
  [/car/, '🏎️'],
  [/castle/, '🏰'],
  [/jackpot|777/, '🎰'],
  [/perfume|fragrance/, '🧴'],
  [/cowboy|hat/, '🤠'],
  [/lollipop|candy/, '🍭'],
  [/fireworks/, '🎆'],
  [/ring/, '💍'],
  [/balloon/, '🎈'],
  [/chocolate/, '🍫'],
  [/donut/, '🍩'],
  [/rose/, '🌹'],
  [/teddy|bear/, '🧸'],
  [/cocktail|champagne|wine/, '🍾'],
  [/kiss|lipstick/, '💋'],
  [/wand|magic/, '🪄'],
  [/diamond/, '💎'],
];

/**
 * The name is lowercased here, so keywords must be written in lower case. They must not get the
 * `g` flag either, as `test` would then remember its position between calls.
 */
export const matchName = <Value>(rows: readonly Row<Value>[], name: string): Value | undefined =>
  rows.find(([keywords]) => keywords.test(name.toLowerCase()))?.[1];

/**
 * There are always three emojis, so the caller can destructure them without checks.
 */
export const particlesOf = (name: string) => matchName(PARTICLES, name) ?? (['✨', '💖', '⭐'] as const);
export const emojiOf = (name: string) => matchName(EMOJIS, name) ?? '🎁';
