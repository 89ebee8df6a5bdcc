import { androidApiLevel } from '@/lib/platform/runtime-permissions';
import { audioRouteManager } from '../audio-route-manager';
import type { RemoteUser } from '../media/types';
import { type DebuggedSpeaker, isVoiceDebugPanelOpen, useVoiceDebugStore } from '../voice-debug';
import type { VoiceCore } from './voice-core';

const NO_REASONS: ReadonlyMap<string, string> = new Map();

/** Publishes the state of the connection to the debug panel while that is open. No screen opens it yet. */
export function publishVoiceDebugState(core: VoiceCore, reasons = NO_REASONS): void {
  if (!isVoiceDebugPanelOpen()) return;
  const { room, inputs, output } = core;
  const decision = audioRouteManager.getLastDecision();
  const levels = new Map(room?.activeSpeakers.map(({ userId, audioLevel }) => [userId, audioLevel]));

  const describe = ({ userId, audio, audioLevel }: RemoteUser): DebuggedSpeaker => {
    const isSubscribed = audio.some((one) => one.isSubscribed);
    const exclusion = reasons.get(userId) ?? (audio.length > 0 ? 'EXCLUDED' : 'NO_AUDIO_TRACK');
    return {
      identity: userId,
      hasAudioPublication: audio.length > 0,
      isSubscribed,
      isMuted: audio.find((one) => one.isMicrophone)?.isMuted ?? false,
      inSeatedUserIds: inputs.seatedUserIds.includes(userId),
      lastAudioLevel: levels.get(userId) ?? audioLevel,
      subscriptionState: isSubscribed ? 'SUBSCRIBED' : `EXCLUDED: ${exclusion}`,
      tracks: audio.map((one) => ({
        sid: one.id,
        kind: 'audio',
        name: '',
        isSubscribed: one.isSubscribed,
        isMuted: one.isMuted,
      })),
    };
  };

  useVoiceDebugStore.getState().updateDebugState({
    connectionState: room?.state ?? 'disconnected',
    localCanPublish: room?.microphone.canPublish ?? false,
    localMicTrackSid: room?.microphone.track?.id ?? null,
    isMicMuted: output.isMicMuted,
    audioSessionActive: room !== null,
    speakerMuted: inputs.speakerMuted,
    remoteParticipants: room?.remoteUsers.map(describe) ?? [],
    activeSpeakers: [...levels].map(([userId, level]) => ({ userId, level })),
    lastRouteDecision: (room && decision?.targetOutput) ?? 'none',
    lastRouteReason: room ? (decision?.reason ?? 'none') : 'Not connected to room',
    lastAppliedTarget: room && (audioRouteManager.getLastAppliedTarget() ?? 'none'),
    androidApiLevel: androidApiLevel(),
    audioMode: decision?.audioMode ?? 'communication',
    forcedCorrectionCount: audioRouteManager.getForcedCorrectionCount(),
  });
}
