// A JavaScript engine like the phone's: Node's, without what Hermes on Android lacks.
import vm from 'node:vm';

/** Features that Hermes does not have. "@@" marks a symbol. */
const MISSING = [
  'Array.prototype.toSorted',
  'Array.prototype.@@unscopables',
  'Array.@@species',
  'Array.fromAsync',
  'ArrayBuffer.prototype.resizable',
  'ArrayBuffer.prototype.maxByteLength',
  'ArrayBuffer.prototype.resize',
  'ArrayBuffer.prototype.transfer',
  'ArrayBuffer.prototype.transferToFixedLength',
  'ArrayBuffer.@@species',
  'Promise.prototype.@@toStringTag',
  'Promise.@@species',
  'RegExp.prototype.compile',
  'RegExp.prototype.unicodeSets',
  'RegExp.@@species',
  'Map.@@species',
  'Map.groupBy',
  'Set.@@species',
  'Object.groupBy',
  'Error.stackTraceLimit',
  'Iterator',
  'FinalizationRegistry',
  'SharedArrayBuffer',
  'Atomics',
  'WebAssembly',
  'Intl.PluralRules',
  'Intl.RelativeTimeFormat',
  'Intl.ListFormat',
  'Intl.Locale',
  'Intl.Segmenter',
  'Intl.DisplayNames',
  'Intl.DurationFormat',
  'Intl.supportedValuesOf',
];

/** Creates an engine in which `globals` are defined before the first script runs. */
export function newEngine(globals: object = {}): vm.Context {
  const context = vm.createContext({ ...globals });
  const all = vm.runInContext('globalThis', context);
  for (const path of MISSING) {
    const names = path
      .split('.')
      .map((name) => (name.startsWith('@@') ? (Reflect.get(Symbol, name.slice(2)) as symbol) : name));
    const last = names.pop()!;
    const owner = names.reduce((object, name) => object && Reflect.get(object, name), all);
    if (owner) Reflect.deleteProperty(owner, last);
  }
  // Hermes has these methods only for arrays, while Node has them for all iterators.
  const iterators = vm.runInContext('Object.getPrototypeOf(Object.getPrototypeOf([].values()))', context);
  for (const name of Object.getOwnPropertyNames(iterators))
    if (name !== 'constructor') delete iterators[name];
  return context;
}
