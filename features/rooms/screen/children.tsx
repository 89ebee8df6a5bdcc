// All parts of the room's screen that come from other features. Those that few rooms show are loaded with
// `onDemand(() => import(…))`. The sheets are in ../modals/sheet-table.tsx.

import type { ComponentType } from 'react';
import type { BottleLayerProps } from '@/features/room-activities/bottle-room-layer';
import { PkScoreboard } from '@/features/room-activities/pk-scoreboard';
import {
  type FloatingButtonsProps,
  RoomFloatingButtons,
} from '@/features/room-activities/room-floating-buttons';
import {
  type EventsCarouselProps,
  RoomFloatingEventsCarousel,
} from '@/features/room-activities/room-floating-carousel';
import { HunterCarouselSlide } from '@/features/room-chest/hunter-widgets';
import { RoomLamp } from '@/features/room-lamp/room-lamp';
import type { WatchState } from '@/shared/wire/room-activity';
import type { Prank } from '@/store/room.store';
import { onDemand } from '@/ui/on-demand';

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

interface RoomChildren {
  RoomFloatingButtons: ComponentType<FloatingButtonsProps>;
  RoomFloatingEventsCarousel: ComponentType<EventsCarouselProps>;
  /** The chest's slide in the carousel, 64 wide at scale 1. The carousel makes it a button. */
  HunterCarouselSlide: ComponentType;
  RoomLamp: ComponentType<{ roomId: string; isOwner: boolean }>;
  PkScoreboard: ComponentType<{ roomId: string; canControl: boolean }>;
  YouTubeWatchPlayer: ComponentType<WatchPlayerProps>;
  /** Replaces the seats while the bottle game is on. */
  BottleRoomLayer: ComponentType<BottleLayerProps>;
  PrankEmoteOverlay: ComponentType<{ activePrank: Prank; onFinished: () => void }>;
}

/** Shows the usual grid of seats until the code of the game has loaded. */
const BottleRoomLayer = onDemand(
  () => import('@/features/room-activities/bottle-room-layer').then((code) => code.BottleRoomLayer),
  ({ grid }) => grid,
);

export const roomChildren: RoomChildren = {
  RoomFloatingButtons,
  RoomFloatingEventsCarousel,
  HunterCarouselSlide,
  RoomLamp,
  PkScoreboard,
  YouTubeWatchPlayer: onDemand(() =>
    import('@/features/room-watch/youtube-watch-player').then((code) => code.YouTubeWatchPlayer),
  ),
  BottleRoomLayer,
  PrankEmoteOverlay: onDemand(() =>
    import('@/features/pranks/prank-emote-overlay').then((code) => code.PrankEmoteOverlay),
  ),
};
