import { act, fireEvent, render, screen } from '@testing-library/react-native';
import '@/lib/i18n/i18n';
import type { WatchState } from '@/shared/wire/room-activity';
import { YouTubeWatchPlayer } from './youtube-watch-player';

let mockSay: (message: object) => void;
const mockPost = jest.fn();
jest.mock('@/lib/platform/embedded-page', () => {
  const { useImperativeHandle } = jest.requireActual('react');
  return {
    EmbeddedPage({ ref, onMessage }: { ref: unknown; onMessage: (text: string) => void }) {
      useImperativeHandle(ref, () => ({ post: (text: string) => mockPost(JSON.parse(text)) }));
      mockSay = (message) => onMessage(JSON.stringify(message));
      return null;
    },
  };
});

jest.mock('@/lib/platform/app-state', () => ({
  currentAppState: () => 'active',
  onAppStateChange: () => () => {},
}));

const NOW = 1_800_000_000_000;
// The states that the video page reports.
const ENDED = 0;
const PLAYING = 1;
const BUFFERING = 3;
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
  jest.useFakeTimers({ now: NOW });
  mockPost.mockClear();
});
afterEach(() => jest.useRealTimers());

const seeks = () => mockPost.mock.calls.flatMap(([{ func, args }]) => (func === 'seekTo' ? [args[0]] : []));

async function watch(state: Partial<WatchState>, isOwner = false) {
  const on = { onSendHeartbeat: jest.fn(), onSendPlay: jest.fn(), onSendStop: jest.fn() };
  await render(
    <YouTubeWatchPlayer
      watchState={{ ...film, ...state }}
      serverClockOffsetMs={0}
      isOwnerOrAdmin={isOwner}
      {...on}
    />,
  );
  const say = (message: object) => act(async () => mockSay(message));
  const at = (currentTime: number, playerState = PLAYING) =>
    say({ event: 'infoDelivery', info: { currentTime, playerState } });
  const seconds = (count: number) => act(async () => jest.advanceTimersByTimeAsync(count * 1000));
  await say({ event: 'onReady' });
  return { ...on, say, at, seconds };
}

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

test('reports the position every five seconds, but only if the user is the owner', async () => {
  const owner = await watch({}, true);
  await owner.at(12);
  await owner.seconds(4);
  expect(owner.onSendHeartbeat).not.toHaveBeenCalled();
  await owner.seconds(1);
  expect(owner.onSendHeartbeat.mock.calls).toEqual([[12]]);
  await screen.unmount();

  const guest = await watch({});
  await guest.at(12);
  await guest.seconds(11);
  expect(guest.onSendHeartbeat).not.toHaveBeenCalled();
});

test('seeks when a video starts late, and when a user who fell behind presses LIVE', async () => {
  const guest = await watch({ rate: 1 });
  await guest.at(2, BUFFERING);
  await guest.at(2, PLAYING);
  expect(seeks()).toEqual([14, 14]);
  await fireEvent.press(screen.getByRole('button', { name: 'LIVE' }));
  expect(seeks()).toEqual([14, 14, 14]);
  expect(guest.onSendPlay).not.toHaveBeenCalled();
});

test('LIVE lets the owner resume a paused session for everybody', async () => {
  const owner = await watch({ isPlaying: false, positionSec: 42.5 }, true);
  await fireEvent.press(screen.getByRole('button', { name: 'LIVE' }));
  expect(owner.onSendPlay).toHaveBeenCalledWith(42.5);
});

test.each([
  [296, 1],
  [200, 0],
])('an end that the player reports at second %i of 300 stops the session %i times', async (second, times) => {
  const owner = await watch({}, true);
  await owner.at(second, PLAYING);
  await owner.at(second, ENDED);
  expect(owner.onSendStop).toHaveBeenCalledTimes(times);
});

test('shows an error for a video that cannot be embedded', async () => {
  const guest = await watch({});
  await guest.say({ event: 'onError', info: 150 });
  expect(screen.getByText('This video cannot be played here')).toBeTruthy();
});
