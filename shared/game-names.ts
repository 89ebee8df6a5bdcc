// Names of the games, by the server's codes.

export const LUCKY_GAME_NAMES = {
  greedy: 'Vodiza',
  'hot-greedy': 'Zed Evovuz',
  'animal-rush': 'Viruzi Vizo',
  'fruit-slot': 'Zuziv Urudi',
  spin77: '77 Deza',
  'mystery-box': 'Mystery Box',
  'gem-cascade': 'Zer Edodari',
  'crash-rocket': 'Zevuv Udoriv',
};

/**
 * Typed by plain strings, so any code can be looked up without a cast. An unlisted code yields
 * undefined at run time, which callers must handle.
 */
export const TABLE_GAME_NAMES: Record<string, string> = {
  ludo: 'Ludo',
  viru: 'Viru',
  carrom: 'Carrom',
  pool: '8-ball Pool',
  'teen-patti': 'Teen Patti',
  'who-is-the-spy': 'Who Is the Spy',
  draw: 'Guess My Drawing',
};
