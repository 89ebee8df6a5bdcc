import { useEffect, useRef } from 'react';
import { TextInput, type TextInputProps } from 'react-native';
import { WINDOW_FOCUS_MS } from '@/lib/platform/window-name';
import { useIsWindowShown } from './modal-window';

/** Returns the `ref` of a text field that gets the focus, and so the keyboard, once the surrounding modal has opened. */
export function useFirstField(isWanted = true) {
  const field = useRef<TextInput>(null);
  const isShown = useIsWindowShown();
  useEffect(() => {
    if (!isWanted || !isShown) return;
    const timer = setTimeout(() => field.current?.focus(), WINDOW_FOCUS_MS);
    return () => clearTimeout(timer);
  }, [isWanted, isShown]);
  return field;
}

/** For modals, instead of a text field with `autoFocus`. */
export const FirstField = (props: TextInputProps) => <TextInput ref={useFirstField()} {...props} />;
