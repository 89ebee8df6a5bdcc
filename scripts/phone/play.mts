// Runs one simulated phone and takes the given steps on it. `npm run phone` and `npm run test:phone` start
// this once for each phone.
import { createServer } from 'node:http';
import { text as bodyOf } from 'node:stream/consumers';
import { setTimeout as sleep } from 'node:timers/promises';
import { parseArgs } from 'node:util';
import { getHeapStatistics, setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { startPhone } from './phone';

const { values, positionals: steps } = parseArgs({
  allowPositionals: true,
  options: {
    bundle: { type: 'string', default: '' },
    base: { type: 'string', default: '' },
    as: { type: 'string' },
    all: { type: 'boolean' },
    /** Stays on after the steps. Each request to this port contains more of them, one a line. */
    port: { type: 'string' },
    /** Stops at the first fault. On each page, opens the keyboard for all text fields. */
    strict: { type: 'boolean' },
  },
});

/** Whether a log entry is a fault, even if the application goes on. */
const isFault = (kind: string, text: string) =>
  /^(uncaught|argument|failed)$/.test(kind) || /is not a function|is not available on android/.test(text);
const HIDDEN_KINDS = /^(debug|log|info|absent|unanswered|http)$/;
/** In strict mode many phones run at once, which makes the machine slow. */
const TIMEOUT_MS = values.strict ? 120_000 : 15_000;

let print: (line: string) => void = console.log;
let faults = 0;
function log(kind: string, text: string) {
  const isBad = isFault(kind, text);
  if (isBad) faults++;
  if (isBad || values.all || !HIDDEN_KINDS.test(kind))
    print(`${isBad ? '✗' : ' '} [${kind}] ${text.slice(0, 1500)}`);
}

const phone = await startPhone({ bundle: values.bundle, base: values.base, log });

async function until<T>(look: () => T, patience = TIMEOUT_MS): Promise<T> {
  const end = Date.now() + patience;
  while (Date.now() < end) {
    const found = look();
    if (found) return found;
    await sleep(50);
  }
  throw new Error(`is not there; on the screen: ${phone.texts().join(' | ').slice(0, 1000)}`);
}

async function fill(placeholder: string, text: string) {
  // Retries, because the screen may be rendered again meanwhile.
  await until(() => phone.findField(placeholder));
  for (let tries = 0; tries < 10; tries++) {
    const field = phone.findField(placeholder);
    if (field?.props.text === text) return;
    if (field) await phone.type(field, text);
    await sleep(100);
  }
}

/** Whether the step is a path, such as /store. Text between two slashes is a pattern for something to press. */
const isPath = (step: string) => /^\/$|^\/[^^]\S*[^/]$/.test(step);

/** Takes one step. `npm run phone -- --help` lists their forms. */
async function take(step: string): Promise<void> {
  const [, field, text] = /^([^=]+)=([\s\S]*)$/.exec(step) ?? [];
  if (step === 'back') await phone.pressBack();
  else if (step === 'away') phone.emit('appStateDidChange', { app_state: 'background' });
  else if (step === 'return') phone.emit('appStateDidChange', { app_state: 'active' });
  // Waits until the screens have loaded, so that later changes don't come from the steps before.
  else if (step === 'rest') await phone.settled();
  else if (step === 'keyboard') await until(() => phone.findField('/./'));
  else if (/^~\d+$/.test(step)) await sleep(Number(step.slice(1)));
  else if (isPath(step)) {
    const before = phone.texts().join();
    phone.openLink(step);
    // Some links lead to the screen that is already open.
    await until(() => phone.texts().join() !== before, 5000).catch(() => {});
  } else if (step.startsWith('?')) await until(() => phone.find(step.slice(1)));
  else if (field) await fill(field, text!);
  else if (step.includes(' && '))
    await phone.pressAtOnce(
      await Promise.all(step.split(' && ').map((name) => until(() => phone.find(name, true)))),
    );
  else {
    const look = () => phone.find(step, true);
    // What has just appeared ignores touches for a moment: nobody reacts so fast.
    if (!look()) await until(look).then(() => sleep(900));
    await phone.press(await until(look));
  }
}

setFlagsFromString('--expose-gc');
const collectGarbage = runInNewContext('gc') as () => void;
let cpuBefore = process.cpuUsage();
const measureCost = () => {
  const { user, system } = process.cpuUsage(cpuBefore);
  collectGarbage();
  cpuBefore = process.cpuUsage();
  return `${Math.round((user + system) / 1000)} ms, ${Math.round(getHeapStatistics().used_heap_size / 2 ** 20)} MB`;
};

/** Prints the screen after each step. */
async function play(steps: string[]): Promise<void> {
  for (const step of steps) {
    if (step !== 'start')
      await take(step).catch((error: Error) => log('failed', `"${step}" ${error.message}`));
    await until(() => phone.texts().length > 0).catch(() => log('failed', `an empty screen after "${step}"`));
    const isAtRest = await phone.settled();
    if (step === 'rest' && !isAtRest) log('failed', 'the screen never stops changing');
    if (step === 'keyboard' || (values.strict && isPath(step)))
      for (const field of await phone.hiddenFields()) log('failed', `the keyboard hides ${field}`);
    const texts = phone.texts();
    print(`> ${step} (${measureCost()})\n  ${texts.join(' | ').slice(0, 2500)}`);
    if (faults > 0 && values.strict) break;
  }
}

const signIn = values.as
  ? [`/^Email or phone/=${values.as}`, '/^Enter your password/=tavrio-demo', 'Log In', '?Explore']
  : [];
try {
  await play(['start', ...signIn, ...steps]);
} finally {
  if (!values.port) {
    phone.stop();
    process.exit(faults > 0 ? 1 : 0);
  }
}
createServer(async (request, response) => {
  print = (line) => response.write(`${line}\n`);
  await play((await bodyOf(request)).split('\n').filter(Boolean));
  print = console.log;
  response.end();
}).listen(Number(values.port));
