// Runs the room's modules and creates its styles in advance, while the application is idle. That saves a third of
// the time to a room's first frame.
import { FlatList } from 'react-native';
import Animated from 'react-native-reanimated';
import { mediaClient } from '@/features/voice/media-client';
import { getScale } from '@/ui/scale';
import { RoomChatBottomBar } from '../chat/room-chat-bottom-bar';
import { createRoomHeaderStatsAndVoiceStyles, createRoomTopHeaderStyles } from '../header/header-styles';
import { RoomBackground } from '../header/room-background';
import { RoomEventBanner } from '../header/room-event-banner';
import { RoomTopHeader } from '../header/room-top-header';
import { RoomSeat } from '../seats/room-seat';
import { createRoomSeatStyles } from '../seats/room-seat-styles';
import { roomChildren } from './children';
import { getRoomStyles } from './room-styles';
import { RoomView } from './room-view';
import { SeatStage } from './stage/seat-stage';

/** Reads something from each module, because modules run only when they are first used. */
const parts = () => [
  Animated.View,
  FlatList,
  RoomView,
  RoomBackground,
  RoomTopHeader,
  RoomEventBanner,
  SeatStage,
  RoomSeat,
  RoomChatBottomBar,
  roomChildren,
];

export function runRoomAhead(): void {
  parts();
  const scale = getScale();
  for (const make of [
    getRoomStyles,
    createRoomTopHeaderStyles,
    createRoomHeaderStatsAndVoiceStyles,
    createRoomSeatStyles,
  ])
    make(scale);
  // The voice library is needed soon after entering a room. If it fails to load, connecting voice reports that.
  mediaClient.load().catch(() => {});
}
