import { canPlayEffects, EffectStage, MAX_SILENCE_MS, type StagePlay } from './effect-stage';

const play = (src: string): Omit<StagePlay, 'id'> => ({
  format: 'vap',
  src,
  loop: false,
  muted: false,
  opaque: false,
  clearsAfterStop: false,
  place: { left: 0, top: 0, width: 360, height: 640 },
});

let stage: EffectStage;
let heard: string[];
const listener = (name: string) => ({
  onStart: () => void heard.push(`${name} started`),
  onComplete: () => void heard.push(`${name} completed`),
  onError: (message: string) => void heard.push(`${name}: ${message}`),
});
const idOf = (src: string) => stage.getState().plays.find((one) => one.src === src)?.id ?? 'none';

beforeEach(() => {
  jest.useFakeTimers();
  stage = new EffectStage();
  heard = [];
});
afterEach(() => jest.useRealTimers());

test('plays what was requested before the page had loaded, and reports nothing of a play that was ended', () => {
  const dragon = stage.start(play('dragon'), listener('dragon'));
  // The page would miss it before it has loaded.
  expect(stage.getState().plays).toEqual([]);
  stage.hear({ type: 'awake' });
  const id = idOf('dragon');
  stage.hear({ type: 'started', id });
  dragon.end();
  stage.start(play('lion'), listener('lion'));
  stage.hear({ type: 'completed', id });
  stage.hear({ type: 'failed', id: idOf('lion'), message: 'broken' });
  expect(heard).toEqual(['dragon started', 'lion: broken']);
  expect(stage.getState().plays.map(({ src }) => src)).toEqual(['lion']);
});

test('gives up a page that does not respond, until it responds again', () => {
  stage.hear({ type: 'awake' });
  stage.start(play('dragon'), listener('dragon'));
  jest.advanceTimersByTime(MAX_SILENCE_MS - 1);
  // The page is working: a large file takes time.
  expect(stage.hearRequest('dragon')).toBe(true);
  jest.advanceTimersByTime(MAX_SILENCE_MS - 1);
  expect(stage.getState().isSilent).toBe(false);
  jest.advanceTimersByTime(1);
  expect([stage.getState().isSilent, canPlayEffects()]).toEqual([true, false]);
  // Other views have replaced the effect.
  expect(stage.getState().plays).toEqual([]);

  const { call } = stage.getState();
  stage.call();
  expect(stage.getState().call).toBe(call + 1);
  stage.hear({ type: 'awake' });
  expect([stage.getState().isSilent, canPlayEffects()]).toEqual([false, true]);
});

test('does not give up a page that sends nothing while it plays a long effect', () => {
  stage.hear({ type: 'awake' });
  stage.start(play('dragon'), listener('dragon'));
  stage.hear({ type: 'started', id: idOf('dragon') });
  jest.advanceTimersByTime(60_000);
  expect(stage.getState().isSilent).toBe(false);
});

test('refuses a file that no effect uses', () => {
  stage.hear({ type: 'awake' });
  stage.start(play('dragon'), listener('dragon'));
  expect(stage.hearRequest('file:///data/shared_prefs/secrets.xml')).toBe(false);
});
