/*
 * Checks how events, snapshots and presses of the sound button turn one room state into the next.
 * A test usually starts from `inRoom`, which lays a snapshot over the initial state, sends events
 * through `applyEvents` or a further snapshot through `withSnapshot`, and compares the result. The
 * default snapshot has sequence number 40, seat version 10 and theme version 5, so 41 and 11 are
 * the next numbers, and higher ones leave a gap. The tests share the clock `now`, which is moved
 * forward and not set back. Where a result is compared with `toBe` or `===`, the same object must
 * come back, not an equal copy.
 */
import { roomEvent } from '@/scripts/lib/room-events';
import type { EventEnvelope } from '@/shared/wire/event';
import type { RoomSnapshot } from '@/shared/wire/room';
import { withSpeakerMuted } from './own-audio';
import { reduceRoomEvent } from './reduce';
import { emptySeat } from './seats';
import { takeSnapshot } from './snapshot';
import { initialRoomState, type Moment, type RoomState } from './state';

const ROOM = 'room-1';
/**
 * Tests must use times relative to this, since one of them advances it by three seconds. It starts
 * far enough from zero that a press at time 0 is long outside the 3000 ms of `ECHO_MS`.
 */
let now = 1_000_000;
/**
 * A function, so that each call reads the current `now`. `spokeHere` and `isOutOfSight` are left
 * out: the first arrival therefore leaves the microphone muted, and the room counts as visible.
 */
const moment = (): Moment => ({ now, myUserId: 'me', newId: () => 'new' });

/**
 * `more` is spread last, so a key that is given as undefined also replaces its default.
 * `seatVersion: undefined` makes a snapshot without a seat version.
 */
const snapshot = (more: Partial<RoomSnapshot> = {}): RoomSnapshot => ({
  _id: ROOM,
  roomName: 'Room',
  photoUrl: null,
  ownerId: 'asha',
  maxSeats: 5,
  seatsArray: Array.from({ length: 5 }, (_, i) => emptySeat(i)),
  theme: 'night',
  themeVersion: 5,
  currentSeq: 40,
  seatVersion: 10,
  ...more,
});
/**
 * The position in the list is the seat index. A taken seat reports an open microphone and an empty
 * one a muted microphone, so `seats('asha', 'me')` claims that the user's own microphone is on.
 */
const seats = (...userIds: (string | null)[]) =>
  userIds.map((userId, i) => ({ ...emptySeat(i), userId, micMuted: userId === null }));

const withSnapshot = (state: RoomState, more?: Partial<RoomSnapshot>): RoomState => ({
  ...state,
  ...takeSnapshot(state, snapshot(more), moment()),
});
const inRoom = (more?: Partial<RoomSnapshot>) =>
  withSnapshot({ ...initialRoomState(), activeRoomId: ROOM }, more);
/**
 * A pair of type and payload becomes an envelope without sequence number or version, so only
 * numbers inside the payload count. Tests that need numbers on the envelope pass a whole one.
 */
const applyEvents = (state: RoomState, ...events: (EventEnvelope | [string, object])[]) =>
  events.reduce((held, event) => {
    const [type, payload] = Array.isArray(event) ? event : [];
    const envelope = Array.isArray(event) ? { type: type!, payload: payload as never } : event;
    return reduceRoomEvent(held, envelope, moment());
  }, state);
const who = (state: RoomState) => state.room?.seatsArray.map(({ userId }) => userId);

// The state holds number 40 and 'ravi' on the only seat, so an applied kick empties it. After a
// gap the held number jumps from 40 to 45. In the last case the payload still names the right
// room: the `roomId` of the envelope is enough to reject the event.
test.each<[string, Partial<EventEnvelope>, number, boolean]>([
  ['ignores an event that the snapshot includes', { seq: 40 }, 40, false],
  ['applies the next event', { seq: 41 }, 41, true],
  ['applies the next event if it is numbered by version', { version: 41 }, 41, true],
  ['applies an event after a gap', { seq: 45 }, 45, true],
  ['ignores an event of another room', { seq: 41, roomId: 'room-2' }, 40, false],
])('%s', (_name, envelope, lastSeenSeq, isApplied) => {
  const payload = { userId: 'ravi', roomId: ROOM };
  const state = applyEvents(inRoom({ seatsArray: seats('ravi') }), {
    type: 'SEAT_KICK',
    payload,
    ...envelope,
  });
  expect(state.lastSeenSeq).toBe(lastSeenSeq);
  expect(who(state)).toEqual([isApplied ? null : 'ravi']);
});

