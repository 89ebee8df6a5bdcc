// `npm run phone -- --as asha /store 'Rides'`: runs the production bundle on a simulated phone.
import { createSandbox } from '@/sandbox/server';
import { buildAndroid } from '../lib/android-build';
import { run } from '../lib/run';

const HELP = `npm run phone -- [options] [step ...]
  --as asha              sign in as this demo user first; without it: signed out
  --base URL             a sandbox that runs already, in a world of its own: http://any.localhost:8787
  --bundle FILE          a bundle that is there already, as plain JavaScript
  --all                  print also what the application logs, and calls that nobody answers
  --port 4401            stays on and takes more steps, one a line: curl localhost:4401 -d 'Log In'
Steps:
  /store                 opens a path
  "Log In", "/^Log/"     presses what has this text or label, as soon as it is there
  "Send && Cancel"       presses both at once, as if the phone had been busy meanwhile
  "Search=asha"          types into the field with this placeholder or label
  "?Explore"             waits until this is on the screen
  keyboard               opens the keyboard for each text field on the screen, and fails if it hides one
  rest                   fails if the screen keeps changing by itself
  back, ~500             the phone's key; half a second
  away, return           the application goes to the background; the user returns`;

const args = process.argv.slice(2);
if (args.includes('--help')) console.log(HELP);
else {
  const ownSandbox = args.includes('--base') ? null : await createSandbox({ port: 0 });
  const moreArgs = [
    ...(args.includes('--bundle') ? [] : ['--bundle', await buildAndroid()]),
    ...(ownSandbox ? ['--base', ownSandbox.url] : []),
  ];
  await run('npx', ['tsx', 'scripts/phone/play.mts', ...moreArgs, ...args]).catch(() => {
    process.exitCode = 1;
  });
  await ownSandbox?.close();
}
