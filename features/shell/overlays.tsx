import { useDialogStore, useInAppToastStore } from '@/lib/alert';
import { useAuthStore } from '@/store/auth.store';
import { useRoomStore } from '@/store/room.store';
import { OverEverything } from '@/ui/modal-window';
import { FloatingRoomWidget } from './overlays/floating-room-widget';
import { GhostModeBanner } from './overlays/ghost-mode-banner';
import { GlobalGiftBroadcast } from './overlays/global-gift-broadcast';
import { InAppToastBanner } from './overlays/in-app-toast-banner';
import { StyledDialogContainer } from './overlays/styled-dialog-container';

function Toast() {
  const hasToast = useInAppToastStore((s) => s.currentToast !== null);
  return hasToast && <InAppToastBanner />;
}

/** What floats above all screens. Each part loads when there is something to show: none holds up the first screen. */
export function Overlays() {
  const hasBubble = useRoomStore((s) => s.isMinimized);
  const hasBroadcast = useRoomStore((s) => s.activeBroadcast !== null);
  const hasDialog = useDialogStore((s) => s.currentDialog !== null);
  const isSignedIn = useAuthStore((s) => s.userId !== null);
  return (
    <>
      {hasBubble && <FloatingRoomWidget />}
      {hasBroadcast && <GlobalGiftBroadcast />}
      <OverEverything notice={Toast} />
      {hasDialog && <StyledDialogContainer />}
      {isSignedIn && <GhostModeBanner />}
    </>
  );
}
