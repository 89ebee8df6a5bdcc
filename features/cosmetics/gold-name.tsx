// The server lets some users have their names in gold. There are two styles: "sovereign" and "heirloom".

import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';
import { LARGEST_IN_FRAME, Text, textStyle } from '@/ui/text';
import { hues } from '@/ui/theme';
import { useActive } from '@/ui/use-active';
import { HeirloomMedalPrefix, SovereignCrownPrefix } from './gold-name/crests';
import { DrawnName } from './gold-name/drawn-name';
import { type GoldNameKey, themeOf } from './gold-name/themes';

export { HeirloomMedalPrefix, SovereignCrownPrefix } from './gold-name/crests';
export {
  estimateTextWidth,
  GOLD_NAME_THEMES,
  type GoldNameTheme,
} from './gold-name/themes';

interface GoldNameHolder {
  isAnonymous?: boolean;
  customTitle?: { effect?: string | null } | null;
  effect?: string | null;
  goldNameStyle?: string | null;
  unlockedAssets?: ({ assetKey?: string } | null)[] | null;
}

const KEYS: readonly GoldNameKey[] = ['sovereign_gold_name', 'heirloom_effect_gold_name'];
const asGoldNameKey = (key: unknown) => KEYS.find((known) => known === key) ?? null;

/** The style that a user wears, or else one that they own. Accepts any record about a user. */
export function resolveGoldNameKey(user: object | null | undefined): GoldNameKey | null {
  const { isAnonymous, customTitle, effect, goldNameStyle, unlockedAssets } = (user ?? {}) as GoldNameHolder;
  if (isAnonymous) return null;
  const worn = asGoldNameKey(customTitle?.effect || effect || goldNameStyle);
  if (worn || !Array.isArray(unlockedAssets)) return worn;
  return KEYS.find((key) => unlockedAssets.some((asset) => asset?.assetKey === key)) ?? null;
}

export interface GoldNameTextProps {
  name: string;
  goldNameKey?: string | null;
  isAnonymous?: boolean;
  style?: StyleProp<TextStyle>;
  numberOfLines?: number;
  testID?: string;
  /** Shows a small icon before the name. */
  showCrest?: boolean;
  /** "svg" draws the letters themselves in gold. */
  variant?: 'text' | 'svg';
  /** Only used by the "svg" variant. */
  fontSize?: number;
}

/** A name in gold, or a plain one without a known `goldNameKey`. */
export function GoldNameText({
  name,
  goldNameKey,
  isAnonymous,
  style,
  numberOfLines = 1,
  testID,
  showCrest = false,
  variant = 'text',
  fontSize = 28,
}: GoldNameTextProps) {
  const key = isAnonymous ? null : asGoldNameKey(goldNameKey);
  if (key) {
    const isSovereign = key === 'sovereign_gold_name';
    const id = testID ?? (isSovereign ? 'sovereign-gold-name' : 'heirloom-gold-name');
    if (variant === 'svg')
      return <DrawnName goldNameKey={key} testID={id} {...{ name, style, showCrest, fontSize }} />;
    const text = <GoldName goldNameKey={key} testID={id} {...{ name, style, numberOfLines }} />;
    if (!showCrest) return text;
    return (
      <View style={styles.row}>
        {isSovereign ? <SovereignCrownPrefix /> : <HeirloomMedalPrefix />}
        {text}
      </View>
    );
  }
  return (
    <Text numberOfLines={numberOfLines} style={style} testID={testID}>
      {name}
    </Text>
  );
}

function GoldName({
  goldNameKey,
  name,
  style,
  numberOfLines,
  testID,
}: GoldNameTextProps & { goldNameKey: GoldNameKey }) {
  const isSovereign = goldNameKey === 'sovereign_gold_name';
  const isStill = useReducedMotion();
  const pulses = useActive() && !isStill;
  return (
    <Animated.Text
      numberOfLines={numberOfLines}
      maxFontSizeMultiplier={LARGEST_IN_FRAME}
      testID={testID}
      style={[
        textStyle(name, [style, isSovereign ? styles.sovereign : styles.heirloom], numberOfLines),
        pulses && pulse,
        pulses && { animationDuration: themeOf(goldNameKey).shimmerPeriodMs },
      ]}
    >
      {name}
    </Animated.Text>
  );
}

const pulse = {
  animationName: { from: { opacity: 0.88 }, to: { opacity: 1 } },
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-in-out',
} as const;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  sovereign: {
    color: hues.amber[400],
    fontWeight: '700',
    textShadowColor: 'rgba(245, 158, 11, 0.85)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 6,
  },
  heirloom: {
    color: '#E2C08D',
    fontWeight: '700',
    textShadowColor: 'rgba(180, 83, 9, 0.85)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 4,
  },
});
