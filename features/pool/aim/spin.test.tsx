/*
 * Drives the dialog's touch handlers with two fingers, to check which one steers the dot and when
 * `onSpin` runs.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { SpinDialog } from './spin';

test('the red dot follows the finger that touched it first, and the game gets its last place', async () => {
  const onSpin = jest.fn();
  await render(<SpinDialog visible spin={{ x: 0, y: 0 }} onSpin={onSpin} onClose={() => {}} />);
  const ball = screen.getByRole('adjustable');
  const first = { identifier: 0, pageX: 180, pageY: 180 };
  const second = { identifier: 1, pageX: 150, pageY: 400 };
  // Page 180 minus location 80 puts the ball's corner at 100, so this touch is at the centre.
  await fireEvent(ball, 'responderGrant', {
    nativeEvent: { ...first, locationX: 80, locationY: 80, touches: [first] },
  });
  const moved = { ...first, pageX: 400 };
  // On Android, the event has the place of the last finger.
  await fireEvent(ball, 'responderMove', { nativeEvent: { ...second, touches: [moved, second] } });
  // The first finger is now 220 points right of the centre, which is cut to full spin.
  expect(ball.props.accessibilityValue).toEqual({ text: '100% right' });
  expect(onSpin).not.toHaveBeenCalled();
  await fireEvent(ball, 'responderRelease', { nativeEvent: { ...second, touches: [] } });
  expect(onSpin.mock.calls).toEqual([[{ x: 1, y: expect.closeTo(0) }]]);
});
