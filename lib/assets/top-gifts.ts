/*
 * Holds the list of gifts worth having early and queues them a while after a room opens. The
 * background prefetch reads the same list, so a change here affects both.
 */
import { ensureEffect } from './cache';
import { PRIORITY_PREFETCH } from './download-queue';
import { getAsset, getManifest } from './manifest';

/** The gifts that are sent most. */
export const TOP_20_GIFT_KEYS = [
  'gifts/animations/gift_space_shuttle',
  'gifts/animations/gift_golden_money_tree',
  'gifts/animations/gift_magic_lamp_1',
  'gifts/animations/gift_fire_phoenix_trail',
  'gifts/animations/gift_golden_dragon_clouds',
  'gifts/animations/gift_neon_race_car',
  'gifts/animations/gift_romantic_couple_rose',
  'gifts/animations/gift_swan_heart_lake',
  'gifts/animations/gift_crystal_yacht',
  'gifts/animations/gift_pink_dream_land',
  'gifts/animations/gift_pink_skyscraper',
  'gifts/animations/gift_neon_city_helicopter',
  'gifts/animations/gift_vegas_love_gold_car',
  'gifts/animations/gift_angel_queen_glow',
  'gifts/animations/gift_supreme_money_gun',
  'gifts/animations/gift_phoenix_embers',
  'gifts/animations/gift_heart_jewelry_box',
  'gifts/icons/gift_heart_hot_air_balloon',
  'gifts/icons/gift_single_red_rose',
  'gifts/icons/gift_finger_heart_glow',
];

/** Lets a room that has just opened load its own files first. */
const PREWARM_DELAY_MS = 6000;

/**
 * The manifest is read when the function is called, not when the timer fires, so a catalogue that
 * arrives during the delay has no effect on this run.
 */
export function prewarmTopGifts(manifest = getManifest()): void {
  // Gifts that the manifest lacks are dropped, as are records in the 'video' format.
  const gifts = TOP_20_GIFT_KEYS.flatMap((id) => getAsset(id, manifest) ?? []).filter(
    ({ format }) => format !== 'video',
  );
  // Without a manifest or a match, no timer is started.
  if (gifts.length === 0) return;
  setTimeout(() => {
    for (const gift of gifts) ensureEffect(gift, PRIORITY_PREFETCH);
  }, PREWARM_DELAY_MS);
}
