import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { isAnyDateOpen } from '@/features/blind-date/enter-date';
import i18n from '@/lib/i18n/i18n';
import { onHardwareBack } from '@/lib/platform/back-handler';
import { exitApp } from '@/lib/platform/exit-app';
import { showToast } from '@/lib/platform/toast';
import { backLayerRegistry } from '@/ui/back-layers';

const WINDOW_MS = 2000;

/**
 * The first press shows a warning, a second one within `WINDOW_MS` leaves the application. Returns true, so
 * that the router ignores the press.
 */
export function backPresses() {
  let last = 0;
  return (now: number): true => {
    if (now - last <= WINDOW_MS) exitApp();
    else {
      last = now;
      showToast(i18n.t('common:pressBackAgainToExit'));
    }
    return true;
  };
}

/**
 * While the caller's screen has focus, two presses of the back button leave the application. An open sheet
 * or dialog still closes first. From the tabs above an open blind date, the button leads back to the date.
 */
export function useExitOnDoubleBack(): void {
  const [onBackPress] = useState(backPresses);
  useFocusEffect(
    useCallback(
      () =>
        onHardwareBack(() => backLayerRegistry.handleBack() || (!isAnyDateOpen() && onBackPress(Date.now()))),
      [onBackPress],
    ),
  );
}
