import { type BackInput, decideBack, decideRoomBackAction } from './back-rules';

const sheet = { id: 'sheet' };

test.each<[string, BackInput, string]>([
  ['closes the keyboard first', { keyboardHeight: 10, openLayers: [sheet], isInRoom: true }, 'close-layer'],
  ['closes the top layer', { openLayers: [{ id: 'a', mustNotDismiss: true }, sheet] }, 'close-layer'],
  [
    'ignores the press if the top layer must stay open',
    { openLayers: [{ id: 'a', dismissible: false }] },
    'consume',
  ],
  ['asks before leaving a game', { isInGame: true, isInRoom: true }, 'game-leave-dialog'],
  ['asks before leaving a room', { route: '/room/1', canGoBack: true }, 'room-dialog'],
  ['does not take "/rooms" for a room', { route: '/rooms/1', canGoBack: true }, 'pop'],
  ['returns to the previous step of the onboarding', { isOnboarding: true }, 'pop'],
  [
    'warns before closing the application in the first step of the onboarding',
    { isOnboarding: true, isFirstStepOnboarding: true },
    'show-exit-toast',
  ],
  [
    'leads from another tab to the home tab, even if a screen is below',
    { currentTab: 'profile', canGoBack: true },
    'go-home-tab',
  ],
  [
    'closes a screen that was opened from a tab',
    { currentTab: 'index', route: '/wallet', canGoBack: true },
    'pop',
  ],
  [
    'warns before closing the application on the home tab',
    { currentTab: 'index', timeSinceLastBackMs: 2001 },
    'show-exit-toast',
  ],
  [
    'closes the application at the second press on the home tab',
    { currentTab: 'index', timeSinceLastBackMs: 2000 },
    'exit-app',
  ],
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
