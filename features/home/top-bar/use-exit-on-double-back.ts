import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import i18n from '@/lib/i18n/i18n';
import { onHardwareBack } from '@/lib/platform/back-handler';
import { exitApp } from '@/lib/platform/exit-app';
import { showToast } from '@/lib/platform/toast';
import { backLayerRegistry } from '@/ui/back-layers';

const WINDOW_MS = 2000;

/** A first press warns, a second one soon after it leaves. The press never goes on to the router. */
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
 * While the caller's screen has focus, the back button leaves the application instead of a screen. A window that was
 * open before the screen came back still closes first.
 */
export function useExitOnDoubleBack(): void {
  const [onBackPress] = useState(backPresses);
  useFocusEffect(
    useCallback(
      () => onHardwareBack(() => backLayerRegistry.handleBack() || onBackPress(Date.now())),
      [onBackPress],
    ),
  );
}
