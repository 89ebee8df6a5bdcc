// Rides are sold and granted under many keys. The CDN has one animation and one still picture per design.
import { byKey } from './key-table';

/** Still pictures, each with the ride keys and animations that use it. */
const ICONS = {
  'rides/icons/ride_black_superbike':
    'zefa_ride_black_superbike store_ride_1 rides/animations/ride_black_superbike svip2_ride gifter_40_ride',
  'rides/icons/ride_bestie_red_car':
    'zefa_ride_vintage_pink_car store_ride_2 store_ride_6 rides/animations/ride_vintage_pink_car rides/animations/ride_bestie_red_car',
  'rides/icons/ride_egyptian_cat':
    'zefa_ride_egyptian_cat rides/svga/ride_egyptian_cat gifter_110_ride performer_110_ride',
  'rides/icons/ride_golden_eagle':
    'zefa_ride_golden_eagle rides/svga/ride_golden_eagle vip_5_ride gifter_150_ride performer_150_ride',
  'rides/icons/ride_neon_spacecraft':
    'zefa_ride_neon_spacecraft store_ride_3 store_ride_8 rides/animations/ride_neon_spacecraft gifter_50_ride performer_70_ride',
  'gifts/icons/gift_neon_city_cruise': 'zefa_ride_neon_city_cruise',
  'rides/icons/ride_black_maserati':
    'zefa_ride_platinum_maserati store_ride_5 store_ride_11 rides/svga/ride_platinum_maserati svip1_ride gifter_160_ride performer_160_ride',
  'rides/icons/ride_green_lamborghini':
    'zefa_ride_green_lamborghini rides/animations/ride_green_lamborghini gifter_20_ride',
  'rides/icons/ride_golden_lion_spirit':
    'zefa_ride_golden_lion store_ride_10 rides/animations/ride_golden_lion_charge vip_3_ride gifter_70_ride',
  'rides/icons/ride_crystal_ice_tiger':
    'zefa_ride_crystal_ice_tiger rides/animations/ride_crystal_ice_tiger vip_1_ride gifter_100_ride performer_100_ride',
  'rides/icons/ride_crystal_pegasus':
    'zefa_ride_crystal_pegasus store_ride_9 rides/animations/ride_crystal_pegasus vip_2_ride performer_40_ride',
  'rides/icons/ride_pink_phoenix_small':
    'zefa_ride_pink_phoenix rides/animations/ride_pink_phoenix_small vip_4_ride performer_50_ride',
  'rides/icons/ride_pirate_ship':
    'zefa_ride_pirate_ship rides/animations/ride_pirate_ship vip_6_ride gifter_140_ride performer_140_ride',
  'rides/icons/ride_sheikh_red_carpet_limousine':
    'zefa_ride_sheikh_limousine rides/animations/ride_sheikh_red_carpet_limousine svip3_ride gifter_120_ride performer_120_ride',
  'rides/icons/ride_fire_horse':
    'zefa_ride_fire_horse rides/animations/ride_fire_horse svip4_ride gifter_90_ride',
  'rides/icons/ride_red_carpet_car':
    'zefa_ride_red_carpet_car rides/animations/ride_red_carpet_car svip5_ride gifter_170_ride performer_170_ride',
  'rides/icons/ride_fire_tiger':
    'zefa_ride_fire_tiger rides/animations/ride_fire_tiger svip6_ride gifter_80_ride',
  'rides/icons/ride_ice_qilin':
    'zefa_ride_ice_qilin rides/animations/ride_ice_qilin svip7_ride gifter_130_ride performer_130_ride',
  'rides/icons/ride_jade_elephant':
    'zefa_ride_jade_elephant rides/animations/ride_jade_elephant svip8_ride performer_80_ride',
  'rides/icons/ride_white_phoenix':
    'zefa_ride_white_phoenix rides/animations/ride_white_phoenix svip9_ride performer_90_ride',
  'rides/icons/ride_red_supercar_flames':
    'zefa_ride_red_supercar_flames store_ride_12 rides/animations/ride_red_supercar_flames svip10_ride gifter_180_ride performer_180_ride',
  'rides/icons/ride_gold_sports_car': 'ride_sports_car store_ride_4 rides/animations/ride_gold_sports_car',
  'thumbs/rides/starter_ride': 'starter_ride ride_starter rides/animations/ride_tavrio_rickshaw',
  'thumbs/rides/gold_patron_ride': 'gold_patron_ride ride_gold_patron rides/animations/ride_flying_carpet',
  'thumbs/rides/sovereign_ride': 'sovereign_ride ride_sovereign rides/animations/ride_white_tiger',
  'rides/animations/ride_royal_elephant': 'heirloom_ride_royal_carriage',
  'rides/animations/ride_golden_phoenix': 'heirloom_ride_old_guard',
  'rides/icons/ride_castle_racecars': 'rides/animations/ride_castle_racecars',
  'rides/icons/ride_pink_pegasus': 'rides/animations/ride_pink_pegasus performer_20_ride',
};

