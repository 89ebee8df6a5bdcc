// The pictures and sounds of Ludo are there before the board is: nothing pops in during the first moves.
import { Asset } from 'expo-asset';
import { useEffect, useState } from 'react';
import { TABLE_GAME_BACKDROPS } from '@/features/table-games/create-table-setup';
import { ensureAsset, resolveAssetRef } from '@/lib/assets';
import { playSfx, prepareSfx } from '@/lib/assets/sounds';
import { sleep } from '@/lib/time/sleep';
import { ITEM_ASSETS, ITEM_PICTURES } from '../board/board-items';
import { DICE_PICTURES } from '../board/dice-tray';
import { LUDO_COLORS } from '../board/geometry';
import { LUDO_SOUND_ASSET_KEYS } from './ludo-sounds';

const MAX_MS = 5_000;

const PICTURES = [
  TABLE_GAME_BACKDROPS.ludo,
  require('@/assets/games/ludo/board.png'),
  ...Object.values(LUDO_COLORS).flatMap(({ pawn, large }) => [pawn, large]),
  ...DICE_PICTURES,
  ...Object.values(ITEM_PICTURES),
] as number[];

async function prepareItem(key: string): Promise<void> {
  const asset = resolveAssetRef(key);
  if (asset) await ensureAsset(asset);
}

let isReady = false;
let preparing: Promise<void> | undefined;

/** What cannot be had is not waited for. */
async function prepare(): Promise<void> {
  const tasks = [
    Asset.loadAsync(PICTURES),
    ...Object.values(ITEM_ASSETS).map(prepareItem),
    ...LUDO_SOUND_ASSET_KEYS.map(prepareSfx),
  ];
  await Promise.race([Promise.allSettled(tasks), sleep(MAX_MS)]);
  isReady = true;
  // Not to be heard: it wakes the player, so that the first real sound starts at once.
  playSfx(LUDO_SOUND_ASSET_KEYS[0]!, 0.001);
}

/** Stays true once it is. */
export function useLudoAssetsReady(isWanted: boolean): boolean {
  const [isReadyHere, setReady] = useState(isReady);
  useEffect(() => {
    if (!isWanted || isReadyHere) return;
    let isThere = true;
    preparing ??= prepare();
    preparing.then(() => isThere && setReady(true));
    return () => {
      isThere = false;
    };
  }, [isWanted, isReadyHere]);
  return isReadyHere;
}
