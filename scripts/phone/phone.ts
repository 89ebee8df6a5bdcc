// A phone without a phone: the production bundle runs between a native side that answers as its libraries declare, and the
// sandbox.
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

/** Starts the application. A process has one phone. */
export async function startPhone({ bundle, base, log }: Options) {
  const host = await makeHost(base, log);
  // The day's first visit opens a sheet with rewards, which would lie over everything else.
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
      // The application waits a moment before it tells of them.
      for (const { reason } of rejections.values()) log('uncaught', phone.wordsOf(reason));
    },
  };
}
