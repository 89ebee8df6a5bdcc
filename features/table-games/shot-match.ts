// Shared components for the players and the results of a match.
export { confirmForfeit } from './shot-match/confirm-forfeit';
export { Face } from './shot-match/face';
export { type People, peopleOf } from './shot-match/people';
export { exitOf } from './shot-match/results';
export { ResultsPage } from './shot-match/results-page';
export { MatchResults } from './shot-match/results-view';
export { othersTurn, TurnBanner } from './shot-match/turn-banner';
