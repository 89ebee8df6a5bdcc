// Reads what the native side offers from the installed libraries: React Native's modules from their codegen
// specs, Expo's from their Kotlin definitions, and older ones from their @ReactMethod functions.
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';

/**
 * A type is "string", "number", "boolean", "function", "array", "object" or "any". A "?" after it also allows
 * null.
 */
export interface Member {
  args?: string[];
  returns?: string;
  /** The arguments are declared elsewhere in the library, so they are not checked. */
  isOpen?: boolean;
  isStatic?: boolean;
  isValue?: boolean;
  isEmitter?: boolean;
}
export type Members = Record<string, Member>;

interface View {
  props: string[];
  events: string[];
  members: Members;
}

interface ExpoModule extends View {
  name?: string;
  classes: Record<string, Members>;
  views: Record<string, View>;
}

export interface Declared {
  /** React Native's modules. */
  modules: Record<string, Members>;
  /** Expo's modules. */
  expo: Record<string, ExpoModule>;
  /** Names of the native views. */
  views: string[];
  /** React Native's feature flags. */
  flags: Record<string, unknown>;
}

const MODULES = 'node_modules';
const CACHE_FILE = 'dist/phone/declared.json';
const SKIPPED_FOLDERS =
  /\/(ios|apple|macos|web|build|dist|lib|__tests__|example|e2e|androidTest|test|debug|jest|docs|mocks?|paper|oldarch)$/;

function* filesBelow(folder: string, wanted: RegExp): Generator<string> {
  for (const entry of readdirSync(folder, { withFileTypes: true })) {
    const path = join(folder, entry.name);
    if (entry.isDirectory()) {
      if (!SKIPPED_FOLDERS.test(path)) yield* filesBelow(path, wanted);
    } else if (wanted.test(entry.name) && !/\.d\.ts$|IOS\.js$|\.ios\./.test(path)) yield path;
  }
}

const libraries = () =>
  readdirSync(MODULES)
    .flatMap((name) =>
      name.startsWith('@') ? readdirSync(join(MODULES, name)).map((one) => join(name, one)) : [name],
    )
    .map((name) => join(MODULES, name))
    .filter((folder) => existsSync(join(folder, 'android')) || existsSync(join(folder, 'ReactAndroid')));

/** This project's own native modules. */
const ownModules = () =>
  readdirSync('modules')
    .map((name) => join('modules', name))
    .filter((folder) => existsSync(join(folder, 'android')));

interface Annotation {
  type: string;
  name?: string;
  memberType?: string;
  typeAnnotation?: Annotation;
  returnTypeAnnotation?: Annotation;
  params?: { typeAnnotation: Annotation; optional: boolean }[];
}

/** The plain name of a type in React Native's schema. */
function plainType(annotation: Annotation | undefined, aliases: Record<string, Annotation>): string {
  const { type, name = '', memberType, typeAnnotation } = annotation ?? { type: '' };
  if (type === 'NullableTypeAnnotation') return `${plainType(typeAnnotation, aliases)}?`;
  if (type === 'TypeAliasTypeAnnotation') return aliases[name] ? plainType(aliases[name], {}) : 'object';
  if (type === 'EnumDeclaration') return memberType === 'NumberTypeAnnotation' ? 'number' : 'string';
  if (/^(Mixed|Reserved|Union)Type/.test(type)) return name === 'RootTag' ? 'number' : 'any';
  if (/^(Double|Float|Int32|Number)/.test(type)) return 'number';
  return /^(String|Boolean|Function|Array|Void|Promise)/.exec(type)?.[1]?.toLowerCase() ?? 'object';
}

