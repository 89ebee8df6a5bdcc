import { AppAlert } from '@/lib/alert';
import { outcomeText } from '@/lib/deeds';
import { isOpenQuestion } from '@/lib/server-error';

/** Says why something was refused. Of what nobody knows the end of, nobody says that it failed. */
export const tellOutcome = (error: unknown, title: string, otherwise?: string): void =>
  AppAlert.alert(isOpenQuestion(error) ? 'No answer yet' : title, outcomeText(error, otherwise));
