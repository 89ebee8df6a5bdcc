// Chooses whose audio the phone receives, and sets its volume.
import { setWeakNetworkPause } from '@/lib/assets/prefetch';
import { roomServices } from '@/lib/room-services';
import { maxJitterInRoom, useRoomStore } from '@/store/room.store';
import { audioSourceRegistry } from '../audio-source-registry';
import type { RemoteAudio } from '../media/types';
import {
  type ActiveSpeaker,
  AUDIO_LEVEL_THRESHOLD,
  classifyLiveKitQuality,
  computeTopSubscriptions,
  emptySubscriptionState,
  type LinkQuality,
  MAX_SPEAKER_SUBSCRIPTIONS,
} from '../policies/subscriptions';
import { computeAdaptiveNetworkDecision, type NetworkDecision } from '../policies/transport';
import { vLog, vWarn } from '../voice-debug';
import { publishVoiceDebugState } from './debug-state';
import { gatherRoomFacts } from './room-facts';
import type { VoiceCore } from './voice-core';

/** Minimum time between two resyncs about the same user. */
const REPEATED_RESYNC_MS = 10_000;
/** The media server and the room report the same change up to this far apart. */
const MAX_EVENT_LAG_MS = 1_000;

/** Loudness of those who speak according to the room only: quieter than all whom the voice server reports. */
const UNMEASURED_LEVEL = AUDIO_LEVEL_THRESHOLD + 0.001;

/** Typical values for each quality. The voice library reports no measurements. */
const MEASURES = {
  good: { packetLossPercent: 0, rttMs: 100 },
  poor: { packetLossPercent: 4, rttMs: 350 },
  bad: { packetLossPercent: 10, rttMs: 700 },
};

export class Speakers {
  targetSubscribedUserIds = new Set<string>();
  /** The phone's call volume is zero. */
  isSystemVolumeSilent = false;
  private policyState = emptySubscriptionState();
  private network: NetworkDecision | null = null;
  /** Users with open audio whom the room shows as muted or without a seat: one of the two states is outdated. */
  private mismatchedUserIds: string[] = [];
  /** When a resync was last planned, by user id. */
  private readonly lastResyncMs = new Map<string, number>();
  private readonly unregister = new Map<string, () => void>();

  constructor(private readonly core: VoiceCore) {}

  get maxSlots(): number {
    return this.network?.maxSpeakerSubscriptions ?? MAX_SPEAKER_SUBSCRIPTIONS;
  }

  /** Call it on leaving a room. */
  forgetRoom(): void {
    this.policyState = emptySubscriptionState();
    this.targetSubscribedUserIds = new Set();
    this.network = null;
    this.mismatchedUserIds = [];
    this.lastResyncMs.clear();
    for (const audioId of [...this.unregister.keys()]) this.lost(audioId);
    this.core.set({ voiceQuality: 'good' });
    useRoomStore.getState().setVoiceQuality('good');
    setWeakNetworkPause(false);
  }

  /** Applies the user's mute and volume to all audio of the room. */
  applyVolume(isUserMuted = this.core.inputs.speakerMuted): void {
    const { speakerVolume, media, room } = this.core;
    const isMuted = isUserMuted || this.isSystemVolumeSilent;
    const volume = isMuted ? 0 : speakerVolume;
    vLog(
      `[useRoomVoice] applySpeakerVolume -> ${volume} (uiMuted=${isUserMuted}, systemZero=${this.isSystemVolumeSilent})`,
    );
    audioSourceRegistry.setSpeakerMuted(isMuted);
    audioSourceRegistry.setMasterVolume(speakerVolume);
    media.audio
      .setDefaultVolume(volume)
      .catch((error) => vWarn('[useRoomVoice] Setting the default volume failed:', error));
    for (const user of room?.remoteUsers ?? []) {
      for (const audio of user.audio) {
        this.setOutput(audio, volume, !isMuted);
        // Unsubscribing saves data, but only makes sense if the user has muted the room, not the phone.
        if (isUserMuted && audio.isWanted) this.subscribe(audio, false);
      }
    }
    this.chooseSpeakers();
  }

