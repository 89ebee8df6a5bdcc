// Rooms that administrators have pinned to the top of Explore.
import { worldState } from './world';

/** By room id: its place, from 1 on. */
export const roomPins = worldState(() => new Map<string, number>());
