import { ComingSheet } from '@/features/home/coming-sheet';

interface LeaderboardModalProps {
  visible: boolean;
  category: 'love' | 'glory' | 'power';
  onClose: () => void;
}

export const LeaderboardModal = ({ visible, onClose }: LeaderboardModalProps) => (
  <ComingSheet
    visible={visible}
    onClose={onClose}
    title="Rankings"
    icon="trophy"
    line="The boards are being drawn up."
  />
);
