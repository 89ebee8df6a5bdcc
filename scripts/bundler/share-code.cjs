// Splits the web client's code into files. The bundler puts everything that two screens share into one file,
// which every visitor loads first and which grows with each feature. This splits that file by what is opened
// first, and the rest by the screens that need it.
const { createHash } = require('node:crypto');
const { definedWhenNeeded } = require('./define-when-needed.cjs');

/** A module goes into the file of the first stage that needs it. */
const STAGES = [
  // The layouts load at the start, whichever screen is opened. Most new visitors then sign in.
  /\/app\/(.*\/)?_layout\.tsx$|\/app\/\(auth\)\/login\.tsx$/,
  /\/app\/\(tabs\)\/index\.tsx$|\/features\/shell\/(signed-in|overlays\/[\w-]+)\.tsx$/,
];

/** Smaller files are not worth a request of their own. */
const MIN_SIZE = 25_000;

/** Groups the modules that the same screens need. `screensOf` maps the path of each module to these screens. */
function bundlesOf(screensOf, sizeOf) {
  const bundles = new Map();
  for (const [path, screens] of screensOf) {
    const key = [...screens].sort().join();
    const bundle = bundles.get(key) ?? { screens, paths: [], size: 0 };
    bundle.paths.push(path);
    bundle.size += sizeOf(path);
    bundles.set(key, bundle);
  }
  // A small group is merged into the one with the most similar screens.
  const found = [...bundles.values()];
  const similarity = (a, b) => {
    const both = [...a.screens].filter((screen) => b.screens.has(screen)).length;
    return both / (a.screens.size + b.screens.size - both);
  };
  for (;;) {
    found.sort((a, b) => a.size - b.size);
    const [small, ...others] = found;
    if (others.length === 0 || small.size >= MIN_SIZE) return found.map(({ paths }) => paths);
    const next = others.reduce((best, one) =>
      similarity(small, one) > similarity(small, best) ? one : best,
    );
    next.screens = new Set([...next.screens, ...small.screens]);
    next.paths.push(...small.paths);
    next.size += small.size;
    found.shift();
  }
}

const nameOf = ({ filename }) => filename.slice(filename.lastIndexOf('/') + 1);

