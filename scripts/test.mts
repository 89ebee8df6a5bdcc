// `npm test`: everything that proves the project, cheapest check first.
import { run } from './lib/run';

const steps: [name: string, command: string, args: string[]][] = [
  ['types', 'npx', ['tsgo', '--noEmit']],
  ['lint', 'npx', ['biome', 'check', '--error-on-warnings']],
  ['import rules', 'npx', ['tsx', 'scripts/check-imports.mts']],
  ['what the phone is asked for', 'npx', ['tsx', 'scripts/check-android.mts']],
  ['unit and feature tests', 'npx', ['jest']],
  // A journey looks at a page of it.
  ['Android bundle', 'npx', ['tsx', 'scripts/build-android.mts']],
  ['web client', 'npx', ['tsx', 'scripts/build-web.mts']],
  ['browser journeys', 'npx', ['playwright', 'test']],
];

for (const [name, command, args] of steps) {
  console.log(`\n== ${name}`);
  const started = Date.now();
  await run(command, args).catch((error: Error) => {
    console.error(`\n${name} failed: ${error.message}`);
    process.exit(1);
  });
  console.log(`== ${name}: fine, ${Math.round((Date.now() - started) / 1000)} s`);
}
