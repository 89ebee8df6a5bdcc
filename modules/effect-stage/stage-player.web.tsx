import type { ReactNode } from 'react';
import type { WarmStageProps } from './stage-player';

/** Browsers play each effect in its own place, without a stage. */
export const WarmStage = ({ children }: WarmStageProps): ReactNode => children;
export const useStageHasFailed = (): boolean => false;
