// Everything on a room's screen that belongs to other parts of the application, one entry each. `NotBuilt` keeps the
// place of what is still missing. What few rooms show comes with `onDemand(() => import(…))`. The sheets stand in
// ../modals/sheet-table.tsx.
import type { ComponentType, ReactNode } from 'react';
import type { CampaignEvent } from '@/shared/wire/campaign';
import type { RoomSnapshot, WireSeat } from '@/shared/wire/room';
import type { WatchState } from '@/shared/wire/room-activity';
import type { Prank } from '@/store/room.store';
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
  onPressRoomRocket: () => void;
  onPressSuperRocket: () => void;
  onPressMusicDisk: () => void;
  onToggleMusicPlay: () => void;
  onOpenSeatQueue: () => void;
  onPressRocketEvent: (event: CampaignEvent) => void;
}

export interface EventsCarouselProps {
  roomId: string;
  /** Takes its place among the floating buttons. */
  inline: boolean;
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
  /** Takes the place of the seats while the game is on; without it they stay as they are. */
  BottleRoomLayer: ComponentType<BottleLayerProps> | null;
  PrankEmoteOverlay: ComponentType<{ activePrank: Prank; onFinished: () => void }>;
}

const NotBuilt = () => null;

export const roomChildren: RoomChildren = {
  RoomMusicPlayer,
  RoomFloatingButtons: SeatRequestsButton,
  RoomFloatingEventsCarousel: NotBuilt,
  RoomLamp: NotBuilt,
  PkScoreboard: NotBuilt,
  YouTubeWatchPlayer: NotBuilt,
  BottleRoomLayer: null,
  PrankEmoteOverlay: NotBuilt,
};
