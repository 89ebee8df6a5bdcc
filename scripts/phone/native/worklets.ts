// Simulates Reanimated's UI thread. It is a separate runtime, which knows only the values that are sent to
// it. A function that is not a worklet cannot be called there, and an uncaught error there ends the
// application.
import { guard, wordsOf } from './errors';
import { type AnyFunction, defineGlobals, host, type NativeValue } from './lent';
import { answers } from './modules';
import { animate, command, frameOf, listenToEvents, viewOf } from './views';

type Runtime = typeof globalThis & Record<string, NativeValue>;
const js = globalThis as Runtime;
/**
 * Has its own globals, so its Object and Array differ from those of `js`.
 */
const ui = host.newRuntime() as Runtime;

/** A value that is sent from one runtime to the other. */
interface Parcel {
  /** Returns the value, or a copy of it that belongs to this runtime. */
  valueIn(runtime: Runtime): NativeValue;
  /** Only for arrays. */
  items?: Parcel[];
  /** Only for values that both runtimes can change. */
  value?: Parcel;
  /**
   * Set for parcels that `run` may execute. It must survive when a parcel is wrapped by `kept`.
   */
  isWorklet?: boolean;
}

/** JavaScript gets an empty object for each parcel. This maps it back to the parcel. */
const parcels = new WeakMap<object, Parcel>();
/**
 * The handle is made with the runtime's own Object, so that its prototype belongs to the runtime
 * that receives it.
 */
const wrapped = (runtime: Runtime, parcel: Parcel): object => {
  const object = new runtime.Object();
  parcels.set(object, parcel);
  return object;
};
/**
 * Both runtimes get the very same value. That suits primitives, while an ArrayBuffer passed this
 * way is shared and not copied.
 */
const plain = (value: NativeValue): Parcel => ({ valueIn: () => value });
/**
 * Undefined may arrive without a parcel, which allows for arguments that were left out. Everything
 * else, null included, must have been serialized first, or the call throws.
 */
function parcelOf(object: NativeValue): Parcel {
  if (object === undefined) return plain(undefined);
  const parcel = object !== null && /object|function/.test(typeof object) && parcels.get(object);
  if (!parcel)
    throw new Error(`[Worklets] ${typeof object} sent to another runtime without being serialized.`);
  return parcel;
}

/**
 * The items must already be serialized. Their parcels are looked up now, so later changes to the
 * array are not sent. `items` stays readable because runLater treats an array as a batch of
 * worklets.
 */
const list = (values: NativeValue[]): Parcel => {
  const items = [...values].map(parcelOf);
  return { items, valueIn: (runtime) => runtime.Array.from(items, (one) => one.valueIn(runtime)) };
};
/**
 * Like `list`, this fixes the entries at the time of sending. If `source` stands for a view, each
 * copy is registered for the same view, so frameOf, animate and command accept it in the other
 * runtime. `source` matters when `object` is itself only a converted copy that is not in `viewOf`.
 */
