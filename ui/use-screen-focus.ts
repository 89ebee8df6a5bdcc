import { NavigationContext } from 'expo-router/react-navigation';
import { use, useSyncExternalStore } from 'react';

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
