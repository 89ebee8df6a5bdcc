// Bans from the chats of all rooms. Banned users can still sit and send gifts.
import { refuse } from '../http/refusal';
import type { ChatBanRecord } from './records';
import { type World, worldState } from './world';

export const chatBansEverywhere = worldState(() => new Map<string, ChatBanRecord>());

export const isInForce = (world: World, { until }: ChatBanRecord) => until === null || until > world.now();

/** Throws if the running ban lasts longer than the new one. To shorten a ban, it must be lifted first. */
export function requireLonger(world: World, running: ChatBanRecord | undefined, until: number | null): void {
  if (!running || !isInForce(world, running)) return;
  if ((running.until ?? Number.POSITIVE_INFINITY) > (until ?? Number.POSITIVE_INFINITY))
    throw refuse(409, 'BANNED_FOR_LONGER', 'This user is banned from the chat for longer already.');
}
