// The user's own Super Rocket rain: the launch, ten seconds of falling bags, and the result.
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getSuperRocketStatus } from '@/features/rooms/api';
import type { LuckyBagRank } from '@/shared/wire/room-activity';
import { SafeModal } from '@/ui/safe-modal';
import { LaunchCard } from './super/launch-card';
import { RainLayer } from './super/rain-layer';
import { ResultCard } from './super/result-card';
import { useBagClaims } from './super/use-bag-claims';

/**
 * The launch card's time on screen. The test advances its clock by the same amount.
 */
const LAUNCH_MS = 2_200;

interface RainProps {
  roomId?: string;
  /** Fuel, in coins, that unlocked this rain. */
  milestone: number;
  totalRains: number;
  onClose: () => void;
}

/** Mounts anew for every rain, so that no state is left over. */
export const SuperRocketLaunchModal = ({ visible, ...props }: RainProps & { visible: boolean }) =>
  visible ? <Rain {...props} /> : null;

/**
 * Moves one way from launch to rain to result: the timer starts the rain, and the rain layer's end
 * starts the result.
 */
function Rain({ roomId = '', milestone, totalRains, onClose }: RainProps) {
  const [phase, setPhase] = useState<'launch' | 'rain' | 'result'>('launch');
  const [luckyTop, setLuckyTop] = useState<LuckyBagRank[]>([]);
  // Kept here rather than in the rain layer, so that grabbed bags and winnings survive the change
  // to the result card.
  const { grabbed, won, grab, settle } = useBagClaims(roomId, milestone);

  // Loads the ranking during the launch, ahead of the result that needs it. A failure is ignored
  // and leaves the list empty. The cleanup stops the timer if the user closes the modal during the
  // launch.
  useEffect(() => {
    getSuperRocketStatus().then(
      ({ luckyTop100 }) => luckyTop100 && setLuckyTop(luckyTop100),
      () => {},
    );
    const timer = setTimeout(() => setPhase('rain'), LAUNCH_MS);
    return () => clearTimeout(timer);
  }, []);

  // Shows the result without waiting for open claims; their gold is added to the card as the
  // answers arrive.
  const end = () => {
    setPhase('result');
    settle();
  };

  return (
    <SafeModal
      visible
      transparent
      statusBarTranslucent
      animationType="fade"
      safeBottom={false}
      onRequestClose={onClose}
    >
      <View style={styles.veil}>
        {phase === 'launch' && <LaunchCard milestone={milestone} totalRains={totalRains} />}
        {phase === 'rain' && <RainLayer grabbed={grabbed} won={won} onGrab={grab} onEnd={end} />}
        {phase === 'result' && (
          <ResultCard grabbed={grabbed} won={won} luckyTop={luckyTop} onClose={onClose} />
        )}
      </View>
    </SafeModal>
  );
}

const styles = StyleSheet.create({
  veil: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(9, 2, 24, 0.86)' },
});
