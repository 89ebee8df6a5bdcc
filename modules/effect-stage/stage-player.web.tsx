import type { ReactNode } from 'react';

/** A browser plays each effect in its own place. */
export const WarmStage = ({ children }: { children?: ReactNode }): ReactNode => children;
export const useStageHasFailed = (): boolean => false;
