import { COUPLE_KEYS } from '@/features/social/relations';
import { useDeed } from '@/hooks/use-deed';
import { ApiError } from '@/lib/api/error';
import { isOutcomeUnknown, showOutcome, wasDoneBefore } from '@/lib/api/server-error';
import { tapFailure } from '@/lib/platform/haptics';
import type { ChatMessage, ChatRequestStatus } from '@/shared/wire/chat';
import { useChatStore } from '../chat.store';
import { loadNewestMessages } from '../conversation/history';

/** Makes the store look for the request in all chats. */
const UNKNOWN_CHAT = '';

interface Answer {
  status: ChatRequestStatus;
  send: () => Promise<unknown>;
  /** Title of the dialog that reports a failure. */
  title: string;
  /** Message for a failure that has no text of its own. */
  otherwise: string;
  onDone?: () => void;
}

/** Whether the error means that the request can't be answered any more. */
export const isRequestOver = (error: unknown): boolean =>
  wasDoneBefore(error) || (error instanceof ApiError && error.status === 404);

/** For requests to form or end a bond: shows the user's answer at once, and reverts it if the server refuses. */
export function useRequestAnswer({ id, senderId, type }: ChatMessage) {
  const mark = (status: ChatRequestStatus) =>
    useChatStore.getState().updateRequestStatus(UNKNOWN_CHAT, id, status);
  const noteFailure = (error: unknown) => {
    const isRefused = !isOutcomeUnknown(error) && !wasDoneBefore(error);
    if (isRefused) mark(isRequestOver(error) ? 'expired' : 'pending');
    // The history has the request's real status.
    loadNewestMessages('dm', senderId).catch(() => {});
  };
  const { busy, run } = useDeed(
    ({ status, send }: Answer) => {
      mark(status);
      return send();
    },
    {
      // After a declined invitation, the inviter's profile would still say that it is pending.
      changes: ({ status }) => (type === 'cp_request' || status === 'accepted' ? COUPLE_KEYS : []),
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
