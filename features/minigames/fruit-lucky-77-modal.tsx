/*
 * Shows the 77 board in a sliding modal and re-exports its styles and symbols. The error boundary
 * sits inside the modal, so a crash while the board renders still leaves a way to close it.
 */
import { memo } from 'react';
import { AppModal } from '@/ui/app-modal';
import { DezaBoard } from './deza/deza-board';
import { GameErrorBoundary } from './game-error-boundary';

export { getFruitLucky77ModalStyles } from './deza/styles';
export { SPIN77_SYMBOLS, symbolIcon } from './deza/targets';

interface FruitLucky77ModalProps {
  visible: boolean;
  walletCoins?: number;
  /**
   * The modal, the error card and the board all close the game through this.
   */
  onClose: () => void;
}

/** 77 Deza: a wheel with nine fields and three targets to bet on. */
export const FruitLucky77Modal = memo(({ visible, walletCoins, onClose }: FruitLucky77ModalProps) => (
  <AppModal
    visible={visible}
    onClose={onClose}
    animationType="slide"
    backdropColor="rgba(0, 0, 0, 0.85)"
    accessibilityLabel="Close game"
    contentStyle={{ alignItems: 'center', justifyContent: 'flex-end' }}
  >
    <GameErrorBoundary gameName="Vodir Idivu 77" onDismiss={onClose}>
      <DezaBoard walletCoins={walletCoins} onClose={onClose} />
    </GameErrorBoundary>
  </AppModal>
));
