import { type StyleProp, View, type ViewStyle } from 'react-native';
import { PictureCanvas } from './picture-canvas';
import type { Piece, Rect } from './picture-pieces';

/** The borders of a picture that must not be stretched, in its own pixels. */
export interface CapInsets {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

interface NineSliceImageProps {
  src: string;
  width: number;
  height: number;
  capInsets?: CapInsets;
  style?: StyleProp<ViewStyle>;
}

const DEFAULT_INSETS: CapInsets = { top: 12, right: 12, bottom: 12, left: 12 };

/** Cuts a picture into nine parts. The corners come last: if space is short, they cover the edges. */
function slice(width: number, height: number, { top, right, bottom, left }: CapInsets): Rect[] {
  const [centreWidth, centreHeight] = [width - left - right, height - top - bottom];
  const [rightAt, bottomAt] = [width - right, height - bottom];
  return [
    { x: left, y: top, width: centreWidth, height: centreHeight },
    { x: left, y: 0, width: centreWidth, height: top },
    { x: left, y: bottomAt, width: centreWidth, height: bottom },
    { x: 0, y: top, width: left, height: centreHeight },
    { x: rightAt, y: top, width: right, height: centreHeight },
    { x: 0, y: 0, width: left, height: top },
    { x: rightAt, y: 0, width: right, height: top },
    { x: 0, y: bottomAt, width: left, height: bottom },
    { x: rightAt, y: bottomAt, width: right, height: bottom },
  ];
}

/** Stretches a picture with borders to any size, without distorting its corners. */
export function NineSliceImage({
  src,
  width,
  height,
  capInsets = DEFAULT_INSETS,
  style,
}: NineSliceImageProps) {
  const pieces = (picture: { width: number; height: number }): Piece[] => {
    const targets = slice(width, height, capInsets);
    return slice(picture.width, picture.height, capInsets).flatMap((from, i) => {
      const to = targets[i];
      return to ? [{ from, to }] : [];
    });
  };
  return (
    <View style={[{ width, height }, style]}>
      <PictureCanvas uri={src} width={width} height={height} pieces={pieces} />
    </View>
  );
}
