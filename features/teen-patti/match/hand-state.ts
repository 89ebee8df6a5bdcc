import type { TeenPattiState } from '@/shared/wire/party-games';

/** States carry no number, but their list of moves only grows: an answer can arrive after the event that followed it. */
export const isOlderState = (state: TeenPattiState, held: TeenPattiState | null): boolean =>
  !!state.history && !!held?.history && state.history.length < held.history.length;
