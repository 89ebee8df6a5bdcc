import { useEffect, useState } from 'react';
import { useDialogStore, useInAppToastStore } from '@/lib/alert';
import { whenIdle } from '@/lib/when-idle';
import { useAuthStore } from '@/store/auth.store';
import { OverEverything } from '@/ui/modal-window';
import { onDemand } from '@/ui/on-demand';
import { Apart } from './screen-boundary';

const RoomOverlays = onDemand(() => import('./signed-in').then((code) => code.RoomOverlays));
const InAppToastBanner = onDemand(() =>
  import('./overlays/in-app-toast-banner').then((code) => code.InAppToastBanner),
);
const StyledDialogContainer = onDemand(() =>
  import('./overlays/styled-dialog-container').then((code) => code.StyledDialogContainer),
);

/** Everything that floats above all screens. It loads after the first screen. */
export function Overlays() {
  const hasToast = useInAppToastStore((s) => s.currentToast !== null);
  const hasDialog = useDialogStore((s) => s.currentDialog !== null);
  // The container stays mounted, because it also swallows the second tap of a double tap.
  const [wasAsked, setAsked] = useState(false);
  if (hasDialog && !wasAsked) setAsked(true);
  const isSignedIn = useAuthStore((s) => s.userId !== null);
  const [isQuiet, setQuiet] = useState(false);
  // Loaded in advance, because they also report a lost connection, when they could no longer be loaded.
  useEffect(
    () =>
      whenIdle(() => {
        setQuiet(true);
        InAppToastBanner.preload();
        StyledDialogContainer.preload();
      }),
    [],
  );
  return (
    <>
      <Apart>{isSignedIn && isQuiet && <RoomOverlays />}</Apart>
      <Apart>{hasToast && <OverEverything notice={InAppToastBanner} />}</Apart>
      <Apart>{wasAsked && <StyledDialogContainer />}</Apart>
    </>
  );
}
