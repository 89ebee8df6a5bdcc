// Images and colours of campaigns. Our own images usually come before the server's, but its colours before ours.
import { textOf } from '@/lib/api/json';
import type { CampaignEvent } from '@/shared/wire/campaign';

/** An image of the application, or the URL of another one. */
export type ArtSource = number | { uri: string };
export type ArtMode = 'banner' | 'icon' | 'card';
export type Accent = readonly [from: string, to: string, glow: string];

interface Look {
  banner: ArtSource;
  icon: ArtSource;
  card?: ArtSource;
  /** The image at the top of the campaign's page. */
  poster: ArtSource;
  accent: Accent;
  /** The server's banner is used instead, if there is one. */
  prefersServerBanner?: boolean;
}

/** Found by the exact slug. */
const FESTIVALS: Record<string, Look> = {
  diwali: {
    banner: require('@/assets/banners/diwali_event_banner.png'),
    icon: require('@/assets/banners/event_diwali_icon.png'),
    poster: require('@/assets/banners/event_diwali_poster.webp'),
    accent: ['#8B0000', '#FF8C00', 'rgba(255,140,0,0.2)'],
  },
  halloween: {
    banner: require('@/assets/banners/halloween_event_banner.png'),
    icon: require('@/assets/banners/event_halloween_icon.png'),
    poster: require('@/assets/banners/event_halloween_poster.webp'),
    accent: ['#12031F', '#3B1205', 'rgba(255,100,0,0.2)'],
    prefersServerBanner: true,
  },
  'playstore-release': {
    banner: require('@/assets/banners/event_playstore_banner.png'),
    icon: require('@/assets/banners/event_playstore_icon.png'),
    card: require('@/assets/banners/event_playstore_banner.png'),
    poster: require('@/assets/banners/event_playstore_poster.webp'),
    accent: ['#054D3B', '#0C8A5A', 'rgba(12,138,90,0.2)'],
  },
  'share-win': {
    banner: require('@/assets/banners/share_win_event_banner.png'),
    icon: require('@/assets/banners/event_sharewin_icon.png'),
    card: require('@/assets/banners/share_win_event_banner.png'),
    poster: require('@/assets/banners/event_sharewin_poster.webp'),
    accent: ['#1A237E', '#0D47A1', 'rgba(13,71,161,0.2)'],
  },
};

/** Found by the slug or its beginning: "top-gifter-week-12" is a "top-gifter". */
const FAMILIES: Record<string, Look> = {
  'elite-spenders': {
    banner: require('@/assets/banners/event_elite_spenders_banner.webp'),
    icon: require('@/assets/banners/event_elite_spenders_icon.webp'),
    card: require('@/assets/banners/event_elite_spenders_hero.webp'),
    poster: require('@/assets/banners/event_elite_spenders_poster.webp'),
    accent: ['#054D3B', '#0C8A5A', 'rgba(12,138,90,0.2)'],
  },
  'cp-fest': {
    banner: require('@/assets/banners/event_cp_banner.webp'),
    icon: require('@/assets/banners/event_cp_icon.webp'),
    card: require('@/assets/banners/event_cp_hero.webp'),
    poster: require('@/assets/banners/event_cp_poster.webp'),
    accent: ['#8A0035', '#FF1493', 'rgba(255,20,147,0.2)'],
  },
  'lucky-games': {
    banner: require('@/assets/banners/event_lucky_games_banner.webp'),
    icon: require('@/assets/banners/event_lucky_games_icon.webp'),
    card: require('@/assets/banners/event_lucky_games_hero.webp'),
    poster: require('@/assets/banners/event_lucky_games_poster.webp'),
    accent: ['#0B6623', '#FFD700', 'rgba(255,215,0,0.2)'],
  },
  'top-gifter': {
    banner: require('@/assets/banners/event_top_gifter_banner.webp'),
    icon: require('@/assets/banners/event_top_gifter_icon.webp'),
    card: require('@/assets/banners/event_top_gifter_hero.webp'),
    poster: require('@/assets/banners/event_top_gifter_poster.webp'),
    accent: ['#0D1B2A', '#D4AF37', 'rgba(212,175,55,0.2)'],
  },
  'star-host': {
    banner: require('@/assets/banners/event_top_receiver_banner.webp'),
    icon: require('@/assets/banners/event_top_receiver_icon.webp'),
    card: require('@/assets/banners/event_top_receiver_hero.webp'),
    poster: require('@/assets/banners/event_top_receiver_poster.webp'),
    accent: ['#4A0E4E', '#00E5FF', 'rgba(0,229,255,0.2)'],
  },
  'family-glory': {
    banner: require('@/assets/banners/event_family_glory_banner.webp'),
    icon: require('@/assets/banners/event_family_glory_icon.webp'),
    card: require('@/assets/banners/event_family_glory_hero.webp'),
    poster: require('@/assets/banners/event_family_glory_poster.webp'),
    accent: ['#600000', '#FFD700', 'rgba(255,215,0,0.2)'],
  },
};

