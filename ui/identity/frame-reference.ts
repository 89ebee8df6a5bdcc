// Which frame a user wears. Not every record of a user carries it, so the last one seen is remembered.

const knownFrames = new Map<string, string>();

export interface FrameSource {
  frameUrl?: string | null;
  /** Null says that the user has no frame; absent says nothing. */
  frame?: string | null;
  avatarFrame?: string | null;
}

/** The reference of the frame to draw. Anonymous users pass no id, and so neither leave nor find a trace. */
export function useFrameReference(source: FrameSource, userId?: string | null): string | undefined {
  'use no memo'; // The memory changes without React's knowledge.
  const { frameUrl, frame, avatarFrame } = source;
  const given = frameUrl || frame || avatarFrame || undefined;
  if (!userId) return given;
  if (given) {
    knownFrames.set(userId, given);
    return given;
  }
  if (frame === null || avatarFrame === null) {
    knownFrames.delete(userId);
    return undefined;
  }
  return knownFrames.get(userId);
}
