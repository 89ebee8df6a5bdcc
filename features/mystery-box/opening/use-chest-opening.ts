import { useState } from 'react';
import { useMMKVObject } from 'react-native-mmkv';
import { openTierMysteryBox } from '@/features/minigames/api';
import { TapGuard } from '@/features/minigames/tap-guard';
import { useGameHaptics } from '@/features/minigames/use-game-haptics';
import { useChestSounds } from '@/features/voice/use-chest-sounds';
import { changeWallet, invalidateWallet } from '@/hooks/use-wallet';
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import { formatNumber } from '@/lib/formatters';
import { storage } from '@/lib/mmkv';
import { queryClient } from '@/lib/query-client';
import { session } from '@/lib/session';
import type { ChestPrize, ChestTier } from '@/shared/wire/minigames';
import { useAuthStore } from '@/store/auth.store';
import { HISTORY_KEY } from '../history/mystery-box-history-sheet';
import type { BoxTier } from '../rules/tiers';
import { ChestRun, type ChestState } from './chest-run';

/** The contents of an opened chest. Stored until the user has seen them, even if the sheet closes early. */
interface OpenedChest extends ChestPrize {
  tier: ChestTier;
}

export function useChestOpening(tier: BoxTier, walletCoins?: number) {
  const [state, setState] = useState<ChestState>('idle');
  const userId = useAuthStore((s) => s.userId);
  const [stored = [], setStored] = useMMKVObject<OpenedChest[]>(`unseen_chests_${userId}`, storage);
  const [inMemory, setInMemory] = useState<OpenedChest[]>([]);
  const [guard] = useState(() => new TapGuard());
  const haptics = useGameHaptics();
  const playSound = useChestSounds();
  const [run] = useState(() => {
    const onPrize = (prize: ChestPrize, opened: ChestTier) => {
      const chest = { ...prize, tier: opened };
      try {
        setStored((others = []) => [...others, chest]);
      } catch {
        // If the phone's storage is full, the prize is kept in memory.
        setInMemory((others) => [...others, chest]);
      }
    };
    return new ChestRun({
      // `send` fails if the outcome is unknown. If the prize is found later, `onPrize` still gets it.
      send: (opened) => openTierMysteryBox(opened, (prize) => onPrize(prize, opened)),
      show: setState,
      onReveal({ isWin }) {
        haptics.trigger(isWin ? 'super_prize' : 'stop');
        void playSound(isWin);
      },
      onBalance: (coins) => changeWallet(() => ({ goldCoins: coins, coins })),
      onPrize,
      onFail(error) {
        // Meanwhile another user may have signed in.
        if (session.userId() === userId) showOutcome(error, 'Mystery Box', 'Failed to open chest');
      },
      reload() {
        invalidateWallet();
        void queryClient.invalidateQueries({ queryKey: HISTORY_KEY });
      },
    });
  });

  function open() {
    if (guard.isOn()) return;
    if (walletCoins !== undefined && walletCoins < tier.cost) {
      AppAlert.alert(
        'Insufficient Balance',
        `You need ${formatNumber(tier.cost)} Gold Coins to open this chest. Your balance: ${formatNumber(walletCoins)}`,
      );
      return;
    }
    haptics.tap();
    void run.open(tier);
  }

  return {
    state,
    /** The next prize that the user hasn't seen yet. */
    result: state === 'idle' ? (stored[0] ?? inMemory[0]) : undefined,
    open,
    skip: () => run.skip(),
    closeResult() {
      guard.start();
      if (stored.length > 0) setStored((all = []) => (all.length > 1 ? all.slice(1) : undefined));
      else setInMemory((all) => all.slice(1));
    },
  };
}
