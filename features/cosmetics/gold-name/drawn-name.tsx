// A golden name as an SVG, with gold in its letters. It isn't animated.
import { useId } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import Svg, { Defs, G, LinearGradient, Path, Stop, Text as SvgText } from 'react-native-svg';
import { estimateTextWidth, type GoldNameKey, themeOf } from './themes';

const CREST_WIDTH = 26;
const STOPS = [0, 0.3, 0.7, 1];

const CRESTS: Record<GoldNameKey, { d: string; stroke: string; strokeWidth: number }> = {
  sovereign_gold_name: {
    d: 'M2 17L22 17L20 8L15 12L12 4L9 12L4 8ZM2 19H22V22H2Z',
    stroke: '#D97706',
    strokeWidth: 0.7,
  },
  heirloom_effect_gold_name: {
    d: 'M12 2L15 9L22 12L15 15L12 22L9 15L2 12L9 9Z',
    stroke: '#78350F',
    strokeWidth: 0.8,
  },
};

interface DrawnNameProps {
  name: string;
  goldNameKey: GoldNameKey;
  fontSize: number;
  showCrest: boolean;
  style?: StyleProp<TextStyle>;
  testID: string;
}

export function DrawnName({ name, goldNameKey, fontSize, showCrest, style, testID }: DrawnNameProps) {
  const id = useId().replace(/\W/g, '_');
  const start = showCrest ? CREST_WIDTH : 0;
  const width = estimateTextWidth(name, fontSize) + start + 16;
  const height = Math.round(1.5 * fontSize);
  const fill = `url(#${id})`;
  return (
    <View accessible accessibilityLabel={name} testID={testID} style={[styles.row, style]}>
      <Svg width={width} height={height} viewBox={`0 0 ${width} ${height}`}>
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2="1" y2="0">
            {themeOf(goldNameKey).gradient.map((color, i) => (
              <Stop key={color} offset={STOPS[i]} stopColor={color} />
            ))}
          </LinearGradient>
        </Defs>
        {showCrest && (
          <G transform="translate(0 4)">
            <Path {...CRESTS[goldNameKey]} fill={fill} />
          </G>
        )}
        <SvgText x={start} y={Math.round(1.05 * fontSize)} fill={fill} fontSize={fontSize} fontWeight="700">
          {name}
        </SvgText>
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center' } });