/** Animations, each with the keys of its rides. */
const ANIMATIONS = {
  'rides/animations/ride_black_superbike': 'zefa_ride_black_superbike store_ride_1 svip2_ride gifter_40_ride',
  'rides/svga/ride_platinum_maserati':
    'zefa_ride_platinum_maserati store_ride_5 store_ride_11 svip1_ride gifter_160_ride performer_160_ride',
  'rides/animations/ride_gold_sports_car': 'ride_sports_car store_ride_4',
  'rides/animations/ride_green_lamborghini': 'zefa_ride_green_lamborghini gifter_20_ride',
  'rides/animations/ride_neon_spacecraft':
    'zefa_ride_neon_spacecraft store_ride_3 store_ride_8 gifter_50_ride performer_70_ride',
  'gifts/animations/gift_neon_city_cruise': 'zefa_ride_neon_city_cruise',
  'rides/animations/ride_vintage_pink_car': 'zefa_ride_vintage_pink_car store_ride_2 performer_20_ride',
  'rides/animations/ride_golden_lion_charge': 'zefa_ride_golden_lion store_ride_10 vip_3_ride gifter_70_ride',
  'rides/animations/ride_crystal_ice_tiger':
    'zefa_ride_crystal_ice_tiger vip_1_ride gifter_100_ride performer_100_ride',
  'rides/animations/ride_crystal_pegasus':
    'zefa_ride_crystal_pegasus store_ride_9 vip_2_ride performer_40_ride',
  'rides/animations/ride_pink_phoenix_small': 'zefa_ride_pink_phoenix vip_4_ride performer_50_ride',
  'rides/animations/ride_pirate_ship': 'zefa_ride_pirate_ship vip_6_ride gifter_140_ride performer_140_ride',
  'rides/animations/ride_sheikh_red_carpet_limousine':
    'zefa_ride_sheikh_limousine svip3_ride gifter_120_ride performer_120_ride',
  'rides/animations/ride_fire_horse': 'zefa_ride_fire_horse svip4_ride gifter_90_ride',
  'rides/animations/ride_red_carpet_car':
    'zefa_ride_red_carpet_car store_ride_6 svip5_ride gifter_170_ride performer_170_ride',
  'rides/animations/ride_fire_tiger': 'zefa_ride_fire_tiger svip6_ride gifter_80_ride',
  'rides/animations/ride_ice_qilin': 'zefa_ride_ice_qilin svip7_ride gifter_130_ride performer_130_ride',
  'rides/animations/ride_jade_elephant': 'zefa_ride_jade_elephant svip8_ride performer_80_ride',
  'rides/animations/ride_white_phoenix': 'zefa_ride_white_phoenix svip9_ride performer_90_ride',
  'rides/animations/ride_red_supercar_flames':
    'zefa_ride_red_supercar_flames store_ride_12 svip10_ride gifter_180_ride performer_180_ride',
  'rides/svga/ride_egyptian_cat': 'zefa_ride_egyptian_cat gifter_110_ride performer_110_ride',
  'rides/svga/ride_golden_eagle': 'zefa_ride_golden_eagle vip_5_ride gifter_150_ride performer_150_ride',
  'rides/animations/ride_tavrio_rickshaw': 'starter_ride ride_starter',
  'rides/animations/ride_flying_carpet': 'gold_patron_ride ride_gold_patron',
  'rides/animations/ride_white_tiger': 'sovereign_ride ride_sovereign',
  'rides/animations/ride_royal_elephant': 'heirloom_ride_royal_carriage',
  'rides/animations/ride_golden_phoenix': 'heirloom_ride_old_guard',
};

