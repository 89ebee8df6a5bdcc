/** The picture of each game that rooms offer, by its type. */
export const GAME_ICONS: Record<string, number> = {
  'blind-date': require('@/assets/games/icons/blind-date.webp'),
  ludo: require('@/assets/games/icons/ludo.webp'),
  pool: require('@/assets/games/icons/pool.webp'),
  carrom: require('@/assets/games/icons/carrom.webp'),
  viru: require('@/assets/games/icons/viru.webp'),
  'teen-patti': require('@/assets/games/icons/teen-patti.webp'),
  'who-is-the-spy': require('@/assets/games/icons/who-is-the-spy.webp'),
  trivia: require('@/assets/games/icons/trivia.webp'),
  draw: require('@/assets/games/icons/draw.webp'),
  greedy: require('@/assets/games/icons/greedy.webp'),
  'hot-greedy': require('@/assets/games/icons/hot-greedy.webp'),
  'fruit-slot': require('@/assets/games/icons/fruit-slot.webp'),
  'lucky-wheel': require('@/assets/games/icons/lucky-wheel.webp'),
  'mystery-box': require('@/assets/games/icons/mystery-box.webp'),
  'gem-cascade': require('@/assets/games/icons/gem-cascade.webp'),
  'crash-rocket': require('@/assets/games/icons/crash-rocket.webp'),
};
