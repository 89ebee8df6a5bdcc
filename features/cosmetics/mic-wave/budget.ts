// How much light a full room may have.

export const MAX_MIC_WAVE_RINGS = 3;
/** So many speakers at once are drawn. */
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

/** Styles come from the server, too: whatever is no count means all rings. */
export const getEffectiveRingCount = (ringsCount?: unknown, max = MAX_MIC_WAVE_RINGS): number =>
  typeof ringsCount === 'number' && ringsCount > 0 ? Math.min(ringsCount, max) : max;
