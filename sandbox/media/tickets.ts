// Who may join which voice room. A ticket is handed out over REST and shown to the voice server.
import { randomBytes } from 'node:crypto';
import type { MediaToken } from '@/shared/wire/voice';
import { type World, worldState } from '../world/world';

export interface Ticket {
  room: string;
  userId: string;
  /** The bearer's id for the others, who match voices with seats by it; null while the others don't know of them. */
  shownId: () => string | null;
  // Asked anew whenever it matters: rights change while people talk.
  mayPublish: () => boolean;
  isSilenced: () => boolean;
  /** Why the bearer may no longer be there; null while they may. */
  removal: () => 'PARTICIPANT_REMOVED' | 'ROOM_DELETED' | null;
}

const TICKET_SECONDS = 600;

const tickets = worldState(() => new Map<string, Ticket & { expiresAt: number }>());

/** `origin` is the address that the caller reached the sandbox by: voice takes the same way. */
export function issueTicket(world: World, ticket: Ticket, origin: string): MediaToken {
  const held = tickets(world);
  for (const [token, { expiresAt }] of held) if (expiresAt <= world.now()) held.delete(token);
  // The name leads back to the world: the voice client can send no header of its own.
  const token = `${world.name}.${randomBytes(24).toString('base64url')}`;
  held.set(token, { ...ticket, expiresAt: world.now() + TICKET_SECONDS * 1000 });
  return {
    token,
    wsUrl: `${origin.replace(/^http/, 'ws')}/media`,
    expiresIn: TICKET_SECONDS,
    canPublish: ticket.mayPublish(),
  };
}

/** "" for what cannot be a ticket. */
export const worldOfTicket = (token: string): string => /^([a-z0-9-]+)\.[\w-]+$/.exec(token)?.[1] ?? '';

/** Undefined for a ticket that nobody has handed out here, null for one that does not count any more. */
export function readTicket(world: World, token: string): Ticket | null | undefined {
  const ticket = tickets(world).get(token);
  return ticket && (ticket.expiresAt > world.now() && !ticket.removal() ? ticket : null);
}
