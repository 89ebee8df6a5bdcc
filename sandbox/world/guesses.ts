// Compares typed guesses with the right word.

const plain = (text: string): string =>
  text
    .normalize('NFKD')
    .replace(/\p{M}/gu, '')
    .toLowerCase()
    .replace(/[^\p{L}\p{N}]/gu, '');

/** The number of letters that have to change (edit distance). */
function distance(a: string, b: string): number {
  let row = Array.from({ length: b.length + 1 }, (_, index) => index);
  for (let i = 1; i <= a.length; i++) {
    const next = [i];
    for (let j = 1; j <= b.length; j++)
      next.push(Math.min(row[j]! + 1, next[j - 1]! + 1, row[j - 1]! + (a[i - 1] === b[j - 1] ? 0 : 1)));
    row = next;
  }
  return row[b.length]!;
}

/**
 * True if the guess is the word, except for small typing errors. Capitals, spaces and accents don't matter.
 */
export function isMeant(guess: string, word: string): boolean {
  const [typed, right] = [plain(guess), plain(word)];
  const slips = right.length < 4 ? 0 : right.length < 8 ? 1 : 2;
  return distance(typed, right) <= slips;
}

/** "close" means a typing error, or the right word among others. */
export function judgeGuess(guess: string, word: string): 'correct' | 'close' | 'wrong' {
  const [typed, right] = [plain(guess), plain(word)];
  if (typed === right) return 'correct';
  return typed.includes(right) || isMeant(guess, word) ? 'close' : 'wrong';
}
