import { useEffect } from 'react';
import { showView } from '@/lib/active-view';
import { useScreenFocus } from '@/ui/use-active';

/** Names what is on screen for as long as the caller's screen is in front. Tabs stay mounted behind each other. */
export function useActiveView(name: string): void {
  const isFocused = useScreenFocus();
  useEffect(() => (isFocused ? showView(name) : undefined), [isFocused, name]);
}
