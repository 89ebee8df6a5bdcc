import { useEffect, useRef, useState } from 'react';
import type { View } from 'react-native';
import { throwPrankEmoteApi } from '@/features/rooms/api';
import { invalidateWallet, payOnce } from '@/hooks/use-wallet';
import { useEvent } from '@/lib/use-event';
import { COMPACT_PRANKS } from '@/shared/pranks';
import type { TablePlayer } from '@/shared/wire/table-games';
import { type Prank, useRoomStore } from '@/store/room.store';

/** Half the size of a flying prank. */
const HALF = 25;

const centreInWindow = (view: View | null | undefined) =>
  new Promise<{ x: number; y: number } | null>((resolve) => {
    if (!view) return resolve(null);
    view.measureInWindow((x, y, width, height) => resolve({ x: x + width / 2, y: y + height / 2 }));
  });

interface PranksInput {
  matchId: string | undefined;
  players?: readonly TablePlayer[];
  myUserId: string;
  /** Pranks need a room. Empty outside of rooms. */
  roomId: string;
  onError: (error: unknown) => void;
}

/** Pranks that fly between the players' cards, for all games with such cards. */
export function usePranks({ matchId, players = [], myUserId, roomId, onError }: PranksInput) {
  const root = useRef<View>(null);
  const cardRefs = useRef(new Map<string, View>());
  /** Contains the match, so that the picker doesn't open again in the next one. */
  const targetKeyOf = (userId: unknown) => `${matchId} ${userId}`;
  const [targetKey, setTargetKey] = useState<string | null>(null);
  const [activePrank, setActivePrank] = useState<Prank | null>(null);
  const target = players.find(({ userId }) => targetKeyOf(userId) === targetKey);

  const show = async (prank: Prank) => {
    const cardOf = (userId?: string) => centreInWindow(cardRefs.current.get(userId ?? ''));
    const [start, end, corner] = await Promise.all([
      cardOf(prank.senderId),
      cardOf(prank.targetUserId),
      new Promise<{ x: number; y: number }>((resolve) =>
        root.current ? root.current.measureInWindow((x, y) => resolve({ x, y })) : resolve({ x: 0, y: 0 }),
      ),
    ]);
    setActivePrank({
      ...prank,
      startX: start ? start.x - corner.x - HALF : undefined,
      startY: start ? start.y - corner.y - HALF : undefined,
      targetX: end ? end.x - corner.x - HALF : undefined,
      targetY: end ? end.y - corner.y - HALF : undefined,
    });
  };

  const throwPrank = async (emoteKey: string) => {
    setTargetKey(null);
    const prank = COMPACT_PRANKS.find(({ key }) => key === emoteKey);
    if (!matchId || !target || !prank) return;
    const me = players.find(({ userId }) => userId === myUserId);
    const names = { senderName: me?.displayName ?? '', targetName: target.displayName ?? '' };
    try {
      await payOnce({
        name: `prank ${matchId} ${target.userId} ${emoteKey}`,
        noticeTitle: prank.name,
        currency: 'goldCoins',
        price: prank.price,
        send: (key) => throwPrankEmoteApi(roomId, target.userId, emoteKey, undefined, matchId, key),
      });
      invalidateWallet();
      await show({
        id: `local-${Date.now()}`,
        senderId: myUserId,
        targetUserId: target.userId,
        ...names,
        emoteKey,
        pagAsset: '',
      });
    } catch (error) {
      onError(error);
    }
  };

  const thrown = useRoomStore((s) => s.activePrank);
  const showThrown = useEvent((prank: Prank) => {
    // The user's own pranks are already shown.
    if (prank.senderId === myUserId) return;
    if (players.some(({ userId }) => [prank.senderId, prank.targetUserId].includes(String(userId))))
      void show(prank);
  });
  useEffect(() => {
    if (thrown) showThrown(thrown);
  }, [thrown]);

  const aim = useEvent((userId: string) => {
    const key = targetKeyOf(userId);
    setTargetKey((held) => (held === key ? null : key));
  });
  return {
    root,
    cardRefs,
    target,
    activePrank,
    endPrank: () => setActivePrank(null),
    /** Opens the picker for a player. A second press closes it. */
    aim: roomId ? aim : undefined,
    dropTarget: () => setTargetKey(null),
    throwPrank,
  };
}
