import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { avatarImageSource } from '@/ui/identity/default-avatars';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

interface FaceProps {
  avatarUrl?: string | null;
  /** Its first letter replaces a missing picture. */
  name: string;
  size: number;
}

export function Face({ avatarUrl, name, size }: FaceProps) {
  const circle = { width: size, height: size, borderRadius: size / 2 };
  const source = avatarUrl ? avatarImageSource(avatarUrl) : undefined;
  if (source) return <Image source={source as number} contentFit="cover" style={circle} />;
  return (
    <View style={[circle, styles.disc]}>
      <Text style={[styles.letter, { fontSize: size * 0.42, lineHeight: size * 0.62 }]}>
        {[...name][0]?.toUpperCase()}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  disc: { alignItems: 'center', justifyContent: 'center', backgroundColor: hues.violet[600] },
  letter: { fontFamily: fonts.displayBold, color: hues.white },
});
