// State of the game: stake, turbo mode, auto spins and wins.
import { useEffect, useState } from 'react';
import { TapGuard } from '@/features/minigames/tap-guard';
import { useIsMounted } from '@/hooks/use-is-mounted';
import { invalidateWallet } from '@/hooks/use-wallet';
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import { tapLightly } from '@/lib/platform/haptics';
import { useEvent } from '@/lib/use-event';
import { type GemCascadeSpinResult, STAKE_CHIPS } from '@/shared/gem-cascade';
import { useAppActive, useScreenFocus } from '@/ui/use-active';
import { spinOnce } from '../api';
import { GemGame, IDLE } from './gem-game';
import { useGemCascadeSounds } from './use-gem-cascade-sounds';
import { getWinTier, type WinTier } from './win-tier';

/** The largest stake that the balance covers, or else the smallest one. */
const fittingStake = (balance: number): number =>
  STAKE_CHIPS.findLast((chip) => chip <= balance) ?? STAKE_CHIPS[0];

/**
 * Describes a win that is large enough for the banner. Smaller payouts don't create one.
 */
export interface Win {
  tier: WinTier;
  amount: number;
  multiplier: number;
}

/** Before the balance has loaded, any stake is allowed, and the server decides. */
export function useGemSpins(balance = Number.POSITIVE_INFINITY) {
  const [play, setPlay] = useState(IDLE);
  const [stake, setStake] = useState<number>(500);
  const [autoSpinsLeft, setAutoSpinsLeft] = useState(0);
  const [isTurbo, setTurbo] = useState(false);
  const [win, setWin] = useState<Win | null>(null);
  const sounds = useGemCascadeSounds();
  const isAppActive = useAppActive();
  const isFocused = useScreenFocus();
  const isOpen = useIsMounted();

  const { isSpinning } = play;
  const fitting = fittingStake(balance);
  // Lowers the stake during the render, so the player doesn't see one that is too high. The last
  // condition prevents an endless loop of renders when the balance doesn't even cover the smallest
  // chip.
  if (!isSpinning && balance < stake && stake !== fitting) setStake(fitting);

  // Also runs after spins that the player starts by hand, so it must not go below 0.
  const countAutoSpin = () => setAutoSpinsLeft((left) => Math.max(0, left - 1));

  const onFinish = ({ netPayout, multiplier100 }: GemCascadeSpinResult) => {
    // The result holds hundredths, so 180 means a multiplier of 1.8.
    const multiplier = multiplier100 / 100;
    const tier = getWinTier(multiplier);
    // A spin with a banner is counted in `closeWin` instead, once the player has dismissed it.
    if (tier === 'none' || !(netPayout > 0)) return countAutoSpin();
    setWin({ tier, amount: netPayout, multiplier });
    sounds.playWinTier(tier);
  };

  // Created once, so the game keeps the callbacks of the first render. They must use setters and
  // updater functions, because state that they read directly would be out of date.
  const [game] = useState(
    () =>
      new GemGame({
        send: (coins, onFound) => spinOnce(coins, onFound, isOpen),
        show: (changes) => setPlay((before) => ({ ...before, ...changes })),
        onSound(sound, step = 0) {
          if (sound === 'line') sounds.playLine();
          else if (sound === 'land') {
            sounds.playLand();
            tapLightly();
          } else {
            sounds.playBurst();
            sounds.playStep(step);
          }
        },
        onFinish,
        onFail(error) {
          // Ends the auto spins, so that a failing request isn't repeated for each one left.
          setAutoSpinsLeft(0);
          showOutcome(error, 'Spin Error', 'Failed to complete spin. Please try again.');
        },
        onPaid: invalidateWallet,
      }),
  );
  // Drops the pauses and ignores late results when the screen unmounts.
  useEffect(() => () => game.close(), [game]);

  const spin = useEvent(() => {
    if (isSpinning) return;
    // Auto spins get here too, and stopping them keeps the alert from coming back after each
    // pause.
    if (balance < stake) {
      setAutoSpinsLeft(0);
      AppAlert.alert('Insufficient Balance', 'You do not have enough Gold Coins for this stake.');
      return;
    }
    sounds.playClick();
    void game.spin(stake, isTurbo);
  });

  // Auto spins pause in the background and below another screen, where the player wouldn't see the coins go.
  const isAutoSpinDue = autoSpinsLeft > 0 && !isSpinning && !win && isAppActive && isFocused;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change starts the full pause again
  useEffect(() => {
    if (!isAutoSpinDue) return;
    // Calls the inner `spin`, which the tap guard doesn't hold back.
    const timer = setTimeout(spin, isTurbo ? 350 : 800);
    return () => clearTimeout(timer);
  }, [isAutoSpinDue, isTurbo, autoSpinsLeft, stake, balance]);

  // Is on just after a tap that has uncovered the spin button.
  const [guard] = useState(() => new TapGuard());

  return {
    ...play,
    game,
    stake,
    autoSpinsLeft,
    isTurbo,
    win,
    sounds,
    // The version for the button. It ignores the second tap of a double tap whose first one
    // skipped a spin or closed the banner.
    spin() {
      if (!guard.isOn()) spin();
    },
    selectStake: setStake,
    startAuto: setAutoSpinsLeft,
    stopAuto: () => setAutoSpinsLeft(0),
    toggleTurbo: () => setTurbo((isOn) => !isOn),
    skip() {
      // Starts the guard even if there is nothing to skip.
      guard.start();
      game.skip();
    },
    closeWin() {
      guard.start();
      setWin(null);
      // Makes up for the count that `onFinish` left out. The next auto spin becomes due as the win
      // is cleared.
      countAutoSpin();
    },
  };
}
