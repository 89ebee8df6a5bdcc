import { goBackOrParent } from '@/lib/navigation';
import { AppBackground } from '@/ui/app-background';
import { StoreModal } from './store-modal';

/** The store as a screen with its own URL. */
export const StoreScreen = () => (
  <AppBackground>
    <StoreModal visible onClose={() => goBackOrParent('/(tabs)')} />
  </AppBackground>
);
