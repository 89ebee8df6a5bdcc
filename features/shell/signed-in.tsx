// Everything above the screens that only signed-in users need. It is a separate bundle, so that the sign-in
// form loads faster. The signed-in screens wait for it.
import { useEffect } from 'react';
import { BlindDateManager } from '@/features/blind-date/blind-date-manager';
import { useChatStore } from '@/features/chat/chat.store';
import { MatchingManager } from '@/features/matching/matching-manager';
import { OnboardingGate } from '@/features/onboarding/onboarding-gate';
import { useChatSocketSync } from '@/features/user-socket/use-chat-socket-sync';
import { usePressIsUrgent } from '@/lib/urgent-press';
import { useRoomStore } from '@/store/room.store';
import './compose';
import { CpLevelUpModal } from './overlays/cp-level-up-modal';
import { FloatingRoomWidget } from './overlays/floating-room-widget';
import { GhostModeBanner } from './overlays/ghost-mode-banner';
import { GlobalGiftBroadcast } from './overlays/global-gift-broadcast';
import { RestartAfterCrash } from './screen-boundary';

export { ActiveRoomSessionManager } from '@/features/room-session/active-room-session-manager';
export { HomeTabs } from './tab-bar/home-tabs';

/**
 * Runs from sign-in to sign-out: the user's socket, the stored chats, the questions to new users, offers of blind dates,
 * and the celebration of a couple's new level.
 */
export function SignedIn({ userId }: { userId: string }) {
  useChatSocketSync();
  useEffect(() => {
    useChatStore.getState().hydrate();
  }, []);
  const levelUp = useRoomStore((s) => s.activeCpLevelUp);
  const setLevelUp = useRoomStore((s) => s.setActiveCpLevelUp);
  const isPressUrgent = usePressIsUrgent();
  return (
    <>
      {levelUp && !isPressUrgent && (
        <RestartAfterCrash>
          <CpLevelUpModal
            visible
            level={levelUp.level}
            occasion={levelUp}
            onDismiss={() => setLevelUp(null)}
          />
        </RestartAfterCrash>
      )}
      <RestartAfterCrash>
        <OnboardingGate userId={userId} />
      </RestartAfterCrash>
      <RestartAfterCrash>
        {/* Not one of the overlays, which mount later: an offer that arrives before would be lost. */}
        <BlindDateManager />
      </RestartAfterCrash>
    </>
  );
}

/** Floats above all screens: the minimised room, announcements, and the search for an opponent or a date. */
export function SignedInOverlays() {
  const hasBubble = useRoomStore((s) => s.isMinimized);
  const hasBroadcast = useRoomStore((s) => s.activeBroadcast !== null);
  return (
    <>
      <RestartAfterCrash>{hasBubble && <FloatingRoomWidget />}</RestartAfterCrash>
      <RestartAfterCrash>{hasBroadcast && <GlobalGiftBroadcast />}</RestartAfterCrash>
      <RestartAfterCrash>
        <MatchingManager />
      </RestartAfterCrash>
      <RestartAfterCrash>
        <GhostModeBanner />
      </RestartAfterCrash>
    </>
  );
}
