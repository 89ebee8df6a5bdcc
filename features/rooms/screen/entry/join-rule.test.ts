import { type JoinSituation, type JoinStep, nextJoinStep } from './join-rule';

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

test.each<[string, Partial<JoinSituation>, JoinStep]>([
  ['enters when no room is active', {}, 'enter'],
  ['enters also while another screen lies over it', { isFocused: false }, 'enter'],
  ['waits for the server, whatever a list knew', { hasSnapshot: false }, 'wait'],
  ['leaves another room first', { activeRoomId: 'b' }, 'switch'],
  [
    'asks for that once, and does not pull back who went on to another room',
    { activeRoomId: 'b', hasHadTurn: true },
    'wait',
  ],
  ['takes nobody out of a room from behind another screen', { activeRoomId: 'b', isFocused: false }, 'wait'],
  ['does not bring back who was removed', { wasPutOut: true }, 'stay-out'],
  ['does not bring back who left', { exitedRoomId: 'a' }, 'stay-out'],
  ['does not bring back who is leaving', { isExiting: true, activeRoomId: 'a' }, 'stay-out'],
  ['lets in who left another room', { exitedRoomId: 'b' }, 'enter'],
  ['takes the state of the active room in', { activeRoomId: 'a' }, 'hold'],
  ['has nothing left to do then', { activeRoomId: 'a', isRoomHeld: true }, 'done'],
])('%s', (_, changed, step) => {
  expect(nextJoinStep({ ...arriving, ...changed })).toBe(step);
});
