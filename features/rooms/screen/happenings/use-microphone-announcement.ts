import { useEffect, useRef } from 'react';
import { t } from '@/lib/i18n/i18n';
import { announce } from '@/lib/platform/screen-reader';

/**
 * Lets screen readers say that the user's microphone was switched on or off. Besides its own button, the speaker
 * button, a host or a change of seat can do that.
 */
export function useMicrophoneAnnouncement(isClosed: boolean): void {
  const announced = useRef(isClosed);
  useEffect(() => {
    if (announced.current === isClosed) return;
    announced.current = isClosed;
    announce(t(isClosed ? 'rooms:micOffTitle' : 'rooms:micOnTitle'));
  }, [isClosed]);
}
