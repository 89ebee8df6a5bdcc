import { type AudioPlayer, useAudioPlayer } from 'expo-audio';
import { useState } from 'react';
import { openTierMysteryBox } from '@/features/minigames/api';
import { useGameHaptics } from '@/features/minigames/use-game-haptics';
import { isRoomAudioAllowed } from '@/features/voice/audio-gate';
import { changeWallet, invalidateWallet } from '@/hooks/use-wallet';
import { AppAlert } from '@/lib/alert';
import { formatNumber } from '@/lib/formatters';
import { queryClient } from '@/lib/query-client';
import { showOutcome } from '@/lib/server-error';
import type { ChestPrize } from '@/shared/wire/minigames';
import { HISTORY_KEY } from '../history/mystery-box-history-sheet';
import type { BoxTier } from '../rules/tiers';
import { ChestRun, type ChestState } from './chest-run';

async function playFromStart(player: AudioPlayer): Promise<void> {
  if (!isRoomAudioAllowed()) return;
  try {
    await player.seekTo(0);
    player.play();
  } catch {
    // It opens silently.
  }
}

export function useChestOpening(tier: BoxTier, walletCoins?: number) {
  const [state, setState] = useState<ChestState>('idle');
  const [result, setResult] = useState<ChestPrize | null>(null);
  const haptics = useGameHaptics();
  const full = useAudioPlayer(require('@/assets/sounds/ludo/treasure_cheat_open_full.mp3'));
  const empty = useAudioPlayer(require('@/assets/sounds/ludo/treasure_cheat_open_empty.mp3'));
  const [run] = useState(
    () =>
      new ChestRun({
        send: openTierMysteryBox,
        show: setState,
        onReveal({ isWin }) {
          haptics.trigger(isWin ? 'super_prize' : 'stop');
          void playFromStart(isWin ? full : empty);
        },
        onBalance: (coins) => changeWallet(() => ({ goldCoins: coins, coins })),
        onPrize: setResult,
        onFail(error) {
          showOutcome(error, 'Mystery Box', 'Failed to open chest');
        },
        onPaid() {
          invalidateWallet();
          void queryClient.invalidateQueries({ queryKey: HISTORY_KEY });
        },
      }),
  );

  function open() {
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

  return { state, result, open, skip: () => run.skip(), closeResult: () => setResult(null) };
}
