import {
  getPerfCounters,
  onAppForeground,
  recordRender,
  registerActiveAnimation,
  sharedTicker,
  useAppActiveStore,
} from './app-activity';

jest.mock('./platform/app-state', () => {
  const listeners: ((state: string) => void)[] = [];
  return {
    currentAppState: () => 'active',
    onAppStateChange: (listener: (state: string) => void) => listeners.push(listener),
    enter: (state: string) => {
      for (const listener of listeners) listener(state);
    },
  };
});
const { enter } = jest.requireMock('./platform/app-state');

beforeEach(() => {
  jest.useFakeTimers({ now: 0 });
  enter('active');
});
afterEach(() => jest.useRealTimers());

test('the ticker runs only in the foreground and while it has subscribers', () => {
  const ticks: number[] = [];
  const end = sharedTicker.subscribe((now) => ticks.push(now));
  jest.advanceTimersByTime(2000);
  enter('inactive');
  jest.advanceTimersByTime(5000);
  enter('active');
  jest.advanceTimersByTime(1000);
  expect(ticks).toEqual([1000, 2000, 8000]);

  end();
  expect(jest.getTimerCount()).toBe(0);
  enter('background');
  sharedTicker.subscribe(() => {})();
  expect(jest.getTimerCount()).toBe(0);
});

test('a tick calls the other listeners when one throws, but none that is added or removed during it', () => {
  const heard: string[] = [];
  const ends = [
    sharedTicker.subscribe(() => {
      ends[1]!();
      ends.push(sharedTicker.subscribe(() => heard.push('joined')));
      throw new Error('faulty');
    }),
    sharedTicker.subscribe(() => heard.push('left')),
    sharedTicker.subscribe(() => heard.push('stayed')),
  ];
  jest.advanceTimersByTime(1000);
  expect(heard).toEqual(['stayed']);
  for (const end of ends) end();
});

test('calls back whenever the application becomes active, until unsubscribed', () => {
  const returned = jest.fn();
  const end = onAppForeground(returned);
  enter('background');
  expect(useAppActiveStore.getState().active).toBe(false);
  enter('active');
  enter('active');
  end();
  enter('active');
  expect(returned).toHaveBeenCalledTimes(2);
  expect(useAppActiveStore.getState().active).toBe(true);
});

test('counts the renders of the last second', () => {
  const counts = [0, 100, 200, 1100].map((time) => {
    jest.setSystemTime(time);
    return recordRender('RoomScreen');
  });
  expect(counts).toEqual([1, 2, 3, 3]);
  expect(getPerfCounters().getRendersPerSec()).toBe(3);
});

test('subtracts an ended animation only once, even if it is released twice', () => {
  const release = registerActiveAnimation('LampGlow');
  registerActiveAnimation('Skeleton:pulse');
  release();
  release();
  expect(getPerfCounters().activeAnimations).toBe(1);
});
