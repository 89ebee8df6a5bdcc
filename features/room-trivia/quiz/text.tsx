import type { TextProps } from 'react-native';
import { Text as AnyText } from '@/ui/text';

/** How far the phone's own setting may enlarge the letters of the quiz. */
const MOST = 1.3;

export const Text = (props: TextProps) => <AnyText maxFontSizeMultiplier={MOST} {...props} />;
