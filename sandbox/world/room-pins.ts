// Rooms that administrators have put on top of Explore.
import { worldState } from './world';

/** Room id to its place; 1 is the first. */
export const roomPins = worldState(() => new Map<string, number>());
