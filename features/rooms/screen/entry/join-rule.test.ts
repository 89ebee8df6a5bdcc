/*
 * Checks nextJoinStep as a table. Each row names a rule, gives the fields that differ from a
 * common starting situation, and states the step expected. The function works from its argument
 * alone, so no store or rendering is needed.
 */
import { type JoinSituation, type JoinStep, nextJoinStep } from './join-rule';

/**
 * Unchanged, this gives 'enter': the snapshot is there, no room is active and nothing keeps the
 * user out.
 */
const arriving: JoinSituation = {
  roomId: 'a',
  hasSnapshot: true,
  activeRoomId: null,
  isRoomHeld: false,
  isFocused: true,
  hasHadTurn: false,
  wasPutOut: false,
  exitedRoomId: null,
  isExiting: false,
};

// Some rows also fix the order of the checks: with isExiting and the room still active, 'stay-out'
// must win over 'hold'.
test.each<[string, Partial<JoinSituation>, JoinStep]>([
  ['enters if no room is active', {}, 'enter'],
  ['enters even if another screen covers the room', { isFocused: false }, 'enter'],
  ['waits for the response of the server, even if a list contained the room', { hasSnapshot: false }, 'wait'],
  ['leaves the active room first', { activeRoomId: 'b' }, 'switch'],
  [
    'does not leave the active room a second time, because the user has chosen it since',
    { activeRoomId: 'b', hasHadTurn: true },
    'wait',
  ],
  [
    'does not leave the active room while another screen covers this one',
    { activeRoomId: 'b', isFocused: false },
    'wait',
  ],
  ['does not enter after the user was removed', { wasPutOut: true }, 'stay-out'],
  ['does not enter again after the user has left', { exitedRoomId: 'a' }, 'stay-out'],
  ['does not enter again while the user is leaving', { isExiting: true, activeRoomId: 'a' }, 'stay-out'],
  ['enters if the user has left another room', { exitedRoomId: 'b' }, 'enter'],
  [
    'does not enter again behind another screen',
    { exitedRoomId: 'b', hasHadTurn: true, isFocused: false },
    'wait',
  ],
  ['stores the snapshot of the active room', { activeRoomId: 'a' }, 'hold'],
  ['does nothing once the snapshot is stored', { activeRoomId: 'a', isRoomHeld: true }, 'done'],
])('%s', (_, changed, step) => {
  expect(nextJoinStep({ ...arriving, ...changed })).toBe(step);
});