/**
 * Turns the table round, so that a lookup by ride key gives the picture: `svip2_ride` leads to
 * `rides/icons/ride_black_superbike`. Many animation paths are listed among the keys too, which
 * lets `resolveRideIcon` start from either. List a key under one design only, since a key can hold
 * just one picture.
 */
export const STORE_RIDE_ICON_MAP = byKey(ICONS);
/**
 * Here the keys are ride keys only, not the animation paths themselves. That is why
 * `resolveRideAnim` needs a separate test for a reference that is already a path.
 */
export const STORE_RIDE_ANIM_MAP = byKey(ANIMATIONS);

/**
 * Null and undefined are allowed so that callers can pass on a ride that may not be set; both
 * functions answer null for them.
 */
type Reference = string | null | undefined;

/**
 * Anchored at the start, so a folder of this name deeper in a path doesn't count. Keep it without
 * the `g` flag: both functions share this object, and with `g` its `test` would remember a
 * position between calls and could miss a match.
 */
const ANIMATION_FOLDER = /^rides\/(animations|svga)\//;

/** The still picture of a ride, found by its key or its animation. */
export function resolveRideIcon(reference: Reference): string | null {
  // The `typeof` check also stops values that break the declared type at run time; a number, for
  // example, would otherwise throw at `startsWith` below.
  if (typeof reference !== 'string' || !reference) return null;
  // The ride's own entry must come before the route through its animation, because the two can
  // differ. `store_ride_6` gives `ride_bestie_red_car` here, while its animation,
  // `ride_red_carpet_car`, would lead to the picture of that name.
  const known = STORE_RIDE_ICON_MAP[reference];
  if (known) return known;
  // A reference that is already a picture path comes back unchanged, so resolving a result from
  // this folder again does no harm. Without this line it would reach the last step and give null,
  // as it isn't in an animation folder.
  if (reference.startsWith('rides/icons/')) return reference;
  // Goes from key to animation to picture, for a ride that is listed under `ANIMATIONS` but not
  // under `ICONS`. It succeeds only if `ICONS` names that animation among its keys. The `??` keeps
  // the index a string when the ride has no animation.
  const iconOfAnimation = STORE_RIDE_ICON_MAP[STORE_RIDE_ANIM_MAP[reference] ?? ''];
  if (iconOfAnimation) return iconOfAnimation;
  // The tables list paths without extensions, so `rides/animations/ride_pirate_ship.mp4` matches
  // nothing above. Removing folder and extension leaves `ride_pirate_ship`, and the next line
  // makes `rides/icons/ride_pirate_ship` of it. Upper-case extensions are removed as well.
  const name = reference.replace(ANIMATION_FOLDER, '').replace(/\.(mp4|svga|png|webp|pag)$/i, '');
  // Tests the reference, as `name` has already lost its folder. The path is built by naming
  // convention and isn't looked up in `ICONS`, so a new animation needs a picture of the same name
  // or an entry there. An unknown plain key gives null instead of an invented path.
  return ANIMATION_FOLDER.test(reference) ? `rides/icons/${name}` : null;
}

/** The animation of a ride, found by its key or by the animation itself. */
export function resolveRideAnim(reference: Reference): string | null {
  // An empty string counts as no ride, just like null and undefined.
  if (!reference) return null;
  // The table comes first: `vip_5_ride` gives `rides/svga/ride_golden_eagle`. A path in one of the
  // animation folders is returned as it came, extension included, so callers can receive paths
  // both with and without one. Unknown keys and picture paths give null.
  return STORE_RIDE_ANIM_MAP[reference] ?? (ANIMATION_FOLDER.test(reference) ? reference : null);
}
