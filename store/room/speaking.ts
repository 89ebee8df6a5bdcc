// Who is speaking, and the gift badges that are shown on seats for a moment.
import { withEntry, withoutEntry } from './same';
import type { RoomState, SeatGift } from './state';

const MAX_GIFTS_SHOWN = 99_999;

export const isAnybodySpeaking = (users: Record<string, boolean>): boolean => {
  for (const userId in users) if (users[userId]) return true;
  return false;
};

export function withSpeaking(
  state: RoomState,
  userId: string,
  isSpeaking: boolean,
  myUserId: string | null,
): Partial<RoomState> {
  const isHeard = isSpeaking && !state.speakerMutedUsers[userId];
  if (Boolean(state.speakingUsers[userId]) === isHeard) return {};
  const speakingUsers = withEntry(state.speakingUsers, userId, isHeard);
  const concernsUser = state.isSeated || String(state.room?.ownerId) === userId;
  return {
    speakingUsers,
    isSpeaking: isAnybodySpeaking(speakingUsers) && (concernsUser || state.isSpeaking),
    // A user who is heard is not muted, whatever earlier events said. Our own state is known exactly.
    mutedUsers:
      isHeard && userId !== myUserId && state.mutedUsers[userId]
        ? withEntry(state.mutedUsers, userId, false)
        : state.mutedUsers,
  };
}

/** Sending the same gift again adds to the badge that is still shown. */
export function withSeatGift(
  { seatGifts }: RoomState,
  userId: string,
  gift: Omit<SeatGift, 'id'>,
  newId: () => string,
): Pick<RoomState, 'seatGifts'> {
  const held = seatGifts[userId];
  const isSame = held?.giftName === gift.giftName && held.iconUrl === gift.iconUrl;
  const badge = isSame
    ? { ...held, quantity: Math.min(held.quantity + gift.quantity, MAX_GIFTS_SHOWN) }
    : { ...gift, id: newId() };
  return { seatGifts: withEntry(seatGifts, userId, badge) };
}

export const withoutSeatGift = ({ seatGifts }: RoomState, userId: string, id: string | undefined) =>
  seatGifts[userId]?.id === id ? { seatGifts: withoutEntry(seatGifts, userId) } : {};
