import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';

/** The address if it names a picture that every image view can show. */
export const stillPicture = (address: string | null | undefined): string | null =>
  address && /\.(png|jpe?g|webp)(\?.*)?$/i.test(address) ? address : null;

/** Fills its holder, whole and undistorted. */
export function FittedImage({ uri }: { uri: string }) {
  return <Image source={uri} style={StyleSheet.absoluteFill} contentFit="contain" />;
}
