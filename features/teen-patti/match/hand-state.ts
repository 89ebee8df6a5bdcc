import type { TeenPattiState } from '@/shared/wire/party-games';

/** States have no sequence number, but their list of moves only grows. A response may arrive after a newer event. */
export const isOlderState = (state: TeenPattiState, held: TeenPattiState | null): boolean =>
  !!state.history && !!held?.history && state.history.length < held.history.length;
