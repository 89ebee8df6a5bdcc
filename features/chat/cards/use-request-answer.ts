import { COUPLE_KEYS } from '@/features/social/relations';
import { useDeed } from '@/hooks/use-deed';
import { ApiError } from '@/lib/api/error';
import { isOpenQuestion, showOutcome, wasDoneBefore } from '@/lib/api/server-error';
import { tapFailure } from '@/lib/platform/haptics';
import type { ChatMessage, ChatRequestStatus } from '@/shared/wire/chat';
import { useChatStore } from '../chat.store';
import { loadNewestMessages } from '../conversation/history';

interface Answer {
  status: ChatRequestStatus;
  send: () => Promise<unknown>;
  /** Of the dialog that tells of a refusal. */
  title: string;
  /** For a refusal without words. */
  otherwise: string;
  onDone?: () => void;
}

/** Whether a refusal says that nobody waits for an answer any more. */
export const isRequestOver = (error: unknown): boolean =>
  wasDoneBefore(error) || (error instanceof ApiError && error.status === 404);

/** Marks a request of the chat as answered at once, and takes that back when the server refuses. */
export function useRequestAnswer({ id, senderId }: ChatMessage) {
  const mark = (status: ChatRequestStatus) => useChatStore.getState().updateRequestStatus('', id, status);
  const noteFailure = (error: unknown) => {
    const isRefused = !isOpenQuestion(error) && !wasDoneBefore(error);
    if (isRefused) mark(isRequestOver(error) ? 'expired' : 'pending');
    // The chat knows what has become of the request.
    loadNewestMessages('dm', senderId).catch(() => {});
  };
  const { busy, run } = useDeed(
    ({ status, send }: Answer) => {
      mark(status);
      return send();
    },
    {
      changes: COUPLE_KEYS,
      failure: (error, { title, otherwise }) => {
        noteFailure(error);
        tapFailure();
        showOutcome(error, title, otherwise);
      },
      onDone: (_, { onDone }) => onDone?.(),
    },
  );
  return { isAnswering: busy, answer: run, mark, noteFailure };
}
