import { type AudioPlayer, useAudioPlayer } from 'expo-audio';
import { useState } from 'react';
import { openTierMysteryBox } from '@/features/minigames/api';
import { useGameHaptics } from '@/features/minigames/use-game-haptics';
import { isRoomAudioAllowed } from '@/features/voice/audio-gate';
import { invalidateWallet, WALLET_QUERY_KEY } from '@/hooks/use-wallet';
import { AppAlert } from '@/lib/alert';
import { formatNumber } from '@/lib/formatters';
import { queryClient } from '@/lib/query-client';
import { failureText } from '@/lib/server-error';
import type { ChestPrize } from '@/shared/wire/minigames';
import type { WalletRecord } from '@/shared/wire/wallet';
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

export function useChestOpening(tier: BoxTier, walletCoins: number) {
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
        onBalance: (coins) =>
          queryClient.setQueryData<WalletRecord>(WALLET_QUERY_KEY, (wallet) => ({
            ...wallet,
            goldCoins: coins,
            coins,
          })),
        onPrize: setResult,
        onFail(error) {
          AppAlert.alert('Mystery Box', failureText(error, 'Failed to open chest'));
        },
        onPaid() {
          invalidateWallet();
          void queryClient.invalidateQueries({ queryKey: HISTORY_KEY });
        },
      }),
  );

  function open() {
    if (walletCoins < tier.cost) {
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
