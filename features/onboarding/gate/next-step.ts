import type { OnboardingRecord } from '@/shared/wire/account';

export const STEPS = ['language', 'age', 'profile'] as const;
export type Step = (typeof STEPS)[number];

/** The next step that the server requires; null if there is none. */
export function nextStep(record: OnboardingRecord, isLanguageChosen: boolean): Step | null {
  const { needsLanguage, needsDateOfBirth, needsProfile, needsInterests } = record;
  if (needsLanguage && !isLanguageChosen) return 'language';
  if (needsDateOfBirth) return 'age';
  // Some servers send `needsInterests` instead of `needsProfile`.
  if (needsProfile ?? needsInterests) return 'profile';
  // The language was chosen but couldn't be saved, so the step is repeated.
  return needsLanguage ? 'language' : null;
}
