import type { TextProps } from 'react-native';
import { Text as AnyText } from '@/ui/text';

/** How much the phone's font size may enlarge the texts of the quiz. */
const MAX_FONT_SCALE = 1.3;

export const Text = (props: TextProps) => <AnyText maxFontSizeMultiplier={MAX_FONT_SCALE} {...props} />;