// If the chat line with version 44 were counted, 41 to 43 would look as if they had arrived.
// Version 41 follows directly on 40 and leaves no gap to hide.
test('does not count a chat line after a gap, so that the gap is still noticed', () => {
  expect(applyEvents(inRoom(), { type: 'CHAT_MESSAGE', version: 44 }).lastSeenSeq).toBe(40);
  expect(applyEvents(inRoom(), { type: 'CHAT_MESSAGE', version: 41 }).lastSeenSeq).toBe(41);
});

test('accepts a new number of people from a server that has restarted its count', () => {
  const occupantsChanged = (version: number, occupantCount: number): EventEnvelope => ({
    type: 'ROOM_OCCUPANTS_CHANGED',
    version,
    payload: { occupantCount },
  });
  const before = applyEvents(inRoom(), occupantsChanged(41, 5));
  expect(applyEvents(before, occupantsChanged(39, 4)).roomOccupantCount).toBe(5);
  // The snapshot lowers the held number from 41 to 1. If 41 were kept, the event with version 2
  // would pass for an old one, and the count would stay at 5.
  const restarted = withSnapshot(before, { currentSeq: 1 });
  expect(applyEvents(restarted, occupantsChanged(2, 4)).roomOccupantCount).toBe(4);
});

describe('seats', () => {
  const held = () => inRoom({ seatsArray: seats('asha', 'ravi', null, null) });

  test('a delta of the next version moves a user off the old seat', () => {
    // The delta names only seat 3. Clearing seat 1 is left to the reducer, or 'ravi' would sit on
    // both.
    const state = applyEvents(held(), [
      'SEAT_DELTA',
      { seatIndex: 3, userId: 'ravi', version: 11, micMuted: false },
    ]);
    expect([who(state), state.seatVersion]).toEqual([['asha', null, null, 'ravi'], 11]);
  });

  test('a delta after a gap applies at once, and again to an older snapshot', () => {
    // Version 14 doesn't follow on 10. The user appears at once, but the held version stays at 10,
    // so 11 to 13 still count as missing.
    const ahead = applyEvents(held(), ['SEAT_DELTA', { seatIndex: 2, userId: 'meera', version: 14 }]);
    expect([who(ahead), ahead.seatVersion]).toEqual([['asha', 'ravi', 'meera', null], 10]);

    // Version 12 is older than the delta with version 14, so the delta is applied again on top:
    // 'meera' stays, 'ravi' goes with the snapshot, and the version becomes 14.
    const older = withSnapshot(ahead, {
      seatVersion: 12,
      seatsArray: seats('asha', null, null, null),
      currentSeq: 41,
    });
    expect([who(older), older.seatVersion]).toEqual([['asha', null, 'meera', null], 14]);
    // Version 15 is beyond 14, so the snapshot already reflects the delta. Applying it again would
    // bring back a user who has left.
    const newer = withSnapshot(ahead, {
      seatVersion: 15,
      seatsArray: seats('asha', null, null, null),
      currentSeq: 41,
    });
    expect([who(newer), newer.seatVersion]).toEqual([['asha', null, null, null], 15]);

    // Strangers must not appear on the seats of the next room.
    const elsewhere = withSnapshot(ahead, {
      _id: 'room-2',
      seatVersion: 3,
      seatsArray: seats(null, null, null),
    });
    expect(who(elsewhere)).toEqual([null, null, null]);
  });

  test('a delta that arrives while an older snapshot is loading is applied to that one, too', () => {
    const sitsDown: [string, object] = ['SEAT_DELTA', { seatIndex: 2, userId: 'meera', version: 11 }];
    // Version 11 follows directly on 10, so there is no gap here. The delta must be kept all the
    // same, because the snapshot that arrives next still has version 10 and would remove 'meera'.
    const loading = applyEvents({ ...held(), isResyncing: true }, sitsDown);
    const loaded = withSnapshot(loading, { seatsArray: seats('asha', 'ravi', null, null) });
    expect([who(loaded), loaded.seatVersion]).toEqual([['asha', 'ravi', 'meera', null], 11]);
  });

  test('are those of the snapshot if the server gives them no version', () => {
    const sitsDown = (version: number, seatIndex: number, userId: string): EventEnvelope => ({
      type: 'SEAT_DELTA',
      version,
      payload: { seatIndex, userId },
    });
    const empty = { seatVersion: undefined, seatsArray: seats(null, null) };
    // The numbers 41 and 43 stand on the envelopes, not in the payloads. They must not lead to the
    // deltas being applied again over the later snapshot, or both users would reappear.
    const full = applyEvents(inRoom(empty), sitsDown(41, 0, 'meera'), sitsDown(43, 1, 'ravi'));
    expect(who(full)).toEqual(['meera', 'ravi']);
    // Both have left while the phone was offline.
    expect(who(withSnapshot(full, { ...empty, currentSeq: 60 }))).toEqual([null, null]);
  });

  test('still follow SEAT_UPDATED after a new layout without a version', () => {
    // The 41 on the envelope of the layout must not become the seat version. With a known seat
    // version, `SEAT_UPDATED` would be ignored and seat 1 would stay empty.
    const state = applyEvents(
      inRoom({ seatVersion: undefined }),
      { type: 'SEAT_LAYOUT_CONFIG', version: 41, payload: { maxSeats: 2, seats: seats(null, null) } },
      { type: 'SEAT_UPDATED', version: 42, payload: { seatIndex: 1, userId: 'ravi' } },
    );
    expect(who(state)).toEqual([null, 'ravi']);
  });

  test('ignore SEAT_MOVED and SEAT_UPDATED once a version is known', () => {
    const moves: [string, object][] = [
      ['SEAT_MOVED', { userId: 'ravi', fromSeat: 1, toSeat: 3 }],
      ['SEAT_UPDATED', { seatIndex: 3, userId: 'ravi' }],
    ];
    for (const move of moves) {
      expect(who(applyEvents(held(), move))).toEqual(['asha', 'ravi', null, null]);
      // A seat version of 0 counts as unknown. The same two events that change nothing at version
      // 10 now move 'ravi' from seat 1 to seat 3.
      const unversioned = { ...held(), seatVersion: 0 };
      expect(who(applyEvents(unversioned, move))).toEqual(['asha', null, null, 'ravi']);
    }
  });

  test.each<[string, object]>([
    ['SEAT_MOVED', { userId: 'me', fromSeat: 2, toSeat: 3, micMuted: false }],
    ['SEAT_UPDATED', { userId: 'me', seatIndex: 3, micMuted: false }],
  ])(
    'until a version is known, %s puts the user on a seat, but does not unmute a user who had one',
    (...move) => {
      const activeSeatTransition = { targetSeatIndex: 3, startedAt: now };
      const unversioned = { ...held(), seatVersion: 0, activeSeatTransition };
      const own = { isSeated: true, seatIndex: 3, activeSeatTransition: null };
      // The raised hand makes the seat an expected one. With `micMuted: false` reported and the
      // sound on, `ownMicAfter` then returns false, so the microphone opens. Reaching seat 3, the
      // target, also ends the transition.
      const asked = applyEvents(unversioned, ['RAISE_HAND_REQUEST', { userId: 'me' }]);
      expect(applyEvents(asked, move)).toMatchObject({
        ...own,
        isMicMuted: false,
        mutedUsers: { me: false },
      });
      // This user already has a seat, so `ownMicAfter` keeps the held `isMicMuted: true`, although
      // the event reports an open microphone. Changing seats is no way to be unmuted.
      const muted = { ...unversioned, isSeated: true, seatIndex: 2, isMicMuted: true };
      expect(applyEvents(muted, move)).toMatchObject({ ...own, isMicMuted: true, mutedUsers: { me: true } });
    },
  );

  // The events name 'anon_7' where the room knows 'me'. Taking that for a change of user would
  // look like the loss of the user's own seat, which mutes the microphone and clears `seatIndex`.
  test.each<[string, object]>([
    ['SEAT_DELTA', { seatIndex: 2, userId: 'anon_7', isMuted: true, version: 11 }],
    ['SEAT_UPDATED', { seatIndex: 2, userId: 'anon_7', isMuted: true }],
    ['SEAT_LAYOUT_CONFIG', { maxSeats: 4, seats: seats('asha', 'ravi', 'anon_7', null) }],
  ])('%s leaves an anonymous user on the seat, whose id is another one in the room', (...event) => {
    // `SEAT_UPDATED` is ignored once a seat version is known. With version 10 its case would pass
    // without testing anything.
    const seatVersion = event[0] === 'SEAT_UPDATED' ? 0 : 10;
    const state = inRoom({ seatsArray: seats('asha', 'ravi', 'me', null), seatVersion });
    // The first snapshot leaves the microphone muted, so it is opened by hand here. Otherwise the
    // test couldn't tell whether an event closes it.
    const speaking = { ...state, isMicMuted: false };
    const after = applyEvents(speaking, event);
    expect([who(after), after.seatIndex, after.isMicMuted]).toEqual([who(state), 2, false]);
  });

  test('a seat just taken survives outdated messages for three seconds, in its own room only', () => {
    const state: RoomState = {
      ...held(),
      isSeated: true,
      seatIndex: 2,
      isMicMuted: false,
      activeSeatTransition: { targetSeatIndex: 2, startedAt: now },
    };
    // Two seconds after `startedAt`, a snapshot without the user and a delta that empties seat 2
    // both count as outdated. A delta that confirms the user ends the transition at once.
    now += 2000;
    const stale = withSnapshot(state, { seatsArray: seats('asha', 'ravi', null, null) });
    expect(stale).toMatchObject({ isSeated: true, seatIndex: 2, isMicMuted: false });
    const emptied: [string, object] = ['SEAT_DELTA', { seatIndex: 2, userId: null, version: 11 }];
    expect(applyEvents(state, emptied)).toMatchObject({ isSeated: true, seatIndex: 2, isMicMuted: false });
    const confirmed: [string, object] = ['SEAT_DELTA', { seatIndex: 2, userId: 'me', version: 11 }];
    expect(applyEvents(state, confirmed).activeSeatTransition).toBeNull();
    // The protection belongs to the room in which the seat was taken. In 'room-2' the user has no
    // seat, even within the three seconds.
    const elsewhere = withSnapshot(state, { _id: 'room-2', seatsArray: seats('asha', null, null) });
    expect(elsewhere).toMatchObject({ isSeated: false, seatIndex: null, isMicMuted: true });
    // Exactly 3000 ms have now passed, and that is already too late: the same snapshot and the
    // same delta take the seat away and mute the microphone.
    now += 1000;
    const late = withSnapshot(state, { seatsArray: seats('asha', 'ravi', null, null) });
    expect(late).toMatchObject({ isSeated: false, seatIndex: null, isMicMuted: true });
    expect(applyEvents(state, emptied)).toMatchObject({ isSeated: false, seatIndex: null, isMicMuted: true });
  });
});

