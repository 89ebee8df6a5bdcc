// Limits the waves around speaking users, so that busy rooms stay smooth.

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

/** Not called yet: a weak network doesn't lower the limit so far. */
export const getEffectiveMaxSpeakingAnimations = (networkQuality?: string | null): number =>
  networkQuality === 'poor' || networkQuality === 'bad'
    ? WEAK_NETWORK_MAX_SPEAKING_ANIMATIONS
    : MAX_CONCURRENT_SPEAKING_ANIMATIONS;

/** If the count is missing or invalid, all rings are drawn. */
export const getEffectiveRingCount = (ringsCount?: unknown, max = MAX_MIC_WAVE_RINGS): number =>
  typeof ringsCount === 'number' && ringsCount > 0 ? Math.min(ringsCount, max) : max;
