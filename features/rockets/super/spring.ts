/** The springs are given by friction and tension, as designers tune them. */
export const springOf = (friction: number, tension = 40) => ({
  stiffness: (tension - 30) * 3.62 + 194,
  damping: (friction - 8) * 3 + 25,
  mass: 1,
});
