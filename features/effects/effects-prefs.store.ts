import { create } from 'zustand';
import { remember, storage } from '@/lib/mmkv';

/** What the user wants to see and hear of the effects in rooms. Gift effects include crowns. */
export interface EffectsPrefs {
  giftEffects: boolean;
  vehicleEffects: boolean;
  rocketEffects: boolean;
  giftSounds: boolean;
}

interface EffectsPrefsStore extends EffectsPrefs {
  setPref: (name: keyof EffectsPrefs, value: boolean) => void;
}

const STORAGE_KEY = 'room.effectsPrefs.v1';

/** Everything is on unless the user switched it off. */
function readPrefs(): EffectsPrefs {
  let stored: Partial<EffectsPrefs> | null = null;
  try {
    stored = JSON.parse(storage.getString(STORAGE_KEY) || 'null');
  } catch {
    // Unreadable: as if nothing had been stored.
  }
  const isOn = (name: keyof EffectsPrefs) => stored?.[name] !== false;
  return {
    giftEffects: isOn('giftEffects'),
    vehicleEffects: isOn('vehicleEffects'),
    rocketEffects: isOn('rocketEffects'),
    giftSounds: isOn('giftSounds'),
  };
}

export const useEffectsPrefs = create<EffectsPrefsStore>()((set, get) => ({
  ...readPrefs(),
  setPref(name, value) {
    set({ [name]: value });
    const { giftEffects, vehicleEffects, rocketEffects, giftSounds } = get();
    remember(STORAGE_KEY, JSON.stringify({ giftEffects, vehicleEffects, rocketEffects, giftSounds }));
  },
}));
