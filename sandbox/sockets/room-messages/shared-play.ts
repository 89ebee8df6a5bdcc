// What a room plays together: the client of the room's owner or an admin reports the video's position, and
// listeners report music that fails.
import { number } from '../../http/input';
import { rolesOf } from '../../world/room-roles';
import { moveWatch, type PositionReport } from '../../world/room-watch';
import type { RoomMessage, RoomMessageHandlers } from './message';

const move =
  (type: PositionReport) =>
  ({ world, room, user, message }: RoomMessage) => {
    const positionSec = number(message.positionSec);
    if (positionSec !== null && rolesOf(room, user).mayManage) moveWatch(world, room, type, positionSec);
  };

export const handlers: RoomMessageHandlers = {
  YT_HEARTBEAT: move('YT_HEARTBEAT'),
  YT_PLAY: move('YT_PLAY'),
  YT_PAUSE: move('YT_PAUSE'),
  YT_SEEK: move('YT_SEEK'),

  MUSIC_PLAYBACK_ERROR({ world, room }) {
    if (!room.music?.playedByUserId) return;
    const payload = { roomId: room.id, url: room.music.url };
    world.pushInRoom(room.id, room.music.playedByUserId, { type: 'ROOM_MUSIC_PLAYBACK_ERROR', payload });
  },
};
