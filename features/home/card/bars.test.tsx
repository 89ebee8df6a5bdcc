/*
 * Renders `Bars` under a hand-made navigation context, once focused and once not, and searches the
 * rendered tree, as JSON text, for the play state expected in each case.
 */
import { render, screen } from '@testing-library/react-native';
import { NavigationContext } from 'expo-router/react-navigation';
import { Bars } from './bars';

// The app counts as active in both cases, so focus alone differs between them.
jest.mock('@/lib/platform/app-state', () => ({
  currentAppState: () => 'active',
  onAppStateChange: () => () => {},
}));

test.each([
  ['move on the visible screen', true, 'running'],
  ['stop on a covered screen', false, 'paused'],
])('the bars of a room %s', async (_case, isFocused, state) => {
  const navigation = { isFocused: () => isFocused, addListener: () => () => {} };
  await render(
    <NavigationContext value={navigation as never}>
      <Bars color="#fff" moves />
    </NavigationContext>,
  );
  expect(JSON.stringify(screen.toJSON())).toContain(state);
});
