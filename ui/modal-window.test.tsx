import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { AppModal } from './app-modal';

// React Native's own mock, which never reports that a modal has opened.
jest.mock('react-native/Libraries/Modal/Modal', () =>
  jest.requireActual('@react-native/jest-preset/jest/mocks/Modal'),
);

test('opens the inner of two modals even if the phone never reports that the outer one has opened', async () => {
  jest.useFakeTimers();
  await render(
    <AppModal visible>
      <AppModal visible>
        <Text>Pay</Text>
      </AppModal>
    </AppModal>,
  );
  expect(screen.queryByText('Pay')).toBeNull();
  await act(() => jest.advanceTimersByTime(1000));
  expect(screen.getByText('Pay')).toBeTruthy();
});
