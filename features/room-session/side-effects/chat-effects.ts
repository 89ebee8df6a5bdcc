// Handlers for events that add a line to the room's chat.
import { COURT_ENTRANCE_KEY, newEffectId } from '@/features/effects/effects.store';
import { randomText } from '@/lib/random-text';
import { createRateLimit } from '@/lib/rate-limit';
import { isRide } from '@/shared/effect-asset';
import type { RoomChatLine } from '@/shared/wire/room-activity';
import { isBlocked } from '@/store/room/blocked';
import { useRoomStore } from '@/store/room.store';
import type { SideEffects } from './scene';

/** Limits the announcements about each user, because people with a bad connection join again every few seconds. */
const mayTellOfJoining = createRateLimit(30_000);
const mayRideIn = createRateLimit(30_000);

type ChatPayload = RoomChatLine & { systemKind?: string; attachment?: unknown; isGameInvite?: boolean };

interface HostFields {
  hostUserId?: string;
  hostName?: string;
  hostAvatarUrl?: string | null;
}

interface SystemMessage extends Partial<RoomChatLine>, HostFields {
  isMegaGift?: boolean;
  tableCard?: HostFields & Record<string, unknown>;
  ludoCard?: HostFields & Record<string, unknown>;
}

/** Adds a line to the chat on this phone. */
export const say = (line: Partial<RoomChatLine> & Pick<RoomChatLine, 'id'>): void =>
  useRoomStore.getState().appendChatMessage({ userId: 'system', userName: '', text: '', ...line });

const isJoinLine = ({ isSystem, systemKind = '', text }: ChatPayload) =>
  isSystem && (['join', 'court_entrance'].includes(systemKind) || text?.includes('joined the room'));

export const chatEffects: SideEffects = {
  CHAT_MESSAGE(line: ChatPayload, { event, roomId }) {
    if (event.roomId !== roomId) return;
    if (typeof line.text !== 'string' && !line.attachment && !line.isGameInvite) return;
    if (isJoinLine(line) && !mayTellOfJoining(line.userId || line.userName)) return;
    // Some servers give an id only to the event, or none.
    const id = line.id || event.id || event._id || `line-${randomText(10)}`;
    useRoomStore.getState().appendChatMessage({ ...line, id });
  },

  ROOM_CHAT_SYSTEM_MESSAGE(message: SystemMessage, { services }) {
    const { isTableInvite, isLudoInvite, tableCard, ludoCard } = message;
    const isInvite = Boolean(isTableInvite || isLudoInvite);
    // An invitation to a game appears as a line of its host.
    const host = <Name extends keyof HostFields>(name: Name): HostFields[Name] =>
      isInvite ? message[name] || tableCard?.[name] || ludoCard?.[name] : undefined;
    say({
      id: message.id || `sys-${services.now()}`,
      userId: host('hostUserId') || 'system',
      userName: host('hostName') || message.userName || '',
      avatarUrl: host('hostAvatarUrl'),
      text: message.text || '',
      isSystem: !isInvite,
      systemKind: message.systemKind,
      isCrownTakeover: message.isCrownTakeover,
      isGiftAnnouncement: message.isGiftAnnouncement || message.isMegaGift,
      isLudoInvite,
      ludoCard,
      isTableInvite,
      tableCard,
    });
  },

  CHAT_CLEARED: ({ userName }: { userName?: string }) => useRoomStore.getState().clearChatMessages(userName),

  ROYAL_DECREE_BANNER(
    decree: { id?: string; userId: string; userName: string; rankName: string; message: string },
    { services },
  ) {
    say({
      id: decree.id || `rd_${services.now()}`,
      userId: decree.userId,
      userName: decree.userName,
      text: `👑 [Royal Decree - ${decree.rankName}]: ${decree.message}`,
      isSystem: true,
      isAnonymous: false,
      courtEntrance: true,
      courtRank: decree.rankName,
    });
  },

  // biome-ignore lint/suspicious/noExplicitAny: the asset is passed on unchanged
  ROOM_ENTRANCE(entrance: Record<string, any>, { myUserId, services }) {
    const { userId, rideAsset, effectSeq, isAnonymous } = entrance;
    const asset = isRide(rideAsset) ? rideAsset : null;
    if (!userId || userId === myUserId || !(asset || entrance.isCourtEntrance)) return;
    if (isBlocked(useRoomStore.getState(), String(userId))) return;
    if (!mayRideIn(String(userId))) return;
    services.playEffect({
      id: newEffectId(asset ? 'ride' : COURT_ENTRANCE_KEY),
      kind: 'ride',
      seq: typeof effectSeq === 'number' ? effectSeq : null,
      asset,
      durationMs: asset?.durationMs ?? null,
      ride: {
        username: isAnonymous ? 'Anonymous' : entrance.userName || 'Guest',
        avatarUrl: isAnonymous ? null : (entrance.avatarUrl ?? null),
        avatarFrame: isAnonymous ? null : (entrance.avatarFrame ?? null),
        isAnonymous: Boolean(isAnonymous),
      },
    });
  },
};
