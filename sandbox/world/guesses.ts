// Typed words against the right one.

const plain = (text: string): string =>
  text
    .normalize('NFKD')
    .replace(/\p{M}/gu, '')
    .toLowerCase()
    .replace(/[^\p{L}\p{N}]/gu, '');

/** How many letters have to change. */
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

/** The same word, but for a slip of the pen. Capitals, blanks and accents do not count. */
export function isMeant(guess: string, word: string): boolean {
  const [typed, right] = [plain(guess), plain(word)];
  const slips = right.length < 4 ? 0 : right.length < 8 ? 1 : 2;
  return distance(typed, right) <= slips;
}

/** "close" is a slip of the pen, or the word among others. */
export function judgeGuess(guess: string, word: string): 'correct' | 'close' | 'wrong' {
  const [typed, right] = [plain(guess), plain(word)];
  if (typed === right) return 'correct';
  return typed.includes(right) || isMeant(guess, word) ? 'close' : 'wrong';
}
