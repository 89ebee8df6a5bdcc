import { useState } from 'react';
import { addPostComment } from '@/features/social/api';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { showOutcome } from '@/lib/server-error';
import type { MomentComment } from '@/shared/wire/social';
import { getCommentRemainingChars, LONGEST_COMMENT, resolveReplyTarget } from '../feed-rules';
import { tellIfTooFast } from '../rate-limit';
import { idOf, nameOf } from './replying';

interface CommentFormOptions {
  postId: string;
  viewerId: string | null;
  onAdded?: (comment: MomentComment) => void;
}

/** What is being written, and whom it answers. */
export function useCommentForm({ postId, viewerId, onAdded }: CommentFormOptions) {
  const [text, setText] = useState('');
  const [target, setTarget] = useState<{ parentId: string; name: string } | null>(null);
  const { busy, run } = useOneAtATime();
  const words = text.trim();

  const reply = (comment: MomentComment) => {
    const { user, parentId } = comment;
    const { effectiveParentId, prefillMention } = resolveReplyTarget({ id: idOf(comment), parentId, user });
    setTarget({ parentId: effectiveParentId, name: nameOf(comment) });
    setText((typed) =>
      typed.startsWith(prefillMention) ? typed : (prefillMention + typed).slice(0, LONGEST_COMMENT),
    );
  };
  const cancelReply = () => {
    setTarget(null);
    setText('');
  };

  const send = async () => {
    if (!words) return;
    const { isOverLimit, message } = getCommentRemainingChars(words);
    if (isOverLimit)
      return AppAlert.alert('Comment Too Long', message ?? 'Comments are limited to 150 characters.');
    const parentId = target?.parentId ?? null;
    try {
      const answer = await addPostComment(postId, words, parentId);
      const id = answer?._id || answer?.id || String(Date.now());
      const userId = viewerId ?? 'me';
      onAdded?.({
        _id: id,
        id,
        momentId: postId,
        userId,
        parentId,
        text: words,
        likeCount: 0,
        replyCount: 0,
        createdAt: new Date().toISOString(),
        user: { userId, username: 'me', displayName: 'Me', avatarUrl: null },
      });
      cancelReply();
      void queryClient.invalidateQueries({ queryKey: ['post-comments', postId] });
      if (parentId) void queryClient.invalidateQueries({ queryKey: ['comment-replies', parentId] });
    } catch (error) {
      if (!tellIfTooFast('comment', error)) showOutcome(error, 'Error', 'Failed to post comment.');
    }
  };
  return {
    text,
    setText,
    target,
    isSending: busy,
    canSend: !busy && words !== '',
    reply,
    cancelReply,
    send: () => void run(send),
  };
}
