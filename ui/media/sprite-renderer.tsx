import { type StyleProp, View, type ViewStyle } from 'react-native';
import { PictureCanvas } from './picture-canvas';
import type { Rect } from './picture-pieces';

/** One frame of a sprite sheet. */
export interface SpriteFrame extends Rect {
  /** The size before the transparent edges were trimmed, and the position of the rest in it. */
  origWidth?: number;
  origHeight?: number;
  trimX?: number;
  trimY?: number;
}

interface SpriteRendererProps {
  atlasUri: string;
  frame: SpriteFrame;
  width?: number;
  height?: number;
  style?: StyleProp<ViewStyle>;
}

/** Draws one frame of a sprite sheet. It has no timer: to animate it, pass another `frame`. */
export function SpriteRenderer({ atlasUri, frame, style, ...size }: SpriteRendererProps) {
  const width = size.width ?? frame.origWidth ?? frame.width;
  const height = size.height ?? frame.origHeight ?? frame.height;
  const pieces = () => [{ from: frame, to: { x: frame.trimX ?? 0, y: frame.trimY ?? 0, width, height } }];
  return (
    <View style={[{ width, height }, style]}>
      <PictureCanvas uri={atlasUri} width={width} height={height} pieces={pieces} />
    </View>
  );
}
