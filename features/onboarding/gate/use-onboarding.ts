import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { completeOnboarding, type OnboardingStep } from '@/features/auth/api';
import { bindInviteCode } from '@/features/invite/api';
import { loadInventory } from '@/features/store/inventory';
import { getUsersByIds } from '@/features/users/api';
import { failureText, isOutcomeUnknown, wasTurnedAway } from '@/lib/api/server-error';
import { chooseLanguage } from '@/lib/i18n/language.store';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { sleep } from '@/lib/time/sleep';
import { onboardingQuery } from '../use-has-onboarded';
import { nextStep, type Step } from './next-step';

/** How long the button stays busy after a lost response, until the server has said whether the step was saved. */
const MAX_CHECK_MS = 5_000;

/** The steps that a new user still has to complete, and the requests for them. */
export function useOnboarding(userId: string) {
  const [isBusy, setBusy] = useState(false);
  const [referralError, setReferralError] = useState<string | null>(null);
  const [refusedCode, setRefusedCode] = useState<string>();
  /** The profile that was sent last, after a wrong invite code. */
  const [lastProfile, setLastProfile] = useState<string>();
  const { data: record, refetch } = useQuery({
    ...onboardingQuery(userId),
    // The user may look up the right code in another application. By then nothing is required, so the gate would close.
    refetchOnWindowFocus: refusedCode === undefined,
    refetchOnReconnect: refusedCode === undefined,
  });
  const [isLanguageChosen, setLanguageChosen] = useState(false);
  const step: Step | null = record ? nextStep(record, isLanguageChosen) : null;
  const [failure, setFailure] = useState<{ step: Step | null; text: string | null }>();
  const setError = (text: string | null) => setFailure({ step, text });

  /**
   * Loads what is still to do, and returns whether that succeeded. After the last step, also loads the user's new name,
   * picture and frame.
   */
  const loadNextStep = async (): Promise<boolean> => {
    const { data, isSuccess } = await refetch();
    if (!data || nextStep(data, true)) return isSuccess;
    const me = { queryKey: APP_QUERY_KEYS.user.records(userId), queryFn: () => getUsersByIds([userId]) };
    await Promise.allSettled([queryClient.fetchQuery(me), loadInventory()]);
    return isSuccess;
  };

  const run = async (work: () => Promise<unknown>, otherwise: string): Promise<void> => {
    if (isBusy) return;
    setBusy(true);
    setError(null);
    try {
      await work();
    } catch (reason) {
      setError(failureText(reason, otherwise));
      // The server may have saved it anyway. If not, this step stays, and shows that nothing was saved.
      if (isOutcomeUnknown(reason) && (await Promise.race([loadNextStep(), sleep(MAX_CHECK_MS)])))
        setError(otherwise);
    }
    setBusy(false);
  };

  const submitLanguage = (language: string) =>
    run(async () => {
      const isLast = !record || nextStep(record, true) === 'language';
      try {
        await chooseLanguage(language, () => completeOnboarding({ language }));
      } catch (reason) {
        // The user can continue with the other steps. If this is the last one, it must be saved.
        if (isLast) throw reason;
        console.warn('[Onboarding] The language was not saved:', reason);
      }
      setLanguageChosen(true);
      const reload = loadNextStep();
      if (isLast) await reload;
    }, "Couldn't save language. Please try again.");

  const submitDob = (dateOfBirth: string) =>
    run(async () => {
      await completeOnboarding({ dateOfBirth });
      await loadNextStep();
    }, "Couldn't save date of birth. Please try again.");

  const submitProfile = (
    { referralCode, ...profile }: Extract<OnboardingStep, { gender: string }>,
    isCodeTyped: boolean,
  ) =>
    run(async () => {
      setReferralError(null);
      const code = referralCode === refusedCode ? undefined : referralCode;
      const sent = JSON.stringify(profile);
      const answer = await completeOnboarding({ ...profile, referralCode: code }).catch(async (refusal) => {
        if (refusedCode === undefined || isOutcomeUnknown(refusal) || wasTurnedAway(refusal)) throw refusal;
        // Some servers accept a profile only once. Then only the code is left to do. Users who have also changed their name
        // first read the refusal. If they press again, the saved name stays.
        setLastProfile(sent);
        if (sent !== lastProfile) throw refusal;
        if (code) await bindInviteCode(code);
        return undefined;
      });
      if (answer?.referralError) setReferralError(answer.referralError);
      if (answer?.referralError && isCodeTyped) {
        // The profile is saved. The gate stays open, so that the user can correct the code or skip it.
        setRefusedCode(code);
        setLastProfile(sent);
        return;
      }
      await loadNextStep();
    }, "Couldn't save profile. Please try again.");

  return {
    record,
    step,
    isBusy,
    /** The error of the current step. */
    error: failure?.step === step ? failure.text : null,
    setError,
    referralError,
    clearReferralError: () => setReferralError(null),
    submitLanguage,
    submitDob,
    submitProfile,
    /** Whether the user can go back to the language step. */
    canReturnToLanguage: isLanguageChosen && step !== 'language',
    returnToLanguage: () => setLanguageChosen(false),
  };
}

export type Onboarding = ReturnType<typeof useOnboarding>;
