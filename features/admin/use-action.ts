// Runs a request for a button of the console. Like `useDeed`, but shows failures in a toast by default.
import { type DeedOptions, useDeed } from '@/hooks/use-deed';
import { AppAlert, type DialogButton, showAppToast } from '@/lib/alert';
import { failureText, isOutcomeUnknown, wasDoneBefore } from '@/lib/api/server-error';

function notify(error: unknown): void {
  const isUnknown = isOutcomeUnknown(error) || wasDoneBefore(error);
  showAppToast(
    isUnknown ? 'No answer: look before you try again' : 'Nothing was changed',
    failureText(error, 'Something went wrong'),
  );
}

interface ActionOptions<Args extends unknown[], Answer> extends Omit<DeedOptions<Args, Answer>, 'failure'> {
  failure?: DeedOptions<Args, Answer>['failure'];
}

export const useAction = <Args extends unknown[], Answer>(
  act: (...args: Args) => Promise<Answer>,
  { failure = (...[error]: [unknown, ...Args]) => notify(error), ...options }: ActionOptions<Args, Answer>,
) => useDeed(act, { ...options, failure });

/** Asks for confirmation. `onPress` runs only if the user presses the button with `confirmLabel`. */
export function askFirst(
  title: string,
  message: string,
  confirmLabel: string,
  onPress: () => unknown,
  style: DialogButton['style'] = 'destructive',
): void {
  AppAlert.alert(title, message, [
    { text: 'Cancel', style: 'cancel' },
    { text: confirmLabel, style, onPress: () => void onPress() },
  ]);
}
