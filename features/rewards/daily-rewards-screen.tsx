import { goBackOrParent } from '@/lib/navigation';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { DailyRewardsModal } from './daily-rewards-modal';

/** The daily rewards as a place of their own, for those who come from a menu. */
export const DailyRewardsScreen = () => (
  <ScreenContainer>
    <DailyRewardsModal visible onClose={() => goBackOrParent('/(tabs)')} />
  </ScreenContainer>
);
