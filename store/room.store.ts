// The store of the active voice room. Its rules are in room/; timers and requests are here.
import { create } from 'zustand';
import { clearAnimationSlots } from '@/lib/animation-slots';
import { repeatUntilAnswered, stopRepeating } from '@/lib/api/deeds';
import { onAppForeground, useAppActiveStore } from '@/lib/app-activity';
import { connectActiveRoom } from '@/lib/assets/active-room';
import { pageMark } from '@/lib/platform/page-mark';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { randomText } from '@/lib/random-text';
import { roomServices } from '@/lib/room-services';
import { disconnectActiveVoice, leavingStep } from '@/lib/room-teardown';
import { session } from '@/lib/session';
import { reloadWithJitter, runWithJitter } from '@/lib/time/run-with-jitter';
import { serverNow } from '@/lib/time/server-clock';
import type { RoomActions } from './room/actions';
import { withBanner, withNextBanner } from './room/banners';
import { clearedBy, withLine } from './room/chat-lines';
import { withPlayedLaunch } from './room/events/activity-events';
import { withGrab } from './room/events/visit-events';
import { resized, resizeUndone, seatChangeUndone, takenSeat, vacatedSeat } from './room/optimistic';
import { standing, withMicMuted, withSpeakerMuted } from './room/own-audio';
import { meetSeated, meetUsersOf, type Reactions, react } from './room/reactions';
import { isForActiveRoom, reduceRoomEvent } from './room/reduce';
import { withChanges, withEntry, withNewData } from './room/same';
import { createSetters } from './room/setters';
import { takeSnapshot } from './room/snapshot';
import { withoutSeatGift, withSeatGift, withSpeaking } from './room/speaking';
import {
  emptyVisit,
  type HeldRoom,
  initialRoomState,
  type Moment,
  noRoom,
  type RoomState,
  SILENCE,
} from './room/state';
import { createUserThrottle } from './room/throttle';

export type * from './room/state';

export type RoomStore = RoomState & RoomActions;

/** The marks of who is speaking change at most this often for each user. */
const SPEAKING_PAUSE_MS = 125;
const SEAT_GIFT_MS = 3200;
/** A banner that nothing has dismissed ends after this time. */
const MAX_BANNER_MS = 6000;
const RESYNC_PAUSE_MS = 500;
const SMALL_ROOM_JITTER_MS = 2_000;

const newId = () => `${Date.now()}-${randomText(6)}`;

const moment = (userId?: string | null): Moment => ({
  now: serverNow(),
  myUserId: userId || session.userId(),
  isOutOfSight: !useAppActiveStore.getState().active,
  newId,
});

const occupantsOf = (room: HeldRoom) =>
  String(room.seatsArray.map(({ seatIndex, userId }) => [seatIndex, userId]));

/**
 * The longest random delay for a request that everybody in the room sends after the same event. In large rooms it grows
 * with the number of people, so that the server gets about one request every `pauseMs`.
 */
export const maxJitterInRoom = (pauseMs = 10): number =>
  Math.max(SMALL_ROOM_JITTER_MS, pauseMs * useRoomStore.getState().roomOccupantCount);

/** Copies the room into its query. If the seats have changed, reloads the couples among the seated users. */
function mirror(before: HeldRoom | null, room: HeldRoom | null): void {
  if (!room?._id) return;
  queryClient.setQueryData(APP_QUERY_KEYS.room.detail(room._id), room);
  if (room.seatsArray === before?.seatsArray || (before && occupantsOf(before) === occupantsOf(room))) return;
  // People enter at different times, but everybody sees a change of seats at once.
  reloadWithJitter(APP_QUERY_KEYS.room.cpLinks(room._id), before ? maxJitterInRoom() : 0);
}

const markOf = (userId: string | null, roomId: string | null, isHeard: boolean) =>
  `${roomId} ${userId}${isHeard ? ' heard' : ''}`;
