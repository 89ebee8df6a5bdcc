/*
 * Keeps an unsent comment for each viewer and moment, and sends it. `send` passes the trimmed text
 * and the target to `add`, which empties the field before the request starts. Success reports the
 * comment and reloads the lists, and failure puts the words back before anything typed since. As
 * the drafts live in a store outside the components, this works even after the sheet has closed.
 */
import { create } from 'zustand';
import { addPostComment } from '@/features/social/api';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { refreshAll } from '@/lib/query-client';
import { serverNow } from '@/lib/time/server-clock';
import type { MomentComment } from '@/shared/wire/social';
import { getCommentRemainingChars, LONGEST_COMMENT, putBack, resolveReplyTarget } from '../feed-rules';
import { failureHandler } from '../rate-limit';
import { COMMENT_LISTS, idOf, nameOf } from './comment';

interface CommentFormOptions {
  postId: string;
  viewerId: string | null;
  onAdded?: (comment: MomentComment) => void;
}

interface Draft {
  text: string;
  target: { parentId: string; name: string } | null;
}

const EMPTY: Draft = { text: '', target: null };
/** Unsent comments, by author and moment. They survive closing the sheet. */
const useDrafts = create<Record<string, Draft>>(() => ({}));

/** The comment being written, and the one that it replies to. */
export function useCommentForm({ postId, viewerId, onAdded }: CommentFormOptions) {
  // For viewer asha and moment m1 this is "asha m1", so two accounts on one device don't share
  // drafts.
  const draftKey = `${viewerId} ${postId}`;
  const { text, target } = useDrafts((drafts) => drafts[draftKey]) ?? EMPTY;
  const words = text.trim();
  // The store merges by key, so other drafts stay. This one is replaced whole, so callers must
  // pass both text and target.
  const write = (draft: Draft) => useDrafts.setState({ [draftKey]: draft });
  const clear = () => write(EMPTY);
  const add = (sent: Draft) => {
    // Clear the field for the next comment.
    write(EMPTY);
    return addPostComment(postId, sent.text, sent.target?.parentId, () => {
      // The text was put back into the field, but it turns out that the comment has been added.
      if (useDrafts.getState()[draftKey]?.text === sent.text) clear();
    });
  };
  const { busy, run } = useDeed(add, {
    changes: COMMENT_LISTS,
    failure(error, sent) {
      // Read from the store again, because the values of this render can be out of date when the
      // answer comes. A target chosen since then wins over the one sent.
      const next = useDrafts.getState()[draftKey] ?? EMPTY;
      write({ text: putBack(sent.text, next.text), target: next.target ?? sent.target });
      failureHandler('comment', 'Error', 'Failed to post comment.')(error);
    },
    // Don't let the next comment wait until the lists are loaded again.
    isShownByOnDone: true,
    onDone(answer, sent) {
      const id = answer?._id || answer?.id || String(Date.now());
      const userId = viewerId ?? 'me';
      onAdded?.({
        _id: id,
        id,
        momentId: postId,
        userId,
        parentId: sent.target?.parentId ?? null,
        text: sent.text,
        likeCount: 0,
        replyCount: 0,
        createdAt: new Date(serverNow()).toISOString(),
        user: { userId, username: 'me', displayName: 'Me', avatarUrl: null },
      });
      void refreshAll(COMMENT_LISTS);
    },
  });

  // Text that already starts with the mention is kept, so a second tap on Reply doesn't add it
  // twice.
  const reply = (comment: MomentComment) => {
    const { user, parentId } = comment;
    const { effectiveParentId, prefillMention } = resolveReplyTarget({ id: idOf(comment), parentId, user });
    write({
      target: { parentId: effectiveParentId, name: nameOf(comment) },
      text: text.startsWith(prefillMention) ? text : (prefillMention + text).slice(0, LONGEST_COMMENT),
    });
  };
  const send = () => {
    // The limit is checked here, as `canSend` doesn't look at the length. Text that is too long
    // stays in the field.
    const { isOverLimit, message } = getCommentRemainingChars(words);
    if (isOverLimit) AppAlert.alert('Comment Too Long', message ?? 'Comments are limited to 150 characters.');
    else if (words) void run({ text: words, target });
  };
  return {
    text,
    setText: (typed: string) => write({ text: typed, target }),
    target,
    isSending: busy,
    canSend: !busy && words !== '',
    reply,
    cancelReply: clear,
    send,
  };
}
