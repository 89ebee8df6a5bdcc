/*
 * Checks where link routes lead, given the screens below them in the stack. The navigation is
 * mocked: tests push routes into `mockRoutes`, and the last one counts as current.
 */
import { render } from '@testing-library/react-native';
import { router } from 'expo-router';
import { useAuthStore } from '@/store/auth.store';
import { Alias, ChatAlias } from './alias';

/**
 * Jest lifts `jest.mock` above other code and lets its factory use outer variables only if their
 * names start with `mock`.
 */
const mockRoutes: object[] = [];
jest.mock('expo-router', () => ({
  router: { back: jest.fn(), replace: jest.fn(), dismissTo: jest.fn() },
  useNavigation: () => ({ getState: () => ({ routes: mockRoutes, index: mockRoutes.length - 1 }) }),
}));

beforeEach(() => {
  mockRoutes.splice(0);
  useAuthStore.setState({ userId: 'asha' });
});

test('a link to the screen from which the user comes returns there', async () => {
  // The current index is 2, so `agency` at index 1 is below. It equals the target without its
  // query.
  mockRoutes.push({ name: '(tabs)' }, { name: 'agency' }, { name: 'agency/[id]' });
  await render(<Alias to="/agency?agencyId=a1" />);
  expect(router.dismissTo).toHaveBeenCalledWith('/agency?agencyId=a1');
});

const chat = { name: 'dm/[userId]', params: { userId: 'ravi' } };
const messages = { name: 'messages', state: { index: 1, routes: [{ name: 'index' }, chat] } };

test.each([
  ['from the inbox', { name: '(tabs)', state: { index: 0, routes: [messages] } }],
  [
    'by another link',
    {
      name: '(tabs)',
      params: { screen: 'messages', params: { screen: chat.name, params: chat.params } },
    },
  ],
])('a link to a chat replaces one that was opened %s, unless it is the same', async (_, tabs) => {
  // The calls of the previous case would otherwise count too.
  jest.clearAllMocks();
  mockRoutes.push(tabs, { name: 'messages/[id]' });
  await render(<ChatAlias id="ravi" kind="dm" />);
  expect(router.back).toHaveBeenCalledTimes(1);
  expect(router.replace).not.toHaveBeenCalled();
  await render(<ChatAlias id="meera" kind="dm" />);
  // The count includes the first link: this one also goes back once, but then replaces the chat.
  expect(router.back).toHaveBeenCalledTimes(2);
  expect(router.replace).toHaveBeenCalledWith('/(tabs)/messages/dm/meera');
});
