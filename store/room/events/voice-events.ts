// Events about microphones and the sound of the room. Users who have turned the sound off (`isDeaf`) count as muted.
import type { EventEnvelope } from '@/shared/wire/event';
import { ownAudioAfter, ownMicAfter } from '../own-audio';
import { withEntry, withoutEntry } from '../same';
import { idOf } from '../seats';
import type { Moment, RoomState } from '../state';
import type { Reducers } from './reducer';

interface VoicePayload {
  userId?: string;
  isMuted?: boolean;
  micMuted?: boolean;
  seq?: number;
  ts?: number;
}

const isNumber = (value: unknown): value is number => typeof value === 'number';

/** Tells a time in milliseconds from a counter. */
const isTime = (seq: number) => seq > 1e12;

/** Returns `userEventSeqs` with the number of this event, or null if the user's last event was newer. */
function seqsAfter(state: RoomState, userId: string, payload: VoicePayload, event: EventEnvelope) {
  const seq = [payload.seq, event.seq, payload.ts, event.ts].find(isNumber) ?? 0;
  const last = state.userEventSeqs[userId] ?? 0;
  // Some servers count only the events about microphones. Those about the sound have a time, which is always greater.
  if (seq > 0 && seq <= last && isTime(seq) === isTime(last)) return null;
  return seq > 0 ? withEntry(state.userEventSeqs, userId, seq) : state.userEventSeqs;
}

function speakersAfter(state: RoomState, userId: string, isMuted: boolean) {
  const isSpeaking = state.speakingUsers[userId];
  return isMuted && isSpeaking ? withEntry(state.speakingUsers, userId, false) : state.speakingUsers;
}

export const voiceEvents: Reducers = {
  MIC_STATE(state, payload: VoicePayload, moment, event) {
    const userId = idOf(payload.userId);
    const userEventSeqs = userId && seqsAfter(state, userId, payload, event);
    if (!userId || !userEventSeqs) return;
    const reportedMuted = Boolean(payload.isMuted);
    const isDeaf = Boolean(state.speakerMutedUsers[userId]);
    const isOwn = userId === moment.myUserId;
    const isMuted = isOwn
      ? ownMicAfter(state, moment, state.isSeated, reportedMuted)
      : isDeaf || reportedMuted;
    return {
      userEventSeqs,
      mutedUsers: withEntry(state.mutedUsers, userId, isMuted),
      speakingUsers: speakersAfter(state, userId, isMuted),
      isMicMuted: isOwn ? isMuted : state.isMicMuted,
      micMutedBeforeSpeakerOff:
        isDeaf && !isOwn
          ? withEntry(state.micMutedBeforeSpeakerOff, userId, reportedMuted)
          : state.micMutedBeforeSpeakerOff,
    };
  },
};

/** Handles SPEAKER_STATE, even before the room has loaded. */
export function takeSpeakerState(
  state: RoomState,
  payload: VoicePayload,
  moment: Moment,
  event: EventEnvelope,
): Partial<RoomState> | undefined {
  const userId = idOf(payload.userId);
  const userEventSeqs = userId && seqsAfter(state, userId, payload, event);
  if (!userId || !userEventSeqs) return;
  const isDeaf = Boolean(payload.isMuted);
  const changes: Partial<RoomState> = {
    userEventSeqs,
    speakerMutedUsers: withEntry(state.speakerMutedUsers, userId, isDeaf),
    speakingUsers: speakersAfter(state, userId, isDeaf),
  };
  if (userId === moment.myUserId) return { ...changes, ...ownAudioAfter(state, userId, isDeaf, moment) };

  const held = state.micMutedBeforeSpeakerOff;
  const wasMuted = held[userId] ?? Boolean(state.mutedUsers[userId]);
  return {
    ...changes,
    micMutedBeforeSpeakerOff: isDeaf ? withEntry(held, userId, wasMuted) : withoutEntry(held, userId),
    mutedUsers: withEntry(state.mutedUsers, userId, isDeaf || (payload.micMuted ?? wasMuted)),
  };
}
