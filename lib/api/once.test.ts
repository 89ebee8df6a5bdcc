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

const missed = (request: Promise<unknown>) => request.catch((error) => error);

describe.each<[string, (path: string, body?: unknown) => Promise<unknown>]>([
  ['post', post],
  ['apiFetch', (path, body) => apiFetch(path, { method: 'POST', body })],
])('whatever is sent by %s', (_, send) => {
  test('is the same until it was answered, and meant anew after that', async () => {
    const { state, keys } = server();
    const error = await missed(send('/a', { text: 'Hi' }));
    expect(failureText(error, 'It failed')).toMatch(/^We couldn't find out/);
    await missed(send('/a', { text: 'Ho' }));
    state.isLossy = false;
    for (const text of ['Hi', 'Ho', 'Hi']) await send('/a', { text });
    const [hi, ho, ...again] = keys();
    expect(again.slice(0, 2)).toEqual([hi, ho]);
    expect(new Set(keys()).size).toBe(3);
  });

  test('is meant anew once something else was done', async () => {
    const { state, keys } = server();
    await missed(send('/a'));
    state.isLossy = false;
    // What nobody pressed for says nothing about that.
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
  'what is sent by %s sets a state: each press is meant, and what it has done already is no failure',
  async (_, send, status, code) => {
    const { state, keys } = server();
    const refuse = (refusal: Reply) => {
      state.refusal = refusal;
      return missed(send('/a')).then((error) => failureText(error));
    };
    await missed(send('/a'));
    await missed(send('/a'));
    expect(new Set(keys()).size).toBe(2);
    expect(await refuse({ status, body: { code, message: 'It is so.' } })).toMatch(/first try/);
    expect(await refuse({ status, body: { code, message: 'It is so.' } })).toBe('It is so.');
    state.refusal = undefined;
    await missed(send('/a'));
    expect(await refuse({ status: 409, body: { code: 'FROZEN', message: 'Not you.' } })).toBe('Not you.');
  },
);

test('a move is another one each time, and the next user of the phone means their own', async () => {
  const { keys } = server();
  const userId = jest.spyOn(session, 'userId').mockReturnValue('asha');
  await missed(postAnew('/a'));
  await missed(postAnew('/a'));
  await missed(post('/b'));
  userId.mockReturnValue('ravi');
  await missed(post('/b'));
  expect(new Set(keys()).size).toBe(4);
});

test('two files are two questions, however long they are', async () => {
  const { keys } = server();
  const files = ['A', 'B'].map((letter) => `${letter.repeat(10_000)}${'C'.repeat(50_000)}`);
  for (const file of [...files, files[0]]) await missed(post('/a', { file }));
  const [first, second, again] = keys();
  expect([second === first, again === first]).toEqual([false, true]);
});
