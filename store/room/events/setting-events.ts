// Events about the room's theme, settings, administrators and level.
import { adminSlotsFor, nextThresholdFor } from '@/shared/room-levels';
import type { RoomSnapshot } from '@/shared/wire/room';
import { withNoticeText } from '../chat-lines';
import { withChanges, withNewData } from '../same';
import { idOf } from '../seats';
import type { RoomLevelStats } from '../state';
import type { InRoom, Reducers } from './reducer';

const TOP_LEVEL = 20;

/**
 * The same fields may come at the top level or inside `room`. The reducer looks at the top level
 * first.
 */
interface ThemePayload
  extends Pick<RoomSnapshot, 'theme' | 'themeVersion' | 'backgroundUrl' | 'customTheme' | 'decoration'> {
  themeKey?: string;
  room?: Pick<RoomSnapshot, 'theme' | 'themeVersion' | 'backgroundUrl' | 'customTheme'>;
}

/**
 * ROOM_LEVEL_UP reads `newLevel`, and ROOM_STATS reads `level`.
 */
interface LevelPayload extends Partial<RoomLevelStats> {
  newLevel?: number;
}

/** The room's level after an event. Events may arrive out of order, so it never falls. Null for another room's event. */
function levelStats(state: InRoom, payload: LevelPayload, level: number): RoomLevelStats | null {
  if (payload.roomId !== state.room._id) return null;
  const held = state.roomLevelStats;
  // If level 5 is held and an event says 4, `reached` stays 5, `current` is empty and the held
  // threshold and slots are kept. If it says 6, `known` is undefined, and what the payload lacks
  // is computed for level 6. The gifted value takes the greater number in both cases.
  const reached = Math.max(held?.level ?? 1, level);
  const current = level === reached ? payload : {};
  const known = held?.level === reached ? held : undefined;
  return {
    roomId: state.room._id,
    level: reached,
    lifetimeGiftedValue: Math.max(held?.lifetimeGiftedValue ?? 0, payload.lifetimeGiftedValue ?? 0),
    nextThreshold:
      reached >= TOP_LEVEL
        ? null
        : (current.nextThreshold ?? known?.nextThreshold ?? nextThresholdFor(reached)),
    adminSlots: current.adminSlots ?? known?.adminSlots ?? adminSlotsFor(reached),
  };
}

const heldStats = (state: InRoom, stats: RoomLevelStats) =>
  state.roomLevelStats ? withChanges(state.roomLevelStats, stats) : stats;

/**
 * Only bans of this user are stored. Both spellings of the event's name in the table below lead
 * here.
 */
const chatBanChanged: Reducers[string] = (
  { room },
  payload: { userId?: string; banned?: boolean; expiresAt?: string; reason?: string; scope?: string },
  { myUserId },
) => {
  if (!myUserId || idOf(payload.userId) !== myUserId) return;
  const { banned, expiresAt, reason, scope } = payload;
  // A missing `banned` lifts the ban just as false does. A ban without `expiresAt` gets null for
  // its end.
  const chatBanned = banned
    ? { until: expiresAt ?? null, reason: reason ?? null, isGlobal: scope === 'global' }
    : null;
  return { room: withNewData(room, { chatBanned }) };
};

