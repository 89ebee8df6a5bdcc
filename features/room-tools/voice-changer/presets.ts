/*
 * Holds the fixed table of voices, with the pitch and formant shift of each, and the check that
 * lets a stored id index that table.
 */
import { hues } from '@/ui/theme';
export type VoicePresetId = 'female' | 'male' | 'child' | 'monster' | 'robot' | 'custom';

export interface VoicePreset {
  id: VoicePresetId;
  labelKey: string;
  defaultLabel: string;
  pitchSemitones: number;
  formantSemitones: number;
  icon: string;
  color: readonly [string, string];
}

/**
 * Derives the translation key from the id, so 'male' gives `voicePreset_male`. `defaultLabel` is
 * the fallback text.
 */
const preset = (
  id: VoicePresetId,
  defaultLabel: string,
  pitchSemitones: number,
  formantSemitones: number,
  icon: string,
  color: readonly [string, string],
): VoicePreset => ({
  id,
  labelKey: `voicePreset_${id}`,
  defaultLabel,
  pitchSemitones,
  formantSemitones,
  icon,
  color,
});

/**
 * The Record type demands an entry for every id. The sheet shows the presets in the order written
 * here.
 */
export const VOICE_PRESETS: Record<VoicePresetId, VoicePreset> = {
  female: preset('female', 'Female', 5.5, 2.4, '👩', [hues.pink[500], hues.pink[600]]),
  male: preset('male', 'Deep Male', -3.5, -2, '👨', [hues.blue[500], '#1D4ED8']),
  child: preset('child', 'Chipmunk', 8.5, 5, '😄', [hues.amber[500], hues.amber[600]]),
  monster: preset('monster', 'Monster', -7, -4.5, '💀', [hues.red[500], '#991B1B']),
  robot: preset('robot', 'Robot', 0, -1.5, '🤖', [hues.emerald[500], '#047857']),
  /** Replaced by the user's own values. */
  custom: preset('custom', 'Custom', 0, 0, '🎛️', [hues.violet[500], hues.violet[700]]),
};

/**
 * `hasOwn` rejects inherited names such as 'toString', which the `in` operator would accept.
 */
export const isPresetId = (id: unknown): id is VoicePresetId =>
  typeof id === 'string' && Object.hasOwn(VOICE_PRESETS, id);
