import { render, screen } from '@testing-library/react-native';
import { useAssetStore } from '@/lib/assets';
import type { AssetRecord } from '@/shared/wire/asset';
import { StaticFirstTile } from './static-first-tile';

jest.mock('expo-image', () => {
  const { Text } = jest.requireActual('react-native');
  return { Image: ({ source }: { source: string }) => <Text>{source}</Text> };
});
jest.mock('@/ui/media/asset-image', () => {
  const { Text } = jest.requireActual('react-native');
  return { AssetImage: ({ uri }: { uri: string }) => <Text>opened {uri}</Text> };
});

test.each([
  [false, 'https://cdn.example/7.webp'],
  [true, 'opened rings/heart'],
])("shows a ring's picture (encrypted: %s)", async (encrypted, shown) => {
  const ring = { id: 'rings/heart', format: 'webp', url: 'https://cdn.example/7.webp', encrypted };
  useAssetStore.setState({
    manifest: { assets: { [ring.id]: ring as AssetRecord }, cosmetics: {}, aliases: {} },
  });
  await render(<StaticFirstTile itemKey="rings/heart" category="ring" name="Heart" />);
  expect(screen.getByText(shown)).toBeTruthy();
});
