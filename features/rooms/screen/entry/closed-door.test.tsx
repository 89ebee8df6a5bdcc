/*
 * Renders RoomFailure with one error for each of its three cards, and checks the text that the
 * user reads and whether a Retry button is there.
 */
import { render, screen } from '@testing-library/react-native';
import { ApiError } from '@/lib/api/error';
import { RoomFailure } from './closed-door';

test.each<[string, unknown, string, boolean]>([
  [
    'is gone',
    new ApiError('Not found', 404, 'NOT_FOUND'),
    'This room has been closed or does not exist.',
    false,
  ],
  [
    'has removed the user for some minutes',
    new ApiError('Kicked for 5 minutes.', 403, 'KICKED_TEMP'),
    'Kicked for 5 minutes.',
    true,
  ],
  ['cannot be reached', new TypeError('Failed to fetch'), 'Check your connection and try again.', true],
])('explains that a room %s, and offers to retry if that may help', async (_, error, text, mayRetry) => {
  await render(<RoomFailure error={error} onBack={() => {}} onRetry={() => {}} />);
  expect(screen.getByText(text)).toBeVisible();
  // queryByRole gives null for a missing button where getByRole would throw, so one line covers
  // both outcomes.
  expect(screen.queryByRole('button', { name: 'Retry' }) !== null).toBe(mayRetry);
});
