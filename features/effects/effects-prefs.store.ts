import { create } from 'zustand';
import { remember, storage } from '@/lib/mmkv';

/** Which effects the user sees and hears in rooms. `giftEffects` includes crowns. */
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

/** Effects are on unless the user has switched them off. */
function readPrefs(): EffectsPrefs {
  let stored: Partial<EffectsPrefs> | null = null;
  try {
    stored = JSON.parse(storage.getString(STORAGE_KEY) || 'null');
  } catch {
    // Invalid data counts as missing.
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
