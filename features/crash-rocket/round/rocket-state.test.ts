import { mainControlOf, openRocket, type RocketEvent, type RocketState, rocketReducer } from './rocket-state';

const NOW = 1_000_000;
/** This phone's clock is ten seconds fast. */
const SERVER = NOW - 10_000;
const play = (...events: RocketEvent[]): RocketState =>
  events.reduce((state, event) => rocketReducer(state, event, NOW), openRocket(NOW));

const betting = (roundId: string, endsIn = 6_000, toldAt = SERVER): RocketEvent => ({
  type: 'phase',
  news: { phase: 'betting', roundId, endsAt: toldAt + endsIn, serverNow: toldAt },
});
const launch = (roundId: string, toldAt = SERVER + 1): RocketEvent => ({
  type: 'phase',
  news: { phase: 'calculating', roundId, endsAt: toldAt + 8_000, serverNow: toldAt },
});
const staked = (roundId: string): RocketEvent => ({ type: 'staked', roundId, total: 5_000 });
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
  ["times are the server's, on a phone that is fast", [launch('r1')], { flightEndsAt: NOW + 8_000 }],
  [
    'a stake outlives a countdown that is told again',
    [betting('r1'), staked('r1'), betting('r1', 9_000)],
    { confirmedBet: 5_000, bettingEndsAt: NOW + 9_000 },
  ],
  ['but not the next round', [betting('r1'), staked('r1'), betting('r2')], { confirmedBet: 0 }],
  ['nor does a late answer bring it there', [betting('r2'), staked('r1')], { confirmedBet: 0 }],
  [
    'a countdown lifts the cover of an overdue burst',
    [launch('r1'), { type: 'overdue' }, { type: 'timeout' }, betting('r2', 6_000, SERVER + 2)],
    { stalled: false, isTimeout: false, phase: 'betting' },
  ],
  [
    'a snapshot that is older than the launch does not call the rocket back',
    [betting('r1'), launch('r1'), snapshotOf('betting', SERVER)],
    { phase: 'calculating', confirmedBet: 7_000 },
  ],
  [
    'who comes in the middle of a flight joins it',
    [snapshotOf('calculating', SERVER)],
    { phase: 'calculating', flightStartMs: NOW - 2_000, historyMultipliers: [1.5, 2.35, 4] },
  ],
  [
    'a burst that was missed is told by the snapshot',
    [launch('r1'), { type: 'overdue' }, snapshotOf('result', SERVER + 9_000)],
    { exploded: true, crashMultiplier: 3.2, stalled: false },
  ],
])('%s', (_, events, expected) => {
  expect(play(...events)).toMatchObject(expected);
});

test('the large button follows the round', () => {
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
  let state = openRocket(NOW);
  for (const [event, pending, control] of steps) {
    state = rocketReducer(state, event, NOW);
    expect(mainControlOf(state, pending)).toBe(control);
  }
});
