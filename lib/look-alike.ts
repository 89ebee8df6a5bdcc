/** Letters and digits that look like a Latin letter. */
const TWINS = {
  a: 'аα',
  b: 'вβ',
  c: 'с',
  d: 'ԁ',
  e: 'еε',
  h: 'һнη',
  i: 'l1іıιӏ',
  j: 'ј',
  k: 'кκ',
  m: 'мμ',
  n: 'ν',
  o: '0оο',
  p: 'рρ',
  s: 'ѕ',
  t: 'тτ',
  x: 'хχ',
  y: 'уγυ',
};
const latinByTwin = new Map(
  Object.entries(TWINS).flatMap(([letter, twins]) => [...twins].map((twin) => [twin, letter])),
);
/** Symbols, punctuation, spaces, accents and invisible characters, such as the one that colours an emoji. */
const IGNORED = /[\p{C}\p{P}\p{S}\p{Z}\u115f\u1160]|[\u0300-\u036f]|[\ufe00-\ufe0f\u{e0100}-\u{e01ef}]/gu;

/** Returns the same result for texts that look alike, whichever alphabets their letters come from. */
export function looksOf(text: string): string {
  const letters = String(text).normalize('NFKD').toLowerCase().replace(IGNORED, '');
  // A text of emojis only is compared as it is.
  return [...(letters || String(text))].map((letter) => latinByTwin.get(letter) ?? letter).join('');
}
