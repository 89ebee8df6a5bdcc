import { useRef, useState } from 'react';
import { togglePostLike } from '@/features/social/api';
import type { LikeResult, Moment } from '@/shared/wire/social';
import { tellIfTooFast } from '../rate-limit';

/** Takes what was shown before the tap. */
export type ToggleLike = (momentId: string, liked: boolean, likeCount: number) => Promise<LikeResult>;

const stateOf = ({ liked, likedByMe, likeCount, likesCount }: Moment) => ({
  liked: liked ?? likedByMe ?? false,
  likeCount: Math.max(0, Number(likeCount ?? likesCount) || 0),
});

/** The like of a card: shown at once, then as the server has it. What the list knows later replaces both. */
export function useLike(post: Moment, onToggleLike?: ToggleLike) {
  const given = stateOf(post);
  const [known, setKnown] = useState(given);
  const [shown, setShown] = useState(given);
  const isRunning = useRef(false);
  if (known.liked !== given.liked || known.likeCount !== given.likeCount) {
    setKnown(given);
    setShown(given);
  }

  const toggle = async () => {
    if (isRunning.current) return;
    isRunning.current = true;
    const { liked, likeCount } = shown;
    const send: ToggleLike = onToggleLike ?? togglePostLike;
    setShown({ liked: !liked, likeCount: liked ? Math.max(0, likeCount - 1) : likeCount + 1 });
    try {
      const answer = await send(post._id, liked, likeCount);
      setShown({ liked: answer.liked, likeCount: answer.likeCount });
    } catch (error) {
      setShown({ liked, likeCount });
      tellIfTooFast('like', error);
    }
    isRunning.current = false;
  };
  return { ...shown, toggle: () => void toggle() };
}
