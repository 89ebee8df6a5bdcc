import { useQueryClient } from '@tanstack/react-query';
import { router } from 'expo-router';
import { useIsMounted } from '@/hooks/use-is-mounted';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { ApiError, apiFetch, refreshStoredSession } from '@/lib/api/client';
import { doOnce } from '@/lib/api/deeds';
import { isOutcomeUnknown, showOutcome } from '@/lib/api/server-error';
import { expectLogout } from '@/lib/google-credential-state';
import { clearTrustedDevice, useAuthStore } from '@/store/auth.store';

/**
 * Whether the account is deleted: true or undefined. Needed when the response to the deletion was lost. A 401 may
 * only mean an expired token, but a session that can't be refreshed proves the deletion.
 */
const isGone = () =>
  apiFetch('/me/onboarding', { noAuthSideEffects: true }).then(
    () => undefined,
    async (error: unknown) => {
      if (!(error instanceof ApiError) || error.status !== 401) throw error;
      return (await refreshStoredSession()) ? undefined : true;
    },
  );

/** Deletes the account after a confirmation, and all its data on this phone. */
export function useAccountDeletion() {
  const queryClient = useQueryClient();
  const { busy, run } = useOneAtATime();
  const isOpen = useIsMounted();

  const deleteAccount = async () => {
    expectLogout(true);
    try {
      await doOnce({
        name: 'delete account',
        mayRepeat: 'idempotent',
        noticeTitle: 'Delete Account',
        // Whoever leaves the settings without an answer may have changed their mind.
        isWanted: isOpen,
        send: () => apiFetch('/users/me', { method: 'DELETE' }).then(() => true),
        findResult: isGone,
      }).catch((error) => {
        // Another request may have noticed the deletion first, and signed the user out.
        if (!isOutcomeUnknown(error) || useAuthStore.getState().userId) throw error;
      });
      // A normal sign-out keeps the token of this device for the next password reset. A deleted account won't need it.
      await clearTrustedDevice();
      await useAuthStore.getState().logout();
      queryClient.clear();
      AppAlert.alert('Account Deleted', 'Your account and personal data have been removed.');
      router.replace('/(auth)/login');
    } catch (error) {
      showOutcome(error, 'Error', 'Failed to delete account. Please try again or contact support.');
    } finally {
      expectLogout(false);
    }
  };

  const askToDelete = () =>
    AppAlert.alert(
      'Delete Account',
      'Are you sure you want to permanently delete your account? This will delete your profile, chat messages, and personal information, and your coins are lost. This action cannot be undone.',
      [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Delete My Account', style: 'destructive', onPress: () => void run(deleteAccount) },
      ],
    );

  return { isDeleting: busy, askToDelete };
}
