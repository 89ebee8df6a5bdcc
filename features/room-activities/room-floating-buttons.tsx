import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIsCrampedByVideo } from '@/hooks/use-is-cramped-by-video';
import type { CampaignEvent } from '@/shared/wire/campaign';
import { useRoomStore } from '@/store/room.store';
import { useScale } from '@/ui/scale';
import { RoomMusicDisk } from './floating/music-disk';
import { RoomRocketButton } from './floating/rocket-button';
import { SeatRequestsButton } from './floating/seat-requests-button';

export const FLOATING_STACK_GAP = 10;

export interface FloatingButtonsProps {
  keyboardOpen: boolean;
  /** Distance from the screen's lower edge. */
  bottom: number;
  unlockedTier: number;
  fuelPercent: number;
  isMusicPlaying: boolean;
  musicTitle?: string | null;
  musicModalVisible: boolean;
  isModerator: boolean;
  raiseHandCount: number;
  carousel: ReactNode;
  soundboardButton?: ReactNode;
  rocketEvents: CampaignEvent[];
  canControlMusic: boolean;
  onPressRocketEvent: (event: CampaignEvent) => void;
  onToggleMusicPlay: () => void;
}

/** The buttons that float at the room's edge, above the chat bar. */
export function RoomFloatingButtons(props: FloatingButtonsProps) {
  const { keyboardOpen, bottom, isModerator } = props;
  const { s, width, height } = useScale();
  const isCrampedByVideo = useIsCrampedByVideo();
  const hasBattle = useRoomStore((s) => s.pk.status !== 'idle');
  // In a low window, the stack would cover the seats while it has a music disk, or while a battle takes up space.
  const isLow = height < width * 1.9;
  const isSmall = isCrampedByVideo || (props.isMusicPlaying && isLow) || (hasBattle && height < width * 2.3);
  // Moderators have one more button. In a low window with a battle, it only fits if all get even smaller.
  const isTiny = (isCrampedByVideo || isLow) && hasBattle && isModerator;
  return (
    <View
      aria-hidden={keyboardOpen}
      importantForAccessibility={keyboardOpen ? 'no-hide-descendants' : 'auto'}
      style={[
        styles.stack,
        { end: s(isSmall ? 3 : 10), bottom, gap: s(FLOATING_STACK_GAP) },
        isSmall && styles.small,
        isTiny && [styles.tiny, { end: s(-6), bottom: bottom - s(11), gap: s(3) }],
        keyboardOpen && styles.hidden,
      ]}
    >
      {isModerator && <SeatRequestsButton count={props.raiseHandCount} />}
      <RoomMusicDisk
        inline
        isPlaying={props.isMusicPlaying}
        trackTitle={props.musicTitle}
        hidden={keyboardOpen || props.musicModalVisible}
        canControl={props.canControlMusic}
        onTogglePlay={props.onToggleMusicPlay}
      />
      {props.soundboardButton}
      {props.carousel}
      <RoomRocketButton
        unlockedTier={props.unlockedTier}
        fuelPercent={props.fuelPercent}
        events={props.rocketEvents}
        onPressEvent={props.onPressRocketEvent}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  stack: { position: 'absolute', zIndex: 40, alignItems: 'center', pointerEvents: 'box-none' },
  small: { transform: [{ scale: 0.82 }], transformOrigin: 'bottom' },
  tiny: { transform: [{ scale: 0.74 }] },
  hidden: { opacity: 0, pointerEvents: 'none' },
});
