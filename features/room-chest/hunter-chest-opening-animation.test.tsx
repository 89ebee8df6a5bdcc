/*
 * Renders the chest animation with a faked opening event and checks its texts, its sound and its
 * dismissal. Each test puts its event into the hunter store, mounts the component and moves fake
 * timers forward to the moment it wants to look at. The mocked audio players write their names to
 * one shared list, which shows which sound was played. That list, the player counter and the mute
 * switch are set back before each test.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import '@/lib/i18n/i18n';
import { useHunterStore } from '@/features/rooms/hunter';
import type { HunterOpenedEvent } from '@/shared/wire/room-activity';
import { useRoomStore } from '@/store/room.store';
import { HunterChestOpeningAnimation } from './hunter-chest-opening-animation';

/**
 * Jest lifts `jest.mock` above the imports and lets its factory use outer variables whose names
 * start with `mock`.
 */
const mockPlayed: string[] = [];
let mockPlayers = 0;
jest.mock('expo-audio', () => ({
  // `useState` keeps one player per hook call, so a new render neither creates another player nor
  // shifts the alternating names.
  useAudioPlayer: () =>
    jest.requireActual('react').useState(() => {
      // The component loads the sound of a full chest first.
      const name = mockPlayers++ % 2 === 0 ? 'full' : 'empty';
      return { seekTo: async () => {}, play: () => mockPlayed.push(name) };
    })[0],
}));
jest.mock('@/ui/media/zefa-animation', () => ({ ZefaAnimation: () => null }));
jest.mock('@/lib/platform/app-state', () => ({
  currentAppState: () => 'active',
  onAppStateChange: () => () => {},
}));

beforeEach(() => {
  jest.useFakeTimers();
  mockPlayed.length = 0;
  mockPlayers = 0;
  useRoomStore.setState({ isSpeakerMuted: false });
});
afterEach(() => jest.useRealTimers());

const wait = (ms: number) => act(async () => jest.advanceTimersByTimeAsync(ms));

async function open(event: HunterOpenedEvent) {
  useHunterStore.getState().setHunterOpenedEvent(event);
  const onDismiss = jest.fn();
  await render(<HunterChestOpeningAnimation onDismiss={onDismiss} />);
  return onDismiss;
}

test.each<[string, HunterOpenedEvent, string[], string]>([
  ['the owner', { reward: 25_000, isOwner: true }, ['Room Owner Chest Reward!', '+25K'], 'full'],
  ['somebody with a seat', { myAmount: 2_345 }, ['Chest Reward!', '+2.3K'], 'full'],
  ['a listener', { reward: 0 }, ['Chest Opened!'], 'empty'],
  [
    'a fourth account on the same phone',
    { reward: 0, withheldReason: 'device_limit' },
    ['Device Limit Reached'],
    'empty',
  ],
])('shows %s the outcome, plays its sound and closes by itself', async (_, event, texts, sound) => {
  // At 2,600 ms the count is over: 25,000 grows by 1,250 in 20 steps of 30 ms from 1,800 ms, so it
  // ends at 2,400 ms.
  const onDismiss = await open(event);
  // The animation takes 5.2 seconds.
  await wait(2_600);
  for (const text of texts) expect(screen.getByText(text)).toBeTruthy();
  expect(mockPlayed).toEqual([sound]);
  expect(onDismiss).not.toHaveBeenCalled();
  await wait(2_600);
  expect(onDismiss).toHaveBeenCalledTimes(1);
});

test('closes at a tap, and plays no sound afterwards', async () => {
  const onDismiss = await open({ reward: 100 });
  await fireEvent.press(screen.getByLabelText('Dismiss chest reward'));
  expect(onDismiss).toHaveBeenCalledTimes(1);
  // The mocked `onDismiss` removes nothing, so the test unmounts the component itself, which
  // clears its timers.
  await screen.unmount();
  await wait(10_000);
  expect(mockPlayed).toEqual([]);
  expect(onDismiss).toHaveBeenCalledTimes(1);
});

test('plays no sound while the room is muted', async () => {
  useRoomStore.setState({ isSpeakerMuted: true });
  await open({ reward: 100 });
  // The sound is due at 1,300 ms, so 2,000 ms is late enough to notice one.
  await wait(2_000);
  expect(mockPlayed).toEqual([]);
});
