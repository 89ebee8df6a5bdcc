/*
 * Maps the names of game events to a sound asset and, for some, a vibration. playLudoSound looks
 * names up here and ignores unknown ones, and the list of distinct assets is what gets prepared.
 */
import { tapFirmly, tapSuccess, tapWarning, tick } from '@/lib/platform/haptics';

/** Each sound with its vibration. */
export const ludoSounds: Record<string, { asset: string; feel?: () => void }> = {
  turn_chime: { asset: 'sounds/ludo/clock_start', feel: tapSuccess },
  other_tick: { asset: 'sounds/ludo/tip' },
  countdown_tick: { asset: 'sounds/ludo/cooldown', feel: tick },
  dice_shake: { asset: 'sounds/ludo/roll' },
  step: { asset: 'sounds/ludo/move', feel: tick },
  capture: { asset: 'sounds/ludo/hit', feel: tapFirmly },
  home: { asset: 'sounds/ludo/back_home', feel: tapFirmly },
  win: { asset: 'sounds/ludo/win', feel: tapSuccess },
  lose: { asset: 'sounds/ludo/lost', feel: tapWarning },
  rocket: { asset: 'sounds/ludo/rocket' },
  item: { asset: 'sounds/ludo/collect_magic_item' },
};

/**
 * The Set lists an asset once even if several names share it.
 */
export const LUDO_SOUND_ASSET_KEYS: readonly string[] = [
  ...new Set(Object.values(ludoSounds).map(({ asset }) => asset)),
];
