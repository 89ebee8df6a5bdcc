import { memo } from 'react';
import { AppModal } from '@/ui/app-modal';
import { GREEDY_SKIN, HOT_GREEDY_SKIN, type WheelSkin } from './frame/skins';
import { GameErrorBoundary } from './game-error-boundary';
import { GreedyBoard } from './vodiza/greedy-board';

interface GreedyGameModalProps {
  visible: boolean;
  /** The player's gold, from the wallet. */
  walletCoins?: number;
  skin?: WheelSkin;
  onClose: () => void;
}

/** The wheel game, in one of its skins. All players bet on the same round. */
export const GreedyGameModal = memo((props: GreedyGameModalProps) => {
  const { visible, walletCoins, skin = GREEDY_SKIN, onClose } = props;
  return (
    <AppModal
      visible={visible}
      onClose={onClose}
      animationType="slide"
      backdropColor="rgba(0, 0, 0, 0.75)"
      accessibilityLabel="Close game"
      contentStyle={{ alignItems: 'center', justifyContent: 'flex-end' }}
    >
      <GameErrorBoundary gameName="Vodiza" onDismiss={onClose}>
        <GreedyBoard walletCoins={walletCoins} skin={skin} onClose={onClose} />
      </GameErrorBoundary>
    </AppModal>
  );
});

export const HotGreedyGameModal = (props: Omit<GreedyGameModalProps, 'skin'>) => (
  <GreedyGameModal {...props} skin={HOT_GREEDY_SKIN} />
);
