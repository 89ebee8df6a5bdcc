// What Node lends to the phone before its first script runs. Everything in this folder is evaluated inside the engine.
import type { Declared } from '../declared';
import type { Host } from '../host';

export interface Lent {
  host: Host;
  declared: Declared;
  /** `expo` of app.json. */
  manifest: {
    name: string;
    version: string;
    scheme: string;
    android: { package: string; versionCode: number };
  };
  nitroVersion: string;
  /** What an earlier run of the application stored. */
  stored: Record<string, string>;
}

// biome-ignore lint/suspicious/noExplicitAny: only a library's spec tells, while it runs, what crosses to the native side.
export type Crossing = any;
export type Work = (...args: Crossing[]) => Crossing;

export const { host, declared, manifest, nitroVersion, stored } = Reflect.get(globalThis, 'lent') as Lent;

export const SCREEN = { width: 393, height: 852, density: 2.75 };
export const INSETS = { top: 28, bottom: 16, left: 0, right: 0 };

/** Defines what the bundle finds in its global object. */
export const lend = (values: object): void =>
  void Object.defineProperties(
    globalThis,
    Object.fromEntries(
      Object.entries(values).map(([name, value]) => [name, { value, configurable: true, writable: true }]),
    ),
  );
export const found = (name: string): Crossing => Reflect.get(globalThis, name);
