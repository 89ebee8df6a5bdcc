/** Ends a spring once its movement is too small to see, so that what follows begins in time. */
export const SETTLING = { mass: 1, energyThreshold: 1e-3 };

/** Converts friction and tension, as design tools name them, into the parameters of a spring. */
export const springOf = (friction: number, tension = 40) => ({
  stiffness: (tension - 30) * 3.62 + 194,
  damping: (friction - 8) * 3 + 25,
  mass: 1,
});
