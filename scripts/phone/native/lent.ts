// What Node provides before the phone's first script runs. All code in this folder runs inside the phone's
// engine.
import type { Declared } from '../declared';
import type { Host } from '../host';
import type { NativeValue } from '../view';

export type { NativeValue };

export interface Lent {
  host: Host;
  declared: Declared;
  /** The `expo` section of app.json. */
  manifest: {
    name: string;
    version: string;
    scheme: string;
    android: { package: string; versionCode: number };
  };
  nitroVersion: string;
  /** The contents of the key-value store at the start. */
  stored: Record<string, string>;
}

export type AnyFunction = (...args: NativeValue[]) => NativeValue;

export const { host, declared, manifest, nitroVersion, stored } = Reflect.get(globalThis, 'lent') as Lent;

/** A small phone. */
export const SCREEN = { width: 360, height: 640, density: 2 };
export const INSETS = { top: 24, bottom: 24, left: 0, right: 0 };
export const KEYBOARD_HEIGHT = 270;

/** Defines global variables for the bundle. */
export const defineGlobals = (values: object): void =>
  void Object.defineProperties(
    globalThis,
    Object.fromEntries(
      Object.entries(values).map(([name, value]) => [name, { value, configurable: true, writable: true }]),
    ),
  );
/** The global variable with this name. */
export const getGlobal = (name: string): NativeValue => Reflect.get(globalThis, name);
