// Who may not write in any room. Seats, gifts and everything else stay open to them.
import type { ChatBanRecord } from './records';
import { type World, worldState } from './world';

export const chatBansEverywhere = worldState(() => new Map<string, ChatBanRecord>());

export const isInForce = (world: World, { until }: ChatBanRecord) => until === null || until > world.now();
