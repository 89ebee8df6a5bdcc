import { readServerClock, serverNow } from './server-clock';
import { sleep } from './sleep';

test.each([
  ['two minutes ahead', 120_000],
  ['two minutes behind', -120_000],
  ['right', 0],
])('knows the time of the server if the clock of the phone is %s, even after it is set', async (_, ms) => {
  // The server sends whole seconds, so the accuracy depends on where in a second the test starts.
  jest.useFakeTimers({ now: Date.UTC(2026, 0, 6) });
  let ahead = ms;
  const trueNow = () => Date.now() - ahead;
  const error = () => Math.abs(serverNow() - trueNow());
  const ask = async (there: number, back: number) => {
    const answer = async () => {
      await sleep(there);
      const headers = new Headers({ date: new Date(trueNow()).toUTCString() });
      await sleep(back);
      return { status: 200, text: '', headers };
    };
    const read = readServerClock(answer(), true);
    await jest.advanceTimersByTimeAsync(there + back);
    await read;
  };

  await ask(300, 8_000);
  expect(error()).toBeLessThan(9_300);
  await ask(40, 60);
  expect(error()).toBeLessThan(1_100);
  for (let wait = 40; wait < 60; wait++) await ask(wait, 60);
  expect(error()).toBeLessThan(150);

  // A response from a cache, whose date is an hour old.
  const date = new Date(trueNow() - 3_600_000).toUTCString();
  const cached = { status: 200, text: '', headers: new Headers({ date, 'cache-control': 'max-age=86400' }) };
  await readServerClock(Promise.resolve(cached), true);
  expect(error()).toBeLessThan(150);

  // The user sets the phone's clock ten minutes ahead.
  jest.setSystemTime(Date.now() + 600_000);
  ahead += 600_000;
  await ask(40, 60);
  expect(error()).toBeLessThan(1_100);
  jest.useRealTimers();
});
