/*
 * Tests the shared player together with its real video frame, replacing only the embedded page and
 * the app state. Tests speak as the page through `mockPageSays` and read the commands sent to it
 * from `mockPost`. The clock is faked and stands still unless a test advances it, so expected
 * positions can be calculated exactly. `watch` renders a player and reports it ready, which is
 * where the first seek may happen.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import '@/lib/i18n/i18n';
import type { WatchState } from '@/shared/wire/room-activity';
import { isRunning } from './is-running';
import { YouTubeWatchPlayer } from './youtube-watch-player';

/**
 * Jest moves `jest.mock` above the imports and lets its factory use outer variables only if their
 * names begin with "mock".
 */
let mockPageSays: (message: object) => void;
const mockPost = jest.fn();
jest.mock('@/lib/platform/embedded-page', () => {
  const { useImperativeHandle } = jest.requireActual('react');
  return {
    EmbeddedPage({ ref, onMessage }: { ref: unknown; onMessage: (text: string) => void }) {
      useImperativeHandle(ref, () => ({ post: (text: string) => mockPost(JSON.parse(text)) }));
      // Assigned on every render, so a message reaches the newest `onMessage` and not one with
      // outdated props.
      mockPageSays = (message) => onMessage(JSON.stringify(message));
      return null;
    },
  };
});

// The app stays active, because in the background the player would show a notice instead of the
// frame.
jest.mock('@/lib/platform/app-state', () => ({
  currentAppState: () => 'active',
  onAppStateChange: () => () => {},
}));

const NOW = 1_800_000_000_000;
// The states that the video page reports.
const ENDED = 0;
const PLAYING = 1;
const BUFFERING = 3;
/**
 * Four seconds have passed since the report, at rate 1.5: the room is now at 10 + 4 × 1.5 = 16.
 */
const film: WatchState = {
  videoId: 'rainragas01',
  title: 'Rain',
  positionSec: 10,
  isPlaying: true,
  updatedAtServerMs: NOW - 4_000,
  rate: 1.5,
  durationSec: 300,
};

beforeEach(() => {
  // Also fakes `Date`, so that `NOW` is the current time in every test.
  jest.useFakeTimers({ now: NOW });
  mockPost.mockClear();
});
afterEach(() => jest.useRealTimers());

/**
 * The first argument of a seek is the position; the second, a flag, is dropped.
 */
const seeks = () => mockPost.mock.calls.flatMap(([{ func, args }]) => (func === 'seekTo' ? [args[0]] : []));

async function watch(state: Partial<WatchState>, isOwner = false) {
  const on = { onSendHeartbeat: jest.fn(), onSendPlay: jest.fn(), onSendStop: jest.fn() };
  const playerOf = (session: Partial<WatchState>) => (
    <YouTubeWatchPlayer
      watchState={{ ...film, ...session }}
      serverClockOffsetMs={0}
      isOwnerOrAdmin={isOwner}
      {...on}
    />
  );
  await render(playerOf(state));
  // The changes apply to `film`, not to the session rendered before. A test must repeat each value
  // that should persist.
  const roomGets = (session: Partial<WatchState>) => screen.rerender(playerOf(session));
  const pageSays = (message: object) => act(async () => mockPageSays(message));
  // Time and state travel in one message. The frame stores the time before it announces the state,
  // so a handler of the state already reads this position.
  const playerIsAt = (currentTime: number, playerState = PLAYING) =>
    pageSays({ event: 'infoDelivery', info: { currentTime, playerState } });
  const waitSeconds = (count: number) => act(async () => jest.advanceTimersByTimeAsync(count * 1000));
  await pageSays({ event: 'onReady' });
  return { ...on, roomGets, pageSays, playerIsAt, waitSeconds };
}

