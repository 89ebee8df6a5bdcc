// What round games in other folders use: at present, the rocket.

export { type CanvasLayout, useCanvasLayout } from './frame/canvas';
export { RoundBetHistorySheet, type TileLook } from './frame/round-bet-history-sheet';
export { RoundGameLoadingOverlay } from './rounds/round-game-loading-overlay';
export { useRoundResultGuarantee } from './rounds/use-round-result-guarantee';