  heard(audio: RemoteAudio): void {
    const isMuted = this.core.isSpeakerOff || audioSourceRegistry.isSpeakerMuted();
    vLog(`TrackSubscribed: ${audio.id}`);
    this.setOutput(audio, isMuted ? 0 : this.core.speakerVolume, !isMuted);
    if (this.core.isSpeakerOff) this.subscribe(audio, false);
    const unregister = audioSourceRegistry.register({
      id: audio.id,
      type: 'remote-track',
      setMuted: (isOff) => this.setOutput(audio, isOff ? 0 : this.core.speakerVolume, !isOff),
      setVolume: (volume) => audio.setVolume(volume),
    });
    this.unregister.set(audio.id, unregister);
    publishVoiceDebugState(this.core);
  }

  lost(audioId: string): void {
    this.unregister.get(audioId)?.();
    this.unregister.delete(audioId);
  }

  published(audio: RemoteAudio): void {
    if (this.core.isSpeakerOff) this.subscribe(audio, false);
    this.chooseSpeakers();
  }

  /** Subscribes to the speakers that the policy chooses. After an error, the next run corrects it. */
  chooseSpeakers(): void {
    try {
      this.runPolicy();
    } catch (error) {
      vWarn('[useRoomVoice] Subscription policy failed (ignored, retried on next tick):', error);
    }
  }

  private runPolicy(): void {
    const { connectedRoom: room, inputs, isSpeakerOff } = this.core;
    if (!room) return;
    const { remoteUsers, activeSpeakers } = room;
    const { reasons, silentUserIds, ...facts } = gatherRoomFacts(remoteUsers, inputs.seatedUserIds);
    const result = computeTopSubscriptions({
      ...facts,
      state: this.policyState,
      activeSpeakers: withUnheard(activeSpeakers),
      hostUserId: inputs.hostUserId,
      nowMs: Date.now(),
      subscribeAllPublishers: !this.network?.isWeakLink,
      speakerOn: !isSpeakerOff,
      maxSlots: this.maxSlots,
      pauseMusic: this.network?.pauseMusic ?? false,
    });
    this.policyState = result.state;
    this.mismatchedUserIds = result.mismatchedUserIds;
    if (result.stateMismatchDetected) this.askForRoomState(result.mismatchedUserIds);

    const blocked = useRoomStore.getState().room?.blockedIds ?? [];
    const silent = silentUserIds.filter((userId) => !blocked.includes(userId));
    const heard = result.subscribedUserIds;
    this.targetSubscribedUserIds = new Set([...heard, ...this.chooseSilent(silent, heard)]);
    const isHost = (userId: string) => userId === inputs.hostUserId;
    const hostFirst = [...remoteUsers].sort((a, b) => Number(isHost(b.userId)) - Number(isHost(a.userId)));
    for (const { userId, audio } of hostFirst) {
      const isBlocked = blocked.includes(userId);
      const isWanted = this.targetSubscribedUserIds.has(userId) && !isSpeakerOff && !isBlocked;
      if (!isWanted) {
        if (isBlocked) reasons.set(userId, 'blocked user (muted for you)');
        else if (isSpeakerOff) reasons.set(userId, 'speaker muted locally');
        else if (!reasons.has(userId)) reasons.set(userId, 'outranked by active speakers');
      }
      for (const one of audio) if (one.isWanted !== isWanted) this.subscribe(one, isWanted);
    }
    publishVoiceDebugState(this.core, reasons);
  }

  /**
   * Chooses whose muted audio stays subscribed, because requesting it again would cost the first words. A weak connection
   * keeps only as many as may be heard at once: the host, and those who spoke last.
   */
  private chooseSilent(silent: string[], heard: ReadonlySet<string>): string[] {
    if (!this.network?.isWeakLink) return silent;
    const isHost = (userId: string) => userId === this.core.inputs.hostUserId;
    const lastHeard = (userId: string) => this.policyState.speakerLastActiveMs.get(userId) ?? 0;
    const freeSlots = this.maxSlots - [...heard].filter((userId) => !isHost(userId)).length;
    const others = silent.filter((userId) => !isHost(userId)).sort((a, b) => lastHeard(b) - lastHeard(a));
    return [...silent.filter(isHost), ...others.slice(0, Math.max(0, freeSlots))];
  }

