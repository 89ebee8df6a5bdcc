import { useEffect, useRef } from 'react';
import { useAppActiveStore } from '@/lib/app-activity';
import { useEvent } from '@/lib/use-event';
import { seatAt } from '@/store/room/seats';
import { useRoomStore } from '@/store/room.store';
import { pressSeat } from '../../handlers/press-seat';
import type { RoomModel } from '../use-room-model';

/** Later, users no longer expect to sit down, and to be heard. */
const PATIENCE_MS = 10_000;

/** Nobody reacts to a free seat faster than this. An earlier press was meant for the person who has just left it. */
const REACTION_MS = 300;

/** Returns a function that tells whether somebody has just left the seat. */
function useLeftSeats(): (seatIndex: number) => boolean {
  const leftAt = useRef(new Map<number, number>());
  useEffect(
    () =>
      useRoomStore.subscribe(({ room }, { room: before }) => {
        if (!room || room.seatsArray === before?.seatsArray) return;
        for (const { seatIndex, userId } of before?.seatsArray ?? [])
          if (userId && !seatAt(room.seatsArray, seatIndex)?.userId)
            leftAt.current.set(seatIndex, performance.now());
      }),
    [],
  );
  return (seatIndex) =>
    performance.now() - (leftAt.current.get(seatIndex) ?? Number.NEGATIVE_INFINITY) < REACTION_MS;
}

/**
 * Handles presses on seats. They are drawn before the user has entered the room, but a seat that is taken so early leaves the
 * microphone off. So the press counts once the user is inside.
 */
export function useSeatPress(model: RoomModel, isFocused: boolean) {
  const isInside = useRoomStore(({ room }) => room?._id === model.roomId);
  const early = useRef<{ seatIndex: number; pressedAt: number } | null>(null);
  const wasJustLeft = useLeftSeats();
  const press = useEvent((seatIndex: number, userId?: string | null) => {
    // The user would sit there, with the microphone on.
    if (!userId && wasJustLeft(seatIndex)) return;
    early.current = isInside || userId ? null : { seatIndex, pressedAt: Date.now() };
    if (!early.current) void pressSeat(model, seatIndex, userId);
  });
  const enter = useEvent(() => {
    const { seatIndex, pressedAt } = early.current ?? {};
    if (seatIndex === undefined || pressedAt === undefined) return;
    early.current = null;
    const isLooking = isFocused && useAppActiveStore.getState().active;
    if (isLooking && Date.now() - pressedAt < PATIENCE_MS) press(seatIndex);
  });
  useEffect(() => {
    if (isInside) enter();
  }, [isInside]);
  return press;
}
