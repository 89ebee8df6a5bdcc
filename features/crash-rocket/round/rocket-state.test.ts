import {
  initialRocketState,
  mainControlOf,
  type RocketEvent,
  type RocketState,
  rocketReducer,
} from './rocket-state';

const NOW = 1_000_000;
/** The server's time. This phone's clock is ten seconds fast. */
const SERVER = NOW - 10_000;
const play = (...events: RocketEvent[]): RocketState =>
  events.reduce((state, event) => rocketReducer(state, event, NOW), initialRocketState(NOW));

const betting = (roundId: string, endsIn = 6_000, sentAt = SERVER): RocketEvent => ({
  type: 'phase',
  phaseEvent: { phase: 'betting', roundId, endsAt: sentAt + endsIn, serverNow: sentAt },
});
const launch = (roundId: string, sentAt = SERVER + 1): RocketEvent => ({
  type: 'phase',
  phaseEvent: { phase: 'calculating', roundId, endsAt: sentAt + 8_000, serverNow: sentAt },
});
const staked = (roundId: string, total = 5_000): RocketEvent => ({ type: 'staked', roundId, total });
const snapshotOf = (phase: 'betting' | 'calculating' | 'result', serverNow: number): RocketEvent => ({
  type: 'snapshot',
  snapshot: {
    phase,
    roundId: 'r1',
    startsAt: serverNow - 2_000,
    endsAt: serverNow + 3_000,
    serverNow,
    myTotalBet: 7_000,
    lastResult: 3.2,
    recentHistory: [1.5, '2.35x', { multiplier: 4 }, 'soon'],
  },
});

test.each<[string, RocketEvent[], Partial<RocketState>]>([
  [
    'converts the times of the server for a phone whose clock is fast',
    [launch('r1')],
    { flightEndsAt: NOW + 8_000 },
  ],
  [
    'keeps the stake if the countdown is announced again',
    [betting('r1'), staked('r1'), betting('r1', 9_000)],
    { confirmedBet: 5_000, bettingEndsAt: NOW + 9_000 },
  ],
  [
    'removes the stake when the next round starts',
    [betting('r1'), staked('r1'), betting('r2')],
    { confirmedBet: 0 },
  ],
  [
    'ignores a stake whose response arrives in the next round',
    [betting('r2'), staked('r1')],
    { confirmedBet: 0 },
  ],
  [
    'ends the waiting state of an overdue burst when the next countdown starts',
    [launch('r1'), { type: 'overdue' }, { type: 'timeout' }, betting('r2', 6_000, SERVER + 2)],
    { stalled: false, isTimeout: false, phase: 'betting' },
  ],
  [
    'ignores a snapshot that is older than the launch',
    [betting('r1'), launch('r1'), snapshotOf('betting', SERVER)],
    { phase: 'calculating', confirmedBet: 7_000 },
  ],
  [
    'keeps a stake that was confirmed after the server made the snapshot',
    [betting('r1'), staked('r1', 9_000), snapshotOf('betting', SERVER)],
    { confirmedBet: 9_000 },
  ],
  [
    'shows a running flight to a user who opens the game',
    [snapshotOf('calculating', SERVER)],
    { phase: 'calculating', flightStartMs: NOW - 2_000, historyMultipliers: [1.5, 2.35, 4] },
  ],
  [
    'shows a missed burst once a snapshot contains it',
    [launch('r1'), { type: 'overdue' }, snapshotOf('result', SERVER + 9_000)],
    { exploded: true, crashMultiplier: 3.2, stalled: false },
  ],
])('%s', (_, events, expected) => {
  expect(play(...events)).toMatchObject(expected);
});

test.each([
  ['calls its time serverTime', initialRocketState(NOW), { serverTime: SERVER }],
  ['leaves out its time', initialRocketState(NOW, SERVER), {}],
])('also converts the times of a server that %s', (_, state, time) => {
  const phaseEvent = { phase: 'calculating', roundId: 'r1', endsAt: SERVER + 8_000, ...time } as const;
  expect(rocketReducer(state, { type: 'phase', phaseEvent }, NOW).flightEndsAt).toBe(NOW + 8_000);
});

test('changes the large button with the phases of a round and the stake', () => {
  const cashOut = { multiplier: 1.4, payout: 7_000 };
  const steps: [RocketEvent, pending: number, control: string][] = [
    [betting('r1'), 10_000, 'bet'],
    [staked('r1'), 0, 'confirmed'],
    [staked('r1'), 1_000, 'bet'],
    [launch('r1'), 1_000, 'cashOut'],
    [{ type: 'cashedOut', roundId: 'r1', cashOut, isCollected: false }, 1_000, 'cashedOut'],
    [{ type: 'burst', multiplier: 1.6 }, 1_000, 'over'],
    [betting('r2', 6_000, SERVER + 9), 1_000, 'bet'],
    [launch('r2', SERVER + 10), 1_000, 'watching'],
  ];
  let state = initialRocketState(NOW);
  for (const [event, pending, control] of steps) {
    state = rocketReducer(state, event, NOW);
    expect(mainControlOf(state, pending)).toBe(control);
  }
});
