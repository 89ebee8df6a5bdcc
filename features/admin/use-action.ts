// What the buttons of the console do: once at a time, told, and shown in the lists that it changes.
import type { QueryKey } from '@tanstack/react-query';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert, type DialogButton, useInAppToastStore } from '@/lib/alert';
import { refreshAll } from '@/lib/query-client';
import { failureText, isOpenQuestion, showOutcome } from '@/lib/server-error';

interface ActionOptions<Args extends unknown[], Answer> {
  /** Keys of the lists that show the outcome. */
  changes: QueryKey[];
  /** The answer says how things stand now: only without one the lists have to be loaded again. */
  isToldByAnswer?: boolean;
  /** After success, before the lists are loaded again. */
  onDone?: (answer: Answer, ...args: Args) => void;
  /** Title and last resort of the dialog that tells of a failure; without it a toast does. */
  failure?: [title: string, otherwise: string];
}

/**
 * `run` gives whether it worked. The action stays busy until the lists are there again: after an answer that never
 * came, only they tell what has happened.
 */
export function useAction<Args extends unknown[], Answer>(
  act: (...args: Args) => Promise<Answer>,
  { changes, isToldByAnswer = false, onDone, failure }: ActionOptions<Args, Answer>,
) {
  const { busy, run } = useOneAtATime();
  return {
    busy,
    run: (...args: Args) =>
      run(async () => {
        try {
          const answer = await act(...args);
          onDone?.(answer, ...args);
        } catch (error) {
          const isUnknown = isOpenQuestion(error);
          if (failure) showOutcome(error, ...failure);
          else
            useInAppToastStore.getState().showToast({
              type: 'general',
              title: isUnknown ? 'No answer: look before you try again' : 'Nothing was changed',
              body: failureText(error, 'Something went wrong'),
            });
          if (isUnknown) await refreshAll(changes);
          return false;
        }
        if (!isToldByAnswer) await refreshAll(changes);
        return true;
      }),
  };
}

/** Asks before something that cannot be taken back. */
export function askFirst(
  title: string,
  message: string,
  text: string,
  onPress: () => unknown,
  style: DialogButton['style'] = 'destructive',
): void {
  AppAlert.alert(title, message, [
    { text: 'Cancel', style: 'cancel' },
    { text, style, onPress: () => void onPress() },
  ]);
}
