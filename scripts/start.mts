// `npm start`: the web client, built when out of date, served by the sandbox.
import { run } from './lib/run';
import { buildWeb } from './lib/web-build';

try {
  await buildWeb();
  await run('npx', ['tsx', 'sandbox/main.ts']);
} catch (error) {
  // Only the message: a stack trace would hide what the failed command said, for example that the port is taken.
  console.error((error as Error).message);
  process.exitCode = 1;
}