/** Yields React Native's modules, as their codegen specs declare them. */
function* specifiedModules(): Generator<[string, Members]> {
  const require = createRequire(join(process.cwd(), MODULES, 'react-native/package.json'));
  const { FlowParser } = require('@react-native/codegen/lib/parsers/flow/parser');
  const { TypeScriptParser } = require('@react-native/codegen/lib/parsers/typescript/parser');
  const [flow, typescript] = [new FlowParser(), new TypeScriptParser()];
  for (const folder of libraries())
    for (const path of filesBelow(folder, /^Native\w+\.(js|tsx?)$/)) {
      const name = /TurboModuleRegistry\s*\.\s*get(?:Enforcing)?\s*(?:<[^>]*>)?\s*\(\s*['"](\w+)['"]/.exec(
        readFileSync(path, 'utf8'),
      )?.[1];
      if (!name) continue;
      const [schema] = Object.values((path.endsWith('.js') ? flow : typescript).parseFile(path).modules);
      const { spec, aliasMap = {} } = schema as {
        spec: Record<'methods' | 'eventEmitters', { name: string; typeAnnotation: Annotation }[]>;
        aliasMap: Record<string, Annotation>;
      };
      const members: Members = {};
      for (const { name: method, typeAnnotation: annotation } of spec.methods) {
        // If the method is optional, its annotation is wrapped in another one.
        const { params = [], returnTypeAnnotation } = annotation.typeAnnotation ?? annotation;
        members[method] = {
          args: params.map((one) => plainType(one.typeAnnotation, aliasMap) + (one.optional ? '?' : '')),
          returns: plainType(returnTypeAnnotation, aliasMap),
        };
      }
      for (const emitter of spec.eventEmitters) members[emitter.name] = { isEmitter: true };
      yield [name, members];
    }
}

/** Returns the text between the bracket at `start` and the one that closes it. */
function textInBrackets(text: string, start: number): string {
  const closing = text[start] === '(' ? ')' : '}';
  const signs = /"""[\s\S]*?"""|"(?:[^"\\\n]|\\.)*"|\/\/.*|\/\*[\s\S]*?\*\/|[(){}]/g;
  signs.lastIndex = start;
  let depth = 0;
  for (let sign = signs.exec(text); sign; sign = signs.exec(text)) {
    if (sign[0] === text[start]) depth++;
    if (sign[0] === closing && --depth === 0) return text.slice(start + 1, sign.index);
  }
  return text.slice(start + 1);
}

const KOTLIN_TYPES: [RegExp, string][] = [
  [/^(String|Uri|File|URI|URL|Color)\b/, 'string'],
  [/^(Int|Long|Double|Float|Short)\b/, 'number'],
  [/^Boolean\b/, 'boolean'],
  [/^(List|Array|Set|Pair)\b/, 'array'],
  [/^(Any|Either\w*|JavaScriptValue|Duration|\w*TypedArray|ByteArray)\b/, 'any'],
  // Most of these are enumerations, whose values are strings or numbers.
  [
    /(Type|Mode|Priority|Quality|Format|Style|Importance|Level|Category|Action|Behavior|Button|Result)\b/,
    'any',
  ],
];

