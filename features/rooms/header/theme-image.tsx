import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { SafeImage } from '@/ui/identity/safe-image';
import { AssetImage } from '@/ui/media/asset-image';

interface ThemeImageProps {
  uri: string;
  style?: StyleProp<ViewStyle>;
  /** Duration of the fade-in, in milliseconds. */
  transition?: number;
  /** Shown instead of the broken-image icon. */
  fallback?: ReactNode;
}

const ENCRYPTED_AREA = '/v2/';

/** The picture of a theme, whether it is an asset of the application or an upload. */
export const ThemeImage = memo(function ThemeImage({ uri, style, transition, fallback }: ThemeImageProps) {
  if (uri.includes(ENCRYPTED_AREA))
    return (
      <View style={[StyleSheet.absoluteFill, style, styles.untouchable]}>
        <AssetImage uri={uri} animated={false} resizeMode="cover" />
      </View>
    );
  return (
    <SafeImage
      source={uri}
      style={style as object}
      contentFit="cover"
      transition={transition}
      fallback={fallback}
      cachePolicy="memory-disk"
    />
  );
});

const styles = StyleSheet.create({ untouchable: { pointerEvents: 'none' } });
