// Compiles the Kotlin and Java that this project adds to the Android application: `scripts/native/kotlin`, the native modules,
// the generated activity and application, and the lines that are changed in libraries. React Native's and the libraries' real
// sources are used, and `scripts/native/stand-ins.txt` for what isn't in node_modules.
import { spawnSync } from 'node:child_process';
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import { CHANGES, generateAndroidProject } from './lib/android-project';
import { coroutines, kotlinCompiler, needJava } from './lib/java';

const LIBRARIES = ['expo-modules-core', 'expo-splash-screen', '@livekit/react-native'];

interface Source {
  path: string;
  text: string;
  packageName: string;
}

function readSources(folder: string): Source[] {
  if (!existsSync(folder)) return [];
  return readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((name) => /src\/main\/.*\.(kt|java)$/.test(name))
    .map((name) => {
      const path = join(folder, name);
      const text = readFileSync(path, 'utf8');
      return { path, text, packageName: /^package ([\w.]+)/m.exec(text)?.[1] ?? '' };
    });
}

const classOf = ({ path, packageName }: Source) => `${packageName}.${/(\w+)\.\w+$/.exec(path)?.[1]}`;

/** Writes one file for each class of `stand-ins.txt`, as the compilers want it. */
function writeStandIns(folder: string): void {
  const text = readFileSync('scripts/native/stand-ins.txt', 'utf8').replace(/^\/\/.*\n/gm, '');
  for (const source of text.split(/^(?=package )/m)) {
    const [, packageName] = /^package ([\w.]+);/.exec(source) ?? [];
    const [, name] = /^public .*?(?:class|interface) (\w+)/m.exec(source) ?? [];
    if (!packageName) continue;
    const path = join(folder, 'src/main', packageName.replaceAll('.', '/'), `${name}.java`);
    mkdirSync(dirname(path), { recursive: true });
    writeFileSync(path, source.replace(';', '; import androidx.annotation.*;'));
  }
}

/** Adds the classes that `own` names, and those that these name. Everything else would take minutes to compile. */
function withNamedClasses(own: Source[], others: Source[]): Source[] {
  const byClass = new Map(others.map((source) => [classOf(source), source]));
  const chosen = new Set(own);
  for (let step = 0; step < 3; step += 1)
    for (const { text, packageName } of [...chosen]) {
      const names = [...text.matchAll(/\b[a-z][\w.]*\.[A-Z]\w*/g)].map(([name]) => name);
      const neighbours = [...text.matchAll(/\b[A-Z]\w+/g)].map(([name]) => `${packageName}.${name}`);
      for (const name of [...names, ...neighbours]) {
        const source = byClass.get(name);
        if (source) chosen.add(source);
      }
    }
  return [...chosen];
}

await needJava();
const { root, remove } = generateAndroidProject();
try {
  const standIns = join(root, 'stand-ins');
  writeStandIns(standIns);
  const changed = CHANGES.map(({ library, file }) => join(root, 'node_modules', library, file));
  const changedFolders = [
    ...new Set(CHANGES.map(({ library }) => join(root, 'node_modules', library, 'android'))),
  ];
  const inChangedLibraries = changedFolders.flatMap(readSources);
  const own = [
    ...readSources(join(root, 'android/app')),
    ...readdirSync('modules').flatMap((name) => readSources(resolve('modules', name, 'android'))),
  ];
  const inLibraries = [
    ...readSources(resolve('node_modules/react-native/ReactAndroid')),
    ...LIBRARIES.flatMap((name) => readSources(resolve('node_modules', name, 'android'))),
  ];
  const standInSources = readSources(standIns);
  const chosen = withNamedClasses(
    [...own, ...inChangedLibraries.filter(({ path }) => changed.includes(path))],
    [...inChangedLibraries, ...inLibraries],
  );

  // All is compiled as one module here. What a library keeps to itself must stay out of the application's reach.
  const libraries = new Set(inLibraries);
  const paths = chosen.map((source) => {
    if (!libraries.has(source)) return source.path;
    const copy = join(root, 'libraries', source.path);
    mkdirSync(dirname(copy), { recursive: true });
    writeFileSync(copy, source.text.replace(/\binternal (?=[a-z])/g, 'private '));
    return copy;
  });
  const list = join(root, 'sources.txt');
  writeFileSync(list, [...paths, ...standInSources.map(({ path }) => path)].join('\n'));
  const classes = join(root, 'classes');
  const compile = (command: string, args: string[]) =>
    spawnSync(command, args, { encoding: 'utf8', maxBuffer: 1024 ** 3 }).stderr;
  const kotlinLog = compile('java', [
    ...kotlinCompiler,
    '-nowarn',
    '-cp',
    coroutines,
    '-d',
    classes,
    `@${list}`,
  ]);
  const folders = [
    join(standIns, 'src/main'),
    resolve('node_modules/react-native/ReactAndroid/src/main/java'),
    ...changedFolders.map((folder) => join(folder, 'src/main/java')),
  ];
  const javaLog = compile('javac', [
    ...['-proc:none', '-Xmaxerrs', '9999', '-XDshould-stop.ifError=FLOW', '-d', classes],
    ...['-sourcepath', folders.join(':'), ...changed.filter((path) => path.endsWith('.java'))],
  ]);

  const errors = [...`${kotlinLog}${javaLog}`.matchAll(/^(\S+\.(?:kt|java)):(\d+):(?:\d+:)? error: (.*)/gm)];
  // The libraries are incomplete here, so there are always some errors in them.
  if (errors.length === 0 || /^(exception|error): /m.test(kotlinLog))
    throw new Error(`The compiler did not run:\n${kotlinLog.slice(0, 3000)}`);
  const finds = errors.flatMap(([, path = '', number, message = '']) => {
    const line = readFileSync(path, 'utf8').split('\n')[Number(number) - 1] ?? '';
    // In a changed file, only the new lines are judged. An error that they cause in another line is missed.
    const isSyntax = /^syntax error|' expected|illegal start|end of file/i.test(message);
    const isOurs = changed.includes(path)
      ? isSyntax || !readFileSync(`${path}.published`, 'utf8').includes(line)
      : own.some((source) => source.path === resolve(path));
    return isOurs ? [`${path.replace(`${root}/`, '')}:${number}: ${message}\n    ${line.trim()}`] : [];
  });
  for (const find of new Set(finds)) console.error(find);
  if (finds.length > 0) {
    console.error(
      '\nIf something is not found although it exists, add its signature to scripts/native/stand-ins.txt.',
    );
    process.exitCode = 1;
  } else console.log(`${own.length} files and ${CHANGES.length} changes in libraries compile`);
} finally {
  remove();
}
