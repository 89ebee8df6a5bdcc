/*
 * Tests the effects layer together with the real effects, room and settings stores, while files,
 * sounds and native players are replaced. A test puts effects into the store and then either moves
 * the fake clock or calls the callbacks of the captured player, as nothing ends by itself. What
 * plays is read from the store, what is visible from the screen. The stores outlast a single test,
 * so the common setup resets the parts that the tests rely on.
 */
import { act, render, screen } from '@testing-library/react-native';
import { useAppActiveStore } from '@/lib/app-activity';
import { ensureAsset, ensureEffect, getCachedEffectUri, useAssetStore } from '@/lib/assets';
import { playEncryptedSound, stopEncryptedSound } from '@/lib/assets/sounds';
import '@/lib/i18n/i18n';
import type { AssetRecord } from '@/shared/wire/asset';
import { useRoomStore } from '@/store/room.store';
import { type EffectItem, useEffectsPrefs, useEffectsStore } from './effects.store';
import { EffectsLayer } from './effects-layer';

// Keeps the real module, with its manifest store, and replaces only the functions that would look
// for or load files. By default ensureAsset finds nothing.
jest.mock('@/lib/assets', () => ({
  ...jest.requireActual('@/lib/assets'),
  ensureEffect: jest.fn(),
  getCachedEffectUri: jest.fn(),
  getCachedAssetUri: jest.fn(),
  ensureAsset: jest.fn(async () => null),
}));

jest.mock('@/lib/assets/sounds', () => ({
  prepareSfx: async () => {},
  playEncryptedSound: jest.fn(async () => 'launch'),
  stopEncryptedSound: jest.fn(),
}));

/**
 * One object for all renders, so that its calls to play add up. Jest moves the mock factories
 * above the imports and lets them use outer variables only if the name begins with "mock".
 */
const mockVideo = { play: jest.fn(), addListener: () => ({ remove: () => {} }) };
jest.mock('expo-video', () => ({ VideoView: () => null, useVideoPlayer: () => mockVideo }));
jest.mock('expo-audio', () => ({ createAudioPlayer: jest.fn() }));

/** The latest props of the native video player; null while it isn't mounted. */
let mockPlayer: {
  src: string;
  muted: boolean;
  onComplete: () => void;
  onError: (event: object) => void;
} | null;
jest.mock('@/modules/tavrio-vap', () => {
  // The factory may not use the imports of the file, so it gets React itself.
  const { useEffect } = jest.requireActual('react');
  const View = (props: never) => {
    // Runs at each render, so a test sees the newest muted value and callbacks. The cleanup below
    // sets the variable back to null only on unmount.
    mockPlayer = props;
    useEffect(
      () => () => {
        mockPlayer = null;
      },
      [],
    );
    return null;
  };
  return { getNativeVapView: () => View };
});

/**
 * Has no duration, so the time limits that the tests check come from the effects themselves.
 */
const asset: AssetRecord = {
  id: 'rides/animations/ride_fire_horse',
  format: 'vap',
  url: 'https://cdn.example/v2/ride.mp4',
  posterUrl: null,
  width: 536,
  height: 1280,
  animated: true,
  durationMs: null,
  loops: false,
  encrypted: true,
};

type Kind = EffectItem['kind'];
/**
 * Fills in the details of all four kinds, so one helper serves each of them. The id is the kind,
 * which makes playingId readable; a second effect of the same kind needs another id, such as
 * 'next'.
 */
const effect = (kind: Kind, more: Partial<EffectItem> = {}): EffectItem => ({
  id: kind,
  kind,
  seq: null,
  asset,
  durationMs: null,
  gift: {
    id: kind,
    giftName: 'Fire Dragon',
    senderName: 'Asha',
    receiverName: 'Ravi',
    quantity: 1,
    coinsSpent: 500,
    category: 'luxury',
  },
  ride: { username: 'Asha', avatarUrl: null, avatarFrame: null, isAnonymous: false },
  rocket: { tier: 1, tierName: 'Gold Rocket', icon: null },
  crown: { userId: 'u1', username: 'asha', displayName: 'Asha' },
  ...more,
});

/**
 * Undefined while the full-screen lane is empty.
 */
const playingId = () => useEffectsStore.getState().currentFullScreen?.id;
const enqueue = (...items: EffectItem[]) =>
  act(async () => {
    for (const item of items) useEffectsStore.getState().enqueue(item);
  });
/**
 * The async variant also lets promises settle between timers, which effects need that wait for a
 * file and for the clock.
 */
const pass = (ms: number) => act(async () => void (await jest.advanceTimersByTimeAsync(ms)));

