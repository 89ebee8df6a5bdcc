import { useEffect } from 'react';
import { showView } from '@/lib/active-view';
import { useScreenFocus } from '@/ui/use-active';

/** Reports this view as the visible one while its screen has focus. Hidden tabs stay mounted. */
export function useActiveView(name: string): void {
  const isFocused = useScreenFocus();
  useEffect(() => (isFocused ? showView(name) : undefined), [isFocused, name]);
}
