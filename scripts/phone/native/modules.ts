// Builds the native modules of React Native and Expo from what their libraries declare. As on a phone, members that
// are not declared do not exist, and a call with wrong arguments fails. The results of calls are defined in ./answers.
// Without a result there, a call returns nothing, or an empty value.
import type { Member, Members } from '../declared';
import { guard } from './errors';
import { type AnyFunction, declared, defineGlobals, host, type NativeValue } from './lent';

/**
 * The results of calls, or functions that return them, by module. Null marks a module that Android or a release
 * build does not have.
 */
export const answers: Record<'native' | 'expo', Record<string, NativeValue>> = { native: {}, expo: {} };

/**
 * The key is the text alone, so a text that was reported once stays silent afterwards, even when
 * it comes with another kind.
 */
const logged = new Set<string>();
export function logOnce(kind: string, text: string): void {
  if (!logged.has(text)) host.log(kind, text);
  logged.add(text);
}

/**
 * JSON.stringify returns undefined for undefined, so String is needed before the cut to 80
 * characters. Functions have no JSON form and are named in words.
 */
const described = (value: NativeValue) =>
  typeof value === 'function' ? 'a function' : String(JSON.stringify(value)).slice(0, 80);

/**
 * Several question marks may trail, because check appends one to types that may already have one:
 * 'string' becomes 'string?', and 'string?' becomes 'string??'. Null and undefined pass only for
 * such types and for 'any', which is tested first.
 */
function fits(type: string, value: NativeValue): boolean {
  const plain = type.replace(/\?+$/, '');
  if (plain === 'any') return true;
  if (value === undefined || value === null) return type.endsWith('?');
  if (plain === 'array') return Array.isArray(value) || ArrayBuffer.isView(value);
  // Expo accepts the address of a file instead of the file.
  return plain === 'object' ? /object|string/.test(typeof value) : plain === typeof value;
}

/** Checks the arguments of a call, as React Native and Expo do. */
function check(name: string, types: string[], args: NativeValue[], isExpo: boolean): void {
  const isRequired = (type: string) => !type.endsWith('?');
  // Expo lets a caller leave out optional arguments at the end, but not one that stands before a
  // required one. For ['string', 'number?', 'object?'] the last required index is 0, so 1 to 3
  // arguments are accepted. For ['string?', 'number'] it is 1, so both must be given. Without
  // required types the index is -1 and the minimum 0. React Native needs the exact count.
  const minCount = isExpo ? types.findLastIndex(isRequired) + 1 : types.length;
  // Java accepts null for any object, but not for numbers and booleans.
  const wrongIndex = args.findIndex(
    (value, at) =>
      at < types.length &&
      !fits(!isExpo && !/number|boolean/.test(types[at]!) ? `${types[at]}?` : types[at]!, value),
  );
  // Surplus arguments are not compared with a type, so they fail here by their count. If both a
  // type and the count are wrong, the message names the type.
  if (args.length >= minCount && args.length <= types.length && wrongIndex < 0) return;
  const why =
    wrongIndex < 0
      ? `${name} called with ${args.length} arguments, and takes ${types.length}`
      : `${name} takes a ${types[wrongIndex]} as argument ${wrongIndex + 1}, and got ${described(args[wrongIndex])}`;
  // The message is logged before the throw, so it stays visible when the caller catches the error.
  host.log('argument', why);
  throw new Error(why);
}

const NOTHING: Record<string, NativeValue> = { string: '', number: 0, boolean: false, array: [], object: {} };

/**
 * Builds the function that the bundle calls for one declared member. It checks the arguments
 * unless the member is open, then takes the result from `ownAnswers`. Functions there run with
 * `self` as `this` if it is given, which keeps Expo module functions working when they are called
 * detached. Otherwise they get the `this` of the call, such as the instance of a shared class.
 */
