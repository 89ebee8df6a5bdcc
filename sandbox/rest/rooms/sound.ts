// The soundboard and the music of a room.
import type { RoomMusic, SoundboardMode } from '@/shared/wire/room';
import { flag, number, requiredText, text } from '../../http/input';
import { refuse } from '../../http/refusal';
import { patch, post } from '../../http/route';
import { unlockedAssetsOf } from '../../world/inventory';
import type { Person, Room } from '../../world/records';
import { chatBanOf } from '../../world/room-chat';
import { onRoom } from '../../world/room-happenings';
import { requireRight, rolesOf } from '../../world/room-roles';
import { seatOf } from '../../world/room-seats';
import { roomById } from '../../world/rooms';
import { keepUpload } from '../../world/uploads';
import { type World, worldState } from '../../world/world';

const MAX_TRACKS = 3;
const PAD_PAUSE_MS = 1_500;
const MODES: SoundboardMode[] = ['off', 'staff', 'speakers'];
const FREE_PADS = new Set(['air_horn', 'ooo', 'victory_fanfare', 'drumroll', 'gong', 'crickets', 'ding']);

/** By user: when they last played a pad of the soundboard. */
const lastPads = worldState(() => new Map<string, number>());

/** Why a user can't play a pad; null if they can. */
function padRefusal(world: World, room: Room, user: Person, padId: string): string | null {
  const seat = seatOf(room, user.id);
  const { mayManage } = rolesOf(room, user);
  if (room.soundboardMode === 'off') return 'SOUNDBOARD_OFF';
  if (room.soundboardMode === 'staff' && !mayManage) return 'STAFF_ONLY';
  if (!seat && !mayManage) return 'NOT_SEATED';
  if (seat?.isMuted || chatBanOf(world, room, user)) return 'MUTED';
  if (!FREE_PADS.has(padId)) {
    const rental = unlockedAssetsOf(world, user.id).find(
      ({ assetKey }) => assetKey === 'sound_pack:atmosphere',
    );
    if (!rental) return 'PACK_REQUIRED';
    if (rental.expiresAt && Date.parse(rental.expiresAt) <= world.now()) return 'PACK_EXPIRED';
  }
  return world.now() - (lastPads(world).get(user.id) ?? 0) < PAD_PAUSE_MS ? 'SLOW_DOWN' : null;
}

/** The room shows the music that was started last. The music of other users is kept in `tracks`. */
function setTrack(world: World, room: Room, userId: string, track: RoomMusic | null) {
  const { [userId]: _, ...others } = room.music?.tracks ?? {};
  const tracks = track ? { ...others, [userId]: track } : others;
  const shown = track ?? Object.values(tracks).at(-1);
  room.music = shown ? { ...shown, tracks } : null;
  if (room.music) world.broadcast(room.id, 'ROOM_MUSIC_SYNCED', { music: room.music });
  else world.broadcast(room.id, 'MUSIC_STOPPED', {});
}

onRoom('left', (world, room, userId) => {
  const { tracks = {}, playedByUserId } = room.music ?? {};
  if (tracks[userId] || playedByUserId === userId) setTrack(world, room, userId, null);
});

export const routes = [
  post('/rooms/:id/soundboard/play', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    const padId = requiredText(body.padId, 'The pad');
    const reason = padRefusal(world, room, user, padId);
    if (reason) return { played: false, reason };
    lastPads(world).set(user.id, world.now());
    world.broadcast(room.id, 'ROOM_SOUNDBOARD_PLAYED', { padId, userId: user.id }, { numbered: false });
    return { played: true };
  }),

  patch('/rooms/:id/soundboard/mode', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayManage');
    const mode = MODES.find((candidate) => candidate === body.mode);
    if (!mode) throw refuse(400, 'INVALID_INPUT', 'Choose who may use the soundboard.');
    room.soundboardMode = mode;
    world.broadcast(room.id, 'ROOM_SETTINGS_UPDATED', { room: { soundboardMode: mode } });
    return {};
  }),

  post('/rooms/:id/music', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    const tracks = room.music?.tracks ?? {};
    if (!flag(body.isPlaying)) {
      // Moderators can also stop music that somebody else has started.
      const isOwn = tracks[user.id] !== undefined;
      const isAnothers = !isOwn && room.music !== null && rolesOf(room, user).mayModerate;
      if (isOwn) setTrack(world, room, user.id, null);
      if (isAnothers) setTrack(world, room, room.music?.playedByUserId ?? '', null);
      return {};
    }
    requireRight(room, user, 'mayModerate');
    const others = Object.keys(tracks).filter((userId) => userId !== user.id);
    if (others.length >= MAX_TRACKS)
      throw refuse(409, 'MUSIC_CAP_REACHED', 'Music cap reached (max 3 players at once).');
    setTrack(world, room, user.id, {
      isPlaying: true,
      url: text(body.url) || null,
      title: text(body.title) || null,
      durationMs: number(body.durationMs),
      playedByUserId: user.id,
    });
    return {};
  }),

  post('/rooms/:id/music/upload', ({ world, user, params, body }) => {
    requireRight(roomById(world, params.id), user, 'mayModerate');
    return { url: keepUpload(world, body.dataBase64, ['audio']) };
  }),
];
