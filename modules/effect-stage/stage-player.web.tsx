import type { ReactNode } from 'react';

/** Browsers play each effect in its own place, without a stage. */
export const WarmStage = ({ children }: { children?: ReactNode }): ReactNode => children;
export const useStageHasFailed = (): boolean => false;
