// Simulates Reanimated's UI thread. It is a separate runtime, which knows only the values that are sent to
// it. A function that is not a worklet cannot be called there, and an uncaught error there ends the
// application.
import { guard, wordsOf } from './errors';
import { type Crossing, host, lend, type Work } from './lent';
import { answers } from './modules';
import { command, frameOf, viewOf } from './views';

type Runtime = typeof globalThis & Record<string, Crossing>;
const js = globalThis as Runtime;
const ui = host.newRuntime() as Runtime;

/** A value that is sent from one runtime to the other. */
interface Parcel {
  to(runtime: Runtime): Crossing;
  items?: Parcel[];
  value?: Parcel;
  isWorklet?: boolean;
}

const parcels = new WeakMap<object, Parcel>();
const packed = (runtime: Runtime, parcel: Parcel): object => {
  const object = new runtime.Object();
  parcels.set(object, parcel);
  return object;
};
const plain = (value: Crossing): Parcel => ({ to: () => value });
function opened(object: Crossing): Parcel {
  if (object === undefined) return plain(undefined);
  const parcel = object !== null && /object|function/.test(typeof object) && parcels.get(object);
  if (!parcel)
    throw new Error(`[Worklets] ${typeof object} sent to another runtime without being serialized.`);
  return parcel;
}

const list = (values: Crossing[]): Parcel => {
  const items = [...values].map(opened);
  return { items, to: (runtime) => runtime.Array.from(items, (one) => one.to(runtime)) };
};
const record = (object: Crossing, source = object): Parcel => {
  const view = viewOf.get(source);
  const entries = Object.keys(object).map((key) => [key, opened(object[key])] as const);
  return {
    to(runtime) {
      const copy: Crossing = new runtime.Object();
      for (const [key, one] of entries) copy[key] = one.to(runtime);
      if (view) viewOf.set(copy, view);
      return copy;
    },
  };
};
const unpacked = (object: Crossing, kind: string): Parcel => {
  const whole = record(object);
  return { to: (runtime) => runtime.__valueUnpacker(whole.to(runtime), kind) };
};
const worklet = (object: Crossing): Parcel => ({ ...unpacked(object, 'Worklet'), isWorklet: true });
/** The value is created once in each runtime, when it is first needed there. */
const initializer = (object: Crossing): Parcel => {
  const parcel = unpacked(object, 'Handle');
  const made = new Map<Runtime, Crossing>();
  return {
    to(runtime) {
      if (!made.has(runtime)) made.set(runtime, parcel.to(runtime));
      return made.get(runtime);
    },
  };
};
const remote = (owner: Runtime, work: Work, name?: string): Parcel => {
  const parcel: Parcel = {
    to(runtime) {
      if (runtime === owner) return work;
      const stub = runtime.__remoteFunctionUnpacker(name);
      parcels.set(stub, parcel);
      return stub;
    },
  };
  return parcel;
};
/** If `isKept` is set, the other runtime unpacks the value only once. */
const kept = (owner: Runtime, parcel: Parcel, isKept?: boolean): Parcel => {
  let copy: { value: Crossing } | undefined;
  if (!isKept) return parcel;
  return {
    ...parcel,
    to(runtime) {
      if (runtime === owner) return parcel.to(runtime);
      copy ??= { value: parcel.to(runtime) };
      return copy.value;
    },
  };
};

function clone(runtime: Runtime, value: Crossing, isKept?: boolean): object {
  if (value === null || !/object|function/.test(typeof value)) return packed(runtime, plain(value));
  if (parcels.has(value)) return value;
  const parcel =
    value.__workletHash !== undefined
      ? worklet(value)
      : value.__init !== undefined
        ? initializer(value)
        : typeof value === 'function'
          ? remote(runtime, value)
          : Array.isArray(value)
            ? list(value)
            : Object.prototype.toString.call(value) === '[object ArrayBuffer]'
              ? plain(value)
              : record(value);
  return packed(runtime, kept(runtime, parcel, isKept));
}

const onUI = (work: Work) => {
  try {
    return work();
  } catch (error) {
    host.log('uncaught', `on the UI thread, which ends the application: ${wordsOf(error)}`);
    throw error;
  }
};
const laterOnUI = (work: Work, delay = 0) =>
  host.timer(() => {
    try {
      onUI(work);
    } catch {}
  }, delay);
const laterOnJS = (work: Work) => host.timer(() => guard('a call from the UI thread', work), 0);

function run(parcel: Parcel): Crossing {
  if (!parcel.isWorklet) throw new Error('[Worklets] Only worklets can be executed on a worklet runtime.');
  return parcel.to(ui)();
}
const runNow = (runtime: Runtime) => (object: Crossing) =>
  opened(onUI(() => run(opened(object)))).to(runtime);
const runLater = (object: Crossing) => {
  const { items, ...one } = opened(object);
  laterOnUI(() => {
    for (const each of items ?? [one]) run(each);
    if (items) ui.__callMicrotasks?.();
  });
};