function method(
  module: string,
  name: string,
  shape: Member,
  ownAnswers: NativeValue,
  isExpo: boolean,
  self?: NativeValue,
) {
  const fullName = `${module}.${name}`;
  function call(this: NativeValue, ...args: NativeValue[]) {
    const act = () => {
      if (!shape.isOpen) check(fullName, shape.args ?? [], args, isExpo);
      // The answer is looked up at each call, so an entry that changes later in the same object
      // takes effect.
      const answer = ownAnswers?.[name];
      if (typeof answer === 'function') return answer.apply(self ?? this, args);
      // Only undefined counts as unanswered. An answer of null is not logged, but still gives way
      // to the empty value below: a native method that returns 'string?' yields ''.
      if (answer === undefined && shape.returns !== 'void')
        logOnce('unanswered', `${fullName}(${args.map(described).join(', ')})`);
      return answer ?? (isExpo ? undefined : NOTHING[shape.returns?.replace('?', '') ?? '']);
    };
    // For promises, the check of the arguments also waits for the later task. Wrong arguments
    // therefore reject the promise, while other methods throw at once.
    if (shape.returns !== 'promise') return act();
    // The result arrives in a separate task.
    return new Promise((resolve, reject) => {
      host.timer(() => {
        try {
          // An answer may itself be a promise. Its outcome is then passed on. The surrounding try
          // is for errors that `act` throws directly, which would otherwise leave the promise
          // pending.
          Promise.resolve(act()).then(resolve, reject);
        } catch (error) {
          reject(error);
        }
      }, 0);
    });
  }
  return call;
}

const nativeModule = (name: string): NativeValue => {
  const members = declared.modules[name];
  const ownAnswers = answers.native[name];
  // A module exists if it is declared or has answers. An entry of null hides even a declared
  // module, and does so without a log line.
  if (ownAnswers === null || !(members || ownAnswers)) {
    if (ownAnswers !== null) logOnce('absent', `native module ${name}`);
    return null;
  }
  // Modules that C++ installs have no complete spec, so everything in `answers` is included.
  const module = { ...ownAnswers };
  // Declared members replace the raw answers with checked functions. An emitter accepts a listener
  // and returns a subscription, but never calls the listener.
  for (const [key, shape] of Object.entries(members ?? {}))
    module[key] = shape.isEmitter ? () => ({ remove() {} }) : method(name, key, shape, ownAnswers, false);
  return module;
};

