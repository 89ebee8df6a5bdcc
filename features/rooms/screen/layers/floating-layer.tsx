import { useRouter } from 'expo-router';
import {
  getEventNavigationTarget,
  useActiveEventsForCarousel,
} from '@/features/room-activities/carousel-model';
import { useLocalMusicStore } from '@/features/room-music/local-music.store';
import { toggleRoomMusicPlayback } from '@/features/room-music/room-music';
import { openRoomSheet, useRoomModalsStore } from '@/features/rooms/room-modals.store';
import { useRoomStore } from '@/store/room.store';
import { openGame } from '../../modals/games';
import { roomChildren } from '../children';
import type { RoomModel } from '../use-room-model';

interface FloatingLayerProps {
  model: RoomModel;
  isKeyboardOpen: boolean;
  barHeight: number;
}

const openChest = () => openRoomSheet('chest');

/** The floating buttons and the carousel at the room's right edge. */
export function FloatingLayer({ model, isKeyboardOpen, barHeight }: FloatingLayerProps) {
  const router = useRouter();
  const { room, roomId, isModerator } = model;
  const rocket = useRoomStore((s) => s.rocketStatus);
  const musicModalVisible = useRoomModalsStore((s) => s.activeSheet === 'music');
  const hasSongs = useLocalMusicStore((s) => s.tracks.length > 0);
  const campaigns = useActiveEventsForCarousel();
  return (
    <roomChildren.RoomFloatingButtons
      keyboardOpen={isKeyboardOpen}
      bottom={barHeight + 10}
      unlockedTier={rocket?.unlockedTier ?? 0}
      fuelPercent={rocket?.fuelPercent ?? 0}
      isMusicPlaying={Boolean(room.syncedMusic?.isPlaying)}
      musicTitle={room.syncedMusic?.title}
      musicModalVisible={musicModalVisible}
      isModerator={isModerator}
      raiseHandCount={room.raiseHandQueue?.length ?? 0}
      rocketEvents={campaigns}
      canControlMusic={isModerator && hasSongs}
      carousel={
        <roomChildren.RoomFloatingEventsCarousel
          roomId={roomId}
          inline
          chest={<roomChildren.HunterCarouselSlide />}
          onSelectGame={openGame}
          onPressHunter={openChest}
        />
      }
      onToggleMusicPlay={() => void toggleRoomMusicPlayback(roomId)}
      onPressRocketEvent={(event) => router.push(getEventNavigationTarget(event))}
    />
  );
}
