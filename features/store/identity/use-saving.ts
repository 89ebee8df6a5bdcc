import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import { tapSuccess } from '@/lib/platform/haptics';
import { refresh } from '../refresh';

interface Save {
  send: () => Promise<unknown>;
  saved: string;
  failed: string;
  otherwise: string;
}

/** `onSaved` closes the dialog. After a failure it stays open with everything that was typed. */
export function useSaving(onSaved: () => void) {
  const { busy, run } = useOneAtATime();
  const save = async ({ send, saved, failed, otherwise }: Save) => {
    try {
      await send();
    } catch (error) {
      return showOutcome(error, failed, otherwise);
    } finally {
      refresh(
        'identity-modal-user',
        'users-batch',
        'user-me',
        'user-profile',
        'profile',
        'rooms',
        'bootstrap',
      );
    }
    tapSuccess();
    AppAlert.alert('Saved!', saved);
    onSaved();
  };
  return { busy, save: (what: Save) => void run(() => save(what)) };
}
