// A microphone that turns itself on is the worst fault that this product can have.
import { useAppActiveStore } from '@/lib/app-activity';
import { connectSession, session } from '@/lib/session';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useRoomStore } from '../room.store';
import { emptySeat } from './seats';

const ME = 'me';
const RUNS = 100;
const STEPS = 50;
/**
 * Has to be called anew for each read, since a state that was returned earlier doesn't show later
 * changes.
 */
const store = useRoomStore.getState;

/** Numbers from 0 to 1, the same for the same seed. */
function generator(seed: number) {
  let state = (seed * 2_654_435_761) % 2 ** 32;
  return () => {
    // The product stays below 2 ** 53, so the arithmetic is exact and a seed gives the same
    // numbers everywhere. The result is always less than 1, so `upTo(n)` never returns n.
    state = (state * 1_664_525 + 1_013_904_223) % 2 ** 32;
    return state / 2 ** 32;
  };
}

beforeAll(() => {
  jest.useFakeTimers();
  connectSession({ ...session, userId: () => ME });
});
afterAll(() => {
  store().leaveRoom();
  jest.useRealTimers();
});

/** Random messages from the server, current or long outdated, with the user on any seat or none. */
function createServer(random: () => number) {
  const upTo = (n: number) => Math.floor(random() * n);
  const flag = () => random() < 0.5;
  // The user's own id is listed twice to make it come up half of the time. Null stands for an
  // empty seat.
  const person = () => [ME, ME, 'ravi', null][upTo(4)];
  const seat = (seatIndex: number, userId: string | null) => ({
    ...emptySeat(seatIndex),
    userId,
    isMuted: flag(),
    micMuted: flag(),
  });
  const seats = () => {
    // Six outcomes for four seats: with 4 or 5 the user is on none, in about a third of the lists.
    const mine = upTo(6);
    return [0, 1, 2, 3].map((index) => seat(index, index === mine ? ME : null));
  };
  const snapshot = (): RoomSnapshot => ({
    _id: 'room-1',
    roomName: 'Room',
    photoUrl: null,
    ownerId: 'asha',
    maxSeats: 4,
    seatsArray: seats(),
    seatVersion: flag() ? 0 : undefined,
  });
  const event = (type: string, payload: object) =>
    store().applyRoomEvent({ type, payload: payload as Record<string, unknown> }, ME);
  const says: Record<string, () => void> = {
    snapshot: () => store().setRoom(snapshot(), ME),
    // If version 7 is held, this sends 7, 8 or 9: a repeated change, the next one, or one after a
    // gap.
    delta: () =>
      event('SEAT_DELTA', { ...seat(upTo(4), person() ?? null), version: store().seatVersion + upTo(3) }),
    moved: () =>
      event('SEAT_MOVED', { userId: person(), fromSeat: upTo(4), toSeat: upTo(4), micMuted: flag() }),
    updated: () => event('SEAT_UPDATED', { seatIndex: upTo(4), userId: person(), micMuted: flag() }),
    // Has no version, so the reducer keeps the held `seatVersion`.
    layout: () => event('SEAT_LAYOUT_CONFIG', { maxSeats: 4, seats: seats() }),
    kicked: () => event('SEAT_KICK', { userId: person(), seatIndex: upTo(4) }),
    microphone: () => event('MIC_STATE', { userId: ME, isMuted: flag() }),
    sound: () => event('SPEAKER_STATE', { userId: ME, isMuted: flag(), micMuted: flag() }),
  };
  return { upTo, flag, snapshot, says };
}

/** Simulates a user who takes seats and presses buttons while messages arrive. Returns what went wrong. */
function simulate(seed: number): string[] {
  // Messages and button presses draw from one generator, so a seed repeats the whole run. An
  // additional draw anywhere changes everything after it.
  const { upTo, flag, snapshot, says } = createServer(generator(seed));
  // The store is shared by all runs, so each has to leave the room of the previous one first.
  store().leaveRoom();
  store().setActiveRoom({ activeRoomId: 'room-1', roomName: 'Room' });
  store().setRoom(snapshot(), ME);

  let saved = store();
  // Without a seat, the microphone button can only mute. On a seat, it toggles.
  const presses = [
    () => store().setMicMuted(!store().isSeated || !store().isMicMuted),
    () => store().setSpeakerMuted(!store().isSpeakerMuted),
    () => {
      // Must be read before the optimistic change, because a refusal goes back to this state.
      saved = store();
      if (flag()) store().optimisticTakeSeat(upTo(4), ME);
      else store().optimisticVacateSeat(ME);
    },
  ];
  const messages = Object.entries({
    ...says,
    // May also arrive when nothing is waiting for an answer, or long after other messages have
    // changed the seats. The saved `isMicMuted` may be false, and even then the refusal must not
    // unmute.
    refusal: () =>
      store().rollbackTakeSeat(saved.room!.seatsArray, saved.seatIndex, saved.isSeated, saved.isMicMuted),
  });
  const faults: string[] = [];
  for (let step = 0; step < STEPS; step += 1) {
    if (flag()) presses[upTo(presses.length)]!();
    jest.advanceTimersByTime(upTo(4000));
    // Read after the press and the passing of time, so that a user who turns on the microphone is
    // not counted as a fault. Only the message comes between the two readings.
    const { isMicMuted: wasMuted } = store();
    const [name, receive] = messages[upTo(messages.length)]!;
    receive();
    const { isMicMuted, isSeated } = store();
    if (wasMuted && !isMicMuted) faults.push(`${name} has turned on the microphone`);
    // Checked separately, because a message could take away the seat of a user whose microphone
    // was already on.
    if (!isMicMuted && !isSeated) faults.push(`after ${name}, the microphone is on without a seat`);
  }
  return faults;
}

