import { goBackOrParent } from '@/lib/navigation';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { DailyRewardsModal } from './daily-rewards-modal';

/** The daily rewards as a screen, opened from menus. */
export const DailyRewardsScreen = () => (
  <ScreenContainer>
    <DailyRewardsModal visible onClose={() => goBackOrParent('/(tabs)')} />
  </ScreenContainer>
);
