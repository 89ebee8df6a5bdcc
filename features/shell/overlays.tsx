import { useEffect, useState } from 'react';
import { useDialogStore, useInAppToastStore } from '@/lib/alert';
import { whenIdle } from '@/lib/when-idle';
import { useAuthStore } from '@/store/auth.store';
import { OverEverything } from '@/ui/modal-window';
import { onDemand } from '@/ui/on-demand';
import { RestartAfterCrash } from './screen-boundary';

const SignedInOverlays = onDemand(() => import('./signed-in').then((code) => code.SignedInOverlays));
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
  const [hadDialog, setHadDialog] = useState(false);
  if (hasDialog && !hadDialog) setHadDialog(true);
  const isSignedIn = useAuthStore((s) => s.userId !== null);
  const [isIdle, setIdle] = useState(false);
  // Load toasts and dialogs in advance. They also report a lost connection, and could not be loaded then.
  useEffect(
    () =>
      whenIdle(() => {
        setIdle(true);
        InAppToastBanner.preload();
        StyledDialogContainer.preload();
      }),
    [],
  );
  return (
    <>
      <RestartAfterCrash>{isSignedIn && isIdle && <SignedInOverlays />}</RestartAfterCrash>
      <RestartAfterCrash>{hasToast && <OverEverything notice={InAppToastBanner} />}</RestartAfterCrash>
      <RestartAfterCrash>{hadDialog && <StyledDialogContainer />}</RestartAfterCrash>
    </>
  );
}
