import { useEffect } from 'react';
import { useAppActive } from '@/lib/app-activity';
import { getAssetKey, refreshAssetManifest } from '@/lib/assets';
import { sleep } from '@/lib/time/sleep';
import { whenIdle } from '@/lib/when-idle';
import { afterFirstScreen } from './first-screen';

/** Leaves time for the first screen to appear, and for a change of user to finish. */
const PAUSE_MS = 600;
const FIRST_RETRY_MS = 10_000;
const LATER_RETRY_MS = 60_000;

/** Runs everything that can wait until the first screen is visible, again for each user. */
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
    let hasCatalogue = false;
    const isComplete = async () => {
      hasCatalogue ||= (await refreshAssetManifest()) !== null;
      // Also requests the key of encrypted files if it is missing.
      return hasCatalogue && getAssetKey() !== '';
    };
    const loadCatalogue = async () => {
      // The catalogue is large, and would delay the first screen.
      await afterFirstScreen();
      // Retries until both have loaded, because avatar frames and gift animations need them.
      for (let pause = FIRST_RETRY_MS; !isOver && !(await isComplete()); pause = LATER_RETRY_MS)
        await sleep(pause);
    };
    const cancel = whenIdle(loadCatalogue);
    return () => {
      isOver = true;
      cancel();
    };
  }, [ready, isAppActive, isSignedIn]);
}
