/*
 * Checks the rules behind the family screens as plain functions, without drawing a screen or
 * asking a server. Small hand-made records go in, and the chosen view, label, order or form result
 * is compared with a literal. Where a result depends on the time, the test passes the moment in as
 * an argument, so the outcome doesn't depend on the day of the run.
 */
import type { FamilyDetails, FamilyRecord } from '@/shared/wire/family';
import { hoursToWait, standingOf } from './apply/standing';
import { shownFamilies } from './browser/shown-families';
import { EMPTY_FORM, readForm } from './founding/new-family';
import { chooseFamilyView, type FamilyQueries, roleIn } from './hub/family-view';
import { formatCountdown } from './league/format-countdown';
import { normalizeCurrentLeague } from './league/normalize-league';
import { plainName } from './parts/family-name';
import { daysUntil } from './quests/quest-facts';
import { changesOf, formOf } from './settings/settings-form';
import { goldTomorrowAt, readTree, rewardLabel } from './tree/tree-stages';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;

/**
 * A valid family led by `asha`. A test overrides just the fields it is about, so the values that
 * matter stay visible in the test.
 */
const family = (changes: Partial<FamilyRecord> = {}): FamilyRecord => ({
  _id: 'f',
  name: 'Royals',
  clanLevel: 1,
  clanXP: 0,
  memberCount: 3,
  leaderId: 'asha',
  ...changes,
});

describe('chooses what the family screen shows', () => {
  // Neither `waiting` nor `failed` has `data`. The two flags alone tell a request that may still
  // answer from one that has given up.
  const waiting = { isError: false, isFetching: true };
  const failed = { isError: true, isFetching: false };
  const loaded = <T>(data: T) => ({ data, isError: false, isFetching: false });
  const mine: FamilyDetails = { clan: family(), members: [] };
  const withoutFamily = { userId: 'asha' };
  const member = { userId: 'asha', clanId: 'f' };

  // Each row names just the requests that differ from a first load, so `{}` is the first load
  // itself. The last two rows are close: in both, `myFamily` has no family while the user record
  // still names `f`. A refetch of that record means waiting for it, but a settled record, failed
  // details and a list without `f` lead to the browser.
  test.each<[string, Partial<FamilyQueries>, string]>([
    ['lists the families at once if nobody is signed in', { isSignedIn: false }, 'browser'],
    ['shows a spinner during the first load', {}, 'loading'],
    ["shows the user's family", { myFamily: loaded(mine) }, 'hub'],
    [
      'lists the families if the user has none',
      { myFamily: loaded({ clan: null }), userRecord: loaded(withoutFamily) },
      'browser',
    ],
    [
      'shows a family that only the user record names',
      { myFamily: failed, userRecord: loaded(member), details: loaded(mine) },
      'hub',
    ],
    [
      'does not wait for `myFamily` if the user record names a family',
      { userRecord: loaded(member), details: loaded(mine) },
      'hub',
    ],
    [
      'waits for `myFamily` if the user record names no family',
      { userRecord: loaded(withoutFamily) },
      'loading',
    ],
    [
      'shows the family from the list while its details load',
      { myFamily: failed, userRecord: loaded(member), list: loaded([family()]) },
      'hub',
    ],
    ['shows a spinner while the details load', { myFamily: failed, userRecord: loaded(member) }, 'loading'],
    [
      'reports failed details, instead of inviting a member to join a family',
      { myFamily: failed, userRecord: loaded(member), details: failed },
      'failed',
    ],
    ['reports a failure if all requests fail', { myFamily: failed, userRecord: failed }, 'failed'],
    [
      'shows a spinner just after leaving, while one response still names the family',
      {
        myFamily: loaded({ clan: null }),
        userRecord: { ...loaded(member), isFetching: true },
        details: loaded(mine),
      },
      'loading',
    ],
    [
      'lists the families if the user record names one that no longer exists',
      { myFamily: loaded({ clan: null }), userRecord: loaded(member), details: failed, list: loaded([]) },
      'browser',
    ],
  ])('%s', (_, changes, kind) => {
    // `changes` has to come last, so that a row's values replace these defaults.
    const all = {
      isSignedIn: true,
      userRecord: waiting,
      myFamily: waiting,
      details: waiting,
      list: waiting,
      ...changes,
    };
    expect(chooseFamilyView(all).kind).toBe(kind);
  });

  test('the user is the leader if the family names them, and otherwise has the highest role in their records', () => {
    // The two records disagree on purpose. `leaderId` beats both of them, and once `ravi` leads,
    // `officer` wins over `member`.
    const roles = {
      myFamily: loaded<FamilyDetails>({ clanRole: 'member' }),
      userRecord: loaded({ userId: 'asha', clanRole: 'officer' }),
    };
    expect(roleIn(family(), roles, 'asha')).toBe('leader');
    expect(roleIn(family({ leaderId: 'ravi' }), roles, 'asha')).toBe('officer');
  });
});

