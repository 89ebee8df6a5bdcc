import { act, render, screen } from '@testing-library/react-native';
import { getAnimatedStyle, ReducedMotionConfig, ReduceMotion } from 'react-native-reanimated';
import { SeatGiftOverlay } from './seat-gift-overlay';

test('a gift on a seat can be seen even if the phone is set to show no animations', async () => {
  jest.useFakeTimers();
  jest.spyOn(console, 'warn').mockImplementation();
  const gift = { id: '1', giftName: 'Rose', iconUrl: 'rose.png', quantity: 2 };
  await render(<ReducedMotionConfig mode={ReduceMotion.Always} />);
  await render(<SeatGiftOverlay seatGift={gift} size={60} />);
  await act(() => jest.advanceTimersByTime(1000));
  expect(getAnimatedStyle(screen.root as never)).toMatchObject({ opacity: 1 });
});
