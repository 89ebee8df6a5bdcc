import { useEffect, useRef, useState } from 'react';
import { playSfx } from '@/lib/assets/sounds';
import { useRoomStore } from '@/store/room.store';
import { createChimeThrottler } from './chime-throttler';

const VOLUME = 0.6;

/** Plays a chime for moderators when somebody asks for a seat. */
export function useRaiseHandChime(queueLength: number, isModerator: boolean): void {
  const isSpeakerMuted = useRoomStore((s) => s.isSpeakerMuted);
  const before = useRef(queueLength);
  const [throttler] = useState(() => createChimeThrottler());
  useEffect(() => {
    const hasGrown = queueLength > before.current;
    before.current = queueLength;
    if (hasGrown && isModerator && throttler.shouldPlayChime(performance.now(), isSpeakerMuted))
      playSfx('sounds/ting', VOLUME);
  }, [queueLength, isModerator, isSpeakerMuted, throttler]);
}
