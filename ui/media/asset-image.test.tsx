import { render, screen } from '@testing-library/react-native';
import { ensureAsset, getCachedAssetUri, useAssetStore } from '@/lib/assets';
import type { AssetRecord } from '@/shared/wire/asset';
import { AssetImage } from './asset-image';

jest.mock('@/lib/assets', () => ({
  ...jest.requireActual('@/lib/assets'),
  ensureAsset: jest.fn(async () => null),
  getCachedAssetUri: jest.fn(() => null),
}));
jest.mock('expo-image', () => {
  const { Text } = jest.requireActual('react-native');
  return { Image: ({ source }: { source: string }) => <Text>{source}</Text> };
});
jest.mock('@/modules/tavrio-torv', () => {
  const { Text } = jest.requireActual('react-native');
  return { TorvImageView: ({ src }: { src: string }) => <Text>opened {src}</Text> };
});

const asset = (id: string, format: AssetRecord['format'], more: Partial<AssetRecord> = {}): AssetRecord => ({
  id,
  format,
  url: `https://cdn.example/${id}.${format}`,
  posterUrl: null,
  width: 240,
  height: 240,
  animated: false,
  durationMs: null,
  loops: false,
  encrypted: false,
  ...more,
});

const assets = [
  asset('rides/animations/ride_vintage_pink_car', 'vap', { posterUrl: 'https://cdn.example/poster.png' }),
  asset('rides/icons/ride_bestie_red_car', 'webp'),
  asset('rides/svga/ride_new', 'svga'),
  asset('rides/icons/ride_new', 'webp'),
  asset('gifts/animations/gift_lamp', 'vap', { posterUrl: 'https://cdn.example/lamp.poster.webp' }),
  asset('gifts/icons/gift_rose', 'webp', { posterUrl: 'https://cdn.example/rose.poster.png' }),
  asset('levels/secret', 'webp', { encrypted: true }),
];

beforeEach(() => {
  const byId = Object.fromEntries(assets.map((each) => [each.id, each]));
  useAssetStore.setState({ manifest: { assets: byId, cosmetics: {}, aliases: {} } });
});

test.each([
  [
    'a ride whose picture has another name',
    'rides/animations/ride_vintage_pink_car',
    true,
    'rides/icons/ride_bestie_red_car.webp',
  ],
  ['a ride by its key', 'store_ride_2', false, 'rides/icons/ride_bestie_red_car.webp'],
  ['a ride that is missing from the icon map', 'rides/svga/ride_new', true, 'rides/icons/ride_new.webp'],
  ['the poster of a gift', 'gifts/animations/gift_lamp', true, 'lamp.poster.webp'],
  ['a picture that may move', 'gifts/icons/gift_rose', true, 'gifts/icons/gift_rose.webp'],
  ['a picture that may not', 'gifts/icons/gift_rose', false, 'rose.poster.png'],
])('shows the right picture for %s', async (_, uri, animated, expected) => {
  await render(<AssetImage uri={uri} animated={animated} />);
  expect(screen.getByText(`https://cdn.example/${expected}`)).toBeTruthy();
});

test('shows an encrypted picture only from its downloaded file', async () => {
  await render(<AssetImage uri="levels/secret" />);
  expect(ensureAsset).toHaveBeenCalledWith(expect.objectContaining({ id: 'levels/secret' }));
  expect(screen.queryByText(/./)).toBeNull();
  await screen.unmount();

  jest.mocked(getCachedAssetUri).mockReturnValue('file:///secret.webp');
  await render(<AssetImage uri="levels/secret" />);
  expect(screen.getByText('opened file:///secret.webp')).toBeTruthy();
});

test('renders nothing for an unknown asset', async () => {
  await render(<AssetImage uri="nothing" width={20} height={20} />);
  expect(screen.toJSON()).toBeNull();
});
