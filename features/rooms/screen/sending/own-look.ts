// Makes the "echo" of a chat line that the user sends: a local copy, shown until the server has sent the line back.
import { useInventoryStore } from '@/features/cosmetics/inventory.store';
import type { UserIdentity } from '@/shared/wire/identity';
import type { RoomChatLine } from '@/shared/wire/room-activity';

/** The signed-in user, with two records of them. Each may still be loading. */
export interface Sender {
  userId: string | null;
  /** From the cache that has a record of everybody in the room. */
  known?: UserIdentity;
  /** The record of the user's own profile. */
  me?: UserIdentity;
  isAnonymous: boolean;
}

export const ownFrame = ({ me, known }: Sender): string | null =>
  me?.avatarFrame ||
  known?.avatarFrame ||
  known?.identity?.avatarFrame ||
  useInventoryStore.getState().activeAvatarFrame ||
  null;

const NAMELESS = { userName: 'Anonymous', avatarUrl: null, avatarFrame: null, isAnonymous: true };

function look(sender: Sender) {
  const { known, isAnonymous } = sender;
  if (isAnonymous) return NAMELESS;
  return {
    userName: known?.displayName || known?.username || 'Guest',
    avatarUrl: known?.avatarUrl ?? null,
    avatarFrame: ownFrame(sender),
    isAnonymous: false,
  };
}

export function textEcho(sender: Sender, text: string, now: number): RoomChatLine {
  const { userId, known, isAnonymous } = sender;
  const badges = isAnonymous ? undefined : known?.identity;
  return {
    id: `local-${now}`,
    userId: userId ?? '',
    ...look(sender),
    chatBubble: isAnonymous ? null : (known?.chatBubble ?? badges?.chatBubble ?? null),
    gender: isAnonymous ? 'secret' : (known?.gender ?? 'male'),
    age: null,
    blueLevel: badges?.blueLevel ?? 1,
    pinkLevel: badges?.pinkLevel ?? 1,
    vipTier: badges?.vipTier ?? 0,
    text,
  };
}

export const photoEcho = (sender: Sender, imageUrl: string, now: number): RoomChatLine => ({
  id: `local-img-${now}`,
  userId: sender.isAnonymous ? 'anon_me' : (sender.userId ?? ''),
  ...look(sender),
  imageUrl,
  text: '',
  isSending: true,
});
