import { soundboardRefusal } from './soundboard-gate';

const member = {
  mode: undefined,
  isOwnerOrAdmin: false,
  isSeated: true,
  isSeatMuted: false,
  isChatBanned: false,
};

test.each<[string, Partial<Parameters<typeof soundboardRefusal>[0]>, string | null]>([
  ['a seated member', {}, null],
  ['the owner of a room without soundboard', { mode: 'off', isOwnerOrAdmin: true }, 'reason_soundboard_off'],
  ['a member if only staff may use it', { mode: 'staff' }, 'reason_staff_only'],
  ['an admin without a seat', { mode: 'staff', isOwnerOrAdmin: true, isSeated: false }, null],
  ['a listener with a chat ban', { isSeated: false, isChatBanned: true }, 'reason_not_seated'],
  ['a seated member with a chat ban', { isChatBanned: true }, 'reason_muted'],
  ['a muted admin', { isOwnerOrAdmin: true, isSeatMuted: true }, 'reason_muted'],
])('opens the soundboard, or explains why not, for %s', (_, change, reason) => {
  expect(soundboardRefusal({ ...member, ...change })).toBe(reason);
});