beforeEach(() => {
  jest.useFakeTimers();
  // By default the file is already on the device, so an effect plays at once.
  jest.mocked(getCachedEffectUri).mockReturnValue('file:///effects/ride.mp4');
  // A download that never ends. It matters only in tests that also make the cache return null.
  jest.mocked(ensureEffect).mockReturnValue(new Promise(() => {}));
  useEffectsPrefs.setState({ giftSounds: true });
  // A room must be active, or unmounting the layer would clear the queue.
  useRoomStore.setState({ activeRoomId: 'room-1', isSpeakerMuted: false, activeLeaderboardResult: null });
  useEffectsStore.getState().clear();
});
afterEach(() => jest.useRealTimers());

test('plays effects one after the other, even if a player fails', async () => {
  await render(<EffectsLayer />);
  await enqueue(effect('ride'), effect('crown'), effect('rocket'));
  expect(playingId()).toBe('ride');
  expect(screen.getByText('joined the room')).toBeTruthy();
  await act(async () => mockPlayer?.onComplete());
  expect(playingId()).toBe('crown');
  expect(screen.getByText('Asha is now Top Gifter!')).toBeTruthy();
  // An error has to free the lane just as the regular end does, or the rocket would wait behind
  // the crown.
  await act(async () => mockPlayer?.onError({ nativeEvent: {} }));
  expect(playingId()).toBe('rocket');
});

test("continues a custom-made gift's video, which phones pause in the background", async () => {
  await render(<EffectsLayer />);
  const { gift } = effect('gift');
  const animationAssetUrl = 'https://cdn.example/v2/own.mp4';
  await enqueue(effect('gift', { gift: { ...gift!, category: 'customization', animationAssetUrl } }));
  expect(mockVideo.play).toHaveBeenCalledTimes(1);
  // Going to the background must not call play, and coming back calls it once more, hence 2 in
  // all. The loop ends with true because the setup doesn't reset this store.
  for (const active of [false, true]) await act(async () => useAppActiveStore.setState({ active }));
  expect(mockVideo.play).toHaveBeenCalledTimes(2);
});

test('launches a rocket only once the application is in front', async () => {
  await render(<EffectsLayer />);
  await act(async () => useAppActiveStore.setState({ active: false }));
  await enqueue(effect('rocket'));
  // The rocket is not lost: it stays in the queue until the application is active, and then starts
  // without another enqueue.
  expect(playingId()).toBeUndefined();
  await act(async () => useAppActiveStore.setState({ active: true }));
  expect(playingId()).toBe('rocket');
});

// The substitute has its own running time after the wait: 3000 ms for the gift, 5000 for the crown
// and 13,000 for the rocket.
test.each<[Kind, string, number, number]>([
  // The text shown instead of the file, how long the effect waits for the file, and when it ends.
  ['gift', '🐉', 5000, 8000],
  ['crown', 'TOP GIFTER', 5000, 10_000],
  ['rocket', 'Gold Rocket launching', 15_000, 28_000],
])(
  'a %s whose file never arrives shows "%s" instead and blocks nothing',
  async (kind, text, waitMs, endMs) => {
    jest.mocked(getCachedEffectUri).mockReturnValue(null);
    await render(<EffectsLayer />);
    await enqueue(effect(kind), effect('rocket', { id: 'next' }));
    // Stops one millisecond before each limit and then steps over it, so a limit that is too short
    // fails as well as one that is too long. For the rocket the steps are 14,999, 1, 12,999 and 1,
    // together 28,000.
    await pass(waitMs - 1);
    expect(playingId()).toBe(kind);
    expect(screen.queryByText(text)).toBeNull();
    await pass(1);
    expect(screen.getByText(text)).toBeTruthy();
    await pass(endMs - waitMs - 1);
    expect(playingId()).toBe(kind);
    await pass(1);
    expect(playingId()).toBe('next');
  },
);

// Unlike the other kinds, a ride has no substitute to draw, so the layer ends it as soon as the
// wait for its file is over.
test('skips a ride whose file has not arrived after ten seconds', async () => {
  jest.mocked(getCachedEffectUri).mockReturnValue(null);
  await render(<EffectsLayer />);
  await enqueue(effect('ride'), effect('rocket', { id: 'next' }));
  await pass(9_999);
  expect(playingId()).toBe('ride');
  await pass(1);
  expect(playingId()).toBe('next');
});

// Here the file is there and the player starts, but onComplete is never called. These limits keep
// a silent player from blocking the queue.
test.each<[Kind, number]>([
  ['gift', 5500],
  ['ride', 5500],
  ['crown', 5000],
  ['rocket', 18_000],
])('a %s ends after %d ms if its player never reports the end', async (kind, endMs) => {
  await render(<EffectsLayer />);
  await enqueue(effect(kind), effect('rocket', { id: 'next' }));
  await pass(endMs - 1);
  expect(playingId()).toBe(kind);
  await pass(1);
  expect(playingId()).toBe('next');
});

