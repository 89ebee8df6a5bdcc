import { AppState } from 'react-native';
import { askInTurn } from './ask-in-turn';

beforeEach(() => jest.useFakeTimers());

test('asks for the next permission only after the answer to the last one, even a lost one', async () => {
  const asked: string[] = [];
  const ask = (name: string, answer: Promise<string>) =>
    askInTurn(() => {
      asked.push(name);
      return answer;
    });
  let allow = (_answer: string) => {};
  const microphone = ask('microphone', new Promise((resolve) => (allow = resolve)));
  const bluetooth = ask('bluetooth', new Promise(() => {}));
  const notices = ask('notices', Promise.resolve('granted'));
  const lost = expect(bluetooth).rejects.toThrow('did not answer');

  AppState.currentState = 'background';
  await jest.advanceTimersByTimeAsync(60_000);
  expect(asked).toEqual(['microphone']);
  allow('granted');
  expect(await microphone).toBe('granted');
  await jest.advanceTimersByTimeAsync(60_000);
  expect(asked).toEqual(['microphone', 'bluetooth']);

  AppState.currentState = 'active';
  await jest.advanceTimersByTimeAsync(6_000);
  await lost;
  expect(await notices).toBe('granted');
});
