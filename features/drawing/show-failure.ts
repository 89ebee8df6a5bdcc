import { AppAlert } from '@/lib/alert';
import { outcomeText } from '@/lib/deeds';
import { apiMessageOf, isOpenQuestion } from '@/lib/server-error';

/** For the `catch` of a command: the server's words, where it has any. Of a lost answer nobody says that it failed. */
export const showFailure = (title: string, otherwise: string) => (error: unknown) =>
  isOpenQuestion(error)
    ? AppAlert.alert('No answer yet', outcomeText(error))
    : AppAlert.alert(title, apiMessageOf(error) ?? otherwise);
