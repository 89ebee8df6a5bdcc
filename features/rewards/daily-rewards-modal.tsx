import { ComingSheet } from '@/features/home/coming-sheet';

export const DailyRewardsModal = (sheet: { visible: boolean; onClose: () => void }) => (
  <ComingSheet {...sheet} title="Daily Rewards" icon="gift" line="A gift for every day is being wrapped." />
);
