import { openAuthSessionAsync } from 'expo-web-browser';
import { AppState } from 'react-native';
import { settle } from '@/scripts/jest/waiting';
import { openAuthBrowser } from './auth-browser';

jest.mock('expo-web-browser', () => ({
  openAuthSessionAsync: jest.fn(async () => ({ type: 'success', url: 'tavrio://oauth-callback?code=1' })),
}));

test('opens the browser only after the user has returned from another window', async () => {
  const { currentState } = AppState;
  const addListener = jest.mocked(AppState.addEventListener).mockReturnValue({ remove: () => {} });
  AppState.currentState = 'background';
  const answer = openAuthBrowser((redirect) => redirect);
  await settle();
  expect(openAuthSessionAsync).not.toHaveBeenCalled();

  AppState.currentState = currentState;
  for (const [, listener] of addListener.mock.calls) listener('active');
  expect(await answer).toBe('tavrio://oauth-callback?code=1');
});
