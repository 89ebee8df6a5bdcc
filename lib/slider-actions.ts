import type { AccessibilityActionEvent } from 'react-native';
import { announce } from './platform/screen-reader';

/** Screen readers have gestures for these. Other actions appear in their menu, by name. */
const GESTURES = ['increment', 'decrement', 'activate'];

/** Props with which a screen reader moves a slider. Each action returns the new value, which is read out. */
export const sliderActions = (actions: Record<string, () => string>) => ({
  accessibilityActions: Object.keys(actions).map((name) =>
    GESTURES.includes(name) ? { name } : { name, label: name },
  ),
  onAccessibilityAction({ nativeEvent }: AccessibilityActionEvent): void {
    const value = actions[nativeEvent.actionName]?.();
    if (value) announce(value);
  },
});
