// `npm test`: runs all checks. Each step begins as soon as the steps that it needs have passed.
import { execFile } from 'node:child_process';
import { needBrowser } from './lib/browser';
import { needJava } from './lib/java';
import { run } from './lib/run';

type Step = [name: string, command: string, needs?: string[]];

const CHECKS = ['types', 'lint', 'import rules', 'Android permissions', 'Kotlin', 'music mixer'];
const BUILDS = ['web client', 'Android bundle'];
const UNIT_TESTS = 'unit and feature tests';
const PHONES = 'simulated phones';
const JOURNEYS = 'browser journeys';

const steps: Step[] = [
  // The tests wait for the builds, so these begin first.
  ['web client', 'tsx scripts/build-web.mts'],
  ['Android bundle', 'tsx scripts/build-android.mts --no-bytecode'],
  ['types', 'tsgo --noEmit'],
  ['lint', 'biome check --error-on-warnings'],
  ['import rules', 'tsx scripts/check-imports.mts'],
  ['Android permissions', 'tsx scripts/check-android.mts'],
  ['Kotlin', 'tsx scripts/check-kotlin.mts'],
  ['music mixer', 'tsx scripts/test-kotlin.mts'],
  ['Hermes bytecode', 'tsx scripts/build-android.mts', ['Android bundle']],
  // The phones mostly wait, so they hardly slow down the unit tests. The journeys would: some unit tests would exceed
  // their time limits.
  [UNIT_TESTS, 'jest', [...CHECKS, ...BUILDS]],
  [PHONES, 'tsx scripts/phone/test.mts', [...CHECKS, ...BUILDS]],
  [JOURNEYS, 'playwright test', [UNIT_TESTS, PHONES, 'Hermes bytecode']],
];

/** Prints the output when the command has ended, because the lines of parallel steps would mix. */
const runQuietly = (args: string[]) =>
  new Promise<void>((resolve, reject) => {
    execFile('npx', args, { maxBuffer: 1024 ** 3 }, (error, output, errors) => {
      if (error) return reject(new Error(`it ended with ${error.code ?? error.signal}\n${output}${errors}`));
      process.stdout.write(output + errors);
      resolve();
    });
  });

const ends = new Map<string, Promise<void>>();
/** Printed again at the end, because CI may show only the end of a long log. */
const failures: string[] = [];

async function runStep([name, command, needs = []]: Step): Promise<void> {
  await Promise.all(needs.map((need) => ends.get(need)));
  // After a failure, no other step begins. The running ones are waited for, or they would slow down the next `npm test`.
  if (process.exitCode) return;
  const started = Date.now();
  console.log(`\n== ${name}`);
  const args = command.split(' ');
  try {
    // The journeys take longest, so they show their progress.
    await (name === JOURNEYS ? run('npx', args) : runQuietly(args));
    console.log(`== ${name}: fine, ${Math.round((Date.now() - started) / 1000)} s`);
  } catch (error) {
    const failure = `\n${name} failed: ${(error as Error).message}`;
    console.error(failure);
    failures.push(failure);
    process.exitCode = 1;
  }
}

// The journeys come last, so a missing browser would otherwise show after a quarter of an hour.
try {
  await needJava();
  await needBrowser();
} catch (error) {
  console.error((error as Error).message);
  process.exit(1);
}
for (const step of steps) ends.set(step[0], runStep(step));
await Promise.all(ends.values());
for (const failure of failures) console.error(failure);
