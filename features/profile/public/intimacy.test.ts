/*
 * Checks the level arithmetic in intimacy and which action is offered between two people, using
 * tables of partial inputs. Only the listed fields are compared, so a row can leave out results
 * that it isn't about.
 */
import type { IntimacyEntry } from '@/shared/wire/social';
import { coupleProgress, daysTogether, mutualIntimacy } from './intimacy';

const couple = { hasCp: true, partner: null };

// In the third row the level ends at 900 - (900 - 0) = 0 XP from its start, which marks the
// highest level and counts as full.
test.each([
  [
    { cpLevel: 2, intimacyXp: 1_500, progressXp: 500, nextLevelXp: 3_000 },
    { span: 2_000, percent: 25 },
  ],
  [
    { cpLevel: 1, intimacyXp: 140, progressXp: 40 },
    { span: 100, percent: 40 },
  ],
  [
    { cpLevel: 10, intimacyXp: 900, progressXp: 0, nextLevelXp: 900 },
    { span: 0, percent: 100 },
  ],
  [{}, { level: 0, span: 100, percent: 0 }],
])('a couple with %p has the progress %p', (status, progress) =>
  expect(coupleProgress({ ...couple, ...status })).toMatchObject(progress),
);

// In the last row the span is 300 - (250 - 50) = 100, so 50 XP fill half of it.
test.each<[Partial<IntimacyEntry>, boolean, object | null]>([
  [{ intimacyXp: 0 }, false, null],
  [
    { intimacyXp: 1 },
    false,
    { level: 0, percent: 1, label: '100 / 10,000 coins gifted to form CP', action: 'hint' },
  ],
  [{ intimacyXp: 1, canRequestCp: true }, false, { action: 'propose' }],
  [{ intimacyXp: 150 }, false, { level: 1, action: 'propose' }],
  [{ intimacyXp: 150 }, true, { action: 'hint' }],
  [{ intimacyXp: 150, isPendingOutgoing: true }, false, { action: 'pending' }],
  [{ intimacyXp: 150, hasActiveCpWithUser: true }, true, { action: 'couple' }],
  [
    { intimacyXp: 250, friendshipLevel: 2, progressXp: 50, nextLevelXp: 300 },
    false,
    { percent: 50, label: '50 / 100 XP to Lv.3' },
  ],
])('the intimacy %p (owner has a partner: %p) is shown as %p', (entry, isTaken, shown) => {
  const mutual = mutualIntimacy(entry as IntimacyEntry, isTaken);
  if (shown) expect(mutual).toMatchObject(shown);
  else expect(mutual).toBeNull();
});

// An hour rounds down to 0 days and is raised to 1. Passing the time keeps the clock out of it.
test('counts the first hour of a couple as one day', () =>
  expect(daysTogether('2026-01-01T00:00:00Z', Date.parse('2026-01-01T01:00:00Z'))).toBe(1));
