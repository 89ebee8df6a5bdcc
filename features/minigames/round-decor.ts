// Shared visual components of the lucky games.
export * from './decor/bet-chips';
export * from './decor/particle-burst';
export * from './decor/round-window';
