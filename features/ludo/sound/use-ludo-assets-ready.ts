// The pictures and sounds of Ludo are there before the board is: nothing pops in during the first moves.
import { Asset } from 'expo-asset';
import { useEffect, useState } from 'react';
import { TABLE_GAME_BACKDROPS } from '@/features/table-games/create-table-setup';
import { ensureAsset, resolveAssetRef } from '@/lib/assets';
import { playSfx } from '@/lib/assets/sounds';
import { sleep } from '@/lib/sleep';
import { ITEM_ASSETS } from '../board/board-items';
import { LUDO_SOUND_ASSET_KEYS } from './ludo-sounds';
import { prepareSound } from './use-ludo-sounds';

const MOST_MS = 5_000;

const pictures = () => [
  TABLE_GAME_BACKDROPS.ludo as number,
  require('@/assets/games/ludo/board.png'),
  require('@/assets/games/ludo/chess.png'),
  require('@/assets/games/ludo/chess_2.png'),
  require('@/assets/games/ludo/chess_3.png'),
  require('@/assets/games/ludo/chess_4.png'),
  require('@/assets/games/ludo/sprites/icon/chess_r_l.png'),
  require('@/assets/games/ludo/sprites/icon/chess_g_l.png'),
  require('@/assets/games/ludo/sprites/icon/chess_y_l.png'),
  require('@/assets/games/ludo/sprites/icon/chess_b_l.png'),
  require('@/assets/games/ludo/sprites/icon/dice_1.png'),
  require('@/assets/games/ludo/sprites/icon/dice_2.png'),
  require('@/assets/games/ludo/sprites/icon/dice_3.png'),
  require('@/assets/games/ludo/sprites/icon/dice_4.png'),
  require('@/assets/games/ludo/sprites/icon/dice_5.png'),
  require('@/assets/games/ludo/sprites/icon/dice_6.png'),
  require('@/assets/games/ludo/sprites/icon/dice_go.png'),
  require('@/assets/games/ludo/sprites/icon/dice_g.png'),
  require('@/assets/games/ludo/sprites/icon/dice_roll.webp'),
];

async function prepareItem(key: string): Promise<void> {
  const asset = resolveAssetRef(key);
  if (asset) await ensureAsset(asset);
}

let isReady = false;
let preparing: Promise<void> | undefined;

/** What cannot be had is not waited for. */
async function prepare(): Promise<void> {
  const tasks = [
    Asset.loadAsync(pictures()),
    ...Object.values(ITEM_ASSETS).map(prepareItem),
    ...LUDO_SOUND_ASSET_KEYS.map(prepareSound),
  ];
  await Promise.race([Promise.allSettled(tasks), sleep(MOST_MS)]);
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
