import type { MediaClient } from '../media/types';
import { ReconnectLadder } from './reconnect-ladder';
import { NO_INPUTS, VoiceCore } from './voice-core';

const IN_ROOM = { ...NO_INPUTS, roomId: 'r1', enabled: true };

function makeLadder(inputs = IN_ROOM) {
  const core = new VoiceCore({} as MediaClient);
  core.inputs = inputs;
  const connect = jest.fn(async () => ({ ok: true }));
  return { core, connect, ladder: new ReconnectLadder(core, connect) };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('reconnects after a lost connection', async () => {
  const { core, connect, ladder } = makeLadder();
  ladder.schedule();
  expect(core.output.reconnecting).toBe(true);
  await jest.advanceTimersByTimeAsync(5_000);
  expect(connect).toHaveBeenCalledTimes(1);
});

test.each([
  ['was ended by the user', IN_ROOM, true],
  ['belongs to no room', { ...IN_ROOM, roomId: '' }, false],
  ['was switched off', { ...IN_ROOM, enabled: false }, false],
])(
  'does not reconnect when the connection %s, before or during the wait',
  async (_, inputs, isIntentional) => {
    const ended = makeLadder(inputs);
    ended.ladder.isIntentional = isIntentional;
    ended.ladder.schedule();
    expect(ended.core.output.reconnecting).toBe(false);

    const waiting = makeLadder();
    waiting.ladder.schedule();
    waiting.core.inputs = inputs;
    waiting.ladder.isIntentional = isIntentional;
    await jest.advanceTimersByTimeAsync(60_000);
    expect(ended.connect).not.toHaveBeenCalled();
    expect(waiting.connect).not.toHaveBeenCalled();
    expect(waiting.core.output.reconnecting).toBe(false);
  },
);
