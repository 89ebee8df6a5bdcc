/*
 * Tests how a deed behaves from press to reload: which presses are sent, which idempotency key
 * they carry, what the user is told and how long the button stays busy. `button` renders the hook
 * beside the query it changes, against a fake backend, and hands out functions that press, close
 * and inspect it. The last test calls `perform` directly.
 */
import { QueryClientProvider, useQuery } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import { post } from '@/lib/api/methods';
import { perform } from '@/lib/api/perform';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { useDeed } from './use-deed';

const LOST: Reply = { status: 502, body: '<html>' };
const REFUSED: Reply = { status: 403, body: { message: 'Not you' } };

/** A button that changes a list. The backend gives these responses, one after another. */
async function button(...answers: Reply[]) {
  // The client is shared by the tests, so a list cached by an earlier one would keep `load` from
  // being needed.
  queryClient.clear();
  // Once the given answers are used up, further requests succeed with an empty body.
  const { calls } = fakeBackend({ 'POST /ban': () => answers.shift() ?? { body: {} } });
  const load = jest.fn().mockResolvedValue('before');
  const undo = jest.fn();
  const { result, unmount } = await renderHook(
    () => ({
      list: useQuery({ queryKey: ['list'], queryFn: load, retry: false }),
      ban: useDeed(() => post('/ban'), {
        changes: [['list']],
        failure: ['Ban Failed'],
        optimisticUpdate: () => undo,
      }),
    }),
    { wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider> },
  );
  await waitFor(() => expect(result.current.list.data).toBe('before'));
  return {
    load,
    undo,
    close: unmount,
    // Read through `result.current` at the time of the call, because each render replaces the
    // hook's result.
    isBusy: () => result.current.ban.busy,
    press: () => act(async () => void (await result.current.ban.run())),
    pressTwice: () =>
      act(async () => {
        // Neither run is awaited, so the second press comes while the first is still under way.
        void result.current.ban.run();
        void result.current.ban.run();
      }),
    keys: () => calls.map(({ headers }) => headers['x-idempotency-key']),
  };
}

test.each<[string, Reply, string, number]>([
  ['with a lost response is not reported as failed', LOST, 'No answer yet', 0],
  ['that is refused is undone on the screen', REFUSED, 'Ban Failed', 1],
])('a deed %s, and its button is busy until the list has reloaded', async (_, answer, title, undone) => {
  const { load, undo, isBusy, pressTwice, keys } = await button(answer);
  const reload = later<string>();
  // Set only after `button` has seen the first load finish, so it is the reload that hangs until
  // `give`.
  load.mockReturnValueOnce(reload.promise);
  await pressTwice();
  // One key means one request: the second press was dropped.
  expect(keys()).toHaveLength(1);
  expect(useDialogStore.getState().currentDialog?.title).toBe(title);
  expect(undo).toHaveBeenCalledTimes(undone);
  expect(isBusy()).toBe(true);
  await act(async () => reload.give('after'));
  expect(isBusy()).toBe(false);
});

test('repeats a lost request with the same key until its form is closed', async () => {
  const first = await button(LOST, LOST);
  await first.press();
  await first.press();
  // Unmounting runs the cleanup in `useDeed` that forgets the lost requests, so the next form gets
  // a new key.
  await first.close();
  const second = await button(LOST);
  await second.press();
  const [key, again] = first.keys();
  expect([again === key, second.keys()[0] === key]).toEqual([true, false]);
});

test('runs the rows of a list side by side, and does not stay busy when the reload never ends', async () => {
  jest.useFakeTimers();
  const forget = jest.fn(async (_device: string) => {});
  const load = jest.fn(() => new Promise(() => {}));
  const { result } = await renderHook(() => {
    useQuery({ queryKey: ['devices'], queryFn: load }, queryClient);
    return useDeed(forget, { each: (device) => device, changes: [['devices']], failure: ['Not forgotten'] });
  });
  await act(async () => {
    for (const device of ['phone', 'phone', 'tablet']) void result.current.run(device);
  });
  // The second 'phone' is dropped because its row is running, while 'tablet' has a row of its own.
  expect(forget.mock.calls).toEqual([['phone'], ['tablet']]);
  expect(['phone', 'tablet', 'watch'].map(result.current.isBusy)).toEqual([true, true, false]);
  // The reload is still pending here, so `busy` has to end by a time limit.
  await act(() => jest.advanceTimersByTimeAsync(5_000));
  expect(result.current.busy).toBe(false);
});

test('a response without content can be read like one without fields', async () => {
  const onDone = jest.fn();
  await perform(async () => undefined, { changes: [], failure: ['Failed'], onDone });
  expect(onDone).toHaveBeenCalledWith({});
});
