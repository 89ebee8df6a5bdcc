// `npm test`: runs all checks, the cheapest ones first. The steps of one stage run side by side.
import { execFile } from 'node:child_process';
import { run } from './lib/run';

type Step = [name: string, command: string];

const stages: Step[][] = [
  [
    ['types', 'tsgo --noEmit'],
    ['lint', 'biome check --error-on-warnings'],
    ['import rules', 'tsx scripts/check-imports.mts'],
    ['what the phone is asked for', 'tsx scripts/check-android.mts'],
  ],
  [
    ['unit and feature tests', 'jest'],
    // The simulated phones and the browser tests use these builds.
    ['Android bundle', 'tsx scripts/build-android.mts'],
    ['web client', 'tsx scripts/build-web.mts'],
  ],
  [
    ['phones without a phone', 'tsx scripts/phone/test.mts'],
    ['browser journeys', 'playwright test'],
  ],
];

/** Prints the output at the end, because the lines of parallel steps would mix. */
const runQuietly = (args: string[]) =>
  new Promise<void>((resolve, reject) => {
    execFile('npx', args, { maxBuffer: 1024 ** 3 }, (error, output, errors) => {
      process.stdout.write(output + errors);
      if (error) reject(new Error(`it ended with ${error.code}`));
      else resolve();
    });
  });

for (const stage of stages) {
  // Waits for all steps of the stage, even if one fails: otherwise they would still run during the next
  // attempt.
  await Promise.all(
    stage.map(async ([name, command]) => {
      const started = Date.now();
      console.log(`\n== ${name}`);
      const args = command.split(' ');
      try {
        await (stage.length > 1 ? runQuietly(args) : run('npx', args));
        console.log(`== ${name}: fine, ${Math.round((Date.now() - started) / 1000)} s`);
      } catch (error) {
        console.error(`\n${name} failed: ${(error as Error).message}`);
        process.exitCode = 1;
      }
    }),
  );
  if (process.exitCode) process.exit();
}
