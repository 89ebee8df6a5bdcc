/*
 * Joins the stored settings and the per-room on/off state into one object for the sheet. Setters
 * go straight to the store, while the toggle also drives the sound processor.
 */
import { isVoiceChangerAvailable, voiceChanger } from '@/modules/tavrio-music-mixer';
import { useIsVoiceChangerOn, useVoiceChangerStore } from '../voice-changer.store';

/** State and actions of the voice changer for one room. */
export function useVoiceChanger(roomId: string) {
  const store = useVoiceChangerStore();
  const isActive = useIsVoiceChangerOn(roomId);
  const activate = () => {
    // An empty room id is ignored, since no room could match it.
    if (roomId) store.activateInRoom(roomId);
  };
  return {
    isAvailable: isVoiceChangerAvailable,
    isActive,
    selectedPreset: store.selectedPreset,
    customPitchSemitones: store.customPitchSemitones,
    customFormantSemitones: store.customFormantSemitones,
    selectPreset: store.setPreset,
    setCustomPitch: store.setCustomPitch,
    setCustomFormant: store.setCustomFormant,
    resetCustomValues: store.resetCustomValues,
    activate,
    deactivate: store.deactivateInRoom,
    resetRoomActivation: store.resetRoomActivation,
    toggleActive() {
      if (!roomId) return;
      if (isActive) {
        store.deactivateInRoom();
        voiceChanger.setActive(false);
        return;
      }
      // The store comes first. `getActiveParams` reads the live state, and the parameters are set
      // before the processor goes active, so it doesn't start with older ones.
      activate();
      const { pitchSemitones, formantSemitones } = store.getActiveParams();
      voiceChanger.attach();
      voiceChanger.setParams(pitchSemitones, formantSemitones);
      voiceChanger.setActive(true);
    },
  };
}
