// `tsx sandbox/main.ts`: the local backend, with the web client when it is built.

import { once } from 'node:events';
import { connect, isIP } from 'node:net';
import { networkAddresses } from './network';
import { keepSessions, resumeSessions } from './restart';
import { DEMO_ACCOUNTS } from './scenarios/demo';
import { createSandbox } from './server';
import { DEMO_PASSWORD } from './world/passwords';

/**
 * Whether something answers on this port. On macOS, two sandboxes could share one without an error if only one of them is open
 * to the network. Phones would then find the one, and this machine's browsers the other.
 */
async function isTaken(port: number): Promise<boolean> {
  const socket = connect(port, '127.0.0.1');
  try {
    await once(socket, 'connect', { signal: AbortSignal.timeout(1000) });
    return true;
  } catch {
    return false;
  } finally {
    socket.destroy();
  }
}

async function main() {
  const port = Number(process.env.PORT ?? 8787);
  // Some shells, and Anaconda, set HOST to the name of the computer or its processor.
  const host = isIP(process.env.HOST ?? '') ? process.env.HOST : undefined;
  const giveUp = () => {
    const command = `${host ? `HOST=${host} ` : ''}PORT=${port + 1} npm start`;
    console.error(`Port ${port} is taken. End what runs there, or choose another one: ${command}`);
    process.exit(1);
  };
  if (await isTaken(port)) giveUp();
  const sandbox = await createSandbox({ port, host }).catch((error: NodeJS.ErrnoException) => {
    if (error.code !== 'EADDRINUSE') throw error;
    return giveUp();
  });
  resumeSessions(sandbox.world(), port);

  const notes: Record<string, string> = { meera: 'administrator', kabir: 'not settled in yet' };
  const accounts = DEMO_ACCOUNTS.map((name) =>
    `    ${`${name}@example.com`.padEnd(20)}${notes[name] ?? ''}`.trimEnd(),
  );
  console.log(`
  Tavrio is running.

  Open      ${sandbox.url}
  and, as a second user,
            ${sandbox.url.replace('localhost', '127.0.0.1')}

  Sign in as
${accounts.join('\n')}
  with the password "${DEMO_PASSWORD}".

  Mailed codes: ${sandbox.url}/sandbox/mails
`);

  const forPhones = networkAddresses().filter((address) => [address, '0.0.0.0', '::'].includes(host ?? ''));
  if (forPhones.length > 0)
    console.log(`  For phones in the same network:
${forPhones.map((address) => `            http://${address}:${port}`).join('\n')}
  If the phone's browser opens that page, build the application with its address:
            EXPO_PUBLIC_API_BASE_URL=http://${forPhones[0]}:${port} npm run android
`);

  const stop = () => {
    keepSessions(sandbox.world(), port);
    void sandbox.close().finally(() => process.exit(0));
  };
  process.once('SIGINT', stop);
  process.once('SIGTERM', stop);
}

main().catch((error) => {
  console.error(error);
  process.exit(1);
});
