// The room's buttons: what they open, send and toggle.
import { createEmptySeatActions, type EmptySeatHandlers } from './empty-seat-actions';
import type { LatestInteractions, RoomInteractionsParams } from './interaction-params';
import { createOpeners, type OpenerHandlers } from './openers';
import { createPersonActions, type PersonHandlers } from './person-actions';
import { createReactionActions, type ReactionHandlers } from './reaction-actions';
import { useHandlers } from './use-handlers';

export type { RoomInteractionsParams } from './interaction-params';

export type RoomInteractionHandlers = OpenerHandlers & PersonHandlers & ReactionHandlers & EmptySeatHandlers;

/**
 * The handlers are created on the first render and stay the same objects, so their identity does
 * not change with the parameters.
 */
export const useRoomInteractions = (params: RoomInteractionsParams): RoomInteractionHandlers =>
  useHandlers(createRoomInteractions, params);

/**
 * Each factory gets the ref, not its value: a handler must read `latest.current` when it runs, or
 * it keeps old parameters. If two factories returned the same name, the later spread would win.
 */
const createRoomInteractions = (latest: LatestInteractions): RoomInteractionHandlers => ({
  ...createOpeners(latest),
  ...createPersonActions(latest),
  ...createReactionActions(latest),
  ...createEmptySeatActions(latest),
});