/** What a reload of the page must remember. Null unless the room's screen is open: elsewhere, a reload leaves the room. */
const ownMark = ({ activeRoomId, isMinimized, isSeated, isMicMuted }: RoomState) =>
  activeRoomId && !isMinimized ? markOf(session.userId(), activeRoomId, isSeated && !isMicMuted) : null;

/** What the page remembered before a reload. If the user is back in the same room, the microphone may be on again. */
let markBefore = pageMark.read();

export const useRoomStore = create<RoomStore>()((set, get) => {
  /** All changes go through here, and what depends on the state is updated here, too. */
  const commit = (next: RoomStore): void => {
    const before = get();
    if (next === before) return;
    set(next, true);
    if (next.room !== before.room) mirror(before.room, next.room);
    if (next.activeBroadcast !== before.activeBroadcast) restartBannerTimer();
    const mark = ownMark(next);
    // The page may reload again before the room has loaded: until then, the old mark stays.
    const isLoading = markBefore !== null && mark !== null;
    if (mark !== ownMark(before) && !isLoading) pageMark.set(mark);
  };
  const change = (changes: Partial<RoomState> | undefined): void => {
    if (changes) commit(withChanges(get(), changes as Partial<RoomStore>));
  };

  let bannerTimer: ReturnType<typeof setTimeout> | undefined;
  const restartBannerTimer = (): void => {
    clearTimeout(bannerTimer);
    bannerTimer = get().activeBroadcast
      ? setTimeout(() => get().dismissActiveBroadcast(), MAX_BANNER_MS)
      : undefined;
  };

  const speaking = createUserThrottle(SPEAKING_PAUSE_MS, (userId, isSpeaking) =>
    change(withSpeaking(get(), userId, isSpeaking, session.userId())),
  );
  const giftTimers = new Map<string, ReturnType<typeof setTimeout>>();

  const reactions = (): Reactions => {
    const { roomSessionId, setSpeakingUser } = get();
    return {
      setSpeakingUser,
      forgetSpeaking: speaking.drop,
      onRocketLaunchPlayed: (key) => {
        if (get().roomSessionId === roomSessionId) get().onRocketLaunchPlayed(key);
      },
      requestResync: triggerDebouncedSnapshotResync,
    };
  };

  return {
    ...initialRoomState(),
    ...createSetters(change),

    setActiveRoom(entered) {
      const state = get();
      const { activeRoomId, roomName, photoUrl = null, isSeated = false, seatIndex = null } = entered;
      const isOther = activeRoomId !== state.activeRoomId;
      const isNewVisit = isOther || !state.roomSessionId;
      const { password = isOther ? null : state.roomPassword, syncedMusic = SILENCE } = entered;
      if (isOther) speaking.clear();
      // An earlier request to leave this room may still be under way.
      stopRepeating(`room ${activeRoomId}`);
      change({
        ...(isOther ? emptyVisit() : {}),
        activeRoomId,
        roomSessionId: isNewVisit ? `${activeRoomId}:${Date.now()}:${randomText(6)}` : state.roomSessionId,
        roomName,
        photoUrl,
        theme: entered.theme || 'gradient_purple',
        isSeated,
        seatIndex,
        isMicMuted: isNewVisit || state.isMicMuted,
        roomPassword: password,
        kickedOrLeftRoom: false,
        exitedRoomId: null,
        syncedMusic,
        isMinimized: false,
        isInRoomScreen: true,
      });
    },

    setRoom(snapshot, userId) {
      if (!snapshot) return change({ room: null });
      const state = get();
      // A late response about a room that the user has left.
      if (String(snapshot._id) !== state.activeRoomId) return;
      // This is the held room with some fields changed, not a new snapshot from the server.
      if (state.room && state.room.seatsArray === snapshot.seatsArray)
        return state.patchRoom(snapshot as HeldRoom);
      // Newer events have already been applied. This snapshot would undo them.
      if (state.room && snapshot.currentSeq !== undefined && snapshot.currentSeq < state.lastSeenSeq)
        return roomServices.requestResync();
      meetSeated(snapshot.seatsArray);
      const thisMoment = moment(userId);
      const spokeHere = markBefore === markOf(thisMoment.myUserId, state.activeRoomId, true);
      const wasHere = spokeHere || markBefore === markOf(thisMoment.myUserId, state.activeRoomId, false);
      markBefore = null;
      change({
        ...takeSnapshot(state, snapshot, { ...thisMoment, spokeHere }),
        // A reload counts as a lost connection: it must not remove the user from the room on another phone.
        ...(wasHere && { wsStatus: 'reconnecting', voiceState: 'reconnecting' }),
      });
      pageMark.set(ownMark(get()));
    },

    patchRoom(changes) {
      const { room } = get();
      if (room) change({ room: withNewData(room, changes) });
    },

    updateActiveRoom: change,

    applyRoomEvent(event, myUserId) {
      const before = get();
      if (!event || !isForActiveRoom(before, event)) return;
      meetUsersOf(event);
      const after = reduceRoomEvent(before, event, moment(myUserId));
      commit(after);
      react(before, after, event, reactions());
    },

    refetchMissingSeatedUsers() {
      const seats = get().room?.seatsArray;
      if (!seats) return;
      roomServices.resetRoomNegativeCache();
      for (const { userId } of seats) if (userId) roomServices.enqueueMissingUser(userId);
      void roomServices.flushMissingUserQueue();
    },

    setWsStatus(wsStatus) {
      const isOpening = wsStatus === 'open' && get().wsStatus !== 'open';
      change({ wsStatus });
      if (!isOpening) return;
      // Clear the list: clients repeat every few seconds that their sound is off, but not that it is on.
      const userId = session.userId();
      change({ speakerMutedUsers: userId && get().isSpeakerMuted ? { [userId]: true } : {} });
      get().refetchMissingSeatedUsers();
    },
    triggerReconnect: () => change({ reconnectCount: get().reconnectCount + 1 }),
    markEntryPlayed: (key) =>
      change({
        playedEntries: withEntry(get().playedEntries, key, true),
        entryPlayedForSession: withEntry(get().entryPlayedForSession, key, true),
      }),

    optimisticTakeSeat: (seatIndex, userId) => change(takenSeat(get(), seatIndex, userId, moment())),
    rollbackTakeSeat(seats) {
      const changes = seatChangeUndone(get(), seats, moment());
      if (!changes) return;
      change(changes);
      // A refusal often means that our seats are out of date.
      roomServices.requestResync();
    },
    optimisticVacateSeat: (userId) => change(vacatedSeat(get(), userId)),
    optimisticUpdateMaxSeats: (count) => change(resized(get(), count)),
    rollbackMaxSeats: (count, seats) => change(resizeUndone(get(), count, seats)),

    setSeated: (isSeated, seatIndex = null) => change(isSeated ? { isSeated, seatIndex } : standing),
    setMicMuted: (isMuted) => change(withMicMuted(get(), isMuted, moment())),
    setSpeakerMuted: (isMuted) => change(withSpeakerMuted(get(), isMuted, moment())),
    setUserMicMuted(userId, isMuted) {
      const { mutedUsers, speakerMutedUsers } = get();
      const isDeaf = userId !== session.userId() && Boolean(speakerMutedUsers[userId]);
      change({ mutedUsers: withEntry(mutedUsers, userId, isMuted || isDeaf) });
    },

    updateLuckyPocket: (grab) => change(withGrab(get(), grab, serverNow())),

    appendChatMessage: (line) => change({ chatMessages: withLine(get().chatMessages, line) }),
    removeChatMessage(id) {
      const { chatMessages } = get();
      if (chatMessages.some((line) => line.id === id))
        change({ chatMessages: chatMessages.filter((line) => line.id !== id) });
    },
    clearChatMessages: (userName) => change({ chatMessages: clearedBy(userName, Date.now()) }),
    enqueueBroadcast: (item) => change(withBanner(get(), item)),
    dismissActiveBroadcast: () => change(withNextBanner(get())),
    onRocketLaunchPlayed: (key) => change(withPlayedLaunch(get(), key)),

    setSpeakingUser: speaking.set,
    triggerSeatGift(userId, gift) {
      const changes = withSeatGift(get(), userId, gift, newId);
      change(changes);
      const { id } = changes.seatGifts[userId]!;
      clearTimeout(giftTimers.get(userId));
      const remove = () => {
        giftTimers.delete(userId);
        change(withoutSeatGift(get(), userId, id));
      };
      giftTimers.set(userId, setTimeout(remove, SEAT_GIFT_MS));
    },
    setSeatReaction: (userId, key) => change({ seatReactions: withEntry(get().seatReactions, userId, key) }),

    async disconnectRoom(skipSeatLeave = false) {
      const { activeRoomId, roomSessionId, isSeated, sendRoomMessage } = get();
      const isStillThere = () => get().roomSessionId === roomSessionId;
      if (activeRoomId) {
        change({ exitedRoomId: activeRoomId });
        // The steps below may take seconds, and the room's screen is already gone.
        void disconnectActiveVoice();
        void repeatUntilAnswered(`room ${activeRoomId}`, (signal) =>
          roomServices.leaveRoom(activeRoomId, signal),
        );
        const isSent = quietly(() => sendRoomMessage?.({ type: 'LEAVE_ROOM', roomId: activeRoomId }));
        if (!isSent && isSeated && !skipSeatLeave)
          await leavingStep(() => roomServices.leaveSeat(activeRoomId));
        if (isStillThere()) await leavingStep(roomServices.stopRoomForegroundService);
      }
      // Another room may have been opened meanwhile.
      if (isStillThere()) get().leaveRoom();
    },

    leaveRoom() {
      speaking.clear();
      for (const timer of giftTimers.values()) clearTimeout(timer);
      giftTimers.clear();
      const { activeRoomId } = get();
      change(noRoom());
      // Otherwise a user who returns soon would find the old seat, with its open microphone.
      if (activeRoomId) queryClient.removeQueries({ queryKey: APP_QUERY_KEYS.room.detail(activeRoomId) });
      quietly(clearAnimationSlots);
      quietly(roomServices.resetRoomNegativeCache);
      quietly(roomServices.clearHunter);
      quietly(roomServices.resetVoiceChangerActivation);
    },

    forgetUser() {
      const { activeCpLevelUp, lastCrownEffectAt, theme } = initialRoomState();
      change({ activeCpLevelUp, lastCrownEffectAt, theme });
    },
  };
});

