import { type DeedOptions, useDeed } from '@/hooks/use-deed';
import { AppAlert, type DialogButton } from '@/lib/alert';

interface ActionOptions<Args extends unknown[], Answer> extends Omit<DeedOptions<Args, Answer>, 'failure'> {
  failure?: DeedOptions<Args, Answer>['failure'];
}

/** Runs a request for a button of the console. Like `useDeed`, but failures are not reported by default. */
export const useAction = <Args extends unknown[], Answer>(
  act: (...args: Args) => Promise<Answer>,
  { failure = () => {}, ...options }: ActionOptions<Args, Answer>,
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
