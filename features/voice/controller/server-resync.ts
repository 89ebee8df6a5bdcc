// Checks the subscriptions when the room reports changes of speakers, seats or mutes.
import { useRoomStore } from '@/store/room.store';
import { computeSubscriptionReconcileDiff } from '../policies/self-heal';
import { vLog } from '../voice-debug';
import type { Speakers } from './speakers';
import type { VoiceCore } from './voice-core';

const SETTLE_MS = 150;

export class ServerResync {
  private timer: ReturnType<typeof setTimeout> | undefined;
  private unsubscribe: (() => void) | undefined;

  constructor(
    private readonly core: VoiceCore,
    private readonly speakers: Speakers,
  ) {}

  start(): void {
    this.stop();
    this.unsubscribe = useRoomStore.subscribe((state, before) => {
      const hasJustOpened = state.wsStatus === 'open' && before.wsStatus !== 'open';
      const isRelevant =
        hasJustOpened ||
        state.room?.seatsArray !== before.room?.seatsArray ||
        state.speakingUsers !== before.speakingUsers ||
        state.mutedUsers !== before.mutedUsers;
      if (!isRelevant) return;
      clearTimeout(this.timer);
      this.timer = setTimeout(() => this.compare(state.speakingUsers, hasJustOpened), SETTLE_MS);
    });
  }

  stop(): void {
    this.unsubscribe?.();
    clearTimeout(this.timer);
  }

  private compare(speakingUsers: Record<string, boolean>, isForced: boolean): void {
    const room = this.core.connectedRoom;
    if (!room) return;
    const expectedSpeakers = Object.keys(speakingUsers).filter(
      (userId) => speakingUsers[userId] && userId !== room.userId,
    );
    const heard = room.remoteUsers.filter(({ audio }) => audio.some(({ isSubscribed }) => isSubscribed));
    const diff = computeSubscriptionReconcileDiff({
      expectedSpeakers,
      currentSubscribed: new Set(heard.map(({ userId }) => userId)),
      hostUserId: this.core.inputs.hostUserId,
      maxSlots: this.speakers.maxSlots,
    });
    if (!diff.needsUpdate && !isForced) return;
    vLog('[ServerResync] Reconciling subscriptions from WS event diff:', diff);
    this.speakers.chooseSpeakers();
  }
}
