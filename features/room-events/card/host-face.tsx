import { StyleSheet, View } from 'react-native';
import type { RoomEvent } from '@/shared/wire/room-event';
import { avatarImageSource } from '@/ui/identity/default-avatars';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { SafeImage } from '@/ui/identity/safe-image';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

interface HostFaceProps {
  event: Pick<RoomEvent, 'hostName' | 'hostAvatarUrl'>;
  size: number;
}

/** The host's picture, or their initial if there is none. */
export function HostFace({ event: { hostName, hostAvatarUrl }, size }: HostFaceProps) {
  const [initial = 'H'] = hostName?.trim() || 'H';
  return (
    <View style={[styles.face, { width: size, height: size, borderRadius: size / 2 }]}>
      <SafeImage
        source={avatarImageSource(hostAvatarUrl)}
        fallback={<Text style={[styles.initial, { fontSize: size * 0.46 }]}>{initial.toUpperCase()}</Text>}
        recyclingKey={hostAvatarUrl}
        contentFit="cover"
        transition={150}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  face: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: 'rgba(255, 215, 0, 0.5)',
    ...gradient(diagonal([hues.violet[500], hues.violet[900]])),
  },
  initial: { color: hues.white, fontWeight: '800' },
});
