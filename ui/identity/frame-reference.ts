// Finds the frame that a user wears. Not every record includes it, so the last known one is remembered.

const knownFrames = new Map<string, string>();

export interface FrameSource {
  frameUrl?: string | null;
  /** Null means that the user has no frame. Undefined means that it is unknown. */
  frame?: string | null;
  avatarFrame?: string | null;
}

/** The reference of the frame to draw. Without a `userId`, for anonymous users, nothing is remembered. */
export function useFrameReference(source: FrameSource, userId?: string | null): string | undefined {
  'use no memo'; // `knownFrames` changes without React's knowledge.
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
