import { ownCodeOf } from './api';
import { chipsOf, shortGold, withDefaults } from './invite-rules';

const friend = { inviteeId: 'f', totalEarnedGold: 0 };

it.each([
  [{}, ['✓ Bound (+750k)', 'Room Pending', 'Lv 30 Pending']],
  [{ pinkLevel: 45 }, ['✓ Bound (+750k)', 'Room Pending', '✓ Lv 30 (+300k)', '✓ Lv 40 (+400k)']],
  [
    { roomJoinRewarded: true, rechargeRewarded: true, level50Rewarded: true },
    ['✓ Bound (+750k)', '✓ Room (+750k)', '✓ 1st Recharge (+100k)', 'Lv 30 Pending', '✓ Lv 50 (+500k)'],
  ],
])('for a friend with %j, shows %j', (given, texts) =>
  expect(chipsOf({ ...friend, ...given }).map(({ text }) => text)).toEqual(texts),
);

it('uses defaults for missing values, but not for empty ones', () => {
  expect(withDefaults(undefined)).toMatchObject({ monthlyCap: 10, totalInvited: 0 });
  expect(withDefaults(undefined).milestones).toHaveLength(5);
  expect(withDefaults({ monthlyCap: 0, recruiterMilestones: [] })).toMatchObject({
    monthlyCap: 0,
    milestones: [],
  });
});

it('shows no code before the user has one', () => {
  expect([ownCodeOf({ inviteCode: '------' }), ownCodeOf({ inviteCode: 'A1' }), ownCodeOf(null)]).toEqual([
    null,
    'A1',
    null,
  ]);
});

it('shortens amounts of gold', () => {
  expect([25_000, 1_500_000, 500].map(shortGold)).toEqual(['25k', '1.5M', '0.5k']);
});
