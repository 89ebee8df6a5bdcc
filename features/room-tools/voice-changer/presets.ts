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

export const VOICE_PRESETS: Record<VoicePresetId, VoicePreset> = {
  female: preset('female', 'Female', 5.5, 2.4, '👩', ['#EC4899', '#DB2777']),
  male: preset('male', 'Deep Male', -3.5, -2, '👨', ['#3B82F6', '#1D4ED8']),
  child: preset('child', 'Chipmunk', 8.5, 5, '😄', ['#F59E0B', '#D97706']),
  monster: preset('monster', 'Monster', -7, -4.5, '💀', ['#EF4444', '#991B1B']),
  robot: preset('robot', 'Robot', 0, -1.5, '🤖', ['#10B981', '#047857']),
  /** Replaced by the user's own values. */
  custom: preset('custom', 'Custom', 0, 0, '🎛️', ['#8B5CF6', '#6D28D9']),
};

export const isPresetId = (id: unknown): id is VoicePresetId =>
  typeof id === 'string' && Object.hasOwn(VOICE_PRESETS, id);
