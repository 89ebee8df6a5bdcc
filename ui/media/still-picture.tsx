import { StyleSheet } from 'react-native';
import { SafeImage } from '../identity/safe-image';

/** The URL, if it is that of a picture which every image view can show. */
export const stillPicture = (address: string | null | undefined): string | null =>
  address && /\.(png|jpe?g|webp)(\?.*)?$/i.test(address) ? address : null;

/** Fills its parent without cropping or distorting the picture. */
export function FittedImage({ uri }: { uri: string }) {
  return <SafeImage source={uri} fallback={null} style={StyleSheet.absoluteFill} contentFit="contain" />;
}
