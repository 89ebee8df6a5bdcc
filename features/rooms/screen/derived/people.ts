// Who is in the room, and who can receive gifts.
import { isAnonymousUser } from '@/features/social/relations';
import { seatUserId } from '@/shared/seat-user-id';
import type { UserIdentity } from '@/shared/wire/identity';
import type { RoomMember, RoomSnapshot } from '@/shared/wire/room';

export type IdentityMap = Readonly<Record<string, UserIdentity>>;

export interface GiftRecipient {
  userId: string;
  displayId?: string;
  displayName: string;
  avatarUrl?: string | null;
}

const distinct = (ids: (string | null | undefined)[]): string[] => [
  ...new Set(ids.filter((id): id is string => Boolean(id))),
];

export const seatedIdsOf = (room: RoomSnapshot | null): string[] =>
  distinct((room?.seatsArray ?? []).map(seatUserId));

/** The users whose identities the screen needs at once. Admins and followers are included only if they are known. */
export const identityIdsOf = (
  room: RoomSnapshot | null,
  myUserId: string | null,
  isKnown: (userId: string) => boolean,
): string[] =>
  distinct([
    myUserId,
    room?.ownerId,
    ...[...(room?.admins ?? []), ...(room?.subscribers ?? [])].filter(isKnown),
    ...seatedIdsOf(room),
  ]);

export const occupantIdsOf = (
  seatedIds: string[],
  presentIds: string[],
  members: RoomMember[],
  myUserId: string | null,
): string[] => distinct([...seatedIds, ...presentIds, ...members.map(({ userId }) => userId), myUserId]);

/** The members' list doesn't say who hides, but the known record does. */
const fromMember = (member: RoomMember, isAnonymous?: boolean): UserIdentity => {
  const { userId, displayId, username, displayName, avatarUrl, avatarFrame } = member;
  const { blueLevel, pinkLevel, vipTier, svipTier } = member;
  return {
    userId,
    displayId,
    username,
    displayName,
    avatarUrl: avatarUrl || undefined,
    avatarFrame: avatarFrame || undefined,
    isAnonymous,
    identity: { blueLevel, pinkLevel, vipTier, svipTier },
  };
};

const unknownMember = (userId: string): UserIdentity => ({
  userId,
  username: 'Member',
  displayName: 'Member',
  identity: { blueLevel: 1, pinkLevel: 1, vipTier: 0, svipTier: 0 },
});

export function membersOf(members: RoomMember[], occupantIds: string[], known: IdentityMap): UserIdentity[] {
  const listed = new Map(
    members.map((member) => [member.userId, fromMember(member, known[member.userId]?.isAnonymous)]),
  );
  for (const userId of occupantIds)
    if (!listed.has(userId)) listed.set(userId, known[userId] ?? unknownMember(userId));
  return [...listed.values()];
}

interface PeopleInRoom {
  room: Pick<RoomSnapshot, 'ownerId'>;
  myUserId: string | null;
  me?: UserIdentity;
  members: UserIdentity[];
  seatedUserIds: string[];
  identityByUserId: IdentityMap;
}

/** Who receives a gift unless the user chooses somebody. */
export function determineDefaultRecipientId({
  myUserId,
  ownerId,
  isOwnerInRoom,
}: {
  myUserId?: string | null;
  ownerId?: string | null;
  isOwnerInRoom: boolean;
}): string {
  if (!myUserId) return '';
  return ownerId && ownerId !== myUserId && isOwnerInRoom ? ownerId : myUserId;
}

/** A person in the gift drawer. Records of people who hide may still contain their name, picture and number. */
export const recipientOf = (user: UserIdentity, unnamed: string): GiftRecipient =>
  isAnonymousUser(user)
    ? { userId: user.userId, displayName: 'Anonymous' }
    : {
        userId: user.userId,
        displayId: user.displayId,
        displayName: user.displayName || user.username || unnamed,
        avatarUrl: user.avatarUrl,
      };

/** The people in the gift drawer, with the preselected one first. */
export function giftRecipientsOf(people: PeopleInRoom, chosenId: string | null): GiftRecipient[] {
  const { room, myUserId, me, members, seatedUserIds, identityByUserId: known } = people;
  const { ownerId } = room;
  const isOwnerInRoom = members.some(({ userId }) => userId === ownerId);
  const recipient = (userId: string, unnamed: string) => recipientOf({ ...known[userId], userId }, unnamed);
  const myAvatarUrl = (myUserId && known[myUserId]?.avatarUrl) || me?.avatarUrl;
  const recipients: GiftRecipient[] = [
    { userId: myUserId ?? '', displayName: 'Me (Self)', avatarUrl: myAvatarUrl },
    ...seatedUserIds.filter((userId) => userId !== myUserId).map((userId) => recipient(userId, 'Guest')),
  ];
  if (isOwnerInRoom && ownerId !== myUserId && !seatedUserIds.includes(ownerId))
    recipients.push(recipient(ownerId, 'Owner'));
  // The gift may be for a listener, chosen on their card. Without this entry, it would go to the sender.
  const listener = members.find(({ userId }) => userId === chosenId);
  if (listener && !recipients.some(({ userId }) => userId === chosenId))
    recipients.push(recipientOf(listener, 'Guest'));

  const firstId = chosenId || determineDefaultRecipientId({ myUserId, ownerId, isOwnerInRoom });
  const first = recipients.find(({ userId }) => userId === firstId);
  return first ? [first, ...recipients.filter((one) => one !== first)] : recipients;
}
