import { LinearGradient } from 'expo-linear-gradient';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { getEventThumbnailUrl } from '@/lib/assets/manifest';
import type { RoomEvent } from '@/shared/wire/room-event';
import { Icon } from '@/ui/icon';
import { SafeImage } from '@/ui/identity/safe-image';
import { hues } from '@/ui/theme';

interface EventPictureProps {
  event: Pick<RoomEvent, 'imageUrl' | 'type'>;
  style?: StyleProp<ViewStyle>;
}

/** The event's own picture or that of its type, darkened towards the bottom for the text in front of it. */
export const EventPicture = ({ event, style }: EventPictureProps) => (
  <View style={[styles.frame, style]}>
    <SafeImage
      source={event.imageUrl || getEventThumbnailUrl(event.type)}
      // Without the key, a reused row shows the previous event's picture until the new one has loaded.
      recyclingKey={event.imageUrl || event.type}
      contentFit="cover"
      transition={200}
      style={StyleSheet.absoluteFill}
      fallback={
        <LinearGradient
          colors={[hues.violet[800], '#2a0f4f']}
          style={[StyleSheet.absoluteFill, styles.missing]}
        >
          <Icon name="sparkles" size={34} color="rgba(255, 215, 0, 0.55)" />
        </LinearGradient>
      }
    />
    <LinearGradient
      colors={['rgba(10, 4, 22, 0.32)', 'rgba(10, 4, 22, 0)', 'rgba(10, 4, 22, 0.72)']}
      locations={[0, 0.45, 1]}
      style={[StyleSheet.absoluteFill, styles.untouchable]}
    />
  </View>
);

const styles = StyleSheet.create({
  frame: { overflow: 'hidden', backgroundColor: '#1a0b33' },
  missing: { alignItems: 'center', justifyContent: 'center' },
  untouchable: { pointerEvents: 'none' },
});