describe("the user's own microphone", () => {
  // The snapshot puts 'me' on seat 1, which makes the user seated. The microphone and the entry in
  // `mutedUsers` are set together because `ownMic` writes both, and they must not disagree.
  const seated = (isMicMuted: boolean): RoomState => ({
    ...inRoom({ seatsArray: seats('asha', 'me') }),
    isMicMuted,
    mutedUsers: { me: isMicMuted },
  });

  // Each event reports an open microphone, including the layout, in which `seats` sets `micMuted:
  // false` on taken seats. The user has muted it, and both the own state and the entry in the list
  // must stay that way.
  test.each<[string, [string, object]]>([
    ['a late echo', ['MIC_STATE', { userId: 'me', isMuted: false, seq: 3 }]],
    ['a change of the seat', ['SEAT_DELTA', { seatIndex: 1, userId: 'me', micMuted: false, version: 11 }]],
    ['a new layout', ['SEAT_LAYOUT_CONFIG', { seats: seats('asha', 'me'), maxSeats: 2, version: 12 }]],
    ['the sound switched on elsewhere', ['SPEAKER_STATE', { userId: 'me', isMuted: false, micMuted: false }]],
  ])('is not opened by %s', (_name, event) => {
    const state = applyEvents(seated(true), event);
    expect([state.isMicMuted, state.mutedUsers.me]).toEqual([true, true]);
  });

  // `before` holds the events that precede the seat. In the last case the raised hand is used up
  // by seat 2. When seat 1 follows, `hasRaisedHand` is false, so `ownMicAfter` returns true
  // although the server reports an open microphone.
  test.each<[title: string, before: [string, object][], micMuted: boolean, isMicMuted: boolean]>([
    ['opens on a seat that the user has requested', [['RAISE_HAND_REQUEST', { userId: 'me' }]], false, false],
    [
      'stays muted on a requested seat if the server says so',
      [['RAISE_HAND_REQUEST', { userId: 'me' }]],
      true,
      true,
    ],
    ['stays muted on a seat that the user has not requested', [], false, true],
    [
      'stays muted on a second seat, because the request ended with the first',
      [
        ['RAISE_HAND_REQUEST', { userId: 'me' }],
        ['SEAT_DELTA', { seatIndex: 2, userId: 'me' }],
        ['SEAT_DELTA', { seatIndex: 2, userId: null }],
      ],
      false,
      true,
    ],
  ])('%s', (_name, before, micMuted, isMicMuted) => {
    const seat: [string, object] = ['SEAT_DELTA', { seatIndex: 1, userId: 'me', micMuted, version: 11 }];
    const state = applyEvents(inRoom(), ...before, seat);
    expect(state).toMatchObject({ isSeated: true, seatIndex: 1, isMicMuted, mutedUsers: { me: isMicMuted } });
  });

  test('is muted by the server, but not by an echo of the state before the last press', () => {
    const event: [string, object] = ['MIC_STATE', { userId: 'me', isMuted: true }];
    expect(applyEvents(seated(false), event).isMicMuted).toBe(true);
    // A press 100 ms ago is within the 3000 ms of `ECHO_MS`, so the message may describe the state
    // before it and is ignored.
    expect(applyEvents({ ...seated(false), micPressedAt: now - 100 }, event).isMicMuted).toBe(false);
  });

  test('is unmuted when the user turns the sound on again, but not by the server, nor if it was muted before', () => {
    const off: [string, object] = ['SPEAKER_STATE', { userId: 'me', isMuted: true }];
    const on: [string, object] = ['SPEAKER_STATE', { userId: 'me', isMuted: false }];
    // Stands for the user's press of the sound button, in contrast to `on`, which is the report of
    // the server. Only the press may restore the microphone.
    const withSoundTurnedOn = (state: RoomState) => ({
      ...state,
      ...withSpeakerMuted(state, false, moment()),
    });
    // The microphone was open, so `ownAudioAfter` mutes it and sets `isMicMutedWithSound`. That
    // flag is what lets the next press open it again.
    const deaf = applyEvents(seated(false), off);
    expect(deaf).toMatchObject({ isSpeakerMuted: true, isMicMuted: true, mutedUsers: { me: true } });
    expect(withSoundTurnedOn(deaf)).toMatchObject({ isMicMuted: false, mutedUsers: { me: false } });
    // The report of the server turns the sound on and clears `isMicMutedWithSound`, but leaves the
    // microphone muted.
    expect(applyEvents(deaf, on)).toMatchObject({ isSpeakerMuted: false, isMicMuted: true });
    // The microphone was already muted when the sound went off, so the flag isn't set and there is
    // nothing to restore.
    expect(withSoundTurnedOn(applyEvents(seated(true), off)).isMicMuted).toBe(true);
    // Losing the seat must also clear the flag. Otherwise turning the sound on would open the
    // microphone of a user without a seat.
    expect(withSoundTurnedOn(applyEvents(deaf, ['SEAT_KICK', { userId: 'me' }])).isMicMuted).toBe(true);
    // The next message from the server may still report the previous press.
    expect(applyEvents(withSoundTurnedOn(deaf), off)).toMatchObject({
      isSpeakerMuted: false,
      isMicMuted: false,
    });
  });

  test('is muted when the user loses the seat', () => {
    // The seat can be lost in several ways: a kick of the user, a kick that names another user but
    // the own seat 1, a closed room, and a delta that empties seat 1 or gives it to 'ravi'. No
    // transition is active, so nothing delays the loss.
    for (const event of [
      ['SEAT_KICK', { userId: 'me' }],
      ['SEAT_KICK', { userId: 'ravi', seatIndex: 1 }],
      ['SEAT_KICK', { roomClosed: true }],
      ['SEAT_DELTA', { seatIndex: 1, userId: null, version: 11 }],
      ['SEAT_DELTA', { seatIndex: 1, userId: 'ravi', version: 11 }],
    ] as [string, object][])
      expect(applyEvents(seated(false), event)).toMatchObject({
        isSeated: false,
        seatIndex: null,
        isMicMuted: true,
      });
    // The payload names neither a user nor a seat, so the user stays seated.
    expect(applyEvents(seated(false), ['SUPER_SEAT_REVOKED', {}]).isSeated).toBe(true);
  });
});

