import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import { refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS, OWN_RECORD_KEYS } from '@/lib/query-keys';
import { loadInventory } from '../inventory';
import { STORE_KEYS } from '../refresh';

interface Save {
  send: () => Promise<unknown>;
  successText: string;
  /** Title of the dialog after a failure. */
  failed: string;
  /** Text of that dialog if the server has sent none. */
  failureMessage: string;
}

/** Saves the values of an editor. `onSaved` closes it, and is only called after a success. */
export function useSaving(onSaved: () => void) {
  const { busy, run } = useOneAtATime();
  const save = async ({ send, successText, failed, failureMessage }: Save) => {
    try {
      await send();
    } catch (error) {
      return showOutcome(error, failed, failureMessage);
    } finally {
      // A saved frame replaces the one that the user was wearing.
      void loadInventory().catch(() => {});
      void refreshAll([
        STORE_KEYS.identity(),
        ...OWN_RECORD_KEYS,
        APP_QUERY_KEYS.rooms.all,
        APP_QUERY_KEYS.bootstrap,
      ]);
    }
    AppAlert.alert('Saved!', successText);
    onSaved();
  };
  return { busy, save: (what: Save) => void run(() => save(what)) };
}
