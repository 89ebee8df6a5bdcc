/*
 * Checks the size chosen for the top bar and what the hardware back button does on the home tabs.
 * The modules that reach the phone are mocked, so a press is just a call.
 */
import { renderHook } from '@testing-library/react-native';
import { isAnyDateOpen } from '@/features/blind-date/enter-date';
import { onHardwareBack } from '@/lib/platform/back-handler';
import { exitApp } from '@/lib/platform/exit-app';
import { showToast } from '@/lib/platform/toast';
import { barSizeFor } from './bar-sizes';
import { backPresses, useExitOnDoubleBack } from './use-exit-on-double-back';

// Runs the effect at once, as if the screen had focus.
jest.mock('expo-router', () => ({ useFocusEffect: (effect: () => void) => effect() }));
jest.mock('@/features/blind-date/enter-date', () => ({ isAnyDateOpen: jest.fn() }));
jest.mock('@/lib/platform/back-handler', () => ({ onHardwareBack: jest.fn() }));
jest.mock('@/lib/platform/exit-app', () => ({ exitApp: jest.fn() }));
jest.mock('@/lib/platform/toast', () => ({ showToast: jest.fn() }));

// The font scale is capped at 1.3: 430 / 1.3 is about 330.8, just enough for normal, while 400 /
// 1.3 is about 307.7.
test.each([
  [393, 1, 'normal'],
  [360, 1, 'small'],
  [339, 1, 'extraSmall'],
  [374, 1.2, 'extraSmall'],
  [400, 2, 'extraSmall'],
  [430, 2, 'normal'],
])('a window %d wide with text scaled by %d is %s', (width, fontScale, size) => {
  expect(barSizeFor(width, fontScale)).toBe(size);
});

test('leaves the application on two presses within two seconds, and warns otherwise', () => {
  const press = backPresses();
  const start = Date.now();
  expect(press(start)).toBe(true);
  // One millisecond too late, so it warns again and starts a new window. The next press comes
  // exactly 2000 ms after it, which still counts.
  press(start + 2001);
  expect(showToast).toHaveBeenCalledTimes(2);
  expect(exitApp).not.toHaveBeenCalled();
  press(start + 4001);
  expect(exitApp).toHaveBeenCalledTimes(1);
});

test('leads back to a blind date that the tabs cover', async () => {
  await renderHook(() => useExitOnDoubleBack());
  const press = jest.mocked(onHardwareBack).mock.lastCall![0];
  for (const isOpen of [true, false]) {
    jest.mocked(isAnyDateOpen).mockReturnValue(isOpen);
    // False leaves the press to the router, which leads back to the date.
    expect(press()).toBe(!isOpen);
  }
});
