import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import {
  acquireAnimationSlot,
  clearAnimationSlots,
  getActivePlayerCount,
  isSlotGranted,
  releaseAnimationSlot,
  useAnimationSlot,
} from './animation-slots';
import { useAppActiveStore } from './app-activity';

beforeEach(() => {
  jest.useFakeTimers({ now: 0 });
  clearAnimationSlots();
});
afterEach(() => jest.useRealTimers());

/** Requests slots one after another, each a moment later. */
const ask = (keys: string, prominent = false) =>
  [...keys].map((key) => {
    jest.advanceTimersByTime(10);
    return acquireAnimationSlot(key, prominent);
  });
const moving = () => [...'abcdefgh'].filter(isSlotGranted).join('');

test('lets four players animate, and a fifth when one ends', () => {
  expect(ask('abcdef')).toEqual([true, true, true, true, false, false]);
  releaseAnimationSlot('b');
  expect(moving()).toBe('acde');
  releaseAnimationSlot('f');
  releaseAnimationSlot('a');
  expect(moving()).toBe('cde');
});

test('gives a prominent player the slot that was held longest, and its former holder the next free one', () => {
  ask('abcde');
  expect(ask('f', true)).toEqual([true]);
  expect(moving()).toBe('bcdf');
  expect(ask('ae')).toEqual([false, false]);
  releaseAnimationSlot('d');
  expect(moving()).toBe('abcf');
});

test('raises the priority of a slot, but never lowers it', () => {
  ask('abcd');
  ask('a', true);
  ask('a');
  ask('e', true);
  expect(moving()).toBe('acde');
});

function Player({
  name,
  enabled = true,
  prominent = false,
}: {
  name: string;
  enabled?: boolean;
  prominent?: boolean;
}) {
  return <Text>{`${name} ${useAnimationSlot(name, enabled, prominent) ? 'moves' : 'rests'}`}</Text>;
}

test('components follow their slots, and hold none in the background', async () => {
  const players = (more: React.ReactNode = null) => (
    <>
      {[...'abcde'].map((name) => (
        <Player key={name} name={name} />
      ))}
      {more}
    </>
  );
  useAppActiveStore.setState({ active: true });
  const { rerender } = await render(players());
  screen.getByText('a moves');
  screen.getByText('e rests');
  jest.advanceTimersByTime(10);
  await rerender(players(<Player name="f" prominent />));
  screen.getByText('f moves');
  screen.getByText('a rests');
  await rerender(players(<Player name="f" enabled={false} />));
  screen.getByText('f rests');
  screen.getByText('e moves');

  await act(() => useAppActiveStore.setState({ active: false }));
  screen.getByText('a rests');
  expect(getActivePlayerCount()).toBe(0);
  await act(() => useAppActiveStore.setState({ active: true }));
  expect(getActivePlayerCount()).toBe(4);

  // Leaving a room takes all slots back, but other screens are still there.
  await act(() => clearAnimationSlots());
  screen.getByText('a moves');
  expect(getActivePlayerCount()).toBe(4);
});

test.each([
  ['6', 6],
  ['3.9', 3],
  ['0', 4],
  ['-3', 4],
  ['none', 4],
])('a developer can set the number of players: %s gives %d', (value, cap) => {
  Object.assign(globalThis, { __TRV_MAX_ANIMATED_PLAYERS: value });
  jest.isolateModules(() => expect(require('./animation-slots').getMaxAllowedPlayers()).toBe(cap));
  Object.assign(globalThis, { __TRV_MAX_ANIMATED_PLAYERS: undefined });
});
