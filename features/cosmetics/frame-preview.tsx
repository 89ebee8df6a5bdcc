import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useAssetRef } from '@/lib/assets';
import { useStaticThumbnail } from '@/lib/assets/cosmetic-poster';
import { Icon } from '@/ui/icon';
import { avatarImageSource } from '@/ui/identity/default-avatars';
import { resolveUnifiedFrameFormat } from '@/ui/identity/frame-format';
import { frameBox, getFramePlacement } from '@/ui/identity/frame-geometry';
import { leftToRight } from '@/ui/identity/left-to-right';
import { SafeImage } from '@/ui/identity/safe-image';
import { Pressable } from '@/ui/pressable';
import { TypedPlaceholder } from './tile/typed-placeholder';

interface FramePreviewProps {
  /** The frame's key or URL. */
  frameKey?: string | null;
  /** The picture inside the frame. Without one, a generic icon is shown. */
  avatarUri?: string | null;
  /** Side length of the picture. */
  size?: number;
  shape?: 'circle' | 'square';
  style?: StyleProp<ViewStyle>;
  onPress?: () => void;
  testID?: string;
}

/** A frame around a picture, without animation, so that lists can show many of them. */
export const FramePreview = memo(function FramePreview({
  frameKey,
  avatarUri,
  size = 48,
  shape = 'circle',
  style,
  onPress,
  testID = 'frame-preview',
}: FramePreviewProps) {
  const key = typeof frameKey === 'string' ? frameKey : '';
  const face = { width: size, height: size, borderRadius: shape === 'square' ? 8 : size / 2 };
  const content = (
    <>
      <View style={[styles.face, face]}>
        <SafeImage
          source={avatarImageSource(avatarUri)}
          fallback={<Icon name="person" size={size * 0.55} color="rgba(255, 255, 255, 0.7)" />}
          style={StyleSheet.absoluteFill}
          contentFit="cover"
          cachePolicy="memory-disk"
        />
      </View>
      {!!key && <Frame frameKey={key} size={size} />}
    </>
  );
  const box = [styles.box, leftToRight, { width: size, height: size }, style];
  if (!onPress)
    return (
      <View style={box} testID={testID}>
        {content}
      </View>
    );
  return (
    <Pressable onPress={onPress} style={box} testID={testID} pressedOpacity={0.8}>
      {content}
    </Pressable>
  );
});

function Frame({ frameKey, size }: { frameKey: string; size: number }) {
  const record = resolveUnifiedFrameFormat(useAssetRef(frameKey));
  const picture = useStaticThumbnail(frameKey, 'frame');
  const box = frameBox(size, record ?? {}, { frame: frameKey });
  return (
    <View style={[styles.frame, box, getFramePlacement(frameKey)?.mirrorX && styles.mirrored]}>
      <SafeImage
        source={picture}
        // For frames without a still picture. If one can't be loaded, its place stays empty.
        fallback={
          picture ? null : <TypedPlaceholder category="frame" size={Math.min(box.width, box.height)} />
        }
        style={StyleSheet.absoluteFill}
        contentFit="contain"
        cachePolicy="disk"
        testID="frame-overlay-image"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { overflow: 'visible' },
  face: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
  },
  frame: { position: 'absolute', alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  mirrored: { transform: [{ scaleX: -1 }] },
});
