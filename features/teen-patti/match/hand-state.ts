import type { TeenPattiState } from '@/shared/wire/party-games';

/** NaN if nobody has a turn. Then every comparison is false. */
const turnEndOf = ({ turnExpiresAt }: TeenPattiState) => new Date(turnExpiresAt || Number.NaN).getTime();

const bootsIn = ({ history = [] }: TeenPattiState) =>
  history.filter(({ action }) => action === 'boot').length;

/**
 * States have no sequence number, but the list of moves grows. A response may arrive after a newer event. If the list lacks some
 * of the boots with which each hand begins, the server sends only the latest moves. Then a state whose turn ends earlier is older.
 */
export const isOlderState = (state: TeenPattiState, held: TeenPattiState | null): boolean =>
  !!state.history &&
  !!held?.history &&
  state.history.length < held.history.length &&
  !state.isRoundOver &&
  ((bootsIn(state) > 0 && bootsIn(state) === bootsIn(held)) || !(turnEndOf(state) >= turnEndOf(held)));
