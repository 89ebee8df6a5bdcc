import { createContext, use, useSyncExternalStore } from 'react';
import { useOpenSheetStore } from '@/lib/open-sheet';
import { currentAppState, onAppStateChange } from '@/lib/platform/app-state';
import { useIsCovered } from './modal-window';
import { useScreenFocus } from './use-screen-focus';

export { useScreenFocus } from './use-screen-focus';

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
