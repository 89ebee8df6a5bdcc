// How the web client's code is cut into files. The bundler puts all that any two screens share into one file, which
// everybody loads first and which grows with every feature. Here that file is cut by what is opened first.
const { createHash } = require('node:crypto');

/** A module lies in the file of the first stage that needs it; what none of them needs lies in a last one. */
const STAGES = [
  // The layouts load at the start, whichever screen is asked for; most who come for the first time sign in next.
  /\/app\/(.*\/)?_layout\.tsx$|\/app\/\(auth\)\/login\.tsx$/,
  /\/app\/\(tabs\)\/index\.tsx$|\/features\/shell\/(signed-in|overlays\/[\w-]+)\.tsx$/,
  /\/app\/room\/\[id\]\.tsx$/,
];

const nameOf = ({ filename }) => filename.slice(filename.lastIndexOf('/') + 1);

/** The code of each module in a script. */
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

/** `idOf` gives the number of a module by its path. */
function shareCode(artifacts, graph, idOf) {
  const scripts = artifacts.filter(({ type }) => type === 'js');
  const common = scripts.find((script) => nameOf(script).startsWith('__common-'));
  if (!common) return artifacts;
  const shared = codeByPath(common, idOf);

  /** All that must be there before the modules can run. What is shared has no file that an import could fetch. */
  const closureOf = (roots) => {
    const found = new Set(roots);
    for (const path of found) {
      for (const { absolutePath, data } of graph.dependencies.get(path)?.dependencies.values() ?? [])
        if (absolutePath && (!data.data.asyncType || shared.has(absolutePath))) found.add(absolutePath);
    }
    return found;
  };

  const isFirst = (path) => STAGES[0].test(path);
  const atOnce = scripts
    .filter(({ metadata }) => !metadata.isAsync)
    .flatMap(({ metadata }) => metadata.modulePaths);
  const code = new Map(shared);
  for (const script of scripts.filter(
    ({ metadata }) => metadata.isAsync && metadata.modulePaths.some(isFirst),
  ))
    for (const [path, text] of codeByPath(script, idOf)) code.set(path, text);

  const stageOf = new Map();
  STAGES.forEach((isMeant, stage) => {
    const roots = [...graph.dependencies.keys()].filter((path) => isMeant.test(path));
    if (stage === 0) roots.push(...atOnce.filter((path) => !shared.has(path)));
    for (const path of closureOf(roots)) if (code.has(path) && !stageOf.has(path)) stageOf.set(path, stage);
  });
  for (const path of shared.keys()) if (!stageOf.has(path)) stageOf.set(path, STAGES.length);

  const fileOf = (stage, name, more = '') => {
    const modulePaths = [...stageOf.keys()].filter((path) => stageOf.get(path) === stage);
    const source = modulePaths.map((path) => code.get(path)).join('\n') + more;
    const hash = createHash('md5').update(source).digest('hex');
    const filename = common.filename.replace(nameOf(common), `${name}-${hash}.js`);
    return { ...common, filename, source, metadata: { ...common.metadata, modulePaths, isAsync: stage > 0 } };
  };
  const later = [...STAGES.keys(), STAGES.length].slice(1).map((stage) => fileOf(stage, '__shared'));

  // lib/platform/code-loading.web.ts fetches by this table what the code of a screen needs besides its own file.
  const needs = {};
  for (const script of scripts.filter(({ metadata }) => metadata.isAsync)) {
    const stages = new Set([...closureOf(script.metadata.modulePaths)].map((path) => stageOf.get(path)));
    const files = later.flatMap((_, index) => (stages.has(index + 1) ? [index] : []));
    if (files.length > 0) needs[nameOf(script)] = files;
  }
  const table = JSON.stringify({ files: later.map(nameOf), needs });
  const first = fileOf(0, '__common', `\nglobalThis.__sharedCode=${table};`);

  const others = artifacts.filter(({ filename }) => !filename.startsWith(common.filename));
  for (const { metadata } of others)
    metadata.requires = metadata.requires?.map((name) => (name === common.filename ? first.filename : name));
  return [...others, first, ...later];
}

/** Wraps the bundler's serializer. Only the export of the web client cuts its code at all. */
const withSharedCode = (serialize) =>
  Object.assign(async (entry, preModules, graph, options) => {
    const result = await serialize(entry, preModules, graph, options);
    if (graph.transformOptions.platform !== 'web' || !Array.isArray(result?.artifacts)) return result;
    return { ...result, artifacts: shareCode(result.artifacts, graph, options.createModuleId) };
  }, serialize);

module.exports = { shareCode, withSharedCode };
