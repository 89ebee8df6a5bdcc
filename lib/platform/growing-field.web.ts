import { useLayoutEffect, useRef } from 'react';
import type { TextInput } from 'react-native';

export function useGrowingField() {
  const field = useRef<TextInput>(null);
  // Runs after every render, because the text may have changed.
  useLayoutEffect(() => {
    const area = field.current as unknown as HTMLTextAreaElement | null;
    // In newer browsers, the style sheet in public/index.html does this.
    if (!area || CSS.supports('field-sizing', 'content')) return;
    area.style.height = '0';
    area.style.height = `${area.scrollHeight + area.offsetHeight - area.clientHeight}px`;
  });
  return field;
}
