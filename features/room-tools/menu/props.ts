export interface RoomMoreMenuProps {
  visible: boolean;
  roomId: string;
  roomName: string;
  isOwnerOrAdmin: boolean;
  /** The user owns the room. */
  isHost?: boolean;
  canWatch?: boolean;
  onOpenGames?: () => void;
  onOpenLuckyPocket: () => void;
  onOpenMusic: () => void;
  onOpenWatch?: () => void;
  onOpenDailyTasks?: () => void;
  onOpenDerizedTasks?: () => void;
  onOpenGeniesBounty?: () => void;
  onOpenInviteFriends?: () => void;
  onOpenTheme: () => void;
  onChatCleared: () => void;
  onClose: () => void;
}
