import { type Call, fakeBackend, type Reply } from '@/scripts/jest/backend';
import { session } from '../session';
import { apiFetch } from './client';
import { del, patch, post, postAnew, put, tell } from './methods';
import { failureText } from './server-error';

const LOST: Reply = { status: 502, body: '<html>' };
const DONE: Reply = { body: {} };

/** A server whose answers are lost while `isLossy`. */
function server() {
  const state: { isLossy: boolean; refusal?: Reply } = { isLossy: true };
  const answer = () => state.refusal ?? (state.isLossy ? LOST : DONE);
  const routes = Object.fromEntries(
    ['POST', 'PUT', 'PATCH', 'DELETE'].flatMap((method) =>
      ['/a', '/b'].map((path) => [`${method} ${path}`, answer]),
    ),
  );
  const { calls } = fakeBackend(routes);
  return { state, keys: () => calls.map(({ headers }: Call) => headers['x-idempotency-key']) };
}

const errorOf = (request: Promise<unknown>) => request.catch((error) => error);

describe.each<[string, (path: string, body?: unknown) => Promise<unknown>]>([
  ['post', post],
  ['apiFetch', (path, body) => apiFetch(path, { method: 'POST', body })],
])('a request sent with %s', (_, send) => {
  test('keeps its key until it is answered, and gets a new one after that', async () => {
    const { state, keys } = server();
    const error = await errorOf(send('/a', { text: 'Hi' }));
    expect(failureText(error, 'It failed')).toMatch(/^We couldn't find out/);
    await errorOf(send('/a', { text: 'Ho' }));
    state.isLossy = false;
    for (const text of ['Hi', 'Ho', 'Hi']) await send('/a', { text });
    const [hi, ho, ...again] = keys();
    expect(again.slice(0, 2)).toEqual([hi, ho]);
    expect(new Set(keys()).size).toBe(3);
  });

  test('gets a new key after another request has succeeded', async () => {
    const { state, keys } = server();
    await errorOf(send('/a'));
    state.isLossy = false;
    // A request that no press has caused doesn't count.
    await tell('/b');
    await send('/b');
    await send('/a');
    expect(new Set(keys()).size).toBe(4);
    expect(keys()[1]).toBeUndefined();
  });
});

test.each([
  ['put', put, 409, 'ALREADY_SET'],
  ['patch', patch, 409, 'ALREADY_SET'],
  ['del', del, 404, 'NOT_FOUND'],
  ['postAnew', postAnew, 409, 'ALREADY_SET'],
])(
  '%s sends a new key for every press, and a refusal that shows the first one succeeded is no failure',
  async (_, send, status, code) => {
    const { state, keys } = server();
    const refuse = (refusal: Reply) => {
      state.refusal = refusal;
      return errorOf(send('/a')).then((error) => failureText(error));
    };
    await errorOf(send('/a'));
    await errorOf(send('/a'));
    expect(new Set(keys()).size).toBe(2);
    expect(await refuse({ status, body: { code, message: 'It is so.' } })).toMatch(/first try/);
    expect(await refuse({ status, body: { code, message: 'It is so.' } })).toBe('It is so.');
    state.refusal = undefined;
    await errorOf(send('/a'));
    expect(await refuse({ status: 409, body: { code: 'FROZEN', message: 'Not you.' } })).toBe('Not you.');
  },
);

test('sends a new key for every press of `postAnew`, and for the next user of the phone', async () => {
  const { keys } = server();
  const userId = jest.spyOn(session, 'userId').mockReturnValue('asha');
  await errorOf(postAnew('/a'));
  await errorOf(postAnew('/a'));
  await errorOf(post('/b'));
  userId.mockReturnValue('ravi');
  await errorOf(post('/b'));
  expect(new Set(keys()).size).toBe(4);
});

test('keeps the key if a maintenance page with status 200 replaces the answer', async () => {
  const { state, keys } = server();
  state.refusal = { status: 200, body: '<html>' };
  await errorOf(post('/a'));
  await errorOf(post('/a'));
  expect(new Set(keys()).size).toBe(1);
});

test('tells long files apart that differ only at the beginning', async () => {
  const { keys } = server();
  const files = ['A', 'B'].map((letter) => `${letter.repeat(10_000)}${'C'.repeat(50_000)}`);
  for (const file of [...files, files[0]]) await errorOf(post('/a', { file }));
  const [first, second, again] = keys();
  expect([second === first, again === first]).toEqual([false, true]);
});
