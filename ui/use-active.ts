import { NavigationContext } from 'expo-router/react-navigation';
import { createContext, use, useSyncExternalStore } from 'react';
import { useOpenSheetStore } from '@/lib/open-sheet';
import { currentAppState, onAppStateChange } from '@/lib/platform/app-state';
import { useIsCovered } from './modal-window';

const isForeground = () => currentAppState() === 'active';

/** Whether the application is in the foreground. False while that is not known yet. */
export const useAppActive = (): boolean => useSyncExternalStore(onAppStateChange, isForeground);

/** False around content that is scrolled out of sight. */
export const InSight = createContext(true);

interface ActiveOptions {
  /** Stay active below an open sheet of the room. */
  allowWithSheet?: boolean;
  /** Become inactive while another screen covers the caller's. */
  requireFocus?: boolean;
}

/** Whether a decoration on the caller's screen can be seen, and so may be animated. */
export function useActive({ allowWithSheet = false, requireFocus = true }: ActiveOptions = {}): boolean {
  const isAppActive = useAppActive();
  const isFocused = useScreenFocus();
  const isSheetOpen = useOpenSheetStore((state) => state.isOpen);
  const isHidden = useIsCovered() || !use(InSight);
  return !isHidden && isAppActive && (isFocused || !requireFocus) && (allowWithSheet || !isSheetOpen);
}

/** Whether the caller's screen has the focus. True outside screens, as nothing covers what floats there. */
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
