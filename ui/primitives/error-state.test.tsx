/*
 * Renders the full-size error first with the default text and a retry action, then with neither.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import '@/lib/i18n/i18n';
import { ErrorState } from './error-state';

const SAYS_WHY = /check your connection/;

test('shows the given message or the usual one, and a retry button only if retrying is possible', async () => {
  const retry = jest.fn();
  await render(<ErrorState onRetry={retry} />);
  expect(screen.getByText(SAYS_WHY)).toBeTruthy();
  await fireEvent.press(screen.getByLabelText('Try Again'));
  expect(retry).toHaveBeenCalledTimes(1);

  // An empty message still counts as given, so the usual explanation must not come back.
  await screen.rerender(<ErrorState message="" />);
  expect(screen.queryByText(SAYS_WHY)).toBeNull();
  expect(screen.queryByRole('button')).toBeNull();
});
