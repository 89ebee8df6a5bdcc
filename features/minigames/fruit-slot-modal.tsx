/*
 * Shows the fruit board in a modal that slides up, inside an error boundary that replaces a
 * crashed board with a card.
 */
import { memo } from 'react';
import { AppModal } from '@/ui/app-modal';
import { GameErrorBoundary } from './game-error-boundary';
import { FruitBoard } from './zuziv/fruit-board';

interface FruitSlotModalProps {
  visible: boolean;
  /** The player's gold, from the wallet. */
  walletCoins?: number;
  onClose: () => void;
}

/**
 * memo skips rendering only while all props are identical, so callers should keep the same onClose
 * function between renders.
 */
export const FruitSlotModal = memo(({ visible, walletCoins, onClose }: FruitSlotModalProps) => (
  <AppModal
    visible={visible}
    onClose={onClose}
    animationType="slide"
    backdropColor="rgba(0, 0, 0, 0.7)"
    accessibilityLabel="Close game"
    contentStyle={{ justifyContent: 'flex-end' }}
  >
    <GameErrorBoundary gameName="Zuziv Urudi" onDismiss={onClose}>
      <FruitBoard walletCoins={walletCoins} onClose={onClose} />
    </GameErrorBoundary>
  </AppModal>
));
