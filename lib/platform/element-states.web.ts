// The web build has this module in place of two of react-native-web's own (see metro.config.js), which drops what
// `accessibilityState` and `accessibilityValue` say: a browser would tell nobody which tab is open.
import type { AccessibilityState, AccessibilityValue } from 'react-native';
// @ts-expect-error It comes without types.
import domPropsOf from 'react-native-web/dist/modules/createDOMProps';
// @ts-expect-error It comes without types.
import { accessibilityProps as known } from 'react-native-web/dist/modules/forwardedProps';

// @ts-expect-error It comes without types.
export * from 'react-native-web/dist/modules/forwardedProps';
export const accessibilityProps = { ...known, accessibilityState: true, accessibilityValue: true };

interface Said {
  accessibilityState?: AccessibilityState | null;
  accessibilityValue?: AccessibilityValue | null;
}

const CHECKED_ROLES = new Set(['checkbox', 'radio', 'switch', 'menuitemcheckbox', 'menuitemradio']);

/** What a phone calls selected or checked is pressed on a browser's buttons, and always checked on its radios. */
function ariaName(state: string, role: unknown): string {
  const isChoice = state === 'selected' || state === 'checked';
  if (isChoice && role === 'button') return 'aria-pressed';
  if (isChoice && CHECKED_ROLES.has(String(role))) return 'aria-checked';
  return `aria-${state}`;
}

export default function createDOMProps(element: unknown, props: Said | null | undefined, options: unknown) {
  const { accessibilityState: state, accessibilityValue: value, ...others } = props ?? {};
  const found: Record<string, unknown> = domPropsOf(element, others, options);
  for (const [name, said] of Object.entries(state ?? {})) found[ariaName(name, found.role)] ??= said;
  for (const [name, said] of Object.entries(value ?? {})) found[`aria-value${name}`] ??= said;
  return found;
}
