// All themes for rooms, including a reward for the tasks of a new room and the prizes of campaigns.
import type { RoomTheme } from '@/shared/wire/room-administration';
import { holds } from './inventory';
import type { Person } from './records';
import { type World, worldState } from './world';

export const THEME_PICTURES = '/m/themes';

interface ThemeRecord extends Omit<RoomTheme, 'ownership' | 'backgroundUrl'> {
  picture?: string;
  /** Free for everybody for a limited time. */
  isLent?: boolean;
  /** A reward for the tasks of a new room. Hidden from users who don't have it. */
  isTaskReward?: boolean;
}

const THEMES: ThemeRecord[] = [
  {
    key: 'default',
    name: 'Tavrio Night',
    picture: 'tavrio_night',
    gradient: ['#180b2f', '#2e1457', '#100520'],
  },
  { key: 'tavrio', name: 'Tavrio Blue', picture: 'tavrio_bay', gradient: ['#0D1240', '#192275', '#080B26'] },
  {
    key: 'celestial-angel',
    name: 'Celestial Angel',
    picture: 'celestial_clouds',
    gradient: ['#071933', '#123769', '#040e1d'],
  },
  {
    key: 'bollywood',
    name: 'Bollywood Stage',
    picture: 'star_host_concert_stage',
    gradient: ['#1c0a33', '#3d1466', '#0d0519'],
  },
  {
    key: 'diwali',
    name: 'City of Lights',
    picture: 'elite_spenders_night_party',
    gradient: ['#0b2230', '#14424a', '#06131b'],
  },
  {
    key: 'holi',
    name: 'Holi Colours',
    picture: 'holi_colours',
    gradient: ['#3a0f52', '#8a1f63', '#1c0a33'],
  },
  {
    key: 'cyberpunk-neon',
    name: 'Neon Sunset',
    picture: 'star_host_neon_skyline',
    gradient: ['#150a38', '#5a1a6b', '#0a0620'],
    price: { coins30d: 12_000 },
  },
  {
    key: 'romantic-velvet',
    name: 'Velvet Rose',
    picture: 'cp_crystal_rose',
    gradient: ['#2b0821', '#591044', '#170311'],
    price: { coins30d: 15_000 },
  },
  {
    key: 'sakura-night',
    name: 'Sakura Night',
    picture: 'cp_sakura_pavilion',
    gradient: ['#2b0d1e', '#54193a', '#17050f'],
    price: { coins30d: 15_000 },
  },
  {
    key: 'royal-gold',
    name: 'Royal Gold',
    picture: 'top_gifter_golden_hall',
    gradient: ['#2b1f06', '#59400c', '#171003'],
    price: { coins30d: 30_000 },
  },
  {
    key: 'inferno-devil',
    name: 'Inferno Fortress',
    picture: 'family_glory_fortress',
    gradient: ['#2d0505', '#5c0e0e', '#170303'],
    price: { coins30d: 21_000 },
  },
  {
    key: 'hell-and-heaven',
    name: 'Hell & Heaven',
    picture: 'family_glory_throne_room',
    gradient: ['#2d0515', '#4d1033', '#16020a'],
    price: { coins30d: 21_000 },
  },
  {
    key: 'lucky-arcade',
    name: 'Lucky Arcade',
    picture: 'lucky_games_arcade',
    gradient: ['#1a0b3a', '#3a1670', '#0c0520'],
    price: { coins30d: 9_000 },
    isLent: true,
  },
  {
    key: 'emerald-palace',
    name: 'Emerald Palace',
    picture: 'elite_spenders_palace',
    gradient: ['#06302a', '#0f5a4c', '#031a17'],
    isVip: true,
    gate: { requiresVip: true, requiredVipTier: 3 },
  },
  {
    key: 'sapphire-vault',
    name: 'Sapphire Vault',
    picture: 'top_gifter_sapphire_vault',
    gradient: ['#0a1f4d', '#16408c', '#050f26'],
    isVip: true,
    gate: { requiresVip: true, requiredVipTier: 5 },
  },
  {
    key: 'rocket-theme',
    name: 'Rocket Launch',
    picture: 'rocket_launch',
    gradient: ['#16082f', '#3b1466', '#0b0318'],
    gate: { requiresRocket: true },
  },
  {
    key: 'golden-stage',
    name: 'Golden Stage Spotlight',
    picture: 'golden_stage',
    gradient: ['#1f0b2e', '#6e3a0e', '#120618'],
    isTaskReward: true,
  },
];

function ownershipOf(world: World, user: Person, { key, price, gate, isLent }: ThemeRecord) {
  if (holds(world, user.id, key)) return 'owned';
  if (isLent) return 'trial';
  const isFree = gate?.requiredVipTier
    ? user.vipTier >= gate.requiredVipTier || user.svipTier > 0
    : !price && !gate;
  return isFree ? 'owned' : 'locked';
}

export const themePicture = (key: string): string | null => {
  const picture = THEMES.find((theme) => theme.key === key)?.picture;
  return picture ? `${THEME_PICTURES}/${picture}.webp` : null;
};

/** Themes that the store rents out, with their price for a month in gold. */
export const roomThemesForRent = () =>
  THEMES.flatMap(({ key, name, price }) =>
    price ? [{ key, name, picture: themePicture(key) ?? undefined, coins30d: price.coins30d }] : [],
  );

interface CampaignTheme {
  key: string;
  name: string;
  previewUrl: string;
  /** Uploaded by an administrator. */
  uploaded: boolean;
}

const CAMPAIGN_THEMES = [
  ['top_gifter_golden_hall', 'Golden Hall'],
  ['top_gifter_sapphire_vault', 'Sapphire Vault'],
  ['star_host_concert_stage', 'Concert Stage'],
  ['star_host_neon_skyline', 'Neon Skyline'],
  ['cp_sakura_pavilion', 'Sakura Pavilion'],
  ['cp_crystal_rose', 'Crystal Rose'],
  ['lucky_games_arcade', 'Lucky Arcade'],
  ['lucky_games_lounge', 'Lucky Lounge'],
  ['elite_spenders_palace', 'Share & Win'],
] as const;

/** Prizes of campaigns. Only winners can use them. */
export const campaignThemes = worldState((): CampaignTheme[] =>
  CAMPAIGN_THEMES.map(([picture, name]) => ({
    key: `theme_${picture}`,
    name,
    previewUrl: `${THEME_PICTURES}/${picture}.webp`,
    uploaded: false,
  })),
);

export const themesFor = (world: World, user: Person): RoomTheme[] => [
  ...THEMES.filter(({ key, isTaskReward }) => !isTaskReward || holds(world, user.id, key)).map(
    (theme): RoomTheme => {
      const { picture: _, isLent: __, isTaskReward: ___, ...shown } = theme;
      const state = ownershipOf(world, user, theme);
      return { ...shown, backgroundUrl: themePicture(theme.key), ownership: { state } };
    },
  ),
  ...campaignThemes(world)
    .filter(({ key }) => holds(world, user.id, key))
    .map(
      ({ key, name, previewUrl }): RoomTheme => ({
        key,
        name,
        backgroundUrl: previewUrl,
        gradient: ['#1c0a33', '#3d1466', '#0d0519'],
        ownership: { state: 'owned' },
      }),
    ),
];
