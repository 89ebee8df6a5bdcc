// `npm start`: the web client, built when out of date, served by the sandbox.
import { run } from './lib/run';
import { buildWeb } from './lib/web-build';

await buildWeb();
await run('npx', ['tsx', 'sandbox/main.ts']);
