import { Image } from 'expo-image';
import { memo, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { BrokenImagePlaceholder } from '@/ui/identity/safe-image';
import { PhotoViewer } from '@/ui/photo-viewer';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { useReloads } from './use-reloads';

const SIZE = 150;
const CORNERS = 12;

interface RoomChatImageProps {
  /** A local file while the user's own photo is being sent, then the server's address. */
  uri: string;
  isSending?: boolean;
}

/** A photo that somebody sent to the room. */
export const RoomChatImage = memo(function RoomChatImage({ uri, isSending = false }: RoomChatImageProps) {
  // The address of the photo on the full screen. The list may meanwhile reuse this row for another photo.
  const [opened, setOpened] = useState<string | null>(null);
  const { attempt, hasFailed, fail, retry } = useReloads(uri);
  const viewer = opened && (
    <PhotoViewer uri={opened} filePrefix="Tavrio_room_photo" onClose={() => setOpened(null)} />
  );
  if (hasFailed)
    return (
      <>
        <Pressable accessibilityLabel="Retry loading photo" onPress={retry} style={styles.square}>
          <BrokenImagePlaceholder width={SIZE} height={SIZE} borderRadius={CORNERS} iconSize={20} />
          <View style={styles.retry}>
            <Icon name="refresh" size={12} />
            <Text numberOfLines={1} style={styles.text}>
              Tap to retry
            </Text>
          </View>
        </Pressable>
        {viewer}
      </>
    );
  return (
    <>
      <Pressable
        isPlain
        accessibilityLabel="Open photo"
        disabled={isSending}
        onPress={() => setOpened(uri)}
        style={styles.square}
      >
        <Image
          key={`${attempt} ${uri}`}
          source={uri}
          contentFit="cover"
          transition={150}
          onError={fail}
          style={StyleSheet.absoluteFill}
        />
        {isSending && (
          <View style={styles.sending}>
            <ActivityIndicator size="small" color={hues.white} />
            <Text style={styles.text}>Sending…</Text>
          </View>
        )}
      </Pressable>
      {viewer}
    </>
  );
});

const styles = StyleSheet.create({
  square: {
    width: SIZE,
    height: SIZE,
    borderRadius: CORNERS,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.08)',
  },
  sending: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    backgroundColor: 'rgba(0, 0, 0, 0.55)',
  },
  retry: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    paddingVertical: 6,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  text: { fontSize: 11, lineHeight: 16, fontWeight: '600', color: hues.white },
});
