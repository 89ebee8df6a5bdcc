// The video that a room watches together. All see the same position, by the server's clock.
import type { WatchState } from '@/shared/wire/room-activity';
import { FILMS, filmOf } from './films';
import type { Room } from './records';
import { stopBottle } from './room-bottle';
import { type World, worldState } from './world';

type Video = Omit<WatchState, 'positionSec' | 'isPlaying' | 'updatedAtServerMs'>;
export type PositionReport = 'YT_HEARTBEAT' | 'YT_PLAY' | 'YT_PAUSE' | 'YT_SEEK';

const watched = worldState(() => new Map<string, WatchState>());
const histories = worldState(() => new Map<string, string[]>());

export const watchOf = (world: World, room: Room): WatchState | null => watched(world).get(room.id) ?? null;
export const watchedBefore = (world: World, room: Room): string[] => histories(world).get(room.id) ?? [];

export function startWatch(world: World, room: Room, video: Video): WatchState {
  const state = { ...video, positionSec: 0, isPlaying: true, rate: 1, updatedAtServerMs: world.now() };
  watched(world).set(room.id, state);
  const others = watchedBefore(world, room).filter((id) => id !== video.videoId);
  histories(world).set(room.id, [video.videoId, ...others].slice(0, 20));
  world.broadcast(room.id, 'YT_START', state, { numbered: false });
  return state;
}

/** Stops the video. Clients then also close the bottle game, so it ends here, too. */
export function stopWatch(world: World, room: Room): void {
  if (!watched(world).delete(room.id)) return;
  world.broadcast(room.id, 'YT_STOP', {}, { numbered: false });
  stopBottle(world, room);
}

/** Stores the position that the client of the room's owner or an admin reports, and sends it to the room. */
export function moveWatch(world: World, room: Room, type: PositionReport, positionSec: number) {
  const state = watched(world).get(room.id);
  if (!state || !(positionSec >= 0)) return;
  const isPlaying = type === 'YT_PLAY' || (type !== 'YT_PAUSE' && state.isPlaying);
  const next = { ...state, positionSec, isPlaying, updatedAtServerMs: world.now() };
  watched(world).set(room.id, next);
  const { updatedAtServerMs } = next;
  const payload = type === 'YT_HEARTBEAT' ? { positionSec, updatedAtServerMs, isPlaying } : next;
  world.broadcast(room.id, type, payload, { numbered: false });
}

/**
 * Shows one film after the other in a room, until somebody starts or stops a video there, or an admin's client reports
 * its position.
 */
export function keepShowing(world: World, room: Room, videoId: string): void {
  const { thumbnail: _, ...film } = filmOf(videoId)!;
  const state = startWatch(world, room, film);
  world.clock.after(film.durationSec * 1000, () => {
    if (room.isClosed || watchOf(world, room) !== state) return;
    const next = FILMS[(FILMS.findIndex((one) => one.videoId === videoId) + 1) % FILMS.length]!;
    keepShowing(world, room, next.videoId);
  });
}