// Four kinds with four settings each give 16 tests. Sound plays only if gift sounds are on and the
// speaker is not muted.
describe.each<Kind>(['gift', 'ride', 'crown', 'rocket'])('a %s', (kind) => {
  test.each([
    { giftSounds: true, isSpeakerMuted: false, muted: false },
    { giftSounds: false, isSpeakerMuted: false, muted: true },
    { giftSounds: true, isSpeakerMuted: true, muted: true },
    { giftSounds: false, isSpeakerMuted: true, muted: true },
  ])(
    'plays with muted: $muted after a change to giftSounds: $giftSounds, isSpeakerMuted: $isSpeakerMuted',
    async ({ giftSounds, isSpeakerMuted, muted }) => {
      // Starts with the opposite setting, so that the value really changes during play and a
      // player that reads it only at the start fails.
      useEffectsPrefs.setState({ giftSounds: !giftSounds });
      await render(<EffectsLayer />);
      await enqueue(effect(kind));
      // The settings change while it plays.
      await act(async () => {
        useEffectsPrefs.setState({ giftSounds });
        useRoomStore.setState({ isSpeakerMuted });
      });
      // The source is checked too: the player must still be mounted with the same file after the
      // change.
      expect(mockPlayer).toMatchObject({ src: 'file:///effects/ride.mp4', muted });
    },
  );
});

test('shows an animated WebP as a ride with its banner, and ends it', async () => {
  // The image comes from ensureAsset instead of the effect cache, and only once; later calls get
  // null again.
  jest.mocked(getCachedEffectUri).mockReturnValue(null);
  jest.mocked(ensureAsset).mockResolvedValueOnce('file:///effects/ride.webp');
  await render(<EffectsLayer />);
  await enqueue(effect('ride', { asset: { ...asset, format: 'webp' } }));
  expect(screen.getByText('joined the room')).toBeTruthy();
  // No player callback is called in this test, so the clock alone has to end the ride.
  await pass(5500);
  expect(playingId()).toBeUndefined();
});

test('plays an encrypted launch sound, and stops it when the launch ends', async () => {
  const sound = { ...asset, id: 'sounds/rocket_launch', format: 'audio' as const };
  // The launch sound is looked up in the manifest, so it must be entered under its id before the
  // rocket starts.
  useAssetStore.setState({ manifest: { assets: { [sound.id]: sound }, cosmetics: {}, aliases: {} } });
  await render(<EffectsLayer />);
  await enqueue(effect('rocket'));
  expect(playEncryptedSound).toHaveBeenCalledWith(sound.id);
  await act(async () => mockPlayer?.onComplete());
  // 'launch' is what the mocked playEncryptedSound resolved to: the sound is stopped by that
  // handle and not by its asset id.
  expect(stopEncryptedSound).toHaveBeenCalledWith('launch');
});

test('holds new effects back while the result of a rocket appears', async () => {
  await render(<EffectsLayer />);
  const showResult = (result: object | null) =>
    act(async () => useRoomStore.setState({ activeLeaderboardResult: result as never }));
  await showResult({ tier: 1 });
  await enqueue(effect('ride'));
  // The hold lasts 2500 ms from the appearance of the result, so the ride is still waiting here
  // and starts one millisecond later.
  await pass(2499);
  expect(playingId()).toBeUndefined();
  await pass(1);
  expect(playingId()).toBe('ride');

  await enqueue(effect('crown'));
  // A new result object starts a new hold, although the first was already released. It doesn't
  // interrupt the ride, but keeps the crown waiting once the ride is over.
  await showResult({ tier: 2 });
  await act(async () => mockPlayer?.onComplete());
  expect(playingId()).toBeUndefined();
  // Taking the result away ends the hold at once, without the rest of the 2500 ms.
  await showResult(null);
  expect(playingId()).toBe('crown');
});

test('plays a small gift during a ride', async () => {
  await render(<EffectsLayer />);
  await enqueue(effect('ride'));
  const gift = { ...effect('gift').gift!, giftName: 'Rose', category: 'basic' };
  // This gift has no asset and goes to the small lane, which is free although the ride fills the
  // large one.
  await enqueue(effect('gift', { asset: null, gift }));
  expect(playingId()).toBe('ride');
  expect(screen.getByText('🌹')).toBeTruthy();
});

test('clears the queue on unmount only if the user has left the room', async () => {
  const waiting = () => useEffectsStore.getState().queue.length;
  await render(<EffectsLayer />);
  await enqueue(effect('ride'), effect('rocket'));
  await screen.unmount();
  // The ride has left the queue for its lane, so only the rocket is counted. It survives the
  // unmount because a room is still active.
  expect(waiting()).toBe(1);
  await render(<EffectsLayer />);
  // The room is left while the layer is mounted, since the layer looks for an active room only
  // when it unmounts.
  useRoomStore.setState({ activeRoomId: null });
  await screen.unmount();
  expect(waiting()).toBe(0);
});
