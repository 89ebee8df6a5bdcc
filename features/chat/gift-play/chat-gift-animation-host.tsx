import { useEffect } from 'react';
import { GiftAnimationOverlay } from '@/features/gifts/gift-animation-overlay';
import { useScreenFocus } from '@/ui/use-active';
import { useChatGiftAnimStore } from './chat-gift-anim.store';

/** Plays gift animations only in the focused chat, not in one beneath it. */
export const ChatGiftAnimationHost = () => (useScreenFocus() ? <Player /> : null);

function Player() {
  const gift = useChatGiftAnimStore((s) => s.current);
  useEffect(() => useChatGiftAnimStore.getState().reset, []);
  return gift && <GiftAnimationOverlay gift={gift} onAnimationEnd={useChatGiftAnimStore.getState().next} />;
}
