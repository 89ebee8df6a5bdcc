import { worldState } from './world';

/** What clients told of their own faults. */
export const clientErrors = worldState(() => [] as Record<string, unknown>[]);
