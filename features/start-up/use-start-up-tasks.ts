import { useEffect } from 'react';
import { useAppActive } from '@/lib/app-activity';
import { refreshAssetManifest } from '@/lib/assets';
import { whenIdle } from '@/lib/when-idle';
import { afterFirstScreen } from './first-screen';

/** Leaves the first screen time to appear, and a change of user time to settle. */
const PAUSE_MS = 600;

/** What can wait until the first screen stands, again after every change of the user. */
export function useStartUpTasks(ready: boolean, userId: string | null): void {
  useEffect(() => {
    if (!ready) return;
    let isOver = false;
    const timer = setTimeout(async () => {
      const { runStartUpTasks } = await import('./tasks/start-up-tasks');
      if (!isOver) runStartUpTasks(userId);
    }, PAUSE_MS);
    return () => {
      isOver = true;
      clearTimeout(timer);
    };
  }, [ready, userId]);

  const isAppActive = useAppActive();
  const isSignedIn = userId !== null;
  useEffect(() => {
    // The catalogue is large, and the signed out see nothing of it. Read while the first screen is drawn, it would hold that up.
    if (ready && isAppActive && isSignedIn)
      return whenIdle(() =>
        afterFirstScreen()
          .then(refreshAssetManifest)
          .catch(() => {}),
      );
  }, [ready, isAppActive, isSignedIn]);
}
