import { Image, useImage } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { type PictureCanvasProps, visiblePieces } from './picture-pieces';

/** Draws pieces of a picture, later ones over earlier ones. */
export function PictureCanvas({ uri, width, height, pieces }: PictureCanvasProps) {
  // If the picture can't be loaded, the canvas stays empty.
  const picture = useImage(uri, { onError: () => {} });
  const size = picture && { width: picture.width * picture.scale, height: picture.height * picture.scale };
  return (
    <View style={[styles.canvas, { width, height }]}>
      {size &&
        visiblePieces(pieces(size)).map(({ from, to }, i) => {
          const [scaleX, scaleY] = [to.width / from.width, to.height / from.height];
          const whole = {
            left: -from.x * scaleX,
            top: -from.y * scaleY,
            width: size.width * scaleX,
            height: size.height * scaleY,
          };
          return (
            <View
              key={i}
              style={[styles.piece, { left: to.x, top: to.y, width: to.width, height: to.height }]}
            >
              <Image source={picture} style={[styles.whole, whole]} contentFit="fill" />
            </View>
          );
        })}
    </View>
  );
}

const styles = StyleSheet.create({
  canvas: { overflow: 'hidden' },
  piece: { position: 'absolute', overflow: 'hidden' },
  whole: { position: 'absolute' },
});
