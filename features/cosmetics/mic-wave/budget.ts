// Limits the animations in a full room.

export const MAX_MIC_WAVE_RINGS = 3;
/** With more speakers than this at the same time, no waves are drawn. */
export const MAX_CONCURRENT_SPEAKING_ANIMATIONS = 4;
export const WEAK_NETWORK_MAX_SPEAKING_ANIMATIONS = 1;

export const shouldMountMicWaveCanvas = (
  isSpeaking: boolean,
  appActive = true,
  activeSpeakersCount = 1,
  max = MAX_CONCURRENT_SPEAKING_ANIMATIONS,
): boolean => isSpeaking && appActive && activeSpeakersCount <= max;

/** Nobody calls it yet. */
export const getEffectiveMaxSpeakingAnimations = (networkQuality?: string | null): number =>
  networkQuality === 'poor' || networkQuality === 'bad'
    ? WEAK_NETWORK_MAX_SPEAKING_ANIMATIONS
    : MAX_CONCURRENT_SPEAKING_ANIMATIONS;

/** The count may come from the server. If it is invalid, all rings are drawn. */
export const getEffectiveRingCount = (ringsCount?: unknown, max = MAX_MIC_WAVE_RINGS): number =>
  typeof ringsCount === 'number' && ringsCount > 0 ? Math.min(ringsCount, max) : max;
