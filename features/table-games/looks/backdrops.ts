import type { ImageSource } from 'expo-image';

/** Background images of the lobby and the form for creating a table, and of some games. */
export const TABLE_GAME_BACKDROPS: Record<string, ImageSource> = {
  ludo: require('@/assets/games/tables/ludo.webp'),
  carrom: require('@/assets/games/tables/carrom.webp'),
  viru: require('@/assets/games/tables/viru.webp'),
  pool: require('@/assets/games/tables/pool.webp'),
  'guess-my-drawing': require('@/assets/games/tables/guess-my-drawing.webp'),
  'who-is-the-spy': require('@/assets/games/tables/who-is-the-spy.webp'),
  'teen-patti': require('@/assets/games/tables/teen-patti.webp'),
};

export const backdropOf = (gameType: string): ImageSource | undefined =>
  Object.hasOwn(TABLE_GAME_BACKDROPS, gameType) ? TABLE_GAME_BACKDROPS[gameType] : undefined;
