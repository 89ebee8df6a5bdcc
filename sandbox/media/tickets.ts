// Tickets for voice rooms. Clients get them over REST and show them to the voice server.
import { randomBytes } from 'node:crypto';
import type { MediaToken } from '@/shared/wire/voice';
import { type World, worldState } from '../world/world';

export interface Ticket {
  room: string;
  userId: string;
  /** The id that others see. They use it to find the voice's seat. Null if they must not see this person. */
  shownId: () => string | null;
  // Functions, because rights can change during the call.
  mayPublish: () => boolean;
  /** Why the person must leave the room; null if they may stay. */
  removal: () => 'PARTICIPANT_REMOVED' | 'ROOM_DELETED' | null;
}

const TICKET_SECONDS = 600;

const tickets = worldState(() => new Map<string, Ticket & { expiresAt: number }>());

/** `origin` is the one that the caller used; voice uses it, too. */
export function issueTicket(world: World, ticket: Ticket, origin: string): MediaToken {
  const held = tickets(world);
  for (const [token, { expiresAt }] of held) if (expiresAt <= world.now()) held.delete(token);
  // The token contains the world's name, because the voice client can't send a header.
  const token = `${world.name}.${randomBytes(24).toString('base64url')}`;
  held.set(token, { ...ticket, expiresAt: world.now() + TICKET_SECONDS * 1000 });
  return {
    token,
    wsUrl: `${origin.replace(/^http/, 'ws')}/media`,
    expiresIn: TICKET_SECONDS,
    canPublish: ticket.mayPublish(),
  };
}

/** The name of the world that has issued the ticket; "" if this can't be a ticket. */
export const worldOfTicket = (token: string): string => /^([a-z0-9-]+)\.[\w-]+$/.exec(token)?.[1] ?? '';

/** Undefined if the ticket is unknown here, null if it is not valid any more. */
export function readTicket(world: World, token: string): Ticket | null | undefined {
  const ticket = tickets(world).get(token);
  return ticket && (ticket.expiresAt > world.now() && !ticket.removal() ? ticket : null);
}
