import { render, screen } from '@testing-library/react-native';
import { NavigationContext } from 'expo-router/react-navigation';
import { Bars } from './bars';

jest.mock('@/lib/platform/app-state', () => ({
  currentAppState: () => 'active',
  onAppStateChange: () => () => {},
}));

test.each([
  ['dance on the screen in front', true, 'running'],
  ['rest on one that is covered', false, 'paused'],
])('the bars of a room %s', async (_case, isFocused, state) => {
  const navigation = { isFocused: () => isFocused, addListener: () => () => {} };
  await render(
    <NavigationContext value={navigation as never}>
      <Bars color="#fff" moves />
    </NavigationContext>,
  );
  expect(JSON.stringify(screen.toJSON())).toContain(state);
});
