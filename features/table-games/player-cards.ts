// Shared parts of the player cards in table games.
export { PrankTarget } from './players/prank-target';
export { PranksLayer } from './players/pranks-layer';
export { ScorePop } from './players/score-pop';
export { TakeControlButton } from './players/take-control-button';
export { TurnSecondsLabel } from './players/turn-seconds-label';
export { isRobot, usePlayerFrames } from './players/use-player-frames';
export { usePranks } from './players/use-pranks';
