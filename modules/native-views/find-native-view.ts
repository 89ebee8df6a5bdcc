import type { FunctionComponent } from 'react';
import { requireNativeComponent, UIManager } from 'react-native';

// React Native refuses to register a view twice.
const found = new Map<string, FunctionComponent<never>>();

/** The native view that this build has under `name`, or under one of the variants of that name. */
export function findNativeView<Props>(name: string): FunctionComponent<Props> | null {
  const known = found.get(name);
  if (known) return known as unknown as FunctionComponent<Props>;
  const names = [name, `ViewManagerAdapter_${name}`, `RCTViewManagerAdapter_${name}`, `RCT${name}`];
  try {
    const registered = names.find((each) => UIManager.hasViewManagerConfig(each));
    if (!registered) return null;
    const view = requireNativeComponent(registered) as unknown as FunctionComponent<never>;
    found.set(name, view);
    return view as unknown as FunctionComponent<Props>;
  } catch {
    return null;
  }
}
