// The backdrops of profiles that the application knows by key.
import { textOf } from '@/lib/api/json';
import { useAssetRef } from '@/lib/assets';
import { withoutPerm } from '@/shared/equip-slots';
import type { AssetRecord } from '@/shared/wire/asset';

export interface ProfileTheme {
  key: string;
  name: string;
  description: string;
  image?: number;
}

const THEMES: ProfileTheme[] = [
  {
    key: 'theme_cyberpunk_neon',
    name: 'Cyberpunk Neon Skyline',
    description: 'Futuristic neon skyscrapers with electric cyan and purple twilight mist',
    image: require('@/assets/profile_themes/theme_cyberpunk_neon.jpg'),
  },
  {
    key: 'theme_enchanted_lotus',
    name: 'Enchanted Lotus Garden',
    description: 'Glowing bioluminescent water lilies and tranquil celestial starlight',
    image: require('@/assets/profile_themes/theme_enchanted_lotus.jpg'),
  },
  {
    key: 'theme_cosmic_nebula',
    name: 'Cosmic Nebula Realm',
    description: 'Swirling violet nebula dust, golden stardust, and sparkling constellations',
    image: require('@/assets/profile_themes/theme_cosmic_nebula.jpg'),
  },
  {
    key: 'theme_sakura_twilight',
    name: 'Sakura Blossom Twilight',
    description: 'Romantic twilight cherry blossom garden under a radiant full moon',
    image: require('@/assets/profile_themes/theme_sakura_twilight.jpg'),
  },
  {
    key: 'theme_golden_palace',
    name: 'Imperial Golden Palace',
    description: 'Majestic Arabian palace arches with glowing lanterns and royal velvet twilight',
    image: require('@/assets/profile_themes/theme_golden_palace.jpg'),
  },
  {
    key: 'theme_crystal_aurora',
    name: 'Crystal Aurora Borealis',
    description: 'Shimmering arctic lights and glistening crystal glaciers',
  },
  {
    key: 'theme_desert_oasis',
    name: 'Royal Desert Oasis',
    description: 'Golden sand dunes under starlit desert skies with emerald palms',
  },
];

export const PROFILE_THEMES: ReadonlyMap<string, ProfileTheme> = new Map(
  THEMES.map((theme) => [theme.key, theme]),
);

/** Animated backdrops, with their assets. */
export const SVGA_PROFILE_THEMES: ReadonlyMap<string, string> = new Map(
  Object.entries({
    sovereign_profile_theme: 'profile_bg_purple_eagle',
    sovereign_name_card: 'profile_border_pink_gem_gold',
    heirloom_card_year_of_service: 'profile_border_blue_gold',
    theme_animated_celestial_dragon: 'profile_bg_celestial_dragon',
    theme_animated_galaxy_orbit: 'profile_bg_galaxy_orbit',
  }).map(([key, name]) => [key, `profile/backgrounds_svga/${name}.svga`]),
);

/** The picture that ships with the application, if there is one. */
export const getProfileThemeImage = (key?: string | null): number | undefined =>
  PROFILE_THEMES.get(withoutPerm(textOf(key)))?.image;

/** The animation of a backdrop, if it has one. */
export const useProfileThemeAsset = (key?: string | null): AssetRecord | null =>
  useAssetRef(SVGA_PROFILE_THEMES.get(withoutPerm(textOf(key))));
