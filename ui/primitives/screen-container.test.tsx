/*
 * Covers the frame of a screen, namely which header appears and who gets the top padding, along
 * with the limits of the progress bar and the error text of a text field.
 */
import { render, screen } from '@testing-library/react-native';
import { StyleSheet, Text } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { TextField } from '../text-field';
import { ProgressBar } from './progress-bar';
import { ScreenContainer } from './screen-container';

test.each([
  ['the standard one for a title', { title: 'Wallet' }, ['Wallet']],
  ["the screen's own one", { title: 'Wallet', header: <Text>Own header</Text> }, ['Own header']],
  ['none for a subtitle alone', { subtitle: 'Alone it is no header' }, []],
])('shows at most one header: %s', async (_case, props, texts) => {
  await render(<ScreenContainer {...props} />);
  // The pattern matches every text that isn't empty, so the list holds all that is visible and an
  // extra header would fail the test.
  expect(screen.queryAllByText(/./).map((text) => text.props.children)).toEqual(texts);
});

// The inset provided below is 30. Without a header the body takes it; with a title the header
// does, and the body has no top padding of its own. Without the safe area only the extra 5 remain.
test.each([
  [{}, 30],
  [{ title: 'Wallet' }, undefined],
  [{ safeTop: false, extraTopPadding: 5 }, 5],
])('with %j, the scrolling body has a top padding of %s', async (props, paddingTop) => {
  await render(
    <SafeAreaInsetsContext value={{ top: 30, bottom: 0, left: 0, right: 0 }}>
      <ScreenContainer scroll scrollViewProps={{ testID: 'body' }} {...props} />
    </SafeAreaInsetsContext>,
  );
  const { contentContainerStyle } = screen.getByTestId('body').props;
  expect(StyleSheet.flatten(contentContainerStyle).paddingTop).toBe(paddingTop);
});

// The inputs lie on both sides of the range and include values that aren't finite numbers.
test.each([
  [1.5, 100],
  [-0.2, 0],
  ['0.5', 50],
  [Number.NaN, 0],
  [Number.POSITIVE_INFINITY, 100],
  [undefined, 0],
])('a progress of %s fills %d per cent', async (progress, percent) => {
  await render(<ProgressBar label="Level" progress={progress} />);
  expect(screen.getByRole('progressbar')).toHaveAccessibilityValue({ now: percent });
});

test('shows an error below a text field only if there is one', async () => {
  await render(<TextField label="PIN" error="Four digits, please" />);
  screen.getByLabelText('PIN');
  screen.getByText('Four digits, please');
  await screen.rerender(<TextField label="PIN" error="" />);
  // An empty error must leave nothing but the label.
  expect(screen.queryAllByText(/./).map((text) => text.props.children)).toEqual(['PIN']);
});
