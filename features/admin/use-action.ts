// Runs a request for a button of the console. Like `useDeed`, but shows failures in a toast by default.
import { type ButtonEnd, useDeed } from '@/hooks/use-deed';
import { AppAlert, type DialogButton, useInAppToastStore } from '@/lib/alert';
import { failureText, isOpenQuestion, wasDoneBefore } from '@/lib/api/server-error';

function notify(error: unknown): void {
  const isUnknown = isOpenQuestion(error) || wasDoneBefore(error);
  useInAppToastStore.getState().showToast({
    type: 'general',
    title: isUnknown ? 'No answer: look before you try again' : 'Nothing was changed',
    body: failureText(error, 'Something went wrong'),
  });
}

interface ActionEnd<Args extends unknown[], Answer> extends Omit<ButtonEnd<Args, Answer>, 'failure'> {
  failure?: ButtonEnd<Args, Answer>['failure'];
}

export const useAction = <Args extends unknown[], Answer>(
  act: (...args: Args) => Promise<Answer>,
  { failure = (...[error]: [unknown, ...Args]) => notify(error), ...end }: ActionEnd<Args, Answer>,
) => useDeed(act, { ...end, failure });

/** Asks for confirmation before something that can't be undone. */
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
