// Each colour has a meaning in the target panels: missed, earned, within reach, still open.
export const RED = '#ff6b6b';
export const GREEN = '#4EFA8B';
export const GOLD = '#ffd700';
export const GREY = '#9ca3af';
export const LILAC = '#d9b8ff';
export const AMBER = '#f59e0b';
