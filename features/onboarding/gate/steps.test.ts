import type { OnboardingRecord } from '@/shared/wire/account';
import { choicesFor, dateText } from './birthday';
import { nextStep, type Step } from './next-step';
import { cleanInviteCode } from './profile-draft';

const nothing: OnboardingRecord = { needsLanguage: false, needsDateOfBirth: false, needsProfile: false };

test.each<[Partial<OnboardingRecord>, isChosen: boolean, Step | null]>([
  [{}, false, null],
  [{ needsLanguage: true, needsDateOfBirth: true, needsProfile: true }, false, 'language'],
  [{ needsLanguage: true, needsDateOfBirth: true, needsProfile: true }, true, 'age'],
  [{ needsLanguage: true, needsProfile: true }, true, 'profile'],
  // The language was chosen but not saved. The profile isn't required, so it isn't the next step.
  [{ needsLanguage: true }, true, 'language'],
  [{ needsProfile: null, needsInterests: true }, false, 'profile'],
  [{ needsProfile: false, needsInterests: true }, false, null],
])('if the server needs %j and the language was chosen: %s, the next step is %s', (owed, isChosen, step) => {
  expect(nextStep({ ...nothing, ...owed }, isChosen)).toBe(step);
});

test('offers the days of the month, and years from the minimum age on', () => {
  const birthday = { year: 2004, month: 2, day: 31 };
  expect(choicesFor('day', birthday, 2026)).toHaveLength(29);
  const years = choicesFor('year', birthday, 2026);
  expect([years[0], years.at(-1)]).toEqual([2008, 1930]);
});

test('keeps a date that does not exist, so that it is refused instead of changed', () => {
  expect(dateText({ year: 2004, month: 2, day: 31 })).toBe('2004-02-31');
});

test('removes characters that invite codes cannot contain', () => {
  expect(cleanInviteCode('ab-0o1i9z')).toBe('AB9Z');
});
