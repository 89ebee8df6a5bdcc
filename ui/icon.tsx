import { I18nManager, type StyleProp, type ViewStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { glyph, type IconName } from './icons/paths';
import { BOLD_WIDTH, LINE_WIDTH } from './icons/shapes';
import { colors } from './theme';

export type { IconName } from './icons/paths';

type Props = {
  name: IconName;
  size?: number;
  color?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
};

/** Icons that point in the direction of the text. They are mirrored for right-to-left languages. */
const followsText = /^(chevron|arrow|return-down)-(back|forward)|^log-|^exit|^send|^backspace/;

/** One icon of the application's own set. The control around it needs the accessibility label. */
export function Icon({ name, size = 24, color = colors.text.bright, style, testID }: Props) {
  const { line, bold, fill, body } = glyph(name);
  const isMirrored = I18nManager.getConstants().isRTL && followsText.test(name);
  const pen = { stroke: color, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;
  return (
    <Svg
      width={size}
      height={size}
      viewBox="0 0 24 24"
      style={isMirrored ? [style, { transform: [{ scaleX: -1 }] }] : style}
      testID={testID}
    >
      {fill && <Path d={fill} fill={color} fillRule="evenodd" />}
      {body && <Path d={body} fill={color} fillRule="evenodd" strokeWidth={LINE_WIDTH} {...pen} />}
      {line && <Path d={line} fill="none" strokeWidth={LINE_WIDTH} {...pen} />}
      {bold && <Path d={bold} fill="none" strokeWidth={BOLD_WIDTH} {...pen} />}
    </Svg>
  );
}
