/*
 * Checks that the gold and the primary button act once per press, and neither act nor vibrate
 * while loading or disabled.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { performAndroidHapticsAsync } from 'expo-haptics';
import { ZefaGoldButton } from '../gold-button';
import { EmptyState } from './empty-state';
import { PrimaryButton } from './primary-button';

// Each haptic call rejects, so every case also covers a device whose feedback fails: the press
// must still reach `onPress`.
jest.mock('expo-haptics', () => ({
  AndroidHaptics: {},
  performAndroidHapticsAsync: jest.fn(() => Promise.reject(new Error('no motor'))),
}));

// The mock is shared by all cases, so its calls would add up from one case to the next.
// `mockClear` forgets the calls but keeps the rejecting implementation.
beforeEach(() => jest.mocked(performAndroidHapticsAsync).mockClear());

describe.each([
  ['gold', (props: ButtonProps) => <ZefaGoldButton title="Join" {...props} />],
  ['primary', (props: ButtonProps) => <PrimaryButton label="Join" {...props} />],
])('the %s button', (_name, Button) => {
  test.each([
    [{}, 1],
    [{ loading: true }, 0],
    [{ disabled: true }, 0],
  ])('with %j acts %d times per press, even if the haptic feedback fails', async (state, times) => {
    const onPress = jest.fn();
    await render(<Button onPress={onPress} {...state} />);
    await fireEvent.press(screen.getByRole('button', { name: 'Join' }));
    expect(onPress).toHaveBeenCalledTimes(times);
    expect(performAndroidHapticsAsync).toHaveBeenCalledTimes(times);
  });
});

test('shows the button of an empty state only with both a label and an action', async () => {
  const onAction = jest.fn();
  await render(
    <>
      <EmptyState title="No rooms" actionLabel="Label alone" />
      <EmptyState title="No friends" onAction={onAction} />
      <EmptyState title="No gifts" actionLabel="Send one" onAction={onAction} />
    </>,
  );
  // `getByRole` throws on more than one match, so this line also proves that a label alone or an
  // action alone draws no button.
  await fireEvent.press(screen.getByRole('button'));
  expect(onAction).toHaveBeenCalledTimes(1);
});

interface ButtonProps {
  onPress: () => void;
  loading?: boolean;
  disabled?: boolean;
}