export const settingEvents: Reducers = {
  ROOM_THEME_UPDATED(state, payload: ThemePayload) {
    const { room } = state;
    const incoming = payload.themeVersion ?? payload.room?.themeVersion;
    const held = room.themeVersion ?? state.themeVersion ?? 0;
    // An equal version still applies. Only an older one is dropped.
    if (typeof incoming === 'number' && incoming < held) return;
    const theme = payload.themeKey || payload.theme || payload.room?.theme || 'default';
    // An event without a version counts as the next one. If 3 is held, 4 is stored, and a late
    // event with version 3 is then ignored.
    const themeVersion = typeof incoming === 'number' ? incoming : held + 1;
    // Only undefined falls back to `room`. A null at the top level is a value of its own and ends
    // as an empty background.
    const background =
      payload.backgroundUrl === undefined ? payload.room?.backgroundUrl : payload.backgroundUrl;
    // Unlike the background, a custom theme that is missing in both places keeps the held one, and
    // null replaces it.
    const custom = payload.customTheme === undefined ? payload.room?.customTheme : payload.customTheme;
    // Only the video is replaced; the other parts of the held decoration stay.
    const decoration = payload.decoration
      ? { ...room.decoration, videoAssetId: payload.decoration.videoAssetId ?? null }
      : room.decoration;
    return {
      room: withNewData(room, {
        theme,
        themeVersion,
        backgroundUrl: background ?? '',
        customTheme: custom === undefined ? room.customTheme : custom,
        decoration,
      }),
      theme,
      themeVersion,
    };
  },

  ROOM_SETTINGS_UPDATED(state, payload: { room?: Partial<RoomSnapshot> }) {
    if (!payload.room) return;
    const settings = payload.room;
    // A theme without a numeric version is not applied, because it can't be shown to be newer than
    // the held one.
    const isNewerTheme =
      typeof settings.themeVersion === 'number' && settings.themeVersion >= (state.themeVersion ?? 0);
    // Only these fields are copied. Anything else in the payload's room, such as its seats, is
    // left to other events.
    const names = [
      'roomName',
      'description',
      'tags',
      'location',
      'maxSeats',
      'hasPassword',
      'photoUrl',
      'soundboardMode',
    ] as const;
    const changes: Partial<InRoom['room']> = {};
    // Null counts as missing here, but false, 0 and an empty text are real values: `hasPassword:
    // false` removes the mark of a password.
    for (const name of names)
      if (settings[name] !== undefined && settings[name] !== null) set(changes, name, settings[name]);
    if (isNewerTheme && settings.theme) changes.theme = settings.theme;
    const room = withNewData(state.room, changes);
    // The copies outside `room` are read from the merged room, not from the payload, so they agree
    // with it when the event leaves a field out.
    return {
      room,
      roomName: room.roomName,
      photoUrl: room.photoUrl ?? null,
      theme: room.theme ?? state.theme,
      chatMessages: withNoticeText(state.chatMessages, room),
    };
  },

  ROOM_ADMINS_UPDATED(
    { room },
    payload: { admins?: string[]; targetUserId?: string; isAdmin?: boolean },
    { myUserId },
  ) {
    // Only an explicit false is a dismissal. The null check keeps an event without a target from
    // matching when no user is known.
    const isDismissed =
      payload.isAdmin === false && myUserId !== null && idOf(payload.targetUserId) === myUserId;
    // The flag is written on each such event, so a later one that dismisses somebody else sets it
    // back to false.
    return {
      room: withNewData(room, { admins: payload.admins?.map((one) => idOf(one) ?? '') ?? room.admins ?? [] }),
      shouldCloseAdminSheet: isDismissed,
    };
  },

  CHAT_BAN_CHANGED: chatBanChanged,
  chat_ban_changed: chatBanChanged,

  ROOM_OWNERSHIP_TRANSFERRED({ room }, { newOwnerId }: { newOwnerId?: string }) {
    if (!newOwnerId) return;
    // The new owner may have been dismissed as an admin before, with the settings closed.
    return { room: withChanges(room, { ownerId: newOwnerId }), shouldCloseAdminSheet: false };
  },

  ROOM_SUBSCRIBERS_UPDATED({ room }, payload: { count?: number; userId?: string; isSubscribed?: boolean }) {
    // The count is required, but the user is not: without `userId`, only the number changes.
    if (typeof payload.count !== 'number') return;
    const userId = idOf(payload.userId);
    const others = (room.subscribers ?? []).filter((held) => idOf(held) !== userId);
    // If filtering has shortened the list, the user was in it.
    const wasSubscribed = others.length !== (room.subscribers ?? []).length;
    const isSubscribed = userId !== null && payload.isSubscribed !== false;
    // The list changes only if the membership does. A repeated subscription keeps the same array,
    // so nobody is listed twice.
    const subscribers =
      userId === null || wasSubscribed === isSubscribed
        ? room.subscribers
        : isSubscribed
          ? [...others, userId]
          : others;
    return { room: withChanges(room, { subscriberCount: payload.count, subscribers }) };
  },

  // `display` decides: without it the event is ignored, even if it has a score.
  ROOM_POPULARITY({ room }, { score, display }: { score?: number; display?: string }) {
    return display
      ? { room: withChanges(room, { popularityScore: score, popularityDisplay: display }) }
      : undefined;
  },
};

/**
 * The type parameter ties the value to its name. In the loop above, TypeScript would reject a
 * direct assignment, because there `name` may be any of several keys with different types.
 */
function set<K extends keyof InRoom['room']>(
  changes: Partial<InRoom['room']>,
  name: K,
  value: InRoom['room'][K] | undefined,
) {
  changes[name] = value;
}

export const levelEvents: Reducers = {
  // A missing level counts as 1, so it can't raise the held level.
  ROOM_STATS(state, payload: LevelPayload) {
    const stats = levelStats(state, payload, payload.level ?? 1);
    return stats ? { roomLevelStats: heldStats(state, stats) } : undefined;
  },

  ROOM_LEVEL_UP(state, payload: LevelPayload & { newLevel: number }) {
    const stats = levelStats(state, payload, payload.newLevel ?? 1);
    if (!stats) return;
    // An explicit null means that there is no next level.
    const isLast = payload.nextThreshold === null && stats.level === payload.newLevel;
    // `levelStats` treats null as missing and fills in a threshold, so the null is put back here.
    // This happens only if the event's level is the one reached: a late event for a lower level
    // can't remove the threshold.
    return {
      roomLevelStats: heldStats(state, isLast ? { ...stats, nextThreshold: null } : stats),
      roomLevelUpEvent: { ...payload, roomId: stats.roomId },
    };
  },
};
