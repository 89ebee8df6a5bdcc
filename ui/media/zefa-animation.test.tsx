import { act, render, screen } from '@testing-library/react-native';
import { ensureAsset, getCachedAssetUri } from '@/lib/assets';
import type { AssetRecord } from '@/shared/wire/asset';
import { ZefaAnimation } from './zefa-animation';

jest.mock('@/lib/assets', () => ({
  ...jest.requireActual('@/lib/assets'),
  ensureAsset: jest.fn(),
  getCachedAssetUri: jest.fn(),
}));
jest.mock('expo-image', () => {
  const { Text } = jest.requireActual('react-native');
  return { Image: ({ source }: { source: string }) => <Text>picture {source}</Text> };
});

let mockHasViews = true;
let mockCrash: Error | null = null;
function mockPlay(name: string, { src, loop }: { src: string; loop: boolean }) {
  const { Text } = jest.requireActual('react-native');
  if (mockCrash) throw mockCrash;
  return <Text>{`${name} ${src} ${loop ? 'forever' : 'once'}`}</Text>;
}
const mockView = (name: string) => {
  const view = mockPlay.bind(null, name);
  return () => (mockHasViews ? view : null);
};
jest.mock('@/modules/tavrio-vap', () => ({ getNativeVapView: mockView('vap') }));
jest.mock('@/modules/tavrio-pag', () => ({ getNativePagView: mockView('pag') }));
jest.mock('@/modules/tavrio-svga', () => ({ getNativeSvgaView: mockView('svga') }));

const asset = (more: Partial<AssetRecord> = {}): AssetRecord => ({
  id: 'gifts/animations/gift_lamp',
  format: 'vap',
  url: 'https://cdn.example/v2/lamp.mp4',
  posterUrl: 'https://cdn.example/lamp.poster.WEBP?v=1',
  width: 240,
  height: 240,
  animated: true,
  durationMs: null,
  loops: true,
  encrypted: true,
  ...more,
});

const shown = () =>
  screen.root?.queryAll((node) => node.type === 'Text').map((node) => node.children.join('')) ?? [];

/** A download that the test completes by itself. */
function download() {
  let arrive: (uri: string | null) => void = () => {};
  jest.mocked(ensureAsset).mockReturnValueOnce(
    new Promise((resolve) => {
      arrive = resolve;
    }),
  );
  return (uri: string | null) => act(async () => arrive(uri));
}

beforeEach(() => {
  mockHasViews = true;
  mockCrash = null;
  jest.mocked(getCachedAssetUri).mockReturnValue(null);
});

test('shows the still picture until the file has loaded, and keeps it if loading fails', async () => {
  const poster = 'picture https://cdn.example/lamp.poster.WEBP?v=1';
  const arrive = download();
  await render(<ZefaAnimation asset={asset()} loop />);
  expect(shown()).toEqual([poster]);
  await arrive('file:///lamp.mp4');
  expect(shown()).toEqual(['vap file:///lamp.mp4 forever']);

  const fail = download();
  await screen.rerender(<ZefaAnimation asset={asset({ id: 'other' })} />);
  await fail(null);
  expect(shown()).toEqual([poster]);
});

test("ignores the previous asset's file if it arrives late", async () => {
  const arriveLate = download();
  await render(<ZefaAnimation asset={asset()} />);
  jest.mocked(getCachedAssetUri).mockReturnValue('file:///frame.svga');
  await screen.rerender(<ZefaAnimation asset={asset({ id: 'frame', format: 'svga' })} />);
  await arriveLate('file:///lamp.mp4');
  expect(shown()).toEqual(['svga file:///frame.svga once']);
});

test.each([
  ['file:///a/rings_animated_7', undefined, 'svga file:///a/rings_animated_7 once'],
  ['file:///a/gift.PAG?v=2', undefined, 'pag file:///a/gift.PAG?v=2 once'],
  ['file:///a/gift.mp4', undefined, 'vap file:///a/gift.mp4 once'],
  ['file:///a/gift.mp4', 'pag', 'pag file:///a/gift.mp4 once'],
  ['blob:https://tavrio.example/1', 'vap', 'vap blob:https://tavrio.example/1 once'],
])('plays the file %s in the format %s as "%s"', async (src, format, expected) => {
  await render(<ZefaAnimation src={src} format={format} />);
  expect(shown()).toEqual([expected]);
});

test('shows the still picture on phones without the native view', async () => {
  mockHasViews = false;
  jest.mocked(getCachedAssetUri).mockReturnValue('file:///lamp.mp4');
  await render(<ZefaAnimation asset={asset()} />);
  expect(shown()).toEqual(['picture https://cdn.example/lamp.poster.WEBP?v=1']);
  // An animation is not used as a still picture, even if the catalogue calls it a poster.
  await screen.rerender(<ZefaAnimation asset={asset({ posterUrl: 'https://cdn.example/lamp.gif' })} />);
  expect(shown()).toEqual([]);
});

test('reports a player that crashes, and renders nothing', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  mockCrash = new Error('no surface');
  const onError = jest.fn();
  await render(<ZefaAnimation src="file:///a/gift.svga" onError={onError} />);
  expect(onError).toHaveBeenCalledWith({ code: -99, message: 'no surface' });
  expect(shown()).toEqual([]);
});
