import { useEffect } from 'react';
import { useAppActive } from '@/lib/app-activity';
import { refreshAssetManifest } from '@/lib/assets';
import { sleep } from '@/lib/time/sleep';
import { whenIdle } from '@/lib/when-idle';
import { afterFirstScreen } from './first-screen';

/** Leaves the first screen time to appear, and a change of user time to settle. */
const PAUSE_MS = 600;
const AGAIN_MS = 10_000;
const LONGEST_PAUSE_MS = 60_000;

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
    if (!ready || !isAppActive || !isSignedIn) return;
    let isOver = false;
    const read = async () => {
      // The catalogue is large, and the signed out see nothing of it. Read while the first screen is drawn, it would hold that up.
      await afterFirstScreen();
      // Without any, nobody wears a frame and no gift plays.
      for (let pause = AGAIN_MS; !isOver && !(await refreshAssetManifest()); pause = LONGEST_PAUSE_MS)
        await sleep(pause);
    };
    const cancel = whenIdle(read);
    return () => {
      isOver = true;
      cancel();
    };
  }, [ready, isAppActive, isSignedIn]);
}
