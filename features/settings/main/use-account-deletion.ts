import { useQueryClient } from '@tanstack/react-query';
import { router } from 'expo-router';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { ApiError, apiFetch, refreshStoredSession } from '@/lib/api/client';
import { doOnce } from '@/lib/api/deeds';
import { isOpenQuestion, showOutcome } from '@/lib/api/server-error';
import { expectLogout } from '@/lib/google-credential-state';
import { clearTrustedDevice, useAuthStore } from '@/store/auth.store';

/** Without an answer only a session that can't be renewed says that it was deleted: who is refused may have an old token. */
const isGone = () =>
  apiFetch('/me', { noAuthSideEffects: true }).then(
    () => undefined,
    async (error: unknown) => {
      if (!(error instanceof ApiError) || error.status !== 401) throw error;
      return (await refreshStoredSession()) ? undefined : true;
    },
  );

/** Asks first. Afterwards the phone holds nothing of the account any more. */
export function useAccountDeletion() {
  const queryClient = useQueryClient();
  const { busy, run } = useOneAtATime();

  const deleteAccount = async () => {
    expectLogout(true);
    try {
      await doOnce({
        name: 'delete account',
        mayRepeat: 'single',
        called: 'Delete Account',
        ask: () => apiFetch('/users/me', { method: 'DELETE' }).then(() => true),
        look: isGone,
      }).catch((error) => {
        // Whatever else asked meanwhile may have met the end of the account first, and signed out.
        if (!isOpenQuestion(error) || useAuthStore.getState().userId) throw error;
      });
      // A sign-out keeps these for the next password reset, but this account has no next one.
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
