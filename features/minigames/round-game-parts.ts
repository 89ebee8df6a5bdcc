// Parts for round games in other features. At present, only the rocket game uses them.

export { type CanvasLayout, useCanvasLayout } from './frame/canvas';
export { RoundBetHistorySheet, type TileLook } from './frame/round-bet-history-sheet';
export { RoundGameLoadingOverlay } from './rounds/round-game-loading-overlay';
export { useRoundResultGuarantee } from './rounds/use-round-result-guarantee';
