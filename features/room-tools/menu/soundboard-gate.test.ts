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
  ['a member where only staff may', { mode: 'staff' }, 'reason_staff_only'],
  ['an admin below the stage', { mode: 'staff', isOwnerOrAdmin: true, isSeated: false }, null],
  ['a banned listener', { isSeated: false, isChatBanned: true }, 'reason_not_seated'],
  ['a banned speaker', { isChatBanned: true }, 'reason_muted'],
  ['a muted admin', { isOwnerOrAdmin: true, isSeatMuted: true }, 'reason_muted'],
])('%s: %#', (_, change, reason) => {
  expect(soundboardRefusal({ ...member, ...change })).toBe(reason);
});
