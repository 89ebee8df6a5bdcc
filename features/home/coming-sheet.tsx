import { Icon, type IconName } from '@/ui/icon';
import { EmptyState } from '@/ui/primitives/empty-state';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { colors } from '@/ui/theme';

interface ComingSheetProps {
  visible: boolean;
  onClose: () => void;
  title: string;
  icon: IconName;
  line: string;
}

/** Stands where a sheet of the home tab is still missing, and says so. */
export const ComingSheet = ({ visible, onClose, title, icon, line }: ComingSheetProps) => (
  <RoomSheet visible={visible} title={title} onClose={onClose}>
    <EmptyState
      icon={<Icon name={icon} size={32} color={colors.accent.gold} />}
      title="Opening soon"
      description={line}
    />
  </RoomSheet>
);
