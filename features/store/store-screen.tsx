import { goBackOrParent } from '@/lib/navigation';
import { AppBackground } from '@/ui/app-background';
import { StoreModal } from './store-modal';

/** The store at an address of its own. */
export const StoreScreen = () => (
  <AppBackground>
    <StoreModal visible onClose={() => goBackOrParent('/(tabs)')} />
  </AppBackground>
);