// The capped case would reach 299 + 4 × 1.5 = 305 without the limit of 300. The last case stays at
// 0.8, below the one second from which a ready player seeks.
test.each<[string, Partial<WatchState>, number[]]>([
  ['seeks to the position of the room in a running video', {}, [16]],
  ['shows a paused video at its position', { isPlaying: false, positionSec: 42.5 }, [42.5]],
  [
    'seeks to the reported position if the time of the report is in the future',
    { updatedAtServerMs: NOW + 9_000 },
    [10],
  ],
  ['does not seek beyond the end', { positionSec: 299 }, [300]],
  ['does not seek in a video that has just started', { positionSec: 0.8, updatedAtServerMs: NOW }, []],
])('%s', async (_, state, expected) => {
  await watch(state);
  expect(seeks()).toEqual(expected);
});

// In the second case 10 + 300 × 1.5 = 460 lies beyond the length of 300.
test('a video has ended after its length, even if nobody has reported that', () => {
  expect(isRunning(film)).toBe(true);
  expect(isRunning({ ...film, updatedAtServerMs: NOW - 300_000 })).toBe(false);
});

test('reports the position every five seconds, but only if the user is the owner', async () => {
  const owner = await watch({}, true);
  await owner.playerIsAt(12);
  await owner.waitSeconds(4);
  expect(owner.onSendHeartbeat).not.toHaveBeenCalled();
  await owner.waitSeconds(1);
  expect(owner.onSendHeartbeat.mock.calls).toEqual([[12]]);
  // Removes the owner's player, so that its ticks cannot mix with those of the guest.
  await screen.unmount();

  const guest = await watch({});
  await guest.playerIsAt(12);
  await guest.waitSeconds(11);
  expect(guest.onSendHeartbeat).not.toHaveBeenCalled();
});

// The room is at 10 + 4 × 1 = 14. The first seek comes from the ready page, the second from the
// change to playing at position 2, which is 12 seconds behind, and the third from the button.
test('seeks when a video starts late, and when a user who fell behind presses LIVE', async () => {
  const guest = await watch({ rate: 1 });
  await guest.playerIsAt(2, BUFFERING);
  await guest.playerIsAt(2, PLAYING);
  expect(seeks()).toEqual([14, 14]);
  await fireEvent.press(screen.getByRole('button', { name: 'LIVE' }));
  expect(seeks()).toEqual([14, 14, 14]);
  expect(guest.onSendPlay).not.toHaveBeenCalled();
});

// Starting at 0 causes no seek. After the end, an update at 299 is not a restart, but one at 0 is.
test('plays again if somebody chooses the same video after its end', async () => {
  const guest = await watch({ positionSec: 0, updatedAtServerMs: NOW });
  await guest.playerIsAt(300, ENDED);
  await guest.roomGets({ positionSec: 299, updatedAtServerMs: NOW });
  expect(seeks()).toEqual([]);
  await guest.roomGets({ positionSec: 0, updatedAtServerMs: NOW });
  expect(seeks()).toEqual([0]);
});

test('LIVE lets the owner resume a paused session for everybody', async () => {
  const owner = await watch({ isPlaying: false, positionSec: 42.5 }, true);
  await fireEvent.press(screen.getByRole('button', { name: 'LIVE' }));
  expect(owner.onSendPlay).toHaveBeenCalledWith(42.5);
});

// With a length of 300, an end counts from second 295 on: 296 stops the session and 200 does not.
test.each([
  ['stops the session when the video ends', 296, 1],
  ['keeps the session when the player reports an end far too early', 200, 0],
])('%s', async (_, second, stops) => {
  const owner = await watch({}, true);
  await owner.playerIsAt(second, PLAYING);
  await owner.playerIsAt(second, ENDED);
  expect(owner.onSendStop).toHaveBeenCalledTimes(stops);
});

// Code 150 is read as 'not_embeddable', one of the errors that show the notice.
test('shows an error for a video that cannot be embedded', async () => {
  const guest = await watch({});
  await guest.pageSays({ event: 'onError', info: 150 });
  expect(screen.getByText('This video cannot be played here')).toBeTruthy();
});
