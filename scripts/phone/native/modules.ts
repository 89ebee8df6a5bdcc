// Builds the native modules of React Native and Expo from what their libraries declare. Other members do not
// exist, and a call with wrong arguments fails as on a phone. The results of calls are defined in ./answers.
// A call without one returns nothing, or an empty value.
import type { Member, Members } from '../declared';
import { guard } from './errors';
import { type Crossing, declared, host, lend, type Work } from './lent';

/** The results of calls, by module. Null marks a module that Android or a release build does not have. */
export const answers: Record<'native' | 'expo', Record<string, Crossing>> = { native: {}, expo: {} };

const logged = new Set<string>();
export function tellOnce(kind: string, text: string): void {
  if (!logged.has(text)) host.log(kind, text);
  logged.add(text);
}

const described = (value: Crossing) =>
  typeof value === 'function' ? 'a function' : String(JSON.stringify(value)).slice(0, 80);

function fits(type: string, value: Crossing): boolean {
  const plain = type.replace(/\?+$/, '');
  if (plain === 'any') return true;
  if (value === undefined || value === null) return type.endsWith('?');
  if (plain === 'array') return Array.isArray(value) || ArrayBuffer.isView(value);
  // Expo accepts the address of a file instead of the file.
  return plain === 'object' ? /object|string/.test(typeof value) : plain === typeof value;
}

/** Checks the arguments of a call, as React Native and Expo do. */
function check(name: string, types: string[], args: Crossing[], isExpo: boolean): void {
  const isRequired = (type: string) => !type.endsWith('?');
  const least = isExpo ? types.findLastIndex(isRequired) + 1 : types.length;
  // Java accepts null for any object, but not for numbers and booleans.
  const wrong = args.findIndex(
    (value, at) =>
      at < types.length &&
      !fits(!isExpo && !/number|boolean/.test(types[at]!) ? `${types[at]}?` : types[at]!, value),
  );
  if (args.length >= least && args.length <= types.length && wrong < 0) return;
  const why =
    wrong < 0
      ? `${name} called with ${args.length} arguments, and takes ${types.length}`
      : `${name} takes a ${types[wrong]} as argument ${wrong + 1}, and got ${described(args[wrong])}`;
  host.log('argument', why);
  throw new Error(why);
}

const NOTHING: Record<string, Crossing> = { string: '', number: 0, boolean: false, array: [], object: {} };

function method(
  module: string,
  name: string,
  shape: Member,
  own: Crossing,
  isExpo: boolean,
  self?: Crossing,
) {
  const fullName = `${module}.${name}`;
  function call(this: Crossing, ...args: Crossing[]) {
    const act = () => {
      if (!shape.isOpen) check(fullName, shape.args ?? [], args, isExpo);
      const answer = own?.[name];
      if (typeof answer === 'function') return answer.apply(self ?? this, args);
      if (answer === undefined && shape.returns !== 'void')
        tellOnce('unanswered', `${fullName}(${args.map(described).join(', ')})`);
      return answer ?? (isExpo ? undefined : NOTHING[shape.returns?.replace('?', '') ?? '']);
    };
    if (shape.returns !== 'promise') return act();
    // The result arrives in a separate task.
    return new Promise((resolve, reject) => {
      host.timer(() => {
        try {
          Promise.resolve(act()).then(resolve, reject);
        } catch (error) {
          reject(error);
        }
      }, 0);
    });
  }
  return call;
}

const nativeModule = (name: string): Crossing => {
  const members = declared.modules[name];
  const own = answers.native[name];
  if (own === null || !(members || own)) {
    if (own !== null) tellOnce('absent', `native module ${name}`);
    return null;
  }
  // Modules that C++ installs have no complete spec, so everything in `answers` is included.
  const module = { ...own };
  for (const [key, shape] of Object.entries(members ?? {}))
    module[key] = shape.isEmitter ? () => ({ remove() {} }) : method(name, key, shape, own, false);
  return module;
};

class EventEmitter {
  #listeners = new Map<string, Set<Work>>();
  addListener(name: string, listener: Work) {
    this.#listeners.set(name, (this.#listeners.get(name) ?? new Set()).add(listener));
    return { remove: () => this.removeListener(name, listener) };
  }
  removeListener(name: string, listener: Work) {
    this.#listeners.get(name)?.delete(listener);
  }
  removeAllListeners(name: string) {
    this.#listeners.delete(name);
  }
  listenerCount(name: string) {
    return this.#listeners.get(name)?.size ?? 0;
  }
  emit(name: string, ...args: Crossing[]) {
    for (const listener of [...(this.#listeners.get(name) ?? [])])
      guard(`event ${name}`, () => listener.apply(this, args));
  }
}
class NativeModule extends EventEmitter {}
let lastShared = 0;
class SharedObject extends EventEmitter {
  __expo_shared_object_id__ = ++lastShared;
  release() {}
}
class SharedRef extends SharedObject {}

function define(target: object, module: string, members: Members, own: Crossing, self?: Crossing) {
  for (const [key, shape] of Object.entries(members)) {
    if (key === 'new') continue;
    const given = own && Object.getOwnPropertyDescriptor(own, key);
    if (!shape.isValue)
      Object.defineProperty(target, key, {
        value: method(module, key, shape, own, true, self),
        configurable: true,
        enumerable: true,
        writable: true,
      });
    else if (given) Object.defineProperty(target, key, { ...given, configurable: true });
  }
}

function expoClass(module: string, name: string, members: Members, own: Crossing): Crossing {
  const fullName = `${module}.${name}`;
  class Shared extends SharedObject {
    constructor(...args: Crossing[]) {
      super();
      if (members.new?.args) check(`new ${fullName}`, members.new.args, args, true);
      own?.begin?.apply(this, args);
    }
  }
  const [ofClass, ofEach] = [true, false].map((isStatic) =>
    Object.fromEntries(Object.entries(members).filter(([, one]) => Boolean(one.isStatic) === isStatic)),
  );
  define(Shared, fullName, ofClass!, own);
  define(Shared.prototype, fullName, ofEach!, own);
  return Shared;
}

const expoModuleOf = (name: string): Crossing => {
  const shape = declared.expo[name];
  const own = answers.expo[name];
  if (!shape || own === null) {
    if (own !== null) tellOnce('absent', `Expo module ${name}`);
    return undefined;
  }
  const module: Crossing = new NativeModule();
  module.__expo_module_name__ = name;
  // Some modules declare their constants elsewhere, so these are taken from `answers`.
  const { classes, ...constants } = own ?? {};
  for (const [key, value] of Object.entries(constants)) if (typeof value !== 'function') module[key] = value;
  define(module, name, shape.members, own, module);
  for (const [key, members] of Object.entries(shape.classes))
    module[key] = expoClass(name, key, members, classes?.[key]);
  module.ViewPrototypes = Object.fromEntries(
    Object.entries(shape.views).map(([view, { members }]) => {
      const prototype = {};
      define(prototype, `${name}.${view}`, members, undefined);
      return [view ? `${name}_${view}` : name, prototype];
    }),
  );
  return module;
};

/** Creates each module when it is first used. */
function modulesBy(make: (name: string) => Crossing): Record<string, Crossing> {
  const made = new Map<string, Crossing>();
  return new Proxy(
    {},
    {
      get(_, name) {
        if (typeof name !== 'string' || name === '__esModule') return undefined;
        if (!made.has(name)) made.set(name, make(name));
        return made.get(name);
      },
    },
  );
}
export const expoModules = modulesBy(expoModuleOf);

lend({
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
