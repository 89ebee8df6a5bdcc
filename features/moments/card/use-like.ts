import type { QueryKey } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { isOutcomeUnknown } from '@/lib/api/server-error';
import { refreshAll } from '@/lib/query-client';
import { useEvent } from '@/lib/use-event';
import type { LikeResult, Moment } from '@/shared/wire/social';

export const likeOf = ({ liked, likedByMe, likeCount, likesCount }: Partial<Moment>): LikeResult => ({
  liked: liked ?? likedByMe ?? false,
  likeCount: Math.max(0, Number(likeCount ?? likesCount) || 0),
});

/** The expected result of a tap. */
export const flipped = ({ liked, likeCount }: LikeResult): LikeResult => ({
  liked: !liked,
  likeCount: Math.max(0, likeCount + (liked ? -1 : 1)),
});

/**
 * The like of a moment or a comment. Shows the tap at once, then the server's response, then newer data from
 * the list. If the outcome is unknown, the `lists` are loaded again.
 */
export function useLike(
  given: LikeResult,
  send: (before: LikeResult) => Promise<LikeResult>,
  lists: readonly QueryKey[],
) {
  const [lastGiven, setLastGiven] = useState(given);
  const [shown, setShown] = useState(given);
  const isRunning = useRef(false);
  /** True if the taps during the running request have reversed the like. Then another request follows. */
  const isReversed = useRef(false);
  const showGiven = useEvent(() => setShown(given));
  if (lastGiven.liked !== given.liked || lastGiven.likeCount !== given.likeCount) {
    setLastGiven(given);
    setShown(given);
  }

  const toggle = async () => {
    setShown(flipped);
    if (isRunning.current) {
      isReversed.current = !isReversed.current;
      return;
    }
    isRunning.current = true;
    let before = shown;
    try {
      do {
        isReversed.current = false;
        const { liked, likeCount } = await send(before);
        before = { liked, likeCount };
      } while (isReversed.current);
      setShown(before);
    } catch (error) {
      if (isOutcomeUnknown(error)) {
        await refreshAll(lists);
        showGiven();
      } else setShown(before);
    }
    isRunning.current = false;
    isReversed.current = false;
  };
  return { ...shown, toggle: () => void toggle() };
}