test('shows users as muted while their sound is off', () => {
  const ravi = (isMuted: boolean, seq: number) => ({ userId: 'ravi', isMuted, seq });
  // The later event reports an open microphone, but 'ravi' can't hear the room and is still shown
  // as muted.
  const deaf = applyEvents(inRoom(), ['SPEAKER_STATE', ravi(true, 1)], ['MIC_STATE', ravi(false, 3)]);
  expect(deaf.mutedUsers.ravi).toBe(true);
  // The seat in this snapshot reports an open microphone, too. The mark stays, so the knowledge
  // that the sound is off must outlive a snapshot.
  const reloaded = withSnapshot(deaf, { seatsArray: seats('ravi') });
  expect(reloaded.mutedUsers.ravi).toBe(true);
  // Once the sound is on, the state of the microphone shows again, and that was last reported as
  // open.
  expect(applyEvents(reloaded, ['SPEAKER_STATE', ravi(false, 1)]).mutedUsers.ravi).toBe(false);
  // The microphone event is older than the one with number 3, so it is ignored.
  expect(
    applyEvents(deaf, ['MIC_STATE', ravi(true, 2)], ['SPEAKER_STATE', ravi(false, 4)]).mutedUsers.ravi,
  ).toBe(false);
});

test('follows the microphone if the server counts its events, but not those about the sound', () => {
  // The sound event has this time but no number of its own. If the time, over a trillion
  // milliseconds, were remembered as a number, the microphone event numbered 8 would look old and
  // 'ravi' would stay muted.
  const ts = Date.parse('2026-12-23T12:00:00Z');
  const state = applyEvents(
    inRoom(),
    { type: 'MIC_STATE', ts, payload: { userId: 'ravi', isMuted: true, seq: 7 } },
    { type: 'SPEAKER_STATE', ts, payload: { userId: 'ravi', isMuted: false } },
    { type: 'MIC_STATE', ts, payload: { userId: 'ravi', isMuted: false, seq: 8 } },
  );
  expect(state.mutedUsers.ravi).toBe(false);
});

