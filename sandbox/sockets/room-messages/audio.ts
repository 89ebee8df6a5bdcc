// Microphones and loudspeakers. Both share one counter, because clients compare the two states of a user.
import { isUnseen } from '../../world/ghosts';
import { onRoom } from '../../world/room-happenings';
import { isSilenced, seatOf } from '../../world/room-seats';
import { worldState } from '../../world/world';
import type { RoomMessageHandlers } from './message';

const counters = worldState(() => ({ last: 0 }));
/** Users who have switched their room's sound off. */
const deaf = worldState(() => new Set<string>());

onRoom('left', (world, _room, userId) => deaf(world).delete(userId));

export const handlers: RoomMessageHandlers = {
  MIC_STATE({ world, room, user, message }) {
    const seat = seatOf(room, user.id);
    const isMuted = message.isMuted === true;
    if (!seat || seat.micMuted === isMuted) return;
    seat.micMuted = isMuted;
    const seq = ++counters(world).last;
    world.broadcast(room.id, 'MIC_STATE', { userId: user.id, isMuted, seq });
  },

  SPEAKER_STATE({ world, room, user, message }) {
    const isMuted = message.isMuted === true;
    // Clients report again and again that their speaker is muted. Pass it on each time, for users who have entered
    // the room since.
    if (!isMuted && !deaf(world).delete(user.id)) return;
    if (isMuted) deaf(world).add(user.id);
    if (isUnseen(world, user.id)) return;
    const seq = ++counters(world).last;
    const micMuted = seatOf(room, user.id)?.micMuted;
    const payload = { userId: user.id, isMuted, micMuted, seq };
    world.broadcast(room.id, 'SPEAKER_STATE', payload, { numbered: false });
  },

  SPEAKING_STATE({ world, room, user, message }) {
    const seat = seatOf(room, user.id);
    const isSpeaking = message.isSpeaking === true;
    if (isUnseen(world, user.id)) return;
    if (isSpeaking && (!seat || isSilenced(world, seat) || seat.micMuted)) return;
    const payload = { userId: user.id, isSpeaking };
    world.broadcast(room.id, 'SPEAKING_STATE', payload, { numbered: false, except: user.id });
  },
};
