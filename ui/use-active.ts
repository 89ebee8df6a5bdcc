import { NavigationContext } from 'expo-router/react-navigation';
import { use, useSyncExternalStore } from 'react';
import { useOpenSheetStore } from '@/lib/open-sheet';
import { currentAppState, onAppStateChange } from '@/lib/platform/app-state';

const isForeground = () => currentAppState() === 'active';

/** Whether the application is in the foreground right now. A state not known yet does not count. */
export const useAppActive = (): boolean => useSyncExternalStore(onAppStateChange, isForeground);

interface ActiveOptions {
  /** Go on under an open sheet of the room. */
  allowWithSheet?: boolean;
  /** Stop when another screen lies over the caller's. */
  requireFocus?: boolean;
}

/** Whether a decoration of the caller's screen can be seen, and so may move. */
export function useActive({ allowWithSheet = false, requireFocus = true }: ActiveOptions = {}): boolean {
  const isAppActive = useAppActive();
  const isFocused = useScreenFocus();
  const isSheetOpen = useOpenSheetStore((state) => state.isOpen);
  return isAppActive && (isFocused || !requireFocus) && (allowWithSheet || !isSheetOpen);
}

/** True outside any screen: what floats above them all is never covered. */
export function useScreenFocus(): boolean {
  const navigation = use(NavigationContext);
  const subscribe = (onChange: () => void) => {
    const unsubscribe = [
      navigation?.addListener('focus', onChange),
      navigation?.addListener('blur', onChange),
    ];
    return () => {
      for (const end of unsubscribe) end?.();
    };
  };
  return useSyncExternalStore(subscribe, () => navigation?.isFocused() ?? true);
}