/** Returns the code of each module in a script. */
function codeByPath({ source, metadata }, idOf) {
  const parts = source.replace(/\n\/\/# .*/g, '').split(/\n(?=__d\()/);
  const paths = [...metadata.modulePaths].sort((a, b) => idOf(a) - idOf(b));
  const isRight = (part, index) => part.startsWith('__d(') && part.includes(`,${idOf(paths[index])},`);
  if (parts.length !== paths.length || !parts.every(isRight))
    throw new Error(
      'The bundler writes its scripts in another way than scripts/bundler/share-code.cjs reads them.',
    );
  return new Map(paths.map((path, index) => [path, parts[index]]));
}

/**
 * Tells a module from which files to load its dynamic imports: adds `paths`, the files by the number of the imported
 * module, to the list of imports at the end of its code.
 */
function withPaths(text, id, paths) {
  const mark = `},${id},`;
  const start = text.lastIndexOf(mark) + mark.length;
  const end = text.indexOf(');', start);
  const list = JSON.parse(text.slice(start, end));
  const { paths: known, ...ids } = list;
  return text.slice(0, start) + JSON.stringify({ ...ids, paths: { ...known, ...paths } }) + text.slice(end);
}

/** Preloads the code of the home screen for signed-in users, while the first scripts still run. */
const homePreload = (folder, names) =>
  `if(localStorage.getItem('secure.tavrio.userId'))queueMicrotask(()=>{for(const name of ${JSON.stringify(names)})` +
  `document.head.append(Object.assign(document.createElement('link'),{rel:'preload',as:'script',href:'${folder}'+name}))});`;

/**
 * Starts the application in a microtask, after the script has ended. Libraries throw and catch errors while they start,
 * and to locate an error, its listeners read all functions that are running. The whole script would be one of them.
 */
const startedInMicrotask = (source) =>
  source.replace(/\n(__r\(\d+\);\s*)+$/, (beginning) => `\nqueueMicrotask(()=>{${beginning}});`);

/**
 * Replaces the bundler's file of shared code by several, and returns all files. `idOf` returns the number of the module
 * with this path.
 */
function shareCode(artifacts, graph, idOf) {
  const scripts = artifacts.filter(({ type }) => type === 'js');
  const common = scripts.find((script) => nameOf(script).startsWith('__common-'));
  if (!common) return artifacts;
  const shared = codeByPath(common, idOf);

  const needsOf = (path) =>
    [...(graph.dependencies.get(path)?.dependencies.values() ?? [])].filter((one) => one.absolutePath);

  /** Returns these modules and everything that must be loaded before they can run. */
  const closureOf = (roots) => {
    const found = new Set(roots);
    for (const path of found)
      for (const { absolutePath, data } of needsOf(path)) if (!data.data.asyncType) found.add(absolutePath);
    return found;
  };

  const isFirst = (path) => STAGES[0].test(path);
  const startModules = scripts
    .filter(({ metadata }) => !metadata.isAsync)
    .flatMap(({ metadata }) => metadata.modulePaths);
  // The shared modules, and those of the layouts and the login screen: the first file has these, too.
  const code = new Map(shared);
  for (const script of scripts.filter(
    ({ metadata }) => metadata.isAsync && metadata.modulePaths.some(isFirst),
  ))
    for (const [path, text] of codeByPath(script, idOf)) code.set(path, text);

  const stageOf = new Map();
  STAGES.forEach((isMeant, stage) => {
    const roots = [...graph.dependencies.keys()].filter((path) => isMeant.test(path));
    if (stage === 0) roots.push(...startModules.filter((path) => !shared.has(path)));
    for (const path of closureOf(roots)) if (code.has(path) && !stageOf.has(path)) stageOf.set(path, stage);
  });
  const screensOf = new Map(
    [...shared.keys()].filter((path) => !stageOf.has(path)).map((path) => [path, new Set()]),
  );
  const isInLaterFile = (path) => shared.has(path) && stageOf.get(path) !== 0;
  // Modules that are imported dynamically, but have no script of their own, because others need them, too.
  const lateModules = new Set(
    [...graph.dependencies.keys()].flatMap((path) =>
      needsOf(path).flatMap(({ absolutePath, data }) =>
        data.data.asyncType && isInLaterFile(absolutePath) ? [absolutePath] : [],
      ),
    ),
  );
  /** Stands for the missing script of such a module. lib/platform/code-loading.web.ts knows these names by the "~". */
  const lateNameOf = (path) => `~${idOf(path)}`;
  const modulesNeededBy = new Map([
    ...scripts
      .filter(({ metadata }) => metadata.isAsync)
      .map((script) => [nameOf(script), closureOf(script.metadata.modulePaths)]),
    ...[...lateModules].map((path) => [lateNameOf(path), closureOf([path])]),
  ]);
  for (const [name, closure] of modulesNeededBy) for (const path of closure) screensOf.get(path)?.add(name);
  const bundles = bundlesOf(screensOf, (path) => code.get(path).length);
  bundles.forEach((paths, index) => {
    for (const path of paths) stageOf.set(path, STAGES.length + index);
  });

  const folder = `/${common.filename.replace(nameOf(common), '')}`;
  /** Adds the paths of its dynamic imports to a module's code. */
  const withLatePaths = (path, text) => {
    const opened = needsOf(path).filter(
      ({ absolutePath, data }) => data.data.asyncType && lateModules.has(absolutePath),
    );
    const paths = opened.map(({ absolutePath }) => [idOf(absolutePath), folder + lateNameOf(absolutePath)]);
    return paths.length > 0 ? withPaths(text, idOf(path), Object.fromEntries(paths)) : text;
  };
  for (const [path, text] of code) {
    const whole = withLatePaths(path, text);
    // A module that runs before its imports have loaded would stay broken. So lib/platform/code-loading.web.ts
    // defines it when they are there.
    code.set(path, lateModules.has(path) ? `__later[${idOf(path)}]=()=>{${whole}\n};` : whole);
  }

  const fileOf = (stage, name, more = '') => {
    const modulePaths = [...stageOf.keys()].filter((path) => stageOf.get(path) === stage);
    const source = modulePaths.map((path) => code.get(path)).join('\n') + more;
    const hash = createHash('md5').update(source).digest('hex');
    const filename = common.filename.replace(nameOf(common), `${name}-${hash}.js`);
    return { ...common, filename, source, metadata: { ...common.metadata, modulePaths, isAsync: stage > 0 } };
  };
  const later = [...STAGES, ...bundles].slice(1).map((_, index) => fileOf(index + 1, '__shared'));

  // lib/platform/code-loading.web.ts uses this table to load the shared files that a screen needs.
  const needs = {};
  for (const [name, closure] of modulesNeededBy) {
    const stages = new Set([...closure].map((path) => stageOf.get(path)));
    const files = later.flatMap((_, index) => (stages.has(index + 1) ? [index] : []));
    if (files.length > 0) needs[name] = files;
  }
  const files = later.map(nameOf);
  const table = JSON.stringify({ files, needs });
  const home = scripts.filter(({ metadata }) => metadata.modulePaths.some((path) => STAGES[1].test(path)));
  const homeFiles = new Set(
    home.map(nameOf).flatMap((name) => [...(needs[name] ?? []).map((index) => files[index]), name]),
  );
  const first = fileOf(
    0,
    '__common',
    `\nglobalThis.__sharedCode=${table};globalThis.__later={};${homePreload(folder, [...homeFiles])}`,
  );

  const others = artifacts.filter(({ filename }) => !filename.startsWith(common.filename));
  for (const script of others) {
    const { metadata } = script;
    metadata.requires = metadata.requires?.map((name) => (name === common.filename ? first.filename : name));
    if (script.type !== 'js') continue;
    const parts = script.source.split(/\n(?=__d\()/);
    for (const path of metadata.modulePaths) {
      const index = parts.findIndex((part) => part.startsWith('__d(') && part.includes(`},${idOf(path)},`));
      if (index >= 0) parts[index] = withLatePaths(path, parts[index]);
    }
    script.source = startedInMicrotask(parts.join('\n'));
  }
  return [...others, first, ...later];
}

/** Wraps the bundler's serializer. Only the web client is split into files; a phone gets one script. */
const withSharedCode = (serialize) =>
  Object.assign(async (entry, preModules, graph, options) => {
    const result = await serialize(entry, preModules, graph, options);
    if (options.dev || !Array.isArray(result?.artifacts)) return result;
    const artifacts =
      graph.transformOptions.platform === 'web'
        ? shareCode(result.artifacts, graph, options.createModuleId)
        : result.artifacts.map((one) =>
            // Bytecode is left alone. If a module is missing on a phone, DEFINE_AT_START=1 builds without
            // this step.
            typeof one.source === 'string' && one.type === 'js' && !process.env.DEFINE_AT_START
              ? { ...one, source: definedWhenNeeded(one.source) }
              : one,
          );
    return { ...result, artifacts };
  }, serialize);

module.exports = { shareCode, withSharedCode };
