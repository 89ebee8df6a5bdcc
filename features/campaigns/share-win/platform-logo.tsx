/*
 * Draws a platform's icon on a rounded gradient tile, whose corners and icon grow in proportion to
 * the given size.
 */
import { StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/ui/icon';
import { counterDiagonal, gradient } from '@/ui/identity/gradient';
import { hues } from '@/ui/theme';

const LOGOS: Record<string, { icon: IconName; colors: [string, string] }> = {
  instagram: { icon: 'camera-outline', colors: [hues.violet[600], '#ff5a3c'] },
  youtube: { icon: 'play', colors: ['#ff4040', '#d00000'] },
};
/**
 * Facebook has no entry in LOGOS and gets this look, as does any platform name that is not known
 * here.
 */
const OTHERS: (typeof LOGOS)[string] = { icon: 'mark-f', colors: ['#3b8bff', '#1257c9'] };

export function PlatformLogo({ platform, size = 24 }: { platform: string; size?: number }) {
  // The own-property test keeps inherited names out: 'constructor' would otherwise find a function
  // of Object, which has neither icon nor colours.
  const { icon, colors } = (Object.hasOwn(LOGOS, platform) && LOGOS[platform]) || OTHERS;
  return (
    <View
      style={[
        styles.tile,
        { width: size, height: size, borderRadius: size * 0.3 },
        gradient(counterDiagonal(colors)),
      ]}
    >
      <Icon name={icon} size={size * 0.64} />
    </View>
  );
}

const styles = StyleSheet.create({ tile: { alignItems: 'center', justifyContent: 'center' } });
