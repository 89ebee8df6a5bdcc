// What the lucky games are drawn with.
export * from './decor/bet-chips';
export * from './decor/particle-burst';
export * from './decor/round-window';
