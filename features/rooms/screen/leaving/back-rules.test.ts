import { type BackInput, decideBack, decideRoomBackAction } from './back-rules';

const sheet = { id: 'sheet' };

test.each<[string, BackInput, string]>([
  ['the keyboard goes first', { keyboardHeight: 10, openLayers: [sheet], isInRoom: true }, 'close-layer'],
  ['the top layer closes', { openLayers: [{ id: 'a', mustNotDismiss: true }, sheet] }, 'close-layer'],
  ['a layer that must stay swallows the press', { openLayers: [{ id: 'a', dismissible: false }] }, 'consume'],
  ['a game asks', { isInGame: true, isInRoom: true }, 'game-leave-dialog'],
  ['a room asks', { route: '/room/1', canGoBack: true }, 'room-dialog'],
  ['"/rooms" is no room', { route: '/rooms/1', canGoBack: true }, 'pop'],
  ['onboarding goes a step back', { isOnboarding: true }, 'pop'],
  ['its first step warns', { isOnboarding: true, isFirstStepOnboarding: true }, 'show-exit-toast'],
  ['a tab leads home, whatever lies beneath', { currentTab: 'profile', canGoBack: true }, 'go-home-tab'],
  ['a screen within a tab goes back', { currentTab: 'index', route: '/wallet', canGoBack: true }, 'pop'],
  ['the home tab warns', { currentTab: 'index', timeSinceLastBackMs: 2001 }, 'show-exit-toast'],
  ['and closes at the second press', { currentTab: 'index', timeSinceLastBackMs: 2000 }, 'exit-app'],
])('back button: %s', (_, input, type) => {
  expect(decideBack(input)).toMatchObject({ type });
});

test('closes one layer at a time in a room, and asks before leaving it', () => {
  const open = { isChatExpanded: true, keyboardHeight: 0, activeSheet: 'giftDrawerVisible' };
  expect(decideRoomBackAction(open)).toEqual({ type: 'DISMISS_KEYBOARD' });
  expect(decideRoomBackAction({ ...open, isChatExpanded: false })).toEqual({
    type: 'CLOSE_SHEET',
    sheet: 'giftDrawerVisible',
  });
  expect(decideRoomBackAction({ isChatExpanded: false, keyboardHeight: 0 })).toEqual({
    type: 'SHOW_MINIMIZE_EXIT_DIALOG',
  });
});
