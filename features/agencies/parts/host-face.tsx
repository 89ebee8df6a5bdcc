/*
 * Shows a host as a small round picture, or as the first letter of the name when there is no
 * picture address.
 */
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { avatarImageSource } from '@/ui/identity/default-avatars';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

interface HostFaceProps {
  name: string;
  avatarUrl?: string | null;
}

/** A small picture without a frame, because the leader's lists contain dozens of them. */
export function HostFace({ name, avatarUrl }: HostFaceProps) {
  // Null, undefined and an empty address all lead to the letter. The name is spread into whole
  // code points before the first is taken, so an emoji at its start isn't cut in half.
  const source = avatarUrl ? avatarImageSource(avatarUrl) : undefined;
  return (
    <View style={styles.face}>
      {source ? (
        <Image source={source} contentFit="cover" recyclingKey={avatarUrl} style={StyleSheet.absoluteFill} />
      ) : (
        <Text style={styles.letter}>{[...name][0]?.toUpperCase()}</Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  face: {
    width: 38,
    height: 38,
    borderRadius: 19,
    borderWidth: 1,
    borderColor: 'rgba(255, 215, 0, 0.55)',
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: '#2a1250',
  },
  letter: { color: hues.gold.pure, fontSize: 16, lineHeight: 22, fontWeight: '800' },
});