test('expects the sound of users who have left and entered again to be on', () => {
  const present = (...occupantIds: string[]): [string, object] => ['ROOM_OCCUPANTS_CHANGED', { occupantIds }];
  const deaf = (userId: string): [string, object] => ['SPEAKER_STATE', { userId, isMuted: true }];
  const both = present('asha', 'ravi');
  // 'ravi' is missing from the third list of occupants, which drops the entry. The last list
  // brings the user back without it, while 'asha', who was present throughout, keeps hers.
  const state = applyEvents(inRoom(), both, deaf('asha'), deaf('ravi'), present('asha'), both);
  expect(state.speakerMutedUsers).toEqual({ asha: true });
});

test.each(['MIC_STATE', 'SPEAKER_STATE'])(
  '%s ends the speaking mark, and an older event changes nothing',
  (type) => {
    const speaking = { ...inRoom(), speakingUsers: { ravi: true }, isSpeaking: true };
    // 'ravi' was the only speaker, so `isSpeaking` for the whole room must end together with the
    // user's own mark.
    const off = applyEvents(speaking, [type, { userId: 'ravi', isMuted: true, seq: 5 }]);
    expect(off).toMatchObject({ speakingUsers: { ravi: false }, isSpeaking: false });
    // Number 4 is below the held 5. The very same state comes back, so the outdated event doesn't
    // even cause a copy.
    expect(applyEvents(off, [type, { userId: 'ravi', isMuted: false, seq: 4 }])).toBe(off);
  },
);

