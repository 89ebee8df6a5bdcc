// The room chat. Its events have no sequence number: a client that is loading the room
// would drop numbered ones.
import { randomUUID } from 'node:crypto';
import { ARISTOCRACY_RANK_NAMES } from '@/shared/aristocracy-ranks';
import type { RoomChatLine } from '@/shared/wire/room-activity';
import { refuse } from '../http/refusal';
import { chatBansEverywhere, isInForce } from './chat-bans';
import { assetOf } from './cosmetics';
import { familyFieldsOf } from './families';
import { holds } from './inventory';
import { mutedUntil } from './moderation';
import { ageOf, badgeFieldsOf } from './people';
import type { Person, Room } from './records';
import { tell } from './room-happenings';
import { type World, worldState } from './world';

const LONGEST_LINE = 500;
/** Users may send this many lines within `PACE_MS`. */
const MAX_LINES = 8;
const PACE_MS = 5_000;

/** By user id: the times of the latest lines. */
const lately = worldState(() => new Map<string, number[]>());

/** The sender as chat lines show them. Anonymous senders have no name, picture or badges there. */
function senderOf(world: World, user: Person): Omit<RoomChatLine, 'id' | 'text'> {
  if (user.isAnonymous) {
    return {
      userId: user.id,
      userName: 'Anonymous',
      avatarUrl: null,
      isAnonymous: true,
      gender: 'secret',
    };
  }
  const { avatarUrl, avatarFrame, chatBubble, gender } = user;
  const { clanTag, clanTier } = familyFieldsOf(world, user.id);
  return {
    ...badgeFieldsOf(user),
    clanTag,
    clanTier,
    userId: user.id,
    userName: user.displayName,
    avatarUrl,
    avatarFrame,
    chatBubble,
    gender,
    age: ageOf(user.dateOfBirth, world.now()),
    country: user.hideCountry ? null : user.country,
    isAnonymous: false,
  };
}

export interface ChatBan {
  until: number | null;
  reason: string | null;
  isGlobal: boolean;
}

export function chatBanOf(world: World, room: Room, user: Person): ChatBan | null {
  const everywhere = mutedUntil(world, user.id);
  if (everywhere !== null) return { until: everywhere, reason: null, isGlobal: true };
  const global = chatBansEverywhere(world).get(user.id);
  if (global && isInForce(world, global)) return { ...global, isGlobal: true };
  const ban = room.chatBans.get(user.id);
  return ban && isInForce(world, ban) ? { ...ban, isGlobal: false } : null;
}

/** Throws if the user may not write here, or writes too fast. */
function checkSender(world: World, room: Room, user: Person) {
  // Owners may write into their own room from outside.
  if (!room.occupants.has(user.id) && room.ownerId !== user.id)
    throw refuse(403, 'NOT_IN_ROOM', 'Join the room to chat.');
  const ban = chatBanOf(world, room, user);
  if (ban) {
    const minutes = ban.until === null ? null : Math.ceil((ban.until - world.now()) / 60_000);
    throw refuse(
      403,
      'CHAT_BANNED',
      minutes === null ? 'You can no longer chat in this room.' : `You are muted for another ${minutes} min.`,
    );
  }
  const times = (lately(world).get(user.id) ?? []).filter((time) => time > world.now() - PACE_MS);
  if (times.length >= MAX_LINES)
    throw refuse(429, 'RATE_LIMITED', 'You are sending messages too fast. Please slow down.');
  lately(world).set(user.id, [...times, world.now()]);
}

function send(world: World, room: Room, line: RoomChatLine): RoomChatLine {
  world.broadcast(room.id, 'CHAT_MESSAGE', line, { numbered: false });
  return line;
}

export function say(world: World, room: Room, user: Person, text: string): RoomChatLine {
  checkSender(world, room, user);
  if (!text) throw refuse(400, 'MISSING_FIELDS', 'Write something first.');
  if (text.length > LONGEST_LINE) throw refuse(400, 'TEXT_TOO_LONG', 'This message is too long.');
  const line = send(world, room, { id: randomUUID(), ...senderOf(world, user), text });
  tell('said', world, room, user, text);
  return line;
}

/** Posts a picture. `keep` stores it and returns its path; it only runs if the user may write here. */
export function showPicture(world: World, room: Room, user: Person, keep: () => string): RoomChatLine {
  checkSender(world, room, user);
  return send(world, room, { id: randomUUID(), ...senderOf(world, user), text: '', imageUrl: keep() });
}

/** Posts a card with which people in the room can join a game. */
export function inviteToGame(
  world: World,
  room: Room,
  host: Person,
  tableCard: Record<string, unknown>,
): void {
  const { userId, userName, avatarUrl } = senderOf(world, host);
  const line = { id: randomUUID(), isTableInvite: true, tableCard };
  world.broadcast(
    room.id,
    'ROOM_CHAT_SYSTEM_MESSAGE',
    { ...line, hostUserId: userId, hostName: userName, hostAvatarUrl: avatarUrl },
    { numbered: false },
  );
}

/**
 * The user's entrance effect: a ride, or the effect that the court lends to people with VIP and many honour points.
 * Anonymous users have none, because it could reveal them.
 */
const rideOf = (world: World, { id, entryRide, isAnonymous }: Person) => ({
  rideAsset: entryRide && !isAnonymous ? assetOf(entryRide) : null,
  isCourtEntrance: !entryRide && !isAnonymous && holds(world, id, 'court_entrance_honor_aura') !== undefined,
});

/** Sends the chat line and the entrance effect for a user who has just entered. */
export function announceEntrance(world: World, room: Room, user: Person): void {
  const line = { id: randomUUID(), ...senderOf(world, user), isSystem: true };
  const { userId, userName, avatarUrl, avatarFrame, isAnonymous } = line;
  const courtRank = isAnonymous ? undefined : ARISTOCRACY_RANK_NAMES[user.vipTier];
  const arrival = courtRank
    ? { systemKind: 'court_entrance', courtRank, text: `${courtRank} enters the court` }
    : { systemKind: 'join', text: 'joined the room' };
  world.broadcast(room.id, 'CHAT_MESSAGE', { ...line, ...arrival }, { numbered: false });
  world.broadcast(
    room.id,
    'ROOM_ENTRANCE',
    { userId, userName, isAnonymous, avatarUrl, avatarFrame, effectSeq: null, ...rideOf(world, user) },
    { numbered: false },
  );
}
