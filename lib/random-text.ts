/** Letters and digits that tell two things of the same moment apart; up to ten of them, and no secret. */
export const randomText = (length: number): string =>
  Math.random()
    .toString(36)
    .slice(2, 2 + length)
    .padEnd(length, '0');