test('takes the state of a microphone from its seat, unless the user has turned the sound off', () => {
  const seat = (micMuted: boolean, version: number): [string, object] => [
    'SEAT_DELTA',
    { seatIndex: 1, userId: 'ravi', micMuted, version },
  ];
  const muted = applyEvents(inRoom(), seat(true, 11));
  expect([muted.mutedUsers.ravi, applyEvents(muted, seat(false, 12)).mutedUsers.ravi]).toEqual([true, false]);
  // The seat reports an open microphone in version 12, as it did above, but now the sound is off
  // and takes precedence.
  const deaf = applyEvents(muted, ['SPEAKER_STATE', { userId: 'ravi', isMuted: true }], seat(false, 12));
  expect(deaf.mutedUsers.ravi).toBe(true);
});

describe('battles, lucky pockets and invitations', () => {
  test('apply while the room is still loading, but a prank needs seats to fly to', () => {
    // The id of the room is known, but there is no snapshot yet, so `room` and its seats are
    // missing. Events that need neither must not be lost in the meantime.
    const loading = { ...initialRoomState(), activeRoomId: ROOM };
    const state = applyEvents(
      loading,
      ['PK_READY', { battleId: 'b' }],
      ['LUCKY_POCKET_DROPPED', { pocket: { pocketId: 'p', totalCoins: 100, remainingShares: 2 } }],
      ['LUCKY_POCKET_GRABBED', { pocketId: 'p', userId: 'ravi', userName: 'Ravi', amount: 60 }],
      ['SEAT_INVITATION_RECEIVED', { targetUserId: 'me', seatIndex: 2 }],
      ['PRANK_THROWN', { emoteKey: 'tomato' }],
    );
    // One grab lowers the remaining shares from 2 to 1 and is added to the list. The prank is
    // dropped, although the same event takes effect in a loaded room.
    expect(state).toMatchObject({
      pk: { status: 'battle', battle: { battleId: 'b' } },
      activeLuckyPocket: { remainingShares: 1, grabs: [{ userId: 'ravi', amount: 60 }] },
      seatInvitation: { seatIndex: 2 },
      activePrank: null,
    });
    expect(applyEvents(inRoom(), ['PRANK_THROWN', { emoteKey: 'tomato' }]).activePrank).toBeTruthy();
  });

  test('pranks and announcements of a minimised room are not shown when the user returns', () => {
    const events = [
      ['PRANK_THROWN', { emoteKey: 'tomato' }],
      ['GLOBAL_APP_TAKEOVER', { roomId: 'b' }],
    ] as [string, object][];
    // The events are dropped rather than kept for later, so nothing outdated plays when the room
    // is opened again.
    const minimized = applyEvents({ ...inRoom(), isMinimized: true }, ...events);
    expect(minimized).toMatchObject({ activePrank: null, activeTakeover: null });
  });

  test('the score of a battle changes until it has been decided', () => {
    const battle = (status: string) => ({ battleId: 'b', status, scoreA: 1, diamondsA: 5 });
    const progress = (battleId: string, scoreA: number): [string, object] => [
      'PK_PROGRESS',
      { battleId, scoreA, scoreB: 0 },
    ];
    // The score of the battle 'other' is ignored, and that of 'b' raises `scoreA` from 1 to 2.
    // `diamondsA` isn't in the progress, so it keeps the 5 from the start, and `diamondsB`, which
    // was never reported, is 0.
    const running = applyEvents(
      inRoom(),
      ['PK_STARTED', battle('active')],
      progress('other', 9),
      progress('b', 2),
    );
    expect(running.pk).toMatchObject({ battle: { scoreA: 2, scoreB: 0, diamondsA: 5, diamondsB: 0 } });
    const decided = applyEvents(running, ['PK_RESOLVED', battle('resolved')]);
    expect(applyEvents(decided, progress('b', 3))).toBe(decided);
  });

  test('events about another pocket or another user change nothing', () => {
    const state = applyEvents(inRoom(), ['LUCKY_POCKET_DROPPED', { pocketId: 'p', totalCoins: 100 }]);
    // The first one lacks an amount of coins and must not replace the pocket 'p'. The others name
    // the pocket 'q' or the user 'ravi'.
    const others: [string, object][] = [
      ['LUCKY_POCKET_DROPPED', { pocketId: 'empty' }],
      ['LUCKY_POCKET_GRABBED', { pocketId: 'q', userId: 'ravi', amount: 1 }],
      ['LUCKY_POCKET_ENDED', { pocketId: 'q' }],
      ['SEAT_INVITATION_RECEIVED', { targetUserId: 'ravi' }],
    ];
    for (const event of others)
      expect([event[0], applyEvents(state, event) === state]).toEqual([event[0], true]);
    expect(applyEvents(state, ['LUCKY_POCKET_ENDED', { pocketId: 'p' }]).activeLuckyPocket).toBeNull();
  });
});

