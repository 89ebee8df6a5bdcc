import { Icon, type IconName } from '../icon';
import { EmptyState } from '../primitives/empty-state';
import { colors } from '../theme';
import { RoomSheet } from './room-sheet';

interface ComingSheetProps {
  visible: boolean;
  onClose: () => void;
  title: string;
  icon: IconName;
  line: string;
}

/** Stands where a sheet is still missing, and says so. */
export const ComingSheet = ({ visible, onClose, title, icon, line }: ComingSheetProps) => (
  <RoomSheet visible={visible} title={title} onClose={onClose}>
    <EmptyState
      icon={<Icon name={icon} size={32} color={colors.accent.gold} />}
      title="Opening soon"
      description={line}
    />
  </RoomSheet>
);
