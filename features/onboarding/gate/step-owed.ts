import type { OnboardingRecord } from '@/shared/wire/account';

export const STEPS = ['language', 'age', 'profile'] as const;
export type Step = (typeof STEPS)[number];

/** The first step that the server still asks for; null when it asks for none. */
export function stepOwed(record: OnboardingRecord, isLanguageChosen: boolean): Step | null {
  const { needsLanguage, needsDateOfBirth, needsProfile, needsInterests } = record;
  if (needsLanguage && !isLanguageChosen) return 'language';
  if (needsDateOfBirth) return 'age';
  if (needsProfile ?? needsInterests) return 'profile';
  // Chosen, but not stored: it is asked again.
  return needsLanguage ? 'language' : null;
}
