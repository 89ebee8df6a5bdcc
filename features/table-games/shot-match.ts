// What Carrom and Pool show of the people at their tables, and what other games have in common with them.
export { confirmForfeit } from './shot-match/confirm-forfeit';
export { Face } from './shot-match/face';
export { type People, peopleOf } from './shot-match/people';
export { exitOf, noteOf, rowsOf } from './shot-match/results';
export { ShotResults } from './shot-match/results-view';
export { othersTurn, TurnBanner } from './shot-match/turn-banner';