/** Returns the types of a lambda's parameters, as in `{ key: String, options: Options -> …`. */
function lambdaArgs(body: string): string[] {
  let head = body.slice(0, Math.max(0, body.indexOf('->'))).replace(/\/\*[\s\S]*?\*\//g, '');
  while (/<[^<>]*>/.test(head)) head = head.replace(/<[^<>]*>/g, '');
  const parts = head
    .split(/,(?![^(]*\))/)
    .map((one) => one.trim())
    .filter(Boolean);
  if (!parts.every((one) => /^\w+(\s*:\s*[\w.?*, ()]+)?$/.test(one))) return [];
  return parts
    .map((one) => one.split(':')[1]?.trim() ?? '')
    .filter((type) => !/^Promise\b/.test(type))
    .map(
      (type) =>
        (KOTLIN_TYPES.find(([kind]) => kind.test(type))?.[1] ?? 'object') + (type.endsWith('?') ? '?' : ''),
    );
}

/** Reads the body of an Expo module's definition, or of a class or view in it. */
function kotlinDefinition(body: string, isClass = false): ExpoModule {
  const found: ExpoModule = { members: {}, events: [], classes: {}, views: {}, props: [] };
  const words =
    /(?<![\w.@])(Name|Constants?|Property|(?:Static)?(?:Async)?Function|Events|Class|View|Prop|PropGroup|Constructor)\b\s*(?:<[^(){}]*>)?\s*(?=[({])/g;
  for (let word = words.exec(body); word; word = words.exec(body)) {
    const kind = word[1]!;
    let end = words.lastIndex;
    const argumentText = body[end] === '(' ? textInBrackets(body, end) : '';
    if (body[end] === '(') end += argumentText.length + 2;
    const brace = /^\s*(?:Coroutine\s*)?(?:@\w+(?:\([^)]*\))?\s*)?\{/.exec(body.slice(end))?.[0];
    const lambdaBody = brace ? textInBrackets(body, end + brace.length - 1) : '';
    if (brace) end += brace.length + lambdaBody.length;
    words.lastIndex = end;

    const texts = [...argumentText.matchAll(/"([^"]+)"/g)].map((one) => one[1]!);
    const name = /^\s*"/.test(argumentText) ? texts[0] : undefined;
    const className = /(\w+)::class/.exec(argumentText)?.[1];
    if (kind === 'Name') found.name ??= name;
    else if (kind === 'Events') found.events.push(...texts);
    else if (kind === 'PropGroup' || kind === 'Prop') found.props.push(...texts);
    else if (kind === 'Constants')
      for (const [, key] of (argumentText + lambdaBody).matchAll(/"([^"]+)"\s+to\s/g))
        found.members[key!] = { isValue: true };
    else if (kind === 'Constructor') found.members.new = { args: lambdaArgs(lambdaBody) };
    else if (kind === 'Class') found.classes[name ?? className!] = kotlinDefinition(lambdaBody, true).members;
    else if (kind === 'View') {
      if (!className) continue;
      const view = kotlinDefinition(lambdaBody, true);
      found.views[view.name ?? className] = view;
      found.views[''] ??= view;
    } else if (name && /Function$/.test(kind)) {
      const isStatic = kind.startsWith('Static');
      // In a class, the first argument is the object itself.
      const args = lambdaArgs(lambdaBody).slice(isClass && !isStatic ? 1 : 0);
      found.members[name] = {
        args,
        returns: /Async/.test(kind) ? 'promise' : 'any',
        isStatic,
        isOpen: !brace,
      };
    } else if (name) found.members[name] = { isValue: true };
  }
  return found;
}

function* expoModules(): Generator<[string, ExpoModule]> {
  const folders = [...libraries(), ...ownModules()];
  for (const folder of folders.filter((one) => existsSync(join(one, 'expo-module.config.json'))))
    for (const path of filesBelow(join(folder, 'android'), /\.kt$/)) {
      const text = readFileSync(path, 'utf8');
      const start = text.indexOf('ModuleDefinition {');
      if (start < 0) continue;
      const found = kotlinDefinition(textInBrackets(text, text.indexOf('{', start)));
      // The module's name may be a constant of the same package.
      const constant = /\bName\((?:\w+\.)*(\w+)\)/.exec(text)?.[1];
      const assignment = new RegExp(`val ${constant}\\b[^=\\n]*=\\s*"(\\w+)"`);
      const nameInConstant = () => {
        for (const one of filesBelow(dirname(path), /\.kt$/)) {
          const name = assignment.exec(readFileSync(one, 'utf8'))?.[1];
          if (name) return name;
        }
        return undefined;
      };
      yield [found.name ?? (constant && nameInConstant()) ?? /class (\w+)/.exec(text)![1]!, found];
    }
}

const JAVA_TYPES: [RegExp, string][] = [
  [/String/, 'string?'],
  [/\b(int|double|float|long|Int|Double|Float|Long|Integer)\b/, 'number'],
  [/\b[bB]oolean\b/, 'boolean'],
  [/Callback/, 'function?'],
  [/Array/, 'array?'],
  [/./, 'object?'],
];

/** Yields the modules whose functions are marked with @ReactMethod in Java or Kotlin. */
function* olderModules(): Generator<[string, Members]> {
  const methods =
    /@ReactMethod(\([^)]*\))?\s*(?:@\w+(?:\([^)]*\))?\s*)*(?:(?:public|override|final|synchronized)\s+)*(?:fun\s+(\w+)|[\w<>.[\]?]+\s+(\w+))\s*\(([^)]*)\)/g;
  for (const folder of libraries().filter((one) => existsSync(join(one, 'android'))))
    for (const path of filesBelow(join(folder, 'android'), /Module\w*\.(java|kt)$/)) {
      const text = readFileSync(path, 'utf8');
      const [, literal, constant] =
        /getName\(\)[^{=]*(?:\{\s*return|=)\s*(?:"(\w+)"|(?:\w+\.)?(\w+))/.exec(text) ?? [];
      const name = literal ?? new RegExp(`${constant}\\s*(?::\\s*String)?\\s*=\\s*"(\\w+)"`).exec(text)?.[1];
      if (!name || !text.includes('@ReactMethod')) continue;
      const members: Members = {};
      for (const [, options = '', kotlin, java, list = ''] of text.matchAll(methods)) {
        const types = list
          .split(/,(?![^<]*>)/)
          .filter((one) => one.trim())
          .map((one) => (kotlin ? one.split(':')[1]! : one.trim().replace(/\s+\w+$/, '')));
        const isPromised = types.some((one) => /\bPromise\b/.test(one));
        members[(kotlin ?? java)!] = {
          args: types
            .filter((one) => !/\bPromise\b/.test(one))
            .map((one) => JAVA_TYPES.find(([kind]) => kind.test(one))![1]),
          returns: isPromised ? 'promise' : /true/.test(options) ? 'any' : 'void',
        };
      }
      yield [name, members];
    }
}

/** Yields the names by which JavaScript requests Android's native views. */
function* nativeViews(): Generator<string> {
  yield* ['RCTRawText', 'RCTVirtualText', 'RootView', 'RTCVideoView'];
  for (const folder of libraries())
    for (const path of filesBelow(folder, /(Native\w*|ViewConfig|Text|Image|View)\.(js|tsx?)$/)) {
      const text = readFileSync(path, 'utf8');
      for (const [, view] of text.matchAll(/uiViewClassName:\s*['"](\w+)/g)) yield view!;
      for (const [, view, options = ''] of text.matchAll(
        /codegenNativeComponent(?:<[\s\S]*?>)?\(\s*['"](\w+)['"]\s*(?:,\s*\{([^}]*)\})?/g,
      )) {
        if (/excludedPlatforms:[^\]]*['"]android/.test(options)) continue;
        yield view!;
        const older = /paperComponentName:\s*['"](\w+)/.exec(options)?.[1];
        if (older) yield older;
      }
    }
}

/** React Native's feature flags as Android sets them. */
function featureFlags(): Record<string, unknown> {
  const folder = join(
    MODULES,
    'react-native/ReactAndroid/src/main/java/com/facebook/react/internal/featureflags',
  );
  const read = (name: string) => readFileSync(join(folder, `ReactNative${name}.kt`), 'utf8');
  return Object.fromEntries([
    ...[...read('FeatureFlagsDefaults').matchAll(/fun (\w+)\(\): \w+ = ([\w.]+)/g)].map(([, name, value]) => [
      name,
      JSON.parse(value!),
    ]),
    ...[...read('NewArchitectureFeatureFlagsDefaults').matchAll(/override fun (\w+)\(\)/g)].map(
      ([, name]) => [name, true],
    ),
  ]);
}

/** Returns all declarations. They are cached until the dependencies or the own modules change. */
export function readDeclared(): Declared {
  const ownFiles = ownModules().flatMap((folder) => [...filesBelow(join(folder, 'android'), /\.kt$/)]);
  const hash = createHash('sha256');
  for (const path of ['package-lock.json', 'scripts/phone/declared.ts', ...ownFiles])
    hash.update(readFileSync(path));
  const stamp = hash.digest('hex');
  if (existsSync(CACHE_FILE)) {
    const kept = JSON.parse(readFileSync(CACHE_FILE, 'utf8'));
    if (kept.stamp === stamp) return kept;
  }
  const expo = Object.fromEntries(expoModules());
  const modules: Declared['modules'] = Object.fromEntries(olderModules());
  // The specs of a module for different platforms share one name, so they are merged.
  for (const [name, members] of specifiedModules()) modules[name] = { ...modules[name], ...members };
  const expoViews = Object.entries(expo).flatMap(([name, { views }]) =>
    Object.keys(views).map((view) => `ViewManagerAdapter_${name}${view && `_${view}`}`),
  );
  const declared = { modules, expo, views: [...nativeViews(), ...expoViews], flags: featureFlags() };
  mkdirSync(dirname(CACHE_FILE), { recursive: true });
  writeFileSync(CACHE_FILE, JSON.stringify({ stamp, ...declared }));
  return declared;
}
