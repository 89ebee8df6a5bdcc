import type { OnboardingRecord } from '@/shared/wire/account';
import { choicesFor, dateText } from './birthday';
import { cleanInviteCode } from './profile-draft';
import { type Step, stepOwed } from './step-owed';

const nothing: OnboardingRecord = { needsLanguage: false, needsDateOfBirth: false, needsProfile: false };

test.each<[Partial<OnboardingRecord>, isChosen: boolean, Step | null]>([
  [{}, false, null],
  [{ needsLanguage: true, needsDateOfBirth: true, needsProfile: true }, false, 'language'],
  [{ needsLanguage: true, needsDateOfBirth: true, needsProfile: true }, true, 'age'],
  [{ needsLanguage: true, needsProfile: true }, true, 'profile'],
  // Chosen but not stored: the profile is not owed, so it is not asked for.
  [{ needsLanguage: true }, true, 'language'],
  [{ needsProfile: null, needsInterests: true }, false, 'profile'],
  [{ needsProfile: false, needsInterests: true }, false, null],
])('of %j the next step, with the language chosen: %s, is %s', (owed, isChosen, step) => {
  expect(stepOwed({ ...nothing, ...owed }, isChosen)).toBe(step);
});

test('the days are those of the month, and the youngest year is eighteen years ago', () => {
  const birthday = { year: 2004, month: 2, day: 31 };
  expect(choicesFor('day', birthday, 2026)).toHaveLength(29);
  const years = choicesFor('year', birthday, 2026);
  expect([years[0], years.at(-1)]).toEqual([2008, 1930]);
  expect(dateText(birthday)).toBe('2004-02-31');
});

test('an invite code keeps only the letters and digits it can have', () => {
  expect(cleanInviteCode('ab-0o1i9z')).toBe('AB9Z');
});
