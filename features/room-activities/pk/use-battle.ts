// Keeps the room's battle up to date: loads it, counts down, and removes it after the end.
import { useEffect, useEffectEvent, useState } from 'react';
import { getRoomPk } from '@/features/rooms/api';
import { usePostJoinReady } from '@/hooks/use-post-join-ready';
import { sharedTicker } from '@/lib/app-activity';
import { serverNow } from '@/lib/time/server-clock';
import type { PkBattle } from '@/shared/wire/room-activity';
import { useRoomStore } from '@/store/room.store';
import { askBattle } from './ask-battle';
import { type BattleView, viewBattle } from './pk-view';
import { usePkSounds } from './use-pk-sounds';

const END_SHOWS_AFTER_MS = 20;
const RESULT_STAYS_MS = 10_000;

/** The last battle whose end had its sound. A slow server may report its result after the scoreboard has gone. */
let soundedBattleId: string | undefined;

/** Loads the battle whenever the socket opens: it may have started or ended while the phone was offline. */
export function useFetchedBattle(roomId: string): void {
  const isReady = usePostJoinReady(roomId);
  const isConnected = useRoomStore((state) => state.wsStatus === 'open');
  useEffect(() => {
    if (!isReady || !isConnected) return;
    askBattle(roomId, () => getRoomPk(roomId)).catch(() => {});
  }, [roomId, isReady, isConnected]);
}

/**
 * The battle's current state. Plays a sound at the end, and removes the battle after its result has been
 * shown for a while.
 */
export function useBattleView(battle: PkBattle, roomId: string): BattleView {
  const [now, setNow] = useState(serverNow);
  const view = viewBattle(battle, now);
  const { isPending, isResolved, isOver, endsAt, winner, isTeam } = view;
  const { battleId } = battle;

  useEffect(() => {
    if (isPending || isResolved) return;
    const update = () => setNow(serverNow());
    update();
    const unsubscribe = sharedTicker.subscribe(update);
    const timer = setTimeout(update, Math.max(0, endsAt - serverNow()) + END_SHOWS_AFTER_MS);
    return () => {
      unsubscribe();
      clearTimeout(timer);
    };
  }, [isPending, isResolved, endsAt]);

  const { playSound } = usePkSounds();
  const playEndSound = useEffectEvent(() => {
    if (soundedBattleId === battleId) return;
    soundedBattleId = battleId;
    if (isTeam || !winner) return;
    const winnerId = (winner === 'A' ? battle.roomA : battle.roomB)?.roomId;
    playSound(winnerId === roomId ? 'win' : 'lose');
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs once for each battle that ends
  useEffect(() => {
    if (isOver) playEndSound();
  }, [isOver, battleId]);

  useEffect(() => {
    if (!isOver) return;
    const timer = setTimeout(
      () => {
        const { pk, setPk } = useRoomStore.getState();
        if (pk.status === 'battle' && pk.battle.battleId === battleId) setPk({ status: 'idle' });
      },
      Math.max(0, endsAt + RESULT_STAYS_MS - serverNow()),
    );
    return () => clearTimeout(timer);
  }, [isOver, endsAt, battleId]);

  return view;
}