test('removes ornaments from names, but no digits', () => {
  // Digits carry the emoji property in Unicode, so a pattern that removes all such characters
  // would turn '24 Karat' into 'Karat'. A lone crown stays, because removing it would leave no
  // name.
  const names = ['👑 Royals', '24 Karat', '🇮🇳 India', '👑', 'नवाब'];
  expect(names.map(plainName)).toEqual(['Royals', '24 Karat', 'India', '👑', 'नवाब']);
});

test('makes the tag of a new family from its name, without splitting an emoji', () => {
  const readName = (name: string) => readForm({ ...EMPTY_FORM, name });
  expect(readName('  Royal Phoenix  ')).toMatchObject({ tag: 'ROYA' });
  // The server drops the space. After a lost response, the new family would not be recognised.
  expect(readName('Red Lions')).toMatchObject({ tag: 'RED' });
  // A crown takes two UTF-16 units, so the first four units of this name are 'A', one crown and
  // half of the next. The half is left out, which makes the tag three units long.
  expect(readName('A👑👑')).toMatchObject({ tag: 'A👑' });
});

test('a new family needs a name, and a tag of at least two characters', () => {
  const read = (name: string, tag = '') => readForm({ ...EMPTY_FORM, name, tag });
  // Instead of a form, `readForm` returns the name of the field at fault. 'A' yields a tag of one
  // letter, and ' k ' is one letter once trimmed, without being replaced by a tag made from the
  // name. A blank name is reported before its tag.
  expect([read('A'), read('Royals', ' k '), read('  ')]).toEqual(['tag', 'tag', 'name']);
});

test('keeps the crown in a family’s name unless the user changes the name', () => {
  // The form holds the plain name, so the crown is already gone from the text that the user edits.
  const original = formOf(family({ name: '👑 Royals', tag: 'ROY' }));
  expect(original.name).toBe('Royals');
  // An untouched name is left out, because sending 'Royals' would overwrite '👑 Royals'. The tag is
  // included although it is unchanged, and `motto` comes out as `description`.
  expect(changesOf({ ...original, motto: '' }, original)).toEqual({
    tag: 'ROY',
    description: '',
    clanWarEnabled: false,
  });
  expect(changesOf({ ...original, name: 'Kings' }, original).name).toBe('Kings');
});

test('finds families by name and tag, and sorts them by the filter', () => {
  const list = [
    family({ _id: 'a', name: 'Old', clanXP: 5, clanLevel: 2, memberCount: 1 }),
    family({ _id: 'b', name: 'Gold Rush', tag: 'GR', clanXP: 9, clanLevel: 2, memberCount: 7 }),
    family({ _id: 'c', name: 'Night', clanXP: 5, clanLevel: 3 }),
  ];
  // Joins the ids into one string, so that an order can be compared as a short word.
  const ids = (...view: ['all' | 'top' | 'active', string]) =>
    shownFamilies(list, ...view)
      .map(({ _id }) => _id)
      .join('');
  // By XP, `b` leads with 9, and `a` and `c` tie at 5 and keep their order. By level, `c` leads
  // with 3, and the tie at 2 goes to `b` with 7 members against 1.
  expect([ids('all', ' '), ids('top', ''), ids('active', '')]).toEqual(['abc', 'bac', 'cba']);
  // 'old' is also found inside 'Gold', and 'gr' just in a tag. The space in 'old ' counts, so
  // 'Old' no longer matches but 'Gold Rush' does.
  expect([ids('all', 'old'), ids('all', 'gr'), ids('all', 'old ')]).toEqual(['ab', 'b', 'b']);
});

test('a declined applicant has to wait for a day', () => {
  const now = DAY_MS * 9;
  const hoursAfter = (elapsed: number) =>
    hoursToWait({ clanId: 'f', status: 'rejected', decidedAt: new Date(now - elapsed).toISOString() }, now);
  // Hours are rounded up: 23.5 hours left read as 24, and one minute left as 1. After exactly a
  // day nothing is left.
  expect([hoursAfter(HOUR_MS / 2), hoursAfter(DAY_MS - 60_000), hoursAfter(DAY_MS)]).toEqual([24, 1, 0]);
});