class EventEmitter {
  #listeners = new Map<string, Set<AnyFunction>>();
  addListener(name: string, listener: AnyFunction) {
    // Listeners form a set, so adding the same function twice calls it once per event, and a
    // single removal ends it.
    this.#listeners.set(name, (this.#listeners.get(name) ?? new Set()).add(listener));
    return { remove: () => this.removeListener(name, listener) };
  }
  removeListener(name: string, listener: AnyFunction) {
    this.#listeners.get(name)?.delete(listener);
  }
  removeAllListeners(name: string) {
    this.#listeners.delete(name);
  }
  listenerCount(name: string) {
    return this.#listeners.get(name)?.size ?? 0;
  }
  emit(name: string, ...args: NativeValue[]) {
    // The loop runs over a copy, so listeners that are added or removed during the event do not
    // change who receives it.
    for (const listener of [...(this.#listeners.get(name) ?? [])])
      guard(`event ${name}`, () => listener.apply(this, args));
  }
}
class NativeModule extends EventEmitter {}
let lastShared = 0;
class SharedObject extends EventEmitter {
  /**
   * Each instance takes the next number, starting from 1. It is set before the `construct` answer
   * of a subclass runs.
   */
  __expo_shared_object_id__ = ++lastShared;
  release() {}
}
class SharedRef extends SharedObject {}

function define(
  target: object,
  module: string,
  members: Members,
  ownAnswers: NativeValue,
  self?: NativeValue,
) {
  for (const [key, shape] of Object.entries(members)) {
    // This entry describes the arguments of the constructor, which expoClass checks itself.
    if (key === 'new') continue;
    // The descriptor is copied instead of the value, so a getter in the answers is evaluated at
    // each read. A declared value without an answer is not defined at all.
    const descriptor = ownAnswers && Object.getOwnPropertyDescriptor(ownAnswers, key);
    if (!shape.isValue)
      Object.defineProperty(target, key, {
        value: method(module, key, shape, ownAnswers, true, self),
        configurable: true,
        enumerable: true,
        writable: true,
      });
    else if (descriptor) Object.defineProperty(target, key, { ...descriptor, configurable: true });
  }
}

function expoClass(module: string, name: string, members: Members, ownAnswers: NativeValue): NativeValue {
  const fullName = `${module}.${name}`;
  class Shared extends SharedObject {
    constructor(...args: NativeValue[]) {
      super();
      if (members.new?.args) check(`new ${fullName}`, members.new.args, args, true);
      // The answer named `construct` sets up the new object through `this`. What it returns is
      // ignored.
      ownAnswers?.construct?.apply(this, args);
    }
  }
  // Static members go on the class and the others on its prototype, but both look up their results
  // in the same answers.
  const [staticMembers, instanceMembers] = [true, false].map((isStatic) =>
    Object.fromEntries(Object.entries(members).filter(([, one]) => Boolean(one.isStatic) === isStatic)),
  );
  define(Shared, fullName, staticMembers!, ownAnswers);
  define(Shared.prototype, fullName, instanceMembers!, ownAnswers);
  return Shared;
}

const expoModuleOf = (name: string): NativeValue => {
  const shape = declared.expo[name];
  const ownAnswers = answers.expo[name];
  // Unlike a native module, an Expo module must be declared: answers alone do not create it.
  if (!shape || ownAnswers === null) {
    if (ownAnswers !== null) logOnce('absent', `Expo module ${name}`);
    return undefined;
  }
  const module: NativeValue = new NativeModule();
  module.__expo_module_name__ = name;
  // Some modules declare their constants elsewhere, so these are taken from `answers`.
  const { classes, ...constants } = ownAnswers ?? {};
  // This runs before `define`, which then replaces declared values by their descriptors, getters
  // included. Functions are skipped, so one that is not declared stays absent.
  for (const [key, value] of Object.entries(constants)) if (typeof value !== 'function') module[key] = value;
  define(module, name, shape.members, ownAnswers, module);
  for (const [key, members] of Object.entries(shape.classes))
    module[key] = expoClass(name, key, members, classes?.[key]);
  module.ViewPrototypes = Object.fromEntries(
    Object.entries(shape.views).map(([view, { members }]) => {
      const prototype = {};
      define(prototype, `${name}.${view}`, members, undefined);
      // A view without a name of its own is found under the name of its module, the others under
      // module and view joined by an underscore.
      return [view ? `${name}_${view}` : name, prototype];
    }),
  );
  return module;
};

/** Creates each module when it is first used. */
function modulesBy(make: (name: string) => NativeValue): Record<string, NativeValue> {
  const made = new Map<string, NativeValue>();
  return new Proxy(
    {},
    {
      get(_, name) {
        // Symbols and the marker of transpiled modules are asked for by tools and not by name, so
        // they must not create a module or log it as absent.
        if (typeof name !== 'string' || name === '__esModule') return undefined;
        // Testing with `has` also keeps results of null and undefined, so `make` runs once per
        // name. Answers must therefore be in place before the first use.
        if (!made.has(name)) made.set(name, make(name));
        return made.get(name);
      },
    },
  );
}
export const expoModules = modulesBy(expoModuleOf);

defineGlobals({
  nativeModuleProxy: modulesBy(nativeModule),
  expo: {
    EventEmitter,
    NativeModule,
    SharedObject,
    SharedRef,
    modules: expoModules,
    cacheDir: 'file:///data/cache/',
    documentsDir: 'file:///data/files/',
    uuidv4: host.uuid,
    uuidv5: host.uuid,
    reloadAppAsync: async () => host.log('native', 'the application begins anew'),
    installOnUIRuntime() {},
    getViewConfig(module: string, view = '') {
      // Event names change their prefix on the way: 'onLoad' is listed as 'topLoad' and registered
      // under 'onLoad'.
      const shape = declared.expo[module]?.views[view];
      if (!shape) return null;
      return {
        validAttributes: Object.fromEntries(shape.props.map((prop) => [prop, true])),
        directEventTypes: Object.fromEntries(
          shape.events.map((event) => [`top${event.replace(/^on/, '')}`, { registrationName: event }]),
        ),
      };
    },
  },
});
