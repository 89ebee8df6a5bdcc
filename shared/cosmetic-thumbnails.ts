// Still pictures of animated cosmetics. They are found by the key of an item, or by the name or path of its file. If
// several items share a file, its name and path lead to the picture of one of them.
import { byKey } from './key-table';

/** Paths below "thumbs/" on the CDN, each with the keys that use it. */
const THUMBNAILS = {
  'frames/rocket_1_avatar_frame': '1',
  'frames/rocket_2_avatar_frame': '2',
  'frames/rocket_3_avatar_frame': '3',
  'frames/rocket_4_avatar_frame': '4',
  'frames/rocket_5_avatar_frame': '5',
  'frames/first_recharge_frame': '6',
  'frames/zefa_frame_pink_roses': 'zefa_frame_pink_roses',
  'frames/store_frame_basic_1': 'frame_pink_roses frames/avatar_animated_svga/frame_pink_roses',
  'frames/zefa_frame_gold_green_flame': 'zefa_frame_gold_green_flame frame_gold_green_flame',
  'frames/store_frame_basic_2':
    'frame_gold_green_curtain_flame frames/avatar_animated_svga/frame_gold_green_curtain_flame',
  'frames/zefa_frame_ruby_gold_wreath': 'zefa_frame_ruby_gold_wreath',
  'frames/store_frame_better_6': 'frame_ruby_gold_wreath frames/avatar_animated_svga/frame_ruby_gold_wreath',
  'frames/zefa_frame_rose_gold_ornate':
    'zefa_frame_rose_gold_ornate frame_rose_gold_ornate frames/avatar_animated_svga/frame_rose_gold_ornate',
  'frames/zefa_frame_red_dragon':
    'zefa_frame_red_dragon frame_red_dragon frame_red_gold_dragon frames/avatar_animated_svga/frame_red_gold_dragon',
  'frames/zefa_frame_pink_gold_fire_wings':
    'zefa_frame_pink_gold_fire_wings frame_pink_gold_fire_wings frames/avatar_animated_svga/frame_pink_gold_fire_wings',

  'rides/zefa_ride_black_superbike': 'zefa_ride_black_superbike',
  'rides/store_ride_1': 'ride_black_superbike rides/animations/ride_black_superbike',
  'rides/zefa_ride_vintage_pink_car': 'zefa_ride_vintage_pink_car',
  'rides/store_ride_6': 'ride_vintage_pink_car rides/animations/ride_vintage_pink_car',
  'rides/zefa_ride_egyptian_cat': 'zefa_ride_egyptian_cat',
  'rides/performer_110_ride': 'ride_egyptian_cat rides/svga/ride_egyptian_cat',
  'rides/zefa_ride_golden_eagle': 'zefa_ride_golden_eagle',
  'rides/performer_150_ride': 'ride_golden_eagle rides/svga/ride_golden_eagle',
  'rides/zefa_ride_neon_spacecraft': 'zefa_ride_neon_spacecraft',
  'rides/store_ride_3': 'ride_neon_spacecraft rides/animations/ride_neon_spacecraft',
  'rides/zefa_ride_platinum_maserati': 'zefa_ride_platinum_maserati',
  'rides/store_ride_5': 'ride_platinum_maserati rides/svga/ride_platinum_maserati',
  'rides/zefa_ride_green_lamborghini': 'zefa_ride_green_lamborghini',
  'rides/gifter_20_ride': 'ride_green_lamborghini rides/animations/ride_green_lamborghini',
  'rides/zefa_ride_golden_lion': 'zefa_ride_golden_lion',
  'rides/store_ride_10': 'ride_golden_lion_charge rides/animations/ride_golden_lion_charge',
  'rides/zefa_ride_crystal_ice_tiger': 'zefa_ride_crystal_ice_tiger',
  'rides/performer_100_ride': 'ride_crystal_ice_tiger rides/animations/ride_crystal_ice_tiger',
  'rides/zefa_ride_crystal_pegasus': 'zefa_ride_crystal_pegasus',
  'rides/store_ride_9': 'ride_crystal_pegasus rides/animations/ride_crystal_pegasus',
  'rides/zefa_ride_pink_phoenix': 'zefa_ride_pink_phoenix',
  'rides/performer_50_ride': 'ride_pink_phoenix_small rides/animations/ride_pink_phoenix_small',
  'rides/zefa_ride_pirate_ship': 'zefa_ride_pirate_ship',
  'rides/performer_140_ride': 'ride_pirate_ship rides/animations/ride_pirate_ship',
  'rides/zefa_ride_sheikh_limousine': 'zefa_ride_sheikh_limousine',
  'rides/performer_120_ride':
    'ride_sheikh_red_carpet_limousine rides/animations/ride_sheikh_red_carpet_limousine',
  'rides/zefa_ride_fire_horse': 'zefa_ride_fire_horse',
  'rides/gifter_90_ride': 'ride_fire_horse rides/animations/ride_fire_horse',
  'rides/zefa_ride_red_carpet_car': 'zefa_ride_red_carpet_car',
  'rides/performer_170_ride': 'ride_red_carpet_car rides/animations/ride_red_carpet_car',

  'themes/zefa_theme_red_maple':
    'zefa_theme_red_maple bg_red_maple_alley room/backgrounds/static/bg_red_maple_alley',
  'themes/zefa_theme_dark_forest':
    'zefa_theme_dark_forest bg_dark_forest_night room/backgrounds/static/bg_dark_forest_night',
  'themes/zefa_theme_city_aerial':
    'zefa_theme_city_aerial bg_city_night_aerial room/backgrounds/static/bg_city_night_aerial',
  'themes/zefa_theme_waterfall_lotus':
    'zefa_theme_waterfall_lotus bg_waterfall_lotus room/backgrounds/static/bg_waterfall_lotus',
  'themes/zefa_theme_golden_pagoda':
    'zefa_theme_golden_pagoda bg_golden_pagoda_garden room/backgrounds/static/bg_golden_pagoda_garden',
};

/** Keys must match exactly: remove the file extension from a path first. */
export const COSMETIC_THUMBNAILS = byKey(THUMBNAILS);
