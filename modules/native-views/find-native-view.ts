import type { FunctionComponent } from 'react';
import { requireNativeComponent, UIManager } from 'react-native';

// A view can be looked up once only: the toolkit refuses a second registration.
const found = new Map<string, FunctionComponent<never>>();

/** The view that this build registered under `name`, or under one of the names that the toolkit makes of it. */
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
