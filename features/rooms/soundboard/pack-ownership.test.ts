/*
 * Checks packOwnership at a fixed moment between the ends of two rentals, so the real clock has no
 * influence.
 */
import { packOwnership } from './pack-ownership';

const rental = (expiresAt?: string) => ({ assetKey: 'sound_pack:atmosphere', expiresAt });
const ended = rental('2026-01-01T00:00:00Z');
/**
 * Listed after the ended rental in the renewal case, where one running rental is enough for
 * ownership.
 */
const running = rental('2026-03-01T00:00:00Z');

test.each([
  ['nobody has rented it', [], { owned: false, expired: false }],
  ['the rental has ended', [ended], { owned: false, expired: true }],
  ['the rental was renewed', [ended, running], { owned: true, expired: false }],
  ['it has no end', [rental()], { owned: true, expired: false }],
])('knows whether the user has the sound pack when %s', (_, assets, ownership) => {
  expect(packOwnership(assets, Date.parse('2026-02-01T00:00:00Z'))).toEqual(ownership);
});