test('belonging to a family takes precedence over any application', () => {
  // The application and the 3 hours stay the same in all three cases, so `userClanId` alone makes
  // the difference. Without a family, the pending application also wins over the hours.
  const facts = { clanId: 'f', isPending: true, hours: 3 };
  expect([null, 'f', 'g'].map((userClanId) => standingOf({ ...facts, userClanId }))).toEqual([
    'pending',
    'own',
    'elsewhere',
  ]);
});

test("reads the wishing tree's rewards, progress and lock", () => {
  expect(rewardLabel(readTree({}).dailyGold)).toBe('+50 🪙');
  // The amount follows from the stage until the server sends its own `dailyGold`, which then wins,
  // as in the next line.
  expect(rewardLabel(readTree({ stage: 3 }).dailyGold)).toBe('+20k 🪙');
  expect(rewardLabel(readTree({ stage: 3, dailyGold: 12_500 }).dailyGold)).toBe('+12.5k 🪙');
  // The last stage has no next one to measure against, so its progress counts as full.
  expect(readTree({ stage: 5, exp: 9, nextStageExp: null }).progress).toBe(1);
  // Of several claimable stages, the lowest is offered first.
  expect(readTree({ stage: 5, claimableStages: [3, 5] })).toMatchObject({ claimStage: 3, trialDays: 5 });
  const isLocked = (stage: number, myDaysThisWeek: number) => readTree({ stage, myDaysThisWeek }).isLocked;
  // A tree at stage 1 is open even without a single day. At stage 2, two days this week are too
  // few and three are enough.
  expect([isLocked(1, 0), isLocked(2, 2), isLocked(2, 3)]).toEqual([false, true, false]);
});

test('announces the gold of a new tree on Sunday, because it starts on Monday', () => {
  const stage = 4;
  // India is 5.5 hours ahead of UTC, so 18:29Z is 23:59 there, one minute before the day changes.
  // The weekday has to be taken from Indian time.
  const [saturday, sunday] = ['2026-03-14T18:29Z', '2026-03-15T18:29Z'].map((beforeMidnightInIndia) =>
    goldTomorrowAt(stage, Date.parse(beforeMidnightInIndia)),
  );
  // On Saturday, tomorrow still belongs to the stage 4 tree. On Sunday, tomorrow is Monday, so the
  // lower amount of the new tree is announced.
  expect([saturday, sunday]).toEqual([25_000, 10_000]);
});

test('fills in whatever the server leaves out of a league', () => {
  expect(normalizeCurrentLeague(null)).toMatchObject({ gateSc: 2_000_000, viewerFamily: null, board: [] });
  // `board` isn't a list here, so the rows have to come from `top100`. One `spend` is a string, to
  // check that it becomes a number.
  const league = normalizeCurrentLeague({
    board: {},
    top100: [{ spend: '2000000' }, { spend: 5_000_000, qualifiesForGold: false, estimatedGold: 7 }],
    viewerFamily: { rank: null, spend: 1_500_000 },
  });
  // The first row spends exactly the gate of 2,000,000 and qualifies by that. The second spends
  // more, but an explicit `false` from the server wins.
  expect(league.board).toMatchObject([
    { clanName: 'Family', rank: 0, spend: 2_000_000, qualifiesForGold: true },
    { qualifiesForGold: false, estimatedPool: 7 },
  ]);
  // A missing rank on the board becomes 0, while the viewer's `null` is kept. The gap is 2,000,000
  // - 1,500,000 = 500,000.
  expect(league.viewerFamily).toMatchObject({ clanName: 'My Family', rank: null, neededToGate: 500_000 });
});

test('formats countdowns, days and amounts', () => {
  const left = (ms: number) => formatCountdown(new Date(ms).toISOString(), 0);
  // Days appear from exactly 24 hours on, and one second less is still written as a clock. A
  // moment in the past and an unreadable date both give zeros, not negative or `NaN` parts.
  expect([left(DAY_MS), left(DAY_MS - 1000), left(-5), formatCountdown('soon', 0)]).toEqual([
    '1d 0h 0m 0s',
    '23:59:59',
    '00:00:00',
    '00:00:00',
  ]);
  const days = (ms: number) => daysUntil(new Date(ms).toISOString(), 0);
  // Started days count in full: one minute is 1 day and 25 hours are 2, but a moment in the past
  // is 0.
  expect([days(60_000), days(25 * HOUR_MS), days(-1)]).toEqual([1, 2, 0]);
});
