import { ComingSheet } from '@/features/home/coming-sheet';

export const WelcomeRewardModal = (sheet: { visible: boolean; onClose: () => void }) => (
  <ComingSheet {...sheet} title="Welcome" icon="gift" line="Your welcome gift is being wrapped." />
);
