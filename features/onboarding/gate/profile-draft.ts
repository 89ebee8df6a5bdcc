import { useEffect, useState } from 'react';
import { getCachedInstallInviteCode } from '@/features/start-up/install-referrer';
import type { OnboardingRecord } from '@/shared/wire/account';
import type { DefaultAvatarKey } from '@/ui/identity/default-avatars';

export interface ProfileDraft {
  gender: 'female' | 'male' | null;
  displayName: string;
  avatarKey: DefaultAvatarKey | null;
  inviteCode: string;
  /** The code came with the installation link, and can't be changed. */
  isInviteApplied: boolean;
}

/** Keeps only characters that invite codes contain. Similar ones, such as O and 0, aren't used. */
export const cleanInviteCode = (text: string): string =>
  text
    .toUpperCase()
    .replace(/[^2-9A-HJ-NP-Z]/g, '')
    .slice(0, 8);

/** What the user has entered. Empty fields are filled with the values that the server already has. */
export function useProfileDraft(record?: OnboardingRecord) {
  const [draft, setDraft] = useState<ProfileDraft>(() => {
    const installed = getCachedInstallInviteCode();
    return {
      gender: null,
      displayName: '',
      avatarKey: null,
      inviteCode: installed ?? '',
      isInviteApplied: Boolean(installed),
    };
  });
  const change = (changes: Partial<ProfileDraft>) => setDraft((before) => ({ ...before, ...changes }));

  const { gender, displayName } = record ?? {};
  useEffect(() => {
    setDraft((before) => ({
      ...before,
      gender: before.gender ?? gender ?? null,
      displayName: before.displayName || displayName || '',
    }));
  }, [gender, displayName]);

  return [draft, change] as const;
}