const record = (object: NativeValue, source = object): Parcel => {
  const view = viewOf.get(source);
  const entries = Object.keys(object).map((key) => [key, parcelOf(object[key])] as const);
  return {
    valueIn(runtime) {
      const copy: NativeValue = new runtime.Object();
      for (const [key, one] of entries) copy[key] = one.valueIn(runtime);
      if (view) viewOf.set(copy, view);
      return copy;
    },
  };
};
/** A value that the library's own code builds in each runtime. */
const unpacked = (object: NativeValue, kind: string): Parcel => {
  const whole = record(object);
  // The fields are copied into the target runtime first, and that runtime's own unpacker then
  // builds the value. The unpackers must have been evaluated there before.
  return { valueIn: (runtime) => runtime.__valueUnpacker(whole.valueIn(runtime), kind) };
};
const worklet = (object: NativeValue): Parcel => ({ ...unpacked(object, 'Worklet'), isWorklet: true });
/** The value is created once in each runtime, when it is first needed there. */
const initializer = (object: NativeValue): Parcel => {
  const parcel = unpacked(object, 'Handle');
  const made = new Map<Runtime, NativeValue>();
  return {
    valueIn(runtime) {
      // Testing with `has` means that an initializer that yields undefined is not run again
      // either.
      if (!made.has(runtime)) made.set(runtime, parcel.valueIn(runtime));
      return made.get(runtime);
    },
  };
};
/** A function that can only be called in its own runtime. Others get a stub, which they can send back. */
const remote = (owner: Runtime, work: AnyFunction, name?: string): Parcel => {
  const parcel: Parcel = {
    valueIn(runtime) {
      // The owner gets back the original function and not a stub. Since the stub is registered
      // under the same parcel, a callback that goes from `js` to `ui` and back ends up as the
      // function it began as.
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
  let copy: { value: NativeValue } | undefined;
  if (!isKept) return parcel;
  return {
    ...parcel,
    valueIn(runtime) {
      if (runtime === owner) return parcel.valueIn(runtime);
      copy ??= { value: parcel.valueIn(runtime) };
      return copy.value;
    },
  };
};

/**
 * Chooses the kind of parcel for a value that is not yet serialized. The order matters: worklets
 * can be functions too, so their hash is tested before the type, or they would become stubs that
 * cannot run on the other side. Members of arrays and records are not cloned here, so they must
 * have parcels already.
 */
function clone(runtime: Runtime, value: NativeValue, isKept?: boolean): object {
  if (value === null || !/object|function/.test(typeof value)) return wrapped(runtime, plain(value));
  // A value that has a parcel is its own handle, so serializing twice changes nothing.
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
  return wrapped(runtime, kept(runtime, parcel, isKept));
}

/**
 * Logs the error and throws it again, so that a synchronous caller such as runNow still sees it.
 */
const onUI = (work: AnyFunction) => {
  try {
    return work();
  } catch (error) {
    host.log('uncaught', `on the UI thread, which ends the application: ${wordsOf(error)}`);
    throw error;
  }
};
const laterOnUI = (work: AnyFunction, delay = 0) =>
  host.timer(() => {
    // The error was already logged by onUI, and a timer has no caller that could handle it.
    try {
      onUI(work);
    } catch {}
  }, delay);
const laterOnJS = (work: AnyFunction) => host.timer(() => guard('a call from the UI thread', work), 0);

function run(parcel: Parcel): NativeValue {
  if (!parcel.isWorklet) throw new Error('[Worklets] Only worklets can be executed on a worklet runtime.');
  // The worklet is unpacked in the UI runtime and called without arguments; what it needs must be
  // part of the worklet.
  return parcel.valueIn(ui)();
}
/**
 * The worklet must return a serialized value or nothing, since its result goes through parcelOf.
 * That value is then unpacked for the runtime that asked.
 */
const runNow = (runtime: Runtime) => (object: NativeValue) =>
  parcelOf(onUI(() => run(parcelOf(object)))).valueIn(runtime);
const runLater = (object: NativeValue) => {
  // The lookup happens before the delay, so a value that was not serialized fails in the caller
  // and not in the later task.
  const { items, ...one } = parcelOf(object);
  laterOnUI(() => {
    // A batch runs in order within one task, and its microtasks follow once at the end. An error
    // in one worklet skips the rest of the batch and the microtasks. A single worklet does not
    // trigger them.
    for (const each of items ?? [one]) run(each);
    if (items) ui.__callMicrotasks?.();
  });
};

/** The code that defines the library's unpackers in a runtime. */
let unpackers: string[] = [];
/** The functions that the library calls in this runtime. */
const proxyOf = (runtime: Runtime) => {
  // The two proxies differ in the runtime for which they create handles and unpack results. `js`
  // and `ui` each get their own.
  const send = (parcel: Parcel) => wrapped(runtime, parcel);
  const asIs = (value?: NativeValue) => send(plain(value));
  return {
    // Must be called before `start`, which evaluates the codes in the UI runtime. Of six strings,
    // those at 0 and 3 are kept.
    loadUnpackers(...codes: string[]) {
      // The code of each unpacker is followed by its location and source map.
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
    createSerializableLEGACY: (value: NativeValue) => clone(runtime, value),
    createSerializableInitializer: (value: object) => send(initializer(value)),
    createSerializableArray: (value: NativeValue[], isKept?: boolean) =>
      send(kept(runtime, list(value), isKept)),
    createSerializableObject: (value: object, isKept?: boolean, source?: object) =>
      send(kept(runtime, record(value, source), isKept)),
    createSerializableWorklet: (value: object, isKept?: boolean) =>
      send(kept(runtime, worklet(value), isKept)),
    createSerializableNonWorkletFunction: (value: AnyFunction, name?: string) =>
      send(remote(runtime, value, name)),
    createSerializableSet(values: NativeValue[]) {
      const one = list(values);
      // The items are first unpacked as an array of the target runtime, and its own Set is then
      // filled from that array.
      return send({ valueIn: (target) => new target.Set(one.valueIn(target)) });
    },
    createSerializableRegExp: (pattern: string, flags: string) =>
      send({ valueIn: (target) => new target.RegExp(pattern, flags) }),
    registerCustomSerializable() {},
    scheduleOnRN(object: NativeValue, args?: NativeValue) {
      // Both parcels are resolved at once, while the function and its arguments are unpacked only
      // when the task runs on the JavaScript side. Missing arguments become an empty list.
      const [work, given] = [parcelOf(object), parcelOf(args)];
      laterOnJS(() => work.valueIn(js)(...(given.valueIn(js) ?? [])));
    },
    handlePromise(object: NativeValue, value: NativeValue) {
      const [work, given] = [parcelOf(object), parcelOf(value)];
      laterOnJS(() => work.valueIn(js)(given.valueIn(js)));
    },
    scheduleOnUI: runLater,
    runOnUISync: runNow(runtime),
    reportFatalErrorOnJS: (message: string) => host.log('uncaught', `on the UI thread: ${message}`),
    createSynchronizable(first: NativeValue) {
      // Each runtime gets its own object, but all of them lead to this one parcel. A write from
      // either side replaces `value`, and the next read from the other side unpacks the new one.
      const parcel: Parcel = {
        value: parcelOf(first),
        valueIn: (target) => target.__synchronizableUnpacker(wrapped(target, parcel)),
      };
      return send(parcel);
    },
    synchronizableGetDirty: (object: NativeValue) => parcelOf(object).value!.valueIn(runtime),
    synchronizableGetBlocking: (object: NativeValue) => parcelOf(object).value!.valueIn(runtime),
    synchronizableSetBlocking(object: NativeValue, value: NativeValue) {
      parcelOf(object).value = parcelOf(value);
    },
    synchronizableLock() {},
    synchronizableUnlock() {},
    createShareable(
      _id: number,
      first: NativeValue,
      isAtOnce: boolean,
      ofHost: NativeValue,
      ofGuest: NativeValue,
    ) {
      // The value itself lives in the UI runtime, where it is built once and then reused. Any
      // other runtime gets a guest object that holds a handle to this parcel, newly built each
      // time it is unpacked.
      const [value, decorateHost, decorateGuest] = [parcelOf(first), parcelOf(ofHost), parcelOf(ofGuest)];
      let made: { value: NativeValue } | undefined;
      const parcel: Parcel = {
        valueIn(target) {
          if (target !== ui)
            return target.__shareableGuestUnpacker(1, wrapped(target, parcel), decorateGuest.valueIn(target));
          made ??= { value: ui.__shareableHostUnpacker(value.valueIn(ui), decorateHost.valueIn(ui)) };
          return made.value;
        },
      };
      // Without this flag the host value is built when it is first unpacked in the UI runtime.
      if (isAtOnce) parcel.valueIn(ui);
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
    defineGlobals({ __RUNTIME_KIND: 1, _WORKLET: false, __workletsModuleProxy: proxyOf(js) });
    return true;
  },
  start() {
    // These functions create handles that belong to `ui`, so worklets can serialize values
    // themselves.
    const proxy = proxyOf(ui);
    Object.assign(ui, {
      global: ui,
      __RUNTIME_KIND: 2,
      __RUNTIME_NAME: 'UI',
      _WORKLET: true,
      __DEV__: false,
      __workletsModuleProxy: proxy,
      // The time is read when the frame runs, not when it is requested.
      __nativeRequestAnimationFrame: (work: AnyFunction) => laterOnUI(() => work(host.now()), 16),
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
      // The value already has a parcel. A new handle to the same one keeps the two sides
      // connected.
      _createSerializableSynchronizable: (value: NativeValue) => wrapped(ui, parcelOf(value)),
    });
    // Comes after the globals are assigned, so the code of the unpackers can use them while it is
    // evaluated.
    for (const code of unpackers) ui.eval(`(${code})()`);
    return true;
  },
};

answers.native.ReanimatedModule = {
  installTurboModule() {
    Object.assign(ui, {
      _updateProps(changes: { shadowNodeWrapper: NativeValue; updates: object }[]) {
        // The wrapper is a copy that `record` tied to its view, so the changes reach the view
        // without passing through React.
        for (const { shadowNodeWrapper, updates } of changes) animate(shadowNodeWrapper, updates);
      },
      _dispatchCommand: command,
      _measure(object: NativeValue) {
        const { x, y, left, top, width, height } = frameOf(object);
        // The names swap meaning here: `left` and `top` become x and y, while x and y of the frame
        // become the page position. A frame with left 10 and x 40 gives x 10 and pageX 40.
        return Object.assign(new ui.Object(), { x: left, y: top, width, height, pageX: x, pageY: y });
      },
      _getAnimationTimestamp: host.now,
      _maybeFlushUIUpdatesQueue() {},
      _notifyAboutProgress() {},
      _notifyAboutEnd() {},
      _setGestureState() {},
    });
    const handlers = new Map<number, { work: Parcel; event: string; tag: number }>();
    let lastHandler = 0;
    listenToEvents((tag, type, payload) => {
      // Handlers are registered under names with 'on', so 'topScroll' is compared as 'onScroll'. A
      // handler with tag -1 gets the event from every view.
      const event = type.replace(/^top/, 'on');
      for (const one of [...handlers.values()])
        if (one.event === event && (one.tag === tag || one.tag === -1))
          laterOnUI(() =>
            one.work.valueIn(ui)(host.now(), Object.assign(new ui.Object(), payload, { eventName: event })),
          );
    });
    // Functions that need a result are listed here. Any other name yields a function that does
    // nothing, so calling it does not fail.
    const known: Record<string, NativeValue> = {
      registerEventHandler(work: NativeValue, event: string, tag: number) {
        handlers.set(++lastHandler, { work: parcelOf(work), event, tag });
        return lastHandler;
      },
      unregisterEventHandler: (id: number) => void handlers.delete(id),
      // Draws from the same counter as the event handlers, so the two kinds of number never
      // coincide.
      subscribeForKeyboardEvents: () => ++lastHandler,
      registerSensor: () => -1,
      getStaticFeatureFlag: (name: string) => name === 'USE_SYNCHRONIZABLE_FOR_MUTABLES',
      getSettledUpdates: () => [],
    };
    defineGlobals({
      _REANIMATED_IS_REDUCED_MOTION: false,
      // The other functions apply styles on the native side, which is not simulated.
      __reanimatedModuleProxy: new Proxy(known, { get: (_, name) => known[String(name)] ?? (() => {}) }),
    });
    return true;
  },
};
