import { musicFiles } from './media-library';

jest.mock('expo-file-system', () => ({}));
jest.mock('expo-media-library/legacy', () => ({
  getAssetsAsync: async () => ({ assets: [{ uri: 'file:///Music/#1 100% who?.mp3' }], hasNextPage: false }),
}));

test('gives a valid address for a song with special characters in its name', async () => {
  const [song] = (await musicFiles.page(null, 1)).songs;
  expect(decodeURIComponent(new URL(song?.uri ?? '').pathname)).toBe('/Music/#1 100% who?.mp3');
});