let unpackers: string[] = [];
const proxyOf = (runtime: Runtime) => {
  const send = (parcel: Parcel) => packed(runtime, parcel);
  const asIs = (value?: Crossing) => send(plain(value));
  return {
    loadUnpackers(...codes: string[]) {
      unpackers = codes.filter((_, at) => at % 3 === 0);
    },
    createSerializableBigInt: asIs,
    createSerializableBoolean: asIs,
    createSerializableNumber: asIs,
    createSerializableString: asIs,
    createSerializableUndefined: asIs,
    createSerializableHostObject: asIs,
    createSerializableArrayBuffer: asIs,
    createSerializableNull: () => asIs(null),
    createSerializableLEGACY: (value: Crossing) => clone(runtime, value),
    createSerializableInitializer: (value: object) => send(initializer(value)),
    createSerializableArray: (value: Crossing[], isKept?: boolean) =>
      send(kept(runtime, list(value), isKept)),
    createSerializableObject: (value: object, isKept?: boolean, source?: object) =>
      send(kept(runtime, record(value, source), isKept)),
    createSerializableWorklet: (value: object, isKept?: boolean) =>
      send(kept(runtime, worklet(value), isKept)),
    createSerializableNonWorkletFunction: (value: Work, name?: string) => send(remote(runtime, value, name)),
    createSerializableSet(values: Crossing[]) {
      const one = list(values);
      return send({ to: (to) => new to.Set(one.to(to)) });
    },
    createSerializableRegExp: (pattern: string, flags: string) =>
      send({ to: (to) => new to.RegExp(pattern, flags) }),
    registerCustomSerializable() {},
    scheduleOnRN(object: Crossing, args?: Crossing) {
      const [work, given] = [opened(object), opened(args)];
      laterOnJS(() => work.to(js)(...(given.to(js) ?? [])));
    },
    handlePromise(object: Crossing, value: Crossing) {
      const [work, given] = [opened(object), opened(value)];
      laterOnJS(() => work.to(js)(given.to(js)));
    },
    scheduleOnUI: runLater,
    runOnUISync: runNow(runtime),
    reportFatalErrorOnJS: (message: string) => host.log('uncaught', `on the UI thread: ${message}`),
    createSynchronizable(first: Crossing) {
      const parcel: Parcel = {
        value: opened(first),
        to: (to) => to.__synchronizableUnpacker(packed(to, parcel)),
      };
      return send(parcel);
    },
    synchronizableGetDirty: (object: Crossing) => opened(object).value!.to(runtime),
    synchronizableGetBlocking: (object: Crossing) => opened(object).value!.to(runtime),
    synchronizableSetBlocking(object: Crossing, value: Crossing) {
      opened(object).value = opened(value);
    },
    synchronizableLock() {},
    synchronizableUnlock() {},
    createShareable(_id: number, first: Crossing, isAtOnce: boolean, ofHost: Crossing, ofGuest: Crossing) {
      const [value, decorateHost, decorateGuest] = [opened(first), opened(ofHost), opened(ofGuest)];
      let made: { value: Crossing } | undefined;
      const parcel: Parcel = {
        to(to) {
          if (to !== ui) return to.__shareableGuestUnpacker(1, packed(to, parcel), decorateGuest.to(to));
          made ??= { value: ui.__shareableHostUnpacker(value.to(ui), decorateHost.to(ui)) };
          return made.value;
        },
      };
      if (isAtOnce) parcel.to(ui);
      return send(parcel);
    },
    getStaticFeatureFlag: (name: string) => name === 'IOS_DYNAMIC_FRAMERATE_ENABLED',
    setDynamicFeatureFlag() {},
    getUIRuntimeHolder: () => ({}),
    getUISchedulerHolder: () => ({}),
  };
};

answers.native.WorkletsModule = {
  installTurboModule() {
    lend({ __RUNTIME_KIND: 1, _WORKLET: false, __workletsModuleProxy: proxyOf(js) });
    return true;
  },
  start() {
    const proxy = proxyOf(ui);
    Object.assign(ui, {
      global: ui,
      __RUNTIME_KIND: 2,
      __RUNTIME_NAME: 'UI',
      _WORKLET: true,
      __DEV__: false,
      __workletsModuleProxy: proxy,
      __nativeRequestAnimationFrame: (work: Work) => laterOnUI(() => work(host.now()), 16),
      performance: { now: host.now },
      _log: (value: unknown) => host.log('log', `[UI] ${JSON.stringify(value)}`),
      _toString: String,
      _createSerializableArray: proxy.createSerializableArray,
      _createSerializableBigInt: proxy.createSerializableBigInt,
      _createSerializableBoolean: proxy.createSerializableBoolean,
      _createSerializableHostObject: proxy.createSerializableHostObject,
      _createSerializableNull: proxy.createSerializableNull,
      _createSerializableNumber: proxy.createSerializableNumber,
      _createSerializableString: proxy.createSerializableString,
      _createSerializableUndefined: proxy.createSerializableUndefined,
      _createSerializableSynchronizable: (value: Crossing) => packed(ui, opened(value)),
    });
    for (const code of unpackers) ui.eval(`(${code})()`);
    return true;
  },
};

answers.native.ReanimatedModule = {
  installTurboModule() {
    Object.assign(ui, {
      _updateProps() {},
      _dispatchCommand: command,
      _measure(object: Crossing) {
        const { x, y, left, top, width, height } = frameOf(object);
        return Object.assign(new ui.Object(), { x: left, y: top, width, height, pageX: x, pageY: y });
      },
      _getAnimationTimestamp: host.now,
      _maybeFlushUIUpdatesQueue() {},
      _notifyAboutProgress() {},
      _notifyAboutEnd() {},
      _setGestureState() {},
    });
    const handlers = { count: 0 };
    const known: Record<string, Crossing> = {
      registerEventHandler: () => ++handlers.count,
      subscribeForKeyboardEvents: () => ++handlers.count,
      registerSensor: () => -1,
      getStaticFeatureFlag: (name: string) => name === 'USE_SYNCHRONIZABLE_FOR_MUTABLES',
      getSettledUpdates: () => [],
    };
    lend({
      _REANIMATED_IS_REDUCED_MOTION: false,
      // The other functions apply styles on the native side, which is not simulated.
      __reanimatedModuleProxy: new Proxy(known, { get: (_, name) => known[String(name)] ?? (() => {}) }),
    });
    return true;
  },
};
