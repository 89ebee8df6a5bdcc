// `tsx sandbox/main.ts`: the local backend, with the web client when it is built.

import { keepSessions, resumeSessions } from './restart';
import { DEMO_ACCOUNTS } from './scenarios/demo';
import { createSandbox } from './server';
import { DEMO_PASSWORD } from './world/passwords';

async function main() {
  const port = Number(process.env.PORT ?? 8787);
  const sandbox = await createSandbox({ port, host: process.env.HOST }).catch(
    (error: NodeJS.ErrnoException) => {
      if (error.code !== 'EADDRINUSE') throw error;
      console.error(`Port ${port} is taken. Choose another one: PORT=${port + 1} npm start`);
      process.exit(1);
    },
  );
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
