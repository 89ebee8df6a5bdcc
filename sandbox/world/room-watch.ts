// The video that a room watches together: one position for everybody, on the server's clock.
import type { WatchState } from '@/shared/wire/room-activity';
import type { Room } from './records';
import { type World, worldState } from './world';

const watched = worldState(() => new Map<string, WatchState>());
const histories = worldState(() => new Map<string, string[]>());

export const watchOf = (world: World, room: Room): WatchState | null => watched(world).get(room.id) ?? null;
export const watchedBefore = (world: World, room: Room): string[] => histories(world).get(room.id) ?? [];

export function startWatch(
  world: World,
  room: Room,
  video: Omit<WatchState, 'positionSec' | 'isPlaying' | 'updatedAtServerMs'>,
) {
  const state = { ...video, positionSec: 0, isPlaying: true, rate: 1, updatedAtServerMs: world.now() };
  watched(world).set(room.id, state);
  const others = watchedBefore(world, room).filter((id) => id !== video.videoId);
  histories(world).set(room.id, [video.videoId, ...others].slice(0, 20));
  world.broadcast(room.id, 'YT_START', state, { numbered: false });
  return state;
}

export function stopWatch(world: World, room: Room): void {
  if (watched(world).delete(room.id)) world.broadcast(room.id, 'YT_STOP', {}, { numbered: false });
}

/** The one who drives the video tells where it is. */
export function moveWatch(world: World, room: Room, type: 'YT_HEARTBEAT' | 'YT_PLAY', positionSec: number) {
  const state = watched(world).get(room.id);
  if (!state || !(positionSec >= 0)) return;
  const isPlaying = type === 'YT_PLAY' || state.isPlaying;
  const next = { ...state, positionSec, isPlaying, updatedAtServerMs: world.now() };
  watched(world).set(room.id, next);
  const { updatedAtServerMs } = next;
  const payload = type === 'YT_PLAY' ? next : { positionSec, updatedAtServerMs, isPlaying };
  world.broadcast(room.id, type, payload, { numbered: false });
}
