// Everything on a room's screen that belongs to other parts of the application. Each has one entry; what is not
// built yet draws nothing, or a sheet that says so.
import type { ComponentType, ReactNode } from 'react';
import type { SheetKey } from '@/features/rooms/room-modals.store';
import type { CampaignEvent } from '@/shared/wire/campaign';
import type { RoomSnapshot, WireSeat } from '@/shared/wire/room';
import type { WatchState } from '@/shared/wire/room-activity';
import type { Prank } from '@/store/room.store';
import type { IconName } from '@/ui/icon';
import type { GameChoice } from '../modals/room-modals-props';
import { RoomMusicPlayer } from '../music/room-music-player';
import { SeatRequestsButton } from '../seat-sheets/seat-requests-button';

export interface FloatingButtonsProps {
  keyboardOpen: boolean;
  bottom: number;
  unlockedTier: number;
  fuelPercent: number;
  isMusicPlaying: boolean;
  musicTitle?: string | null;
  musicModalVisible: boolean;
  isModerator: boolean;
  raiseHandCount: number;
  rocketEvents: CampaignEvent[];
  canControlMusic: boolean;
  carousel: ReactNode;
  onOpenRocket: () => void;
  onOpenSuperRocket: () => void;
  onOpenMusic: () => void;
  onToggleMusicPlay: () => void;
  onOpenSeatQueue: () => void;
  onPressEvent: (event: CampaignEvent) => void;
}

export interface EventsCarouselProps {
  roomId: string;
  onSelectGame: (game: GameChoice) => void;
  onPressHunter: () => void;
}

export interface WatchPlayerProps {
  watchState: WatchState;
  serverClockOffsetMs: number;
  isOwnerOrAdmin: boolean;
  canStop: boolean;
  localSpeaking: boolean;
  onSendHeartbeat: (positionSec: number) => void;
  onSendPlay: (positionSec: number) => void;
  onSendPause: (positionSec: number) => void;
  onSendSeek: (positionSec: number) => void;
  onSendStop: () => void;
}

export interface BottleLayerProps {
  roomId: string;
  seats: WireSeat[];
  superSeat: WireSeat | null;
  myUserId: string | null;
  isHostOrAdmin: boolean;
  width: number;
  height: number;
  renderSeatItem: (seat: WireSeat, size?: number, isCinema?: boolean) => ReactNode;
}

interface RoomChildren {
  /** Plays what the user plays for the room. Draws nothing. */
  RoomMusicPlayer: ComponentType<{ room: RoomSnapshot; myUserId: string | null }>;
  RoomFloatingButtons: ComponentType<FloatingButtonsProps>;
  RoomFloatingEventsCarousel: ComponentType<EventsCarouselProps>;
  RoomLamp: ComponentType<{ roomId: string; isOwner: boolean }>;
  PkScoreboard: ComponentType<{
    roomId: string;
    canControl: boolean;
    onHeight: (height: number) => void;
  }>;
  YouTubeWatchPlayer: ComponentType<WatchPlayerProps>;
  BottleRoomLayer: ComponentType<BottleLayerProps>;
  PrankEmoteOverlay: ComponentType<{ prank: Prank | null; onFinish: () => void }>;
}

const Nothing = () => null;

export const roomChildren: RoomChildren = {
  RoomMusicPlayer,
  RoomFloatingButtons: SeatRequestsButton,
  RoomFloatingEventsCarousel: Nothing,
  RoomLamp: Nothing,
  PkScoreboard: Nothing,
  YouTubeWatchPlayer: Nothing,
  BottleRoomLayer: Nothing,
  PrankEmoteOverlay: Nothing,
};

interface Coming {
  title: string;
  icon: IconName;
  line: string;
}

/** Sheets that later parts of the application bring. */
export const comingSheets: Partial<Record<SheetKey, Coming>> = {
  gamesHubModalVisible: {
    title: 'Games',
    icon: 'game-controller',
    line: 'Dice, cards and boards are being laid out.',
  },
  luckyPocketModalVisible: {
    title: 'Lucky Pocket',
    icon: 'cash',
    line: 'Soon you can drop a bag of coins for everybody here.',
  },
  watchPickerVisible: { title: 'Watch Together', icon: 'tv', line: 'The screen is being unrolled.' },
  inviteFriendsVisible: {
    title: 'Invite Friends',
    icon: 'person-add',
    line: 'The invitations are being printed.',
  },
  themeSelectorModalVisible: {
    title: 'Room Theme',
    icon: 'color-palette',
    line: 'New looks for your room are drying on the easel.',
  },
  settingsModalVisible: {
    title: 'Room Settings',
    icon: 'settings',
    line: 'Soon you can make this room your own.',
  },
  roomInfoSheetVisible: {
    title: 'About This Room',
    icon: 'home',
    line: 'The story of this room is being written.',
  },
  contributionPodiumVisible: {
    title: 'Top Supporters',
    icon: 'trophy',
    line: 'The podium is being polished for the first winners.',
  },
  giftDrawerVisible: { title: 'Gifts', icon: 'gift', line: 'Roses, rings and race cars are on their way.' },
  inRoomMessagesModalVisible: {
    title: 'Messages',
    icon: 'chatbubble-ellipses',
    line: 'Soon you can answer your friends without leaving the room.',
  },
  membersModalVisible: { title: 'In This Room', icon: 'people', line: 'The guest list is being drawn up.' },
  rocketModalVisible: { title: 'Room Rocket', icon: 'rocket', line: 'The rocket is being fuelled.' },
  superRocketModalVisible: { title: 'Super Rocket', icon: 'rocket', line: 'The launch pad is being built.' },
  luckyPocketGrabModalVisible: {
    title: 'Lucky Pocket',
    icon: 'gift',
    line: 'Pockets full of coins are on their way.',
  },
  hunterSheetVisible: {
    title: 'Treasure Chest',
    icon: 'diamond',
    line: 'The key to the chest is being forged.',
  },
  dailyRoomTasksModalVisible: {
    title: 'Room Tasks',
    icon: 'trophy',
    line: 'Tasks and rewards for every day are coming.',
  },
  derizedTasksVisible: {
    title: 'Newbie Tasks',
    icon: 'gift',
    line: 'A warm welcome for new owners is being prepared.',
  },
  geniesBountyVisible: {
    title: 'Weekly Target',
    icon: 'trophy',
    line: 'The bounty for busy rooms is being counted.',
  },
  ludoModalVisible: { title: 'Ludo', icon: 'game-controller', line: 'The board is being set up.' },
  viruModalVisible: { title: 'Viru', icon: 'game-controller', line: 'The cards are being shuffled.' },
  carromModalVisible: { title: 'Carrom', icon: 'game-controller', line: 'The board is being powdered.' },
  poolModalVisible: { title: '8-ball Pool', icon: 'game-controller', line: 'The balls are being racked.' },
  teenPattiModalVisible: { title: 'Teen Patti', icon: 'card', line: 'The cards are being shuffled.' },
  spyModalVisible: { title: 'Who Is the Spy', icon: 'eye', line: 'The spy is putting on a disguise.' },
  drawModalVisible: {
    title: 'Guess My Drawing',
    icon: 'game-controller',
    line: 'The pencils are being sharpened.',
  },
  triviaModalVisible: { title: 'Trivia', icon: 'bulb', line: 'The questions are being thought up.' },
};
