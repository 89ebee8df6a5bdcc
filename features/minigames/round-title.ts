// What every title of the round games is put together from.

export { ArtImage, type ArtSource } from './frame/art-image';
export { GreedyResultModal } from './frame/greedy-result-modal';
export { GlassBubbleSvg, PlateSvg } from './frame/plates';
export { type ResolveTile, RoundBetHistorySheet, type TileLook } from './frame/round-bet-history-sheet';
export { RoundResultModal } from './frame/round-result-modal';
export * from './frame/skins';
export { resolveSymbolGlyph } from './frame/symbols';
export { useTitleRounds } from './frame/use-title-rounds';
export { winnerOf } from './frame/winner';
export { mergeDisplayBets } from './rounds/bet-book';
export type { RoundGameSettlement } from './rounds/result-guarantee';
export { RoundGameLoadingOverlay } from './rounds/round-game-loading-overlay';
export { computeSpinPosition, resolveTargetLandingIndex } from './rounds/spin-landing';
export { useRoundGameEngine } from './rounds/use-round-game-engine';
export { useRoundResultGuarantee } from './rounds/use-round-result-guarantee';
