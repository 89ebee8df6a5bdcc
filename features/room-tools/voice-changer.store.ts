// The voice changer in rooms. Its settings are stored, but it switches off when the user leaves the room.
import { create } from 'zustand';
import { remember, storage } from '@/lib/mmkv';
import { isPresetId, VOICE_PRESETS, type VoicePresetId } from './voice-changer/presets';

export { VOICE_PRESETS } from './voice-changer/presets';

interface Settings {
  selectedPreset: VoicePresetId;
  /** In semitones, from -12 to 12. */
  customPitchSemitones: number;
  /** Higher formants make the speaker sound smaller, whatever the pitch is. */
  customFormantSemitones: number;
}

interface VoiceChangerState extends Settings {
  isActiveInRoom: boolean;
  activeRoomId: string | null;
  setPreset: (id: VoicePresetId) => void;
  setCustomPitch: (semitones: number) => void;
  setCustomFormant: (semitones: number) => void;
  resetCustomValues: () => void;
  activateInRoom: (roomId: string) => void;
  deactivateInRoom: () => void;
  resetRoomActivation: () => void;
  getActiveParams: () => { pitchSemitones: number; formantSemitones: number };
}

const STORAGE_KEY = 'room.voiceChanger.v1';
const RANGE = 12;

/**
 * Clamps to the range, so 12.5 becomes 12 and -20 becomes -12. NaN passes through both Math calls
 * unchanged, so stored data is tested for it before it gets here.
 */
const inRange = (semitones: number) => Math.min(RANGE, Math.max(-RANGE, semitones));
/**
 * Doubling before rounding gives steps of 0.5: 3.4 becomes 6.8, then 7, then 3.5. Clamping comes
 * last, so the result stays in range.
 */
const toNearestHalf = (semitones: number) => inRange(Math.round(semitones * 2) / 2);

/**
 * Each field is checked on its own, so one bad value falls back to its default without losing the
 * others.
 */
function readSettings(): Settings {
  let stored: Partial<Record<keyof Settings, unknown>> | null = null;
  try {
    // A missing or empty entry is parsed as 'null', which leaves `stored` null. The optional
    // chaining below then yields the defaults.
    stored = JSON.parse(storage.getString(STORAGE_KEY) || 'null');
  } catch {
    // Invalid data counts as missing.
  }
  // Clamps but does not round, so the default formant of 2.4 survives a save and a reload.
  const numberOr = (value: unknown, initial: number) =>
    typeof value === 'number' && !Number.isNaN(value) ? inRange(value) : initial;
  return {
    selectedPreset: isPresetId(stored?.selectedPreset) ? stored.selectedPreset : 'female',
    customPitchSemitones: numberOr(stored?.customPitchSemitones, 5.5),
    customFormantSemitones: numberOr(stored?.customFormantSemitones, 2.4),
  };
}

export const useVoiceChangerStore = create<VoiceChangerState>()((set, get) => {
  // The state is merged first and then read back, because the stored text must hold all three
  // settings even when one changed. The activation fields are left out, so a restart begins with
  // the changer off.
  const change = (settings: Partial<Settings>) => {
    set(settings);
    const { selectedPreset, customPitchSemitones, customFormantSemitones } = get();
    remember(STORAGE_KEY, JSON.stringify({ selectedPreset, customPitchSemitones, customFormantSemitones }));
  };
  const switchOff = () => set({ isActiveInRoom: false, activeRoomId: null });
  return {
    ...readSettings(),
    isActiveInRoom: false,
    activeRoomId: null,
    setPreset: (selectedPreset) => change({ selectedPreset }),
    setCustomPitch: (semitones) => change({ customPitchSemitones: toNearestHalf(semitones) }),
    setCustomFormant: (semitones) => change({ customFormantSemitones: toNearestHalf(semitones) }),
    resetCustomValues: () => change({ customPitchSemitones: 0, customFormantSemitones: 0 }),
    // There is one room id, so activating a second room replaces the first.
    activateInRoom: (activeRoomId) => set({ isActiveInRoom: true, activeRoomId }),
    deactivateInRoom: switchOff,
    resetRoomActivation: switchOff,
    // Builds a new object on each call. A selector should therefore pick one number out of it,
    // which compares by value between renders.
    getActiveParams() {
      const { selectedPreset, customPitchSemitones, customFormantSemitones } = get();
      if (selectedPreset === 'custom')
        return { pitchSemitones: customPitchSemitones, formantSemitones: customFormantSemitones };
      const { pitchSemitones, formantSemitones } = VOICE_PRESETS[selectedPreset];
      return { pitchSemitones, formantSemitones };
    },
  };
});

/** The voice changer can be on in only one room. */
export const useIsVoiceChangerOn = (roomId: string): boolean =>
  useVoiceChangerStore((s) => roomId !== '' && s.isActiveInRoom && s.activeRoomId === roomId);