function lookOf(named?: string | null): Look | undefined {
  const slug = textOf(named);
  if (Object.hasOwn(FESTIVALS, slug)) return FESTIVALS[slug];
  const family = Object.keys(FAMILIES).find((name) => slug === name || slug.startsWith(`${name}-`));
  return FAMILIES[family ?? ''];
}

/** The URL of a remote image. In browsers our own images are objects as well, but they also have a size. */
export const remoteAddress = (source: ArtSource): string | undefined =>
  typeof source === 'object' && !('width' in source) ? source.uri : undefined;

const remote = (uri?: string | null): ArtSource | undefined => (uri ? { uri } : undefined);

export function getEventArt(event?: CampaignEvent | null, mode: ArtMode = 'banner'): ArtSource | undefined {
  if (!event) return undefined;
  const look = lookOf(event.slug);
  const banner = remote(event.bannerUrl);
  if (mode === 'banner')
    return look?.prefersServerBanner ? (banner ?? look.banner) : (look?.banner ?? banner);
  if (mode === 'icon') return look?.icon ?? remote(event.iconUrl) ?? banner;
  if (mode === 'card') return look?.card ?? remote(event.cardImageUrl) ?? banner ?? look?.banner;
}

/** The wide image of a campaign's page: our own poster, or else the server's banner. */
export function getEventPoster(event?: CampaignEvent | null): ArtSource | undefined {
  const look = lookOf(event?.slug);
  return look && !(look.prefersServerBanner && event?.bannerUrl) ? look.poster : getEventArt(event);
}

/** Previews of room themes that can be won, found by a part of their key. */
const THEMES: [part: string, picture: ArtSource][] = [
  ['elite_spenders_palace', require('@/assets/banners/theme_elite_spenders_palace.webp')],
  ['elite_spenders_night', require('@/assets/banners/theme_elite_spenders_night_party.webp')],
  ['cp_sakura', require('@/assets/banners/theme_cp_sakura_pavilion.webp')],
  ['cp_crystal', require('@/assets/banners/theme_cp_crystal_rose.webp')],
  ['lucky_games_arcade', require('@/assets/banners/theme_lucky_games_arcade.webp')],
  ['lucky_games_lounge', require('@/assets/banners/theme_lucky_games_lounge.webp')],
  ['top_gifter_gold', require('@/assets/banners/theme_top_gifter_golden_hall.webp')],
  ['top_gifter_sapphire', require('@/assets/banners/theme_top_gifter_sapphire_vault.webp')],
  ['star_host_concert', require('@/assets/banners/theme_star_host_concert_stage.webp')],
  ['star_host_neon', require('@/assets/banners/theme_star_host_neon_skyline.webp')],
  ['family_glory_fortress', require('@/assets/banners/theme_family_glory_fortress.webp')],
  ['family_glory_throne', require('@/assets/banners/theme_family_glory_throne_room.webp')],
];

export function getEventThemeArt(themeKey?: string | null): ArtSource | undefined {
  const key = themeKey?.toLowerCase();
  return key ? THEMES.find(([part]) => key.includes(part))?.[1] : undefined;
}

const PALETTE: readonly Accent[] = [
  ['#054D3B', '#0C8A5A', 'rgba(12,138,90,0.2)'],
  ['#2E0854', '#581845', 'rgba(88,24,69,0.2)'],
  ['#4A0E17', '#8B0000', 'rgba(139,0,0,0.2)'],
  ['#0F2027', '#203A43', 'rgba(32,58,67,0.2)'],
  ['#1A1A2E', '#16213E', 'rgba(22,33,62,0.2)'],
];

/** Computed from the text, so that every phone shows the same colours. */
function colorsOf(words: string): Accent {
  let hash = 0;
  // Don't wrap the sum to 32 bits, as most hashes do: the colours would change.
  for (let i = 0; i < words.length; i++) hash = (hash << 5) - hash + words.charCodeAt(i);
  return PALETTE[Math.abs(hash) % PALETTE.length]!;
}

export function getEventAccent(event?: CampaignEvent | null): Accent {
  const { from, to, glow } = event?.accent ?? {};
  if (from && to) return [from, to, glow || 'rgba(255,255,255,0.15)'];
  return lookOf(event?.slug)?.accent ?? colorsOf(event?.title || event?.slug || 'event');
}
