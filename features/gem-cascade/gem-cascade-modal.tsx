// A slot game with six reels of gems. Matching gems burst, and others fall into their place.
import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { LuckyLeaderboardModal } from '@/features/games-hub/lucky-leaderboard-modal';
import { useWallet } from '@/hooks/use-wallet';
import type { GemCascadeOdds } from '@/shared/gem-cascade';
import { useBackLayer } from '@/ui/back-layers';
import { ModalWindow } from '@/ui/modal-window';
import { useSafeAreaInsetsInModal } from '@/ui/safe-insets';
import { getGemCascadeOdds } from './api';
import { GemCascadeBoard } from './board/gem-cascade-board';
import { GemCascadeBackdrop } from './hud/backdrop';
import { GemCascadeHud } from './hud/hud';
import { GemCascadeInfoModal } from './hud/info-modal';
import { GemCascadeLadder, GemCascadeTopBar, GemCascadeWinDisplay } from './hud/read-outs';
import { GemCascadeWinBanner } from './hud/win-banner';
import { OPENING_BOARD } from './play/gem-game';
import { useGemSpins } from './play/use-gem-spins';

/**
 * Upper limit for the side of the square board, which keeps it from filling a tablet screen.
 */
const LARGEST_BOARD = 430;
/** Height of everything above and below the board. */
const REST_OF_SCREEN = 390;

interface GemCascadeModalProps {
  visible: boolean;
  onClose: () => void;
  /**
   * Takes precedence over the Gold of the wallet hook when given.
   */
  walletCoins?: number;
}

/**
 * `Game` is mounted only while visible. Closing the modal therefore discards its state, and
 * opening it again starts with the opening board and loads the odds anew.
 */
export const GemCascadeModal = ({ visible, ...props }: GemCascadeModalProps) =>
  visible ? <Game {...props} /> : null;

function Game({ onClose, walletCoins }: Omit<GemCascadeModalProps, 'visible'>) {
  const { goldCoins } = useWallet();
  // With `??`, a passed balance of 0 counts as a real balance and isn't replaced by the wallet's.
  const balance = walletCoins ?? goldCoins;
  const insets = useSafeAreaInsetsInModal();
  const window = useWindowDimensions();
  const spins = useGemSpins(balance);
  const { game } = spins;
  // One value for both overlays, so the rules and the leaderboard can't be open together.
  const [overlay, setOverlay] = useState<'rules' | 'ranks' | null>(null);
  const odds = useOdds();
  // What is left for the board once the insets and the other parts have their height. It can be
  // negative in a low window, which the minimum below absorbs.
  const freeHeight = window.height - insets.top - insets.bottom - REST_OF_SCREEN;
  // The smallest of three limits, in whole pixels. A window of 390 × 844 with insets of 47 and 34
  // leaves a height of 373, but the width allows only 370, so the size is 370. In a low window the
  // height limit never goes below 170, while the width still applies, so the board can't become
  // wider than the screen.
  const size = Math.floor(Math.min(window.width - 20, LARGEST_BOARD, Math.max(170, freeHeight)));
  const closeOverlay = () => setOverlay(null);
  // Uses the same id as the `layerId` of the window below. Change both together.
  useBackLayer({ id: 'gem-cascade', onDismiss: onClose });

  return (
    <ModalWindow
      visible
      layerId="gem-cascade"
      animationType="fade"
      statusBarTranslucent
      onRequestClose={onClose}
    >
      <View style={styles.screen}>
        <GemCascadeBackdrop />
        <GemCascadeTopBar
          topInset={insets.top}
          onClose={onClose}
          onOpenInfo={() => setOverlay('rules')}
          onOpenLeaderboard={() => setOverlay('ranks')}
        />
        <GemCascadeWinDisplay lastWin={spins.lastWin} />
        <View style={styles.middle}>
          <GemCascadeLadder multiplier={spins.multiplier} />
          <GemCascadeBoard
            attach={game.attach}
            size={size}
            board={OPENING_BOARD}
            activeClusters={spins.activeClusters}
            shatteringCells={spins.shatteringCells}
          />
        </View>
        <GemCascadeHud
          balance={balance}
          stake={spins.stake}
          onSelectStake={spins.selectStake}
          onSpin={spins.spin}
          onSkip={spins.skip}
          isSpinning={spins.isSpinning}
          canSkip={spins.canSkip}
          autoSpinsLeft={spins.autoSpinsLeft}
          onStartAuto={spins.startAuto}
          onStopAuto={spins.stopAuto}
          isTurbo={spins.isTurbo}
          onToggleTurbo={spins.toggleTurbo}
          bottomInset={insets.bottom}
        />
        {spins.win && (
          <GemCascadeWinBanner
            {...spins.win}
            onDone={spins.closeWin}
            onTickSound={spins.sounds.playCountup}
          />
        )}
      </View>
      <GemCascadeInfoModal visible={overlay === 'rules'} onClose={closeOverlay} oddsData={odds} />
      {overlay === 'ranks' && (
        <LuckyLeaderboardModal visible initialGame="gem-cascade" lockedGame onClose={closeOverlay} />
      )}
    </ModalWindow>
  );
}

/**
 * Loads the odds once per mount. The result is undefined while loading and stays so if the request
 * fails, so the info modal has to cope without odds.
 */
function useOdds(): GemCascadeOdds | undefined {
  const [odds, setOdds] = useState<GemCascadeOdds>();
  useEffect(() => {
    // The request isn't cancelled on closing. This flag makes a late answer go unused instead of
    // setting state after the unmount.
    let isOpen = true;
    getGemCascadeOdds()
      .then((found) => isOpen && setOdds(found))
      .catch(() => {});
    return () => {
      isOpen = false;
    };
  }, []);
  return odds;
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', backgroundColor: '#07060f' },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 10 },
});
