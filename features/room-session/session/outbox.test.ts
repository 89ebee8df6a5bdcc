/*
 * Checks what the outbox keeps while messages can't be sent, and what it sends later. Messages are
 * added under a visit, then flushed for the current visit and room through a callback that reports
 * whether sending worked. A failed flush keeps them, and a successful one empties the outbox.
 */
import { Outbox } from './outbox';

const LEAVE_A = { type: 'LEAVE_ROOM', roomId: 'A' };

function sentIn(visit: string, roomId: string, outbox: Outbox): object[] {
  const sent: object[] = [];
  // `push` returns the new length, so the callback reports success for each message.
  outbox.flush(visit, roomId, (message) => sent.push(message as object) > 0);
  return sent;
}

test('sends waiting messages once and in order, but only the latest of each state', () => {
  const outbox = new Outbox();
  const mic = (isMuted: boolean) => ({ type: 'MIC_STATE', isMuted });
  for (const message of [mic(false), { type: 'EMOJI_REACTION' }, mic(true), { type: 'CHAT_MESSAGE' }])
    outbox.add(message, 'visit 1');
  outbox.flush('visit 1', 'A', () => false);
  expect(sentIn('visit 1', 'A', outbox)).toEqual([{ type: 'EMOJI_REACTION' }, mic(true)]);
  expect(sentIn('visit 1', 'A', outbox)).toEqual([]);
});

test('keeps the first 50 waiting messages', () => {
  const outbox = new Outbox();
  // The 51st message finds the outbox full and is dropped, while the older ones stay.
  for (let number = 1; number <= 51; number += 1) outbox.add({ type: 'LUCKY_EMOJI', number }, 'visit 1');
  const sent = sentIn('visit 1', 'A', outbox);
  expect([sent.length, sent[0], sent[49]]).toMatchObject([50, { number: 1 }, { number: 50 }]);
});

test.each([
  ['but still leaves the old room if the user is in another one now', 'B', [LEAVE_A]],
  ['even the one that leaves the room, if the user has entered it again', 'A', []],
])('drops messages of an earlier visit, %s', (_name, roomId, expected) => {
  const outbox = new Outbox();
  outbox.add({ type: 'EMOJI_REACTION' }, 'visit 1');
  outbox.add(LEAVE_A, 'visit 1');
  expect(sentIn('visit 2', roomId, outbox)).toEqual(expected);
});
