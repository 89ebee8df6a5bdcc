/*
 * Checks which still picture a key or a store item ends up with, as a table of inputs and expected
 * addresses. A small manifest goes into the asset store once, before all rows, because the lookup
 * reads the catalogue from there. Thumbnails and ride icons come from the real shared tables, so
 * those rows also depend on the entries there.
 */
import { env } from '@/config/env';
import type { AssetManifest, AssetRecord } from '@/shared/wire/asset';
import {
  getCosmeticPoster,
  getStaticThumbnail,
  type PosterItem,
  TYPED_PLACEHOLDER_SVGS,
} from './cosmetic-poster';
import { useAssetStore } from './manifest';

const cdn = `${env.cdnBaseUrl}/v2`;
const asset = (id: string, more: Partial<AssetRecord>): AssetRecord => ({
  id,
  format: 'webp',
  url: `https://cdn/${id}.webp`,
  posterUrl: null,
  width: 240,
  height: 240,
  animated: false,
  durationMs: null,
  loops: false,
  encrypted: false,
  ...more,
});

beforeAll(() => {
  // The animation with a poster yields that poster, query included. The one without falls through
  // to the frame placeholder, since `frame` occurs in its key.
  const listed = [
    asset('frames/lion', {
      format: 'svga',
      url: 'https://cdn/lion.svga',
      posterUrl: 'https://cdn/lion.webp?v=2',
    }),
    asset('frames/mute', { format: 'svga', url: 'https://cdn/mute.svga' }),
  ];
  const manifest: AssetManifest = {
    assets: Object.fromEntries(listed.map((record) => [record.id, record])),
    cosmetics: {},
    aliases: {},
  };
  useAssetStore.setState({ manifest });
});

// Each row holds a description, the item, the category and the expected address. `constructor` is
// a name that plain objects inherit, so it mustn't pass for an entry of a lookup table.
test.each<[string, string | PosterItem, string | undefined, string | null]>([
  [
    'a key that has a thumbnail',
    'zefa_frame_red_dragon',
    'frame',
    `${cdn}/thumbs/frames/zefa_frame_red_dragon.webp`,
  ],
  [
    'a key whose thumbnail is listed without the brand',
    'zefa_frame_red_gold_dragon',
    'frame',
    `${cdn}/thumbs/frames/zefa_frame_red_dragon.webp`,
  ],
  [
    'a path with an ending and a query',
    'frames/avatar_animated_svga/frame_ruby_gold_wreath.svga?v=1',
    undefined,
    `${cdn}/thumbs/frames/store_frame_better_6.webp`,
  ],
  ['an address', { assetKey: 'x', posterUrl: 'https://a/b.webp' }, undefined, 'https://a/b.webp'],
  ['a bare file name', { key: 'x', posterUrl: 'b.webp' }, undefined, `${cdn}/b.webp`],
  [
    'an item whose poster is an animation',
    { assetKey: 'frames/lion', posterUrl: 'https://a/b.mp4?v=1' },
    undefined,
    'https://cdn/lion.webp?v=2',
  ],
  ['a ride that has only an icon', 'starter_ride', 'ride', `${cdn}/thumbs/rides/starter_ride.webp`],
  [
    'a ride whose icon is an animation',
    'heirloom_ride_royal_carriage',
    'ride',
    `${cdn}/thumbs/rides/ride_royal_elephant.webp`,
  ],
  ['a gift as a ride', 'zefa_ride_neon_city_cruise', 'ride', `${cdn}/gifts/icons/gift_neon_city_cruise.webp`],
  ['a ride asked for as a frame', 'starter_ride', 'frame', TYPED_PLACEHOLDER_SVGS.frame!],
  ['an animation without a poster', 'frames/mute', undefined, TYPED_PLACEHOLDER_SVGS.frame!],
  ['a wave, which has none', { assetKey: 'fire', category: 'mic_theme' }, undefined, null],
  ['an unknown badge', 'constructor', 'badge', TYPED_PLACEHOLDER_SVGS.badge!],
  ['a kind without a placeholder', 'none', 'constructor', TYPED_PLACEHOLDER_SVGS.frame!],
  ['nothing', '', 'frame', null],
])('finds the poster of %s', (_case, item, category, address) => {
  expect(getCosmeticPoster(item, category)).toBe(address);
  // Placeholders are `data:` addresses, which `getStaticThumbnail` turns into null. Where no
  // picture is expected at all, both functions give null.
  expect(getStaticThumbnail(item, category)).toBe(address?.startsWith('data:') ? null : address);
});
