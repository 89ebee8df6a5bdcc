import type { TeenPattiState } from '@/shared/wire/party-games';

/** NaN if nobody has a turn. Then every comparison is false. */
const turnEndOf = ({ turnExpiresAt }: TeenPattiState) => new Date(turnExpiresAt || Number.NaN).getTime();

/**
 * States have no sequence number, but the list of moves grows, and each turn ends later. A response may arrive after a
 * newer event. The number of moves alone proves nothing: some servers may send only the latest ones.
 */
export const isOlderState = (state: TeenPattiState, held: TeenPattiState | null): boolean =>
  !!state.history &&
  !!held?.history &&
  state.history.length < held.history.length &&
  !state.isRoundOver &&
  !(turnEndOf(state) > turnEndOf(held));
