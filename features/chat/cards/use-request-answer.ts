import { useState } from 'react';
import { tapFailure } from '@/lib/platform/haptics';
import { showOutcome } from '@/lib/server-error';
import type { ChatMessage, ChatRequestStatus } from '@/shared/wire/chat';
import { useChatStore } from '../chat.store';

interface Answer {
  status: ChatRequestStatus;
  send: () => Promise<unknown>;
  /** Of the dialog that tells of a refusal. */
  title: string;
  /** For a refusal without words. */
  otherwise: string;
}

/** Marks a request of the chat as answered at once, and takes that back when the server refuses. */
export function useRequestAnswer({ id }: ChatMessage) {
  const [isAnswering, setAnswering] = useState(false);
  const mark = (status: ChatRequestStatus) => useChatStore.getState().updateRequestStatus('', id, status);

  /** Gives whether it was done. */
  const answer = async ({ status, send, title, otherwise }: Answer): Promise<boolean> => {
    if (isAnswering) return false;
    setAnswering(true);
    mark(status);
    try {
      await send();
      return true;
    } catch (error) {
      mark('pending');
      tapFailure();
      showOutcome(error, title, otherwise);
      return false;
    } finally {
      setAnswering(false);
    }
  };
  return { isAnswering, answer, mark };
}
