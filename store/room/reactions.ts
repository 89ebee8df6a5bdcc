// Passes events and snapshots on to other parts of the application, such as the cache of users.
import { roomServices } from '@/lib/room-services';
import type { EventEnvelope } from '@/shared/wire/event';
import type { UserIdentity } from '@/shared/wire/identity';
import type { WireSeat } from '@/shared/wire/room';
import type { HunterOpenedEvent, HunterRecord } from '@/shared/wire/room-activity';
import { rocketKey } from './events/activity-events';
import { isOutOfDate } from './reduce';
import { fitOf } from './seat-deltas';
import { idOf } from './seats';
import type { RoomState, SeatDelta } from './state';

type InlineIdentity = Partial<UserIdentity> & { occupant?: Partial<UserIdentity> | null };

/** Caches the user's details if the record has them, and loads the user if they are not cached. */
function meetUser(record: InlineIdentity): void {
  // An `occupant` with an id is passed on whole, and nothing more is loaded. One that is null or
  // has no id falls through to the fields of the record itself.
  if (record.occupant?.userId) {
    roomServices.replaceUser(record.occupant);
    return;
  }
  const userId = idOf(record.userId);
  if (!userId) return;
  // One of the three is enough. A bare id skips `replaceUser`, which would otherwise get the
  // placeholder name 'user' for it.
  if (record.displayName || record.avatarUrl || record.avatarFrame) {
    const { username, displayName, avatarUrl, avatarFrame, avatarMode, micWave } = record;
    const { avatarAnimatedUrl, avatarPosterUrl, customTitle, customFrame, isAnonymous } = record;
    roomServices.replaceUser({
      userId,
      username: username || displayName || 'user',
      displayName,
      avatarUrl,
      avatarFrame,
      avatarMode,
      avatarAnimatedUrl,
      avatarPosterUrl,
      customTitle,
      customFrame,
      micWave,
      isAnonymous: Boolean(isAnonymous),
    });
  }
  // Reached with or without details above, so a record such as `{ seatIndex: 1, userId: 'ravi' }`
  // still leads to a request for 'ravi'.
  roomServices.enqueueMissingUser(userId);
}

/** Caches the users on these seats. */
export const meetSeated = (seats: WireSeat[] | undefined): void => {
  for (const seat of seats ?? []) if (seat.userId) meetUser(seat as InlineIdentity);
};

/**
 * The payload of these types is itself about a user, so it is read even without an `occupant`.
 * Other types need that field.
 */
const TYPES_WITH_OCCUPANT = new Set(['SEAT_DELTA', 'SEAT_MOVED', 'SEAT_UPDATED', 'OCCUPANT_UPDATED']);

/** Caches the users that an event is about. */
export function meetUsersOf({ type, payload }: EventEnvelope): void {
  if (!payload) return;
  if (type === 'SEAT_LAYOUT_CONFIG') meetSeated(payload.seats as WireSeat[]);
  else if (TYPES_WITH_OCCUPANT.has(type) || payload.occupant) meetUser(payload as InlineIdentity);
}

export interface Reactions {
  setSpeakingUser: (userId: string, isSpeaking: boolean) => void;
  forgetSpeaking: (userId: string) => void;
  onRocketLaunchPlayed: (key: string) => void;
  requestResync: () => void;
}

/** Does what an event causes outside the store. `before` and `after` are the states before and after the event. */
export function react(before: RoomState, after: RoomState, event: EventEnvelope, callbacks: Reactions): void {
  const { type } = event;
  const payload = event.payload ?? {};
  const { activeRoomId } = after;
  // Truthy only if both ids are known and differ. A payload without a `roomId` counts as one for
  // the current room.
  const isForOtherRoom = activeRoomId && payload.roomId && String(payload.roomId) !== activeRoomId;
  switch (type) {
    case 'SEAT_DELTA': {
      // The delta is judged against `before`, the state that it met, because `after` may already
      // include it.
      if (!before.room || isOutOfDate(before, event)) return;
      const fit = fitOf(before, payload as SeatDelta);
      if (fit === 'gap' || fit === 'conflict') callbacks.requestResync();
      return;
    }
    case 'MIC_STATE':
    case 'SPEAKER_STATE':
      // Only muting ends the speaking mark. An open microphone doesn't tell whether anybody
      // speaks.
      if (payload.isMuted) callbacks.forgetSpeaking(String(payload.userId));
      return;
    case 'HUNTER_STATE':
    case 'hunter.state':
      // Tests `event.payload` because `payload` falls back to an empty object, which is truthy and
      // would be stored as a record.
      if (event.payload && !isForOtherRoom) roomServices.setHunterState(payload as HunterRecord);
      return;
    case 'HUNTER_OPENED':
    case 'hunter.opened':
      if (event.payload && !isForOtherRoom) roomServices.setHunterOpenedEvent(payload as HunterOpenedEvent);
      return;
    case 'ROOM_SOUNDBOARD_PLAYED':
      if (!payload.padId) return;
      roomServices.playRemoteSoundboardPad(String(payload.padId));
      roomServices.rippleSoundboardPlayer(
        String(payload.userId ?? ''),
        String(payload.padId),
        callbacks.setSpeakingUser,
      );
      return;
    case 'LEVEL_UP':
      roomServices.setUserLevel(String(payload.userId), String(payload.track), Number(payload.level));
      return;
    case 'ROCKET_LAUNCH_TRIGGERED':
      // Nothing is played until the room has loaded. The callback takes its key from this same
      // payload, so it reports the launch that was played.
      if (after.room)
        roomServices.playRocketLaunch(payload, () => callbacks.onRocketLaunchPlayed(rocketKey(payload)));
      return;
    case 'CROWN_CHANGED':
      // The event alone isn't enough: the effect plays only if the reducer has changed
      // `lastCrownEffectAt` and the room then has a holder of the crown.
      if (after.lastCrownEffectAt !== before.lastCrownEffectAt && after.room?.crownHolder)
        roomServices.playCrown(after.room.crownHolder);
  }
}
