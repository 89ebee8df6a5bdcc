/*
 * Replaces the router with mocks and compares the moves that the navigation functions ask of it,
 * with and without a history. The room's chat opener and the active view are module state, so the
 * chat test sets them step by step between its calls. The tab bar is checked as a plain function
 * of route, options and path.
 */
import { router } from 'expo-router';
import { setActiveView } from './active-view';
import {
  connectRoomChats,
  goBackOrParent,
  navigateWithHomeBeneath,
  openChat,
  shouldShowTabBar,
} from './navigation';

jest.mock('expo-router', () => ({
  router: { canGoBack: jest.fn(), back: jest.fn(), push: jest.fn(), replace: jest.fn() },
}));
const mocked = jest.mocked(router);
/**
 * Grouped by method, not by time: a `push` is listed after a `replace` even if it came first.
 */
const moves = () =>
  (['back', 'replace', 'push'] as const).flatMap((name) =>
    mocked[name].mock.calls.map((args) => [name, ...args].join(' ')),
  );

beforeEach(() => jest.clearAllMocks());

test.each([
  ['with a screen in the history', true, ['back', 'push /wallet']],
  ['without a history', false, ['replace /settings', 'replace /(tabs)', 'push /wallet']],
])('goes back and opens a route, %s', (_, hasHistory, expected) => {
  // Without a history the push waits for a timer of 0 ms, so it is missing from the moves until
  // the timers run.
  jest.useFakeTimers();
  mocked.canGoBack.mockReturnValue(hasHistory);
  goBackOrParent('/settings');
  navigateWithHomeBeneath('/wallet');
  jest.runAllTimers();
  expect(moves()).toEqual(expected);
  jest.useRealTimers();
});

test('opens a chat in the room if the user is in one, else as a screen, but not twice', () => {
  openChat('a/b');
  openChat('7', 'group');
  // From here on the same call does nothing, as its chat is the active view.
  setActiveView('group:7');
  openChat('7', 'group');
  const inRoom = jest.fn(() => true);
  connectRoomChats(inRoom);
  openChat('8');
  expect(moves()).toEqual(['push /(tabs)/messages/dm/a%2Fb', 'push /(tabs)/messages/group/7']);
  expect(inRoom).toHaveBeenCalledWith({ targetId: '8', kind: 'dm' });
});

// Without an `index` the last route counts as focused. Parameters decide only while the tab has no
// state, hence the last row is true despite its `dm/[id]`.
test.each<[boolean, Parameters<typeof shouldShowTabBar>]>([
  [true, [{ name: 'index' }]],
  [true, [{ name: 'messages', state: { routes: [{ name: 'index' }] } }, {}, '/(tabs)/messages']],
  [false, [{ name: 'index' }, { tabBarStyle: { display: 'none' } }, '/']],
  [false, [{ name: 'messages' }, {}, '/(tabs)/messages/dm/42']],
  [false, [{ name: 'messages' }, {}, '/messages/new-group']],
  [false, [{ name: 'messages', params: { screen: 'dm/[id]' } }]],
  [false, [{ name: 'messages', state: { routes: [{ name: 'index' }, { name: 'dm/[id]' }] } }]],
  [true, [{ name: 'messages', state: { index: 0, routes: [{ name: 'index' }, { name: 'dm/[id]' }] } }]],
  [true, [{ name: 'messages', params: { screen: 'dm/[id]' }, state: { routes: [{ name: 'index' }] } }]],
])('the tab bar is shown (%s): %j', (isShown, args) => {
  expect(shouldShowTabBar(...args)).toBe(isShown);
});