function quietly<T>(action: () => T): T | undefined {
  try {
    return action();
  } catch {
    return undefined;
  }
}

/**
 * Loads the room again after a random delay, for an event that everybody in it receives. Several events cause one
 * request.
 */
export const resyncWithJitter = (maxMs: number): void =>
  runWithJitter('resync', maxMs, () => roomServices.requestResync());

let lastResync = { roomSessionId: '', at: 0, isWaiting: false };

/** Requests a snapshot because the held seats contradict the server's, at most twice a second. */
export function triggerDebouncedSnapshotResync(): void {
  const { roomSessionId } = useRoomStore.getState();
  if (!roomSessionId) return;
  const now = performance.now();
  const isOther = lastResync.roomSessionId !== roomSessionId;
  const wait = isOther ? 0 : lastResync.at + RESYNC_PAUSE_MS - now;
  if (wait <= 0) {
    lastResync = { roomSessionId, at: now, isWaiting: false };
    roomServices.requestResync();
  } else if (!lastResync.isWaiting) {
    lastResync.isWaiting = true;
    setTimeout(() => {
      lastResync.isWaiting = false;
      if (useRoomStore.getState().roomSessionId === roomSessionId) triggerDebouncedSnapshotResync();
    }, wait);
  }
}

onAppForeground(() => useRoomStore.getState().refetchMissingSeatedUsers());

connectActiveRoom({
  isActive: () => useRoomStore.getState().activeRoomId !== null,
  isSpeakerMuted: () => useRoomStore.getState().isSpeakerMuted,
});