// The held theme is 'night' with background 'a' and version 5. At the same version, 'default' with
// a blank background counts as left out. At version 6 it counts as a real return to the default.
// Versions of different rooms aren't comparable, so version 2 of 'room-2' wins.
test.each<[title: string, more: Partial<RoomSnapshot>, theme: string, backgroundUrl: string]>([
  [
    'keeps the theme if a snapshot has an older one',
    { themeVersion: 4, theme: 'beach', backgroundUrl: 'b' },
    'night',
    'a',
  ],
  [
    'takes the theme of a snapshot with the same version',
    { theme: 'beach', backgroundUrl: 'b' },
    'beach',
    'b',
  ],
  [
    'keeps the theme if a snapshot with the same version leaves it out',
    { theme: 'default', backgroundUrl: ' ' },
    'night',
    'a',
  ],
  [
    'returns to the default theme if a snapshot with a newer version has none',
    { themeVersion: 6, theme: 'default', backgroundUrl: '' },
    'default',
    '',
  ],
  [
    'takes the theme of another room, whatever its version',
    { _id: 'room-2', themeVersion: 2, theme: 'beach' },
    'beach',
    '',
  ],
])('%s', (_name, more, theme, backgroundUrl) => {
  const state = withSnapshot(inRoom({ backgroundUrl: 'a' }), more);
  expect([state.theme, state.room?.theme, state.room?.backgroundUrl]).toEqual([theme, theme, backgroundUrl]);
  // Within the room the version never falls: a snapshot with 4 leaves 5, and one with 6 gives 6.
  // The other room brings its own 2.
  expect(state.themeVersion).toBe(more._id ? 2 : Math.max(5, more.themeVersion ?? 5));
});

test('applies a theme event unless its version is older than the held one', () => {
  const themed = (themeVersion?: number) =>
    applyEvents(inRoom(), ['ROOM_THEME_UPDATED', { themeKey: 'beach', themeVersion, backgroundUrl: '' }]);
  // Version 4 is older and changes nothing, while an equal version is applied. An event without a
  // version is applied as the next one, which gives 6.
  expect(
    [4, 5, 8, undefined].map((version) => [themed(version).theme, themed(version).themeVersion]),
  ).toEqual([
    ['night', 5],
    ['beach', 5],
    ['beach', 8],
    ['beach', 6],
  ]);
});

