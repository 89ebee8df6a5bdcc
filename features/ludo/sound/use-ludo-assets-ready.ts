// Loads the images and sounds of Ludo before the board is shown, so that nothing appears late.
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

/** Ignores assets that fail to load or take too long. */
async function prepare(): Promise<void> {
  const tasks = [
    Asset.loadAsync(PICTURES),
    ...Object.values(ITEM_ASSETS).map(prepareItem),
    ...LUDO_SOUND_ASSET_KEYS.map(prepareSfx),
  ];
  await Promise.race([Promise.allSettled(tasks), sleep(MAX_MS)]);
  isReady = true;
  // An inaudible sound wakes the phone's audio, so that the first real one starts at once.
  playSfx(LUDO_SOUND_ASSET_KEYS[0]!, 0.001);
}

/** Stays true once everything has been prepared. */
export function useLudoAssetsReady(isWanted: boolean): boolean {
  const [isReadyHere, setReady] = useState(isReady);
  useEffect(() => {
    if (!isWanted || isReadyHere) return;
    let isMounted = true;
    preparing ??= prepare();
    preparing.then(() => isMounted && setReady(true));
    return () => {
      isMounted = false;
    };
  }, [isWanted, isReadyHere]);
  return isReadyHere;
}
