import { EmptyState } from '@/ui/primitives/empty-state';

interface RoomEventsTabProps {
  isFocused: boolean;
  onJoinRoom: (roomId: string) => void;
  ownedRooms: { id: string; roomName: string }[];
}

export const RoomEventsTab = (_: RoomEventsTabProps) => (
  <EmptyState icon="📅" title="Opening soon" description="Parties of this week will be announced here." />
);
