// A browser reads out the file of a picture that has no text, not even an empty one. Here whoever gives none means decoration.
import { Image } from 'expo-image';

Object.assign(Image, { defaultProps: { accessibilityLabel: '' } });