test('never lowers the level of a room, has no threshold after the last level, and ignores other rooms', () => {
  const stats = (payload: object) =>
    applyEvents(inRoom({ level: 7 }), ['ROOM_STATS', { roomId: ROOM, ...payload }]);
  // A report of level 5 doesn't lower the held 7, and the slots for admins match level 7. At level
  // 20 the reported threshold of 5 is discarded.
  expect(stats({ level: 5, nextThreshold: 1 }).roomLevelStats).toMatchObject({ level: 7, adminSlots: 9 });
  expect(stats({ level: 20, nextThreshold: 5 }).roomLevelStats?.nextThreshold).toBeNull();
  expect(stats({ level: 9, roomId: 'room-2' }).roomLevelStats?.level).toBe(7);
});

test('keeps the same objects when an event or snapshot repeats known data', () => {
  // Code that compares by reference would take an equal copy for a change, so repeated data must
  // lead to the same `room` and, for the events below, to the same state.
  const state = inRoom({ seatsArray: seats('asha', 'me', null), description: 'Hello', admins: ['ravi'] });
  expect(
    withSnapshot(state, { seatsArray: seats('asha', 'me', null), description: 'Hello', admins: ['ravi'] })
      .room,
  ).toBe(state.room);
  // The values equal those in `state`, or the events concern something that isn't there, such as a
  // raised hand of 'meera'. The last type would find an inherited function if handlers were looked
  // up in a plain object without a check.
  const events: [string, object][] = [
    ['SEAT_LAYOUT_CONFIG', { maxSeats: 5, seats: seats('asha', 'me', null), version: 10 }],
    ['ROOM_SETTINGS_UPDATED', { room: { description: 'Hello' } }],
    ['ROOM_ADMINS_UPDATED', { admins: ['ravi'] }],
    ['ROOM_THEME_UPDATED', { themeKey: 'night', themeVersion: 5 }],
    ['MIC_STATE', { userId: 'asha', isMuted: false }],
    ['RAISE_HAND_CANCELLED', { userId: 'meera' }],
    ['YT_HEARTBEAT', { positionSec: 3 }],
    ['ROOM_LAMP_UPDATED', { balance: 0 }],
    ['CHAT_MESSAGE', { text: 'Hi' }],
    // Not an event, but a property of every object.
    ['constructor', {}],
  ];
  for (const event of events)
    expect([event[0], applyEvents(state, event) === state]).toEqual([event[0], true]);
});

test('copies only what an event changes, even after thousands of events', () => {
  /** Collects all objects inside `value`, to count those that an event has copied. */
  const partsOf = (value: unknown, parts = new Set<unknown>()): Set<unknown> => {
    // An object that is already in the set isn't entered again, so shared objects count once and
    // cycles end.
    if (typeof value !== 'object' || value === null || parts.has(value)) return parts;
    parts.add(value);
    // `Object.values` finds nothing inside a Map or a Set. Spreading a Map gives pairs, which
    // `flat` splits into keys and values.
    const inside = value instanceof Map || value instanceof Set ? [...value].flat() : Object.values(value);
    for (const part of inside) partsOf(part, parts);
    return parts;
  };
  // With seat version 0, seat events that carry no version can take effect as well.
  let state = inRoom({ seatsArray: Array.from({ length: 15 }, (_, i) => emptySeat(i)), seatVersion: 0 });
  const sizes: number[] = [];
  const copied: number[] = [];
  // Starts at 41, the number that follows on the snapshot's 40, so that the events join without a
  // gap.
  for (let n = 41; n <= 5_000; n++) {
    // Walking the whole state is slow, so only the last hundred events of each thousand are
    // measured: 900 to 999, then 1900 to 1999, up to 4999. That still compares an early state with
    // a late one.
    const isCounted = n % 1_000 >= 900;
    const before = isCounted ? partsOf(state) : new Set();
    state = reduceRoomEvent(state, roomEvent(ROOM, n), moment());
    if (!isCounted) continue;
    const after = [...partsOf(state)];
    sizes.push(after.length);
    // Objects are compared by identity. Whatever wasn't in the set before the event has been
    // created by it.
    copied.push(after.filter((part) => !before.has(part)).length);
  }
  // Guards the two checks below: if the events were ignored, nothing would be copied or grow, and
  // both would pass.
  expect(state.lastSeenSeq).toBeGreaterThan(4_990);
  // Between the first and the last measurement lie about four thousand events. A list without a
  // limit would grow far more than ten objects in that time.
  expect(Math.max(...sizes) - Math.min(...sizes)).toBeLessThan(10);
  // A change of seats copies two seats, their list, the room and a few fields, out of over a hundred objects.
  expect(Math.max(...copied)).toBeLessThan(10);
});
