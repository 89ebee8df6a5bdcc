// Screen readers in browsers read the file name of a picture without a text. An empty text prevents that.
import { Image } from 'expo-image';

Object.assign(Image, { defaultProps: { accessibilityLabel: '' } });
