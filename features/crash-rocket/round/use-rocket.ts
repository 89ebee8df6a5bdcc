/*
 * Connects a RocketRounds object to React. The object publishes the round state that the hook
 * returns, and the hook answers its callbacks with sounds, haptics, wallet updates and calls to
 * the result controller. The controller can also report a result itself, and a payout from it goes
 * back into the rounds object as a cash-out. Chips that are picked but not yet sent are kept here,
 * apart from the confirmed bet in the round state.
 */
import { useEffect, useInsertionEffect, useState, useSyncExternalStore } from 'react';
import { useRoundResultGuarantee } from '@/features/minigames/round-game-parts';
import { useGameHaptics } from '@/features/minigames/use-game-haptics';
import { useRoundGameSounds } from '@/features/minigames/use-round-game-sounds';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { invalidateWallet } from '@/hooks/use-wallet';
import { applyWalletBalance } from '@/lib/balance-guard';
import { queryClient } from '@/lib/query-client';
import { FIRST_STAKE, type StakeControl } from '../tray/stake';
import { GAME, RocketRounds } from './rocket-rounds';

/** The current round, the player's bet in it, and the actions. */
export function useRocket(walletCoins?: number) {
  // The initializer runs once, so one object lasts as long as the component. A new one per render
  // would lose the round.
  const [rounds] = useState(() => new RocketRounds());
  const state = useSyncExternalStore(rounds.subscribe, rounds.getState);
  const [selectedChip, setSelectedChip] = useState(FIRST_STAKE);
  const [pendingStake, setPendingStake] = useState(FIRST_STAKE);
  const betting = useOneAtATime();
  const cashingOut = useOneAtATime();
  const sounds = useRoundGameSounds(GAME);
  const { trigger } = useGameHaptics();
  const { controller } = useRoundResultGuarantee(GAME, true, {
    queryClient,
    onRetrySync: rounds.retry,
    onShowResult({ roundId, multiplier, netPayout, newBalanceCoins, balanceVersion }) {
      // A result without a payout leaves the round state alone, but the balance is applied either
      // way.
      if (netPayout > 0) rounds.noteCashOut(roundId, { multiplier, payout: netPayout });
      applyWalletBalance(queryClient, newBalanceCoins, balanceVersion, { isSettlement: true });
      invalidateWallet();
    },
  });

  // Without a dependency array this runs after each render, so the callbacks use the latest
  // `sounds`, `trigger` and `controller`. Insertion effects run before ordinary ones, so the
  // callbacks are in place when `rounds.open()` is first called below.
  useInsertionEffect(() => {
    rounds.setCallbacks({
      onSnapshot(snapshot) {
        controller.onSnapshotArrived(snapshot);
        controller.onForegroundOrReconnect(snapshot.phase === 'result' ? undefined : snapshot.roundId);
      },
      onLaunch: sounds.playDrawing,
      onGround: sounds.stopDrawing,
      onBurst(roundId, hasLost) {
        if (hasLost) {
          trigger('stop');
          sounds.playLose();
        }
        controller.onSpinEnd(roundId);
      },
      onSettled(settlement) {
        const { newBalanceCoins, balanceVersion, roundId } = settlement;
        applyWalletBalance(queryClient, newBalanceCoins, balanceVersion, { isSettlement: true });
        controller.cacheSettlement(roundId, settlement);
      },
      onCashedOut() {
        trigger('super_prize');
        sounds.playWin();
      },
      onCollected: (seen) => controller.markRoundShown(seen),
    });
  });
  useEffect(() => rounds.open(), [rounds]);

  const { phase, roundId, confirmedBet, myCashout } = state;

  const changeStake = (change: StakeControl['change'], isHapticsOff = false) => {
    setPendingStake((stake) => change(stake, walletCoins));
    sounds.playSelect();
    if (!isHapticsOff) trigger('tap');
  };

  const placeBet = () =>
    betting.run(async () => {
      if (phase !== 'betting' || pendingStake <= 0) return;
      trigger('tap');
      sounds.playSelect();
      // A refused bet keeps the pending stake and records nothing. `pendingStake` is still the
      // amount at the time of the press: if 100 was sent and 50 was added meanwhile, the update
      // below leaves 150 - 100 = 50.
      if (!(await rounds.bet(pendingStake))) return;
      controller.recordBetPlaced(roundId, pendingStake);
      // Keeps chips that were added while the request was running.
      setPendingStake((stake) => Math.max(0, stake - pendingStake));
    });

  const cashOut = () =>
    cashingOut.run(async () => {
      // These are the conditions under which `mainControlOf` returns 'cashOut'.
      if (phase === 'calculating' && confirmedBet > 0 && !myCashout) await rounds.cashOut();
    });

  return {
    state,
    walletCoins,
    selectedChip,
    pendingStake,
    isBetting: betting.busy,
    isCashingOut: cashingOut.busy,
    soundEnabled: sounds.soundEnabled,
    toggleSound: () => sounds.setSoundEnabled((isOn) => !isOn),
    selectChip(value: number, change: StakeControl['change']) {
      setSelectedChip(value);
      changeStake(change);
    },
    changeStake,
    placeBet,
    cashOut,
    collect: rounds.collect,
    retry: rounds.retry,
  };
}

export type Rocket = ReturnType<typeof useRocket>;
