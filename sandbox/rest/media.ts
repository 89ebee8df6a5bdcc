// Tickets for the voice server, and /sandbox/voice, with which tests make voice connections fail.
import { number, requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { open, post, type Route } from '../http/route';
import { refreshVoiceRights, roomTicket } from '../media/room-tickets';
import { cutOff, voiceRooms } from '../media/serve';
import { issueTicket } from '../media/tickets';
import { findAccount } from '../world/people';
import type { Person } from '../world/records';
import { requireAdmission, roomById } from '../world/rooms';
import type { World } from '../world/world';

function ticketFor(world: World, roomId: string, user: Person, origin: string) {
  const room = roomById(world, roomId);
  requireAdmission(world, room, user);
  return issueTicket(world, roomTicket(world, room, user), origin);
}

export const routes: Route[] = [
  post('/media/rooms/:id/token', ({ world, user, params, origin }) =>
    ticketFor(world, params.id, user, origin),
  ),
  post('/media/rooms/:id/renew-token', ({ world, user, params, origin }) =>
    ticketFor(world, params.id, user, origin),
  ),
  post('/media/rooms/:id/sync-permissions', ({ world, params }) => {
    refreshVoiceRights(world, roomById(world, params.id));
    return { success: true };
  }),
  post('/media/engine-unavailable', ({ body }) => {
    requiredText(body.engine, 'engine');
    return { success: true };
  }),

  open.post('/sandbox/voice', async ({ world, body }) => {
    const person = findAccount(world, requiredText(body.user, 'user'));
    if (!person) throw refuse(404, 'USER_NOT_FOUND', 'There is no such user in this world.');
    const voices = [...voiceRooms(world).values()].flatMap((room) => room.participants.get(person.id) ?? []);
    const cutMs = number(body.cutMs);
    if (cutMs !== null) cutOff(world).set(person.id, Date.now() + cutMs);
    const { ConnectionQuality, DisconnectReason } = await import('@livekit/protocol');
    const quality = ConnectionQuality[text(body.quality) as keyof typeof ConnectionQuality];
    const reason = DisconnectReason[text(body.disconnect) as keyof typeof DisconnectReason];
    for (const voice of voices) {
      if (quality !== undefined) voice.tellQuality(quality);
      if (cutMs !== null || reason !== undefined) voice.room.remove(voice, reason);
    }
    return { voices: voices.length };
  }),
];
