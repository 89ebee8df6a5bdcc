// Simulates a phone: runs the production bundle between the sandbox and a native side that behaves as its
// libraries declare.
import { readFileSync } from 'node:fs';
import vm from 'node:vm';
import { buildSync } from 'esbuild';
import { version as nitroVersion } from 'react-native-nitro-modules/package.json';
import { expo as manifest } from '@/app.json';
import { indiaDate } from '@/lib/time/india-time';
import { readDeclared } from './declared';
import { newEngine } from './engine';
import { type Log, makeHost } from './host';

interface Options {
  /** The Android bundle as plain JavaScript. */
  bundle: string;
  /** The sandbox's address. */
  base: string;
  log: Log;
}

type NativeSide = typeof import('./native');

const readNativeSide = () =>
  buildSync({
    entryPoints: ['scripts/phone/native/index.ts'],
    bundle: true,
    format: 'iife',
    globalName: 'nativeSide',
    target: 'es2022',
    write: false,
  }).outputFiles[0]!.text;

/** Starts the application. A process can run only one phone. */
export async function startPhone({ bundle, base, log }: Options) {
  const host = await makeHost(base, log);
  // Otherwise the sheet with daily rewards would cover the screen.
  const stored = { [`daily_rewards_last_opened_${indiaDate(Date.now())}`]: 'true' };
  const engine = newEngine({ lent: { host, declared: readDeclared(), manifest, nitroVersion, stored } });

  let tracker: { onUnhandled(id: number, reason: unknown): void; onHandled(id: number): void } | undefined;
  const rejections = new Map<unknown, { id: number; reason: unknown }>();
  let lastId = 0;
  process.on('unhandledRejection', (reason, promise) => {
    rejections.set(promise, { id: ++lastId, reason });
    tracker?.onUnhandled(lastId, reason);
  });
  process.on('rejectionHandled', (promise) => {
    tracker?.onHandled(rejections.get(promise)!.id);
    rejections.delete(promise);
  });
  engine.HermesInternal = {
    hasPromise: () => true,
    hasES6Class: () => true,
    enablePromiseRejectionTracker(given: typeof tracker) {
      tracker = given;
    },
    getRuntimeProperties: () => ({}),
  };

  vm.runInContext(readNativeSide(), engine, { filename: 'native-side.js' });
  const phone = vm.runInContext('nativeSide', engine) as NativeSide;
  phone.guard('the bundle', () =>
    vm.runInContext(readFileSync(bundle, 'utf8'), engine, { filename: 'index.android.bundle' }),
  );
  phone.begin();
  return {
    ...phone,
    stop() {
      host.stop();
      // These are logged here, because the application reports them only after a delay.
      for (const { reason } of rejections.values()) log('uncaught', phone.wordsOf(reason));
    },
  };
}
