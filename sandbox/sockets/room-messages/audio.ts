// Microphones and loudspeakers. Both states are numbered alike: clients compare them with each other.
import type { RoomMessageHandlers } from './message';

export const handlers: RoomMessageHandlers = {
  MIC_STATE({ world, room, user, message }) {
    const seat = room.seats.find((candidate) => candidate.userId === user.id);
    const isMuted = message.isMuted === true;
    if (!seat || seat.micMuted === isMuted) return;
    seat.micMuted = isMuted;
    world.broadcast(room.id, 'MIC_STATE', { userId: user.id, isMuted });
  },
  SPEAKING_STATE({ world, room, user, message }) {
    const isSpeaking = message.isSpeaking === true;
    world.broadcast(
      room.id,
      'SPEAKING_STATE',
      { userId: user.id, isSpeaking },
      { numbered: false, except: user.id },
    );
  },
};