  /**
   * Waits, then loads the room again if it still shows somebody with open audio as muted or without a seat. Usually
   * they have only just pressed the microphone button. The delay is random, because everybody in the room notices the
   * mismatch at once.
   */
  private askForRoomState(userIds: string[]): void {
    const now = performance.now();
    // Limit this per user: a set of users would look new whenever one of them pauses.
    const isDue = (userId: string) =>
      now - (this.lastResyncMs.get(userId) ?? Number.NEGATIVE_INFINITY) >= REPEATED_RESYNC_MS;
    if (!userIds.some(isDue)) return;
    for (const userId of userIds) this.lastResyncMs.set(userId, now);
    const resync = () => {
      if (this.mismatchedUserIds.length === 0) return;
      vWarn(
        `[useRoomVoice] State mismatch detected between LiveKit tracks and Room state for users: ${this.mismatchedUserIds}. Triggering room-state resync...`,
      );
      roomServices.requestResync();
    };
    setTimeout(resync, MAX_EVENT_LAG_MS + Math.random() * maxJitterInRoom());
  }

  qualityChanged(raw: string): void {
    const quality: LinkQuality = classifyLiveKitQuality(raw);
    this.core.inputs.onConnectionQualityChanged?.(quality);
    this.core.set({ voiceQuality: quality });
    useRoomStore.getState().setVoiceQuality(quality);
    vLog(`[useRoomVoice] Local connection quality: ${raw} -> ${quality}`);
    setWeakNetworkPause(quality !== 'good');
    const before = this.network;
    this.network = computeAdaptiveNetworkDecision(MEASURES[quality]);
    const isSame =
      before?.maxSpeakerSubscriptions === this.network.maxSpeakerSubscriptions &&
      before.pauseMusic === this.network.pauseMusic;
    if (!isSame) this.chooseSpeakers();
  }

  /** Subscribes again to chosen speakers whose audio doesn't arrive. */
  repair(): void {
    const { room, isSpeakerOff } = this.core;
    if (!room || isSpeakerOff) return;
    let isRepaired = false;
    for (const { userId, audio } of room.remoteUsers) {
      if (!this.targetSubscribedUserIds.has(userId)) continue;
      for (const one of audio.filter(({ isWanted, isSubscribed }) => isWanted && !isSubscribed)) {
        this.subscribe(one, true);
        isRepaired = true;
        vLog(`[Watchdog] Repaired missing subscription for target speaker ${userId}`);
      }
    }
    if (isRepaired) this.chooseSpeakers();
  }

  /** An error with one track must not stop the others. */
  private subscribe(audio: RemoteAudio, isSubscribed: boolean): void {
    try {
      audio.setSubscribed(isSubscribed);
    } catch (error) {
      vWarn(`[useRoomVoice] Subscribing ${audio.id} failed:`, error);
    }
  }

  private setOutput(audio: RemoteAudio, volume: number, isAudible: boolean): void {
    try {
      audio.setVolume(volume);
      audio.setAudible(isAudible);
    } catch (error) {
      vWarn(`[useRoomVoice] Setting the volume of ${audio.id} failed:`, error);
    }
  }
}

/**
 * Adds those who speak but aren't heard here. The voice server reports a speaker only to subscribers, but the speaker's
 * phone also tells the room.
 */
function withUnheard(activeSpeakers: readonly ActiveSpeaker[]): ActiveSpeaker[] {
  const { speakingUsers } = useRoomStore.getState();
  const reported = new Set(activeSpeakers.map(({ userId }) => userId));
  const others = Object.keys(speakingUsers).filter(
    (userId) => speakingUsers[userId] && !reported.has(userId),
  );
  return [...activeSpeakers, ...others.map((userId) => ({ userId, audioLevel: UNMEASURED_LEVEL }))];
}
