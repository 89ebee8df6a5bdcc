/** How long a message is held until its menu opens. */
export const LONG_PRESS_MS = 300;
