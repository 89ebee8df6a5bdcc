// Merges the server's snapshot of the whole room into the state.
import { adminSlotsFor } from '@/shared/room-levels';
import type { RoomSnapshot, Seat } from '@/shared/wire/room';
import { ownerNotice, withNotice } from './chat-lines';
import { ownMicInSnapshot } from './own-audio';
import { isSame, withChanges, withEntry } from './same';
import { replayDeltas, TRANSITION_MS } from './seat-deltas';
import { seatAt, seatOf, takeSeatRecords } from './seats';
import { type HeldRoom, type Moment, type RoomState, SILENCE, type SyncedMusic } from './state';

const isBlank = (value: unknown): boolean =>
  !value ||
  (typeof value === 'string' && value.trim() === '') ||
  (typeof value === 'object' && Object.keys(value).length === 0);

type Theme = Required<Pick<HeldRoom, 'theme' | 'themeVersion' | 'backgroundUrl' | 'customTheme'>>;

/** Takes the theme from the snapshot or the held room, whichever has the higher `themeVersion`. */
function themeOf(snapshot: RoomSnapshot, held: HeldRoom | null, state: RoomState): Theme {
  const themeVersion = Number(snapshot.themeVersion) || 1;
  const received: Theme = {
    theme: snapshot.theme || 'default',
    themeVersion,
    backgroundUrl: snapshot.backgroundUrl ?? '',
    customTheme: snapshot.customTheme ?? null,
  };
  const heldVersion = Number(state.themeVersion) || 1;
  if (!held || themeVersion > heldVersion) return received;

  const kept: Theme = {
    theme: state.theme,
    themeVersion: heldVersion,
    backgroundUrl: held.backgroundUrl ?? '',
    customTheme: held.customTheme ?? null,
  };
  if (themeVersion < heldVersion) return kept;
  // Some responses leave out the fields of the theme.
  return {
    theme: received.theme === 'default' ? held.theme || received.theme : received.theme,
    themeVersion,
    backgroundUrl: isBlank(received.backgroundUrl) ? kept.backgroundUrl : received.backgroundUrl,
    customTheme: isBlank(received.customTheme) ? kept.customTheme : received.customTheme,
  };
}

/** Returns the held room if `next` has the same data. */
function unlessRepeated(held: HeldRoom | null, next: HeldRoom): HeldRoom {
  if (!held || held.seatsArray !== next.seatsArray) return next;
  const keys = Object.keys(next) as (keyof HeldRoom)[];
  const isRepeated =
    keys.length === Object.keys(held).length &&
    keys.every((key) => key in held && (key === 'seatsArray' || isSame(held[key], next[key])));
  return isRepeated ? held : next;
}

function syncedMusicOf(music: RoomSnapshot['syncedMusic']): SyncedMusic {
  if (!music?.isPlaying) return SILENCE;
  return { ...SILENCE, trackUrl: music.url ?? music.musicUrl ?? null, isPlaying: true };
}

function levelStatsOf({ _id, level, lifetimeGiftedValue, nextThreshold, adminSlots }: RoomSnapshot) {
  return {
    roomId: _id,
    level: level ?? 1,
    lifetimeGiftedValue: lifetimeGiftedValue ?? 0,
    nextThreshold: nextThreshold ?? null,
    adminSlots: adminSlots ?? adminSlotsFor(level ?? 1),
  };
}

/** Where the user sits. A seat taken a moment ago counts, even if this snapshot doesn't have it yet. */
function ownSeatOf(state: RoomState, held: HeldRoom | null, seats: Seat[], { now, myUserId }: Moment) {
  const seat = seatOf(seats, myUserId);
  const transition = held && state.activeSeatTransition;
  if (!transition || seat?.seatIndex === transition.targetSeatIndex) return { seat, transition: null };
  if (now - transition.startedAt >= TRANSITION_MS) return { seat, transition: null };
  return { seat: seatAt(seats, transition.targetSeatIndex) ?? seat, transition };
}

const emptied = <T extends object>(map: T): T => (Object.keys(map).length === 0 ? map : ({} as T));

/** Users who have turned the sound off count as muted. The state of their microphones is kept for later. */
function microphonesOf(state: RoomState, seats: Seat[], myUserId: string | null, isMicMuted: boolean) {
  let mutedUsers = state.mutedUsers;
  let micMutedBeforeSpeakerOff = emptied(state.micMutedBeforeSpeakerOff);
  for (const { userId, micMuted } of seats) {
    if (!userId || userId === myUserId) continue;
    const isDeaf = Boolean(state.speakerMutedUsers[userId]);
    mutedUsers = withEntry(mutedUsers, userId, micMuted || isDeaf);
    if (isDeaf) micMutedBeforeSpeakerOff = withEntry(micMutedBeforeSpeakerOff, userId, micMuted);
  }
  if (myUserId) mutedUsers = withEntry(mutedUsers, myUserId, isMicMuted);
  return { mutedUsers, micMutedBeforeSpeakerOff };
}

export function takeSnapshot(state: RoomState, snapshot: RoomSnapshot, moment: Moment): Partial<RoomState> {
  const held = state.room?._id === snapshot._id ? state.room : null;
  const looks = themeOf(snapshot, held, state);
  const seatVersion = snapshot.seatVersion ?? (held ? state.seatVersion : 0);
  const replayed = replayDeltas(
    takeSeatRecords(snapshot.seatsArray ?? [], held?.seatsArray ?? []),
    seatVersion,
    held ? state.pendingSeatDeltas : [],
  );
  const room = unlessRepeated(held, {
    ...snapshot,
    seatsArray: replayed.seats,
    ...looks,
    photoUrl: snapshot.photoUrl === undefined ? (held?.photoUrl ?? null) : snapshot.photoUrl,
    decoration: snapshot.decoration === undefined ? (held?.decoration ?? null) : snapshot.decoration,
  });

  const { seat, transition } = ownSeatOf(state, held, room.seatsArray, moment);
  const isMicMuted = ownMicInSnapshot(state, moment, seat, held === null);

  return {
    room,
    roomLevelStats: withChanges(state.roomLevelStats ?? levelStatsOf(snapshot), levelStatsOf(snapshot)),
    lastSeenSeq: snapshot.currentSeq ?? state.lastSeenSeq,
    // After a restart the server may number its events from the beginning again.
    occupantsSeq: Math.min(state.occupantsSeq, snapshot.currentSeq ?? state.occupantsSeq),
    seatVersion: replayed.seatVersion,
    pendingSeatDeltas: state.pendingSeatDeltas.length === 0 ? state.pendingSeatDeltas : [],
    isResyncing: false,
    chatMessages: withNotice(state.chatMessages, ownerNotice(room)),
    ...microphonesOf(state, room.seatsArray, moment.myUserId, isMicMuted),
    speakingUsers: emptied(state.speakingUsers),
    isSpeaking: false,
    userEventSeqs: emptied(state.userEventSeqs),
    roomName: snapshot.roomName || state.roomName,
    photoUrl: snapshot.photoUrl ?? state.photoUrl,
    theme: looks.theme,
    themeVersion: looks.themeVersion,
    syncedMusic: withChanges(state.syncedMusic, syncedMusicOf(snapshot.syncedMusic)),
    isSeated: seat !== undefined,
    seatIndex: seat?.seatIndex ?? null,
    isMicMuted,
    isMicMutedWithSound: state.isMicMutedWithSound && seat !== undefined,
    activeSeatTransition: transition,
    bottleState:
      snapshot.bottle === undefined
        ? state.bottleState
        : (snapshot.bottle as unknown as RoomState['bottleState']),
  };
}