test('never turns on the microphone because of a message from the server', () => {
  // The seed is in both arrays, so a failure shows which run to repeat, along with its faults.
  for (let seed = 1; seed <= RUNS; seed += 1) expect([seed, ...simulate(seed)]).toEqual([seed]);
});

test('mutes the microphone when the sound of the room is turned off, and restores it when the sound is back on', () => {
  store().leaveRoom();
  store().setActiveRoom({ activeRoomId: 'room-1', roomName: 'Room', isSeated: true, seatIndex: 0 });
  // Both directions matter: an open microphone has to come back on, and one that was muted before
  // has to stay muted.
  for (const speaks of [true, false]) {
    store().setMicMuted(!speaks);
    store().setSpeakerMuted(true);
    expect(store().isMicMuted).toBe(true);
    store().setSpeakerMuted(false);
    expect(store().isMicMuted).toBe(!speaks);
  }
});

test('after a lost connection, forgets which other users had turned the sound off', () => {
  store().leaveRoom();
  store().setActiveRoom({ activeRoomId: 'room-1', roomName: 'Room' });
  store().setWsStatus('open');
  store().applyRoomEvent({ type: 'SPEAKER_STATE', payload: { userId: 'ravi', isMuted: true } }, ME);
  // The user's own choice is made on this device, so it has to outlast the connection, unlike what
  // was heard about ravi.
  store().setSpeakerMuted(true);
  expect(store().speakerMutedUsers).toEqual({ ravi: true, [ME]: true });
  store().setWsStatus('reconnecting');
  store().setWsStatus('open');
  expect(store().speakerMutedUsers).toEqual({ [ME]: true });
});

// The last case does nothing in `away`; the empty function is there only to reach the fourth
// column.
test.each<[title: string, isHeard: boolean, away?: () => void, isInSnapshot?: boolean]>([
  ['starts with an open microphone while the room is on screen', true],
  ['starts muted while another screen is open', false, () => store().setMinimized(true)],
  [
    'starts muted while the application is in the background',
    false,
    () => useAppActiveStore.setState({ active: false }),
  ],
  ['starts muted if the seat was given during a lost connection', false, () => {}, true],
])(
  'on the seat for which they have raised a hand, a user %s',
  (_title, isHeard, goAway = () => {}, isInSnapshot = false) => {
    store().leaveRoom();
    store().setActiveRoom({ activeRoomId: 'room-1', roomName: 'Room' });
    const seatsArray = [emptySeat(0), emptySeat(1)];
    const raiseHandQueue = [{ userId: ME, requestedAt: 0 }] as unknown as RoomSnapshot['raiseHandQueue'];
    const room = { _id: 'room-1', roomName: 'Room', photoUrl: null, ownerId: 'asha', maxSeats: 2 };
    store().setRoom({ ...room, seatsArray, raiseHandQueue }, ME);
    // Has to come between the raised hand and the seat, because the case is about where the user
    // is when the seat is given.
    goAway();
    // The server reports an open microphone in all cases, so a muted result comes from the store's
    // own decision.
    const seat = { ...emptySeat(1), userId: ME, micMuted: false };
    if (isInSnapshot) store().setRoom({ ...room, seatsArray: [emptySeat(0), seat] }, ME);
    else store().applyRoomEvent({ type: 'SEAT_DELTA', payload: { ...seat, version: 1 } }, ME);
    // Restored before the expectation, so that a failure doesn't leave the application inactive
    // for the next case. It also shows that coming back doesn't open the microphone.
    useAppActiveStore.setState({ active: true });
    expect(store()).toMatchObject({ isSeated: true, isMicMuted: !isHeard });
  },
);
