// Images for the skins of the wheel. Tiles without an image show their emoji.
import type { ArtSource } from './art-image';

/**
 * The keys of `tiles` are plain strings, so the compiler doesn't notice a misspelt or forgotten
 * tile id.
 */
export interface GreedySkinArt {
  /** By tile id. */
  tiles: Record<string, ArtSource>;
  hub?: ArtSource;
  /**
   * The combo images stand outside `tiles`, so a lookup by tile id doesn't find them.
   */
  comboLeft?: ArtSource;
  comboRight?: ArtSource;
}

/**
 * The bundler resolves each `require` at build time, so the paths have to be literal strings and
 * can't be put together from the tile id.
 */
const greedy: GreedySkinArt = {
  tiles: {
    tomato: require('@/assets/games/greedy_v2/layers/real/tomato.png'),
    cabbage: require('@/assets/games/greedy_v2/layers/real/cabbage.png'),
    corn: require('@/assets/games/greedy_v2/layers/real/corn.png'),
    carrot: require('@/assets/games/greedy_v2/layers/real/carrot.png'),
    hotdog: require('@/assets/games/greedy_v2/layers/real/hotdog.png'),
    skewer: require('@/assets/games/greedy_v2/layers/real/skewer.png'),
    ham: require('@/assets/games/greedy_v2/layers/real/ham.png'),
    steak: require('@/assets/games/greedy_v2/layers/real/steak.png'),
  },
  comboLeft: require('@/assets/games/greedy_v2/layers/real/pizza.png'),
  comboRight: require('@/assets/games/greedy_v2/layers/real/salad.png'),
};

/**
 * Corn, hotdog, skewer and steak are also ids in `greedy` but have other images here, so a tile's
 * image must come from the skin of its own game.
 */
const hotGreedy: GreedySkinArt = {
  tiles: {
    chili: require('@/assets/games/hot_greedy/layers/real/chili.png'),
    taco: require('@/assets/games/hot_greedy/layers/real/taco.png'),
    corn: require('@/assets/games/hot_greedy/layers/real/corn.png'),
    fries: require('@/assets/games/hot_greedy/layers/real/fries.png'),
    hotdog: require('@/assets/games/hot_greedy/layers/real/hotdog.png'),
    skewer: require('@/assets/games/hot_greedy/layers/real/skewer.png'),
    ribs: require('@/assets/games/hot_greedy/layers/real/ribs.png'),
    steak: require('@/assets/games/hot_greedy/layers/real/steak.png'),
  },
  hub: require('@/assets/games/hot_greedy/layers/real/fire_hub.png'),
  comboLeft: require('@/assets/games/hot_greedy/layers/real/inferno.png'),
  comboRight: require('@/assets/games/hot_greedy/layers/real/fiesta.png'),
};

/**
 * Loaded once because the lion serves both as a tile and as the hub.
 */
const lion = require('@/assets/games/animal_rush/layers/real/lion.png');
const animalRush: GreedySkinArt = {
  tiles: {
    rabbit: require('@/assets/games/animal_rush/layers/real/rabbit.png'),
    panda: require('@/assets/games/animal_rush/layers/real/panda.png'),
    deer: require('@/assets/games/animal_rush/layers/real/deer.png'),
    sheep: require('@/assets/games/animal_rush/layers/real/sheep.png'),
    fox: require('@/assets/games/animal_rush/layers/real/fox.png'),
    wolf: require('@/assets/games/animal_rush/layers/real/wolf.png'),
    tiger: require('@/assets/games/animal_rush/layers/real/tiger.png'),
    lion,
  },
  hub: lion,
  comboLeft: require('@/assets/games/animal_rush/layers/real/hunters.png'),
  comboRight: require('@/assets/games/animal_rush/layers/real/herd.png'),
};

/** Shown in the centre of wheels without their own image. */
export const CHEF_HEAD: ArtSource = require('@/assets/games/greedy_v2/layers/chef_head.png');

/**
 * Returns one of the shared objects above, not a copy, so a caller that changed it would change
 * the skin everywhere.
 */
export function getSkinArt(game?: string | null): GreedySkinArt {
  // Ids are compared exactly and use a hyphen, unlike the asset folders. A missing or unknown game
  // falls through to `greedy`, so callers get a skin in every case.
  if (game === 'hot-greedy') return hotGreedy;
  return game === 'animal-rush' ? animalRush : greedy;
}
