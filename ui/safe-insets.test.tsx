import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { type EdgeInsets, SafeAreaInsetsContext } from 'react-native-safe-area-context';
import {
  getRootTopInset,
  setRootBottomInset,
  setRootTopInset,
  useBottomInset,
  useCaptureRootBottomInset,
  useSheetInset,
} from './safe-insets';
import { SafeModal } from './safe-modal';

const insets = (bottom: number): EdgeInsets => ({ top: 0, bottom, left: 0, right: 0 });

afterEach(() => {
  setRootBottomInset(0);
  setRootTopInset(0);
});

function Capture() {
  useCaptureRootBottomInset();
  return null;
}

function Reader({ minimum }: { minimum?: number }) {
  return <Text>{`${useBottomInset(minimum)} free`}</Text>;
}

function Nested() {
  return <Text>{`${useSheetInset().appliedBottomInset} applied`}</Text>;
}

test('uses the insets of the screen in a window that reports none', async () => {
  await render(
    <>
      <SafeAreaInsetsContext value={insets(34)}>
        <Capture />
      </SafeAreaInsetsContext>
      <SafeAreaInsetsContext value={insets(0)}>
        <Reader />
        <Reader minimum={40} />
      </SafeAreaInsetsContext>
    </>,
  );
  screen.getByText('34 free');
  screen.getByText('40 free');
});

test('tells a sheet inside a safe modal how much space is already kept free', async () => {
  await render(
    <SafeAreaInsetsContext value={insets(48)}>
      <Nested />
      <SafeModal visible>
        <Nested />
      </SafeModal>
    </SafeAreaInsetsContext>,
  );
  screen.getByText('0 applied');
  screen.getByText('48 applied');
});

test.each([-5, Number.NaN, Number.POSITIVE_INFINITY, null, 'wide'])(
  'treats an inset of %s as none',
  (value) => {
    setRootTopInset(7);
    setRootTopInset(value);
    expect(getRootTopInset()).toBe(0);
  },
);
