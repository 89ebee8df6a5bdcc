/*
 * Shows a user's levels, as a picture where one is available and as a drawn badge otherwise.
 * `LevelBadge` settles the scale and whether to animate, looks up the still and moving pictures
 * for the level, and falls back to the drawn face only if it gets neither. `LevelBadges` puts up
 * to two of these in a row and hands its shared props down to both.
 */
import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useAssetRef, useListedAsset } from '@/lib/assets';
import { AssetImage } from '../media/asset-image';
import { ZefaAnimation } from '../media/zefa-animation';
import { useScale } from '../scale';
import { BadgeFace } from './level-badge-face';
import { AnimatedLevelBadge } from './level-badge-motion';
import {
  type LevelBadgeSize,
  type LevelBadgeSurface,
  type LevelVariant,
  levelPlaqueAssetIds,
  normalizeLevelBadgeSurface,
  PLAQUE_ASPECT,
  PLAQUE_HEIGHT,
  SURFACE_SIZES,
  sizeNameOf,
} from './level-rules';

export { BadgeFace, StaticLevelBadge } from './level-badge-face';
export {
  getLevelTier,
  levelPlaqueAssetIds,
  MAX_LEVEL_TIER,
  normalizeLevelBadgeSurface,
  PLAQUE_ASPECT,
  PLAQUE_HEIGHT,
  resolveStep,
  SIZE_CONFIG,
  SURFACE_SIZES,
} from './level-rules';

interface CommonProps {
  size?: LevelBadgeSize;
  /** Where the badge is shown. Takes precedence over `size`. */
  surface?: LevelBadgeSurface | 'short-profile' | 'list' | 'long-profile';
  scale?: number;
  /**
   * If left out, a single badge moves only on the two profile surfaces.
   */
  animated?: boolean;
  style?: StyleProp<ViewStyle>;
}

export interface LevelBadgeProps extends CommonProps {
  variant: LevelVariant;
  level: number;
  /** Shows the name of the track on a drawn badge. */
  showLabel?: boolean;
}

/** The badge for one of a user's two levels. */
export const LevelBadge = memo(function LevelBadge(props: LevelBadgeProps) {
  const { variant, level, size, surface, style } = props;
  const window = useScale();
  const scale = props.scale && props.scale > 0 ? props.scale : window.scale;
  const place = normalizeLevelBadgeSurface(surface);
  const animated = props.animated ?? (place === 'shortProfile' || place === 'longProfile');
  const ids = levelPlaqueAssetIds(variant, level);
  const still = useAssetRef(ids.png);
  // Hooks must run on every render, so a still badge passes undefined instead of skipping the
  // call.
  const moving = useListedAsset(animated ? ids.svga : undefined);
  if (!still && !moving) {
    const Face = animated ? AnimatedLevelBadge : BadgeFace;
    // `scale` comes after the spread so that the resolved value wins over the one in `props`.
    return <Face {...props} scale={scale} />;
  }
  // Pictures have their own heights, larger than those of the drawn badge. On the surface "chat"
  // at scale 1 the height is 34 and the width 66 (34 × 1.95 = 66.3).
  const height = Math.round(
    (place ? SURFACE_SIZES[place].plaqueHeight : PLAQUE_HEIGHT[sizeNameOf(size)]) * scale,
  );
  // The still picture lies beneath the animation, and either can be shown alone. The label stands
  // in for the level, which is not present here as text.
  return (
    <View
      accessible
      accessibilityLabel={`Level ${level}`}
      style={[styles.plaque, { width: Math.round(height * PLAQUE_ASPECT), height }, style]}
    >
      {still && <AssetImage uri={ids.png} animated={false} style={StyleSheet.absoluteFill} />}
      {moving && (
        <ZefaAnimation assetId={ids.svga} format="svga" autoPlay loop style={StyleSheet.absoluteFill} />
      )}
    </View>
  );
});

interface LevelBadgesProps extends CommonProps {
  blueLevel?: number | null;
  pinkLevel?: number | null;
}

/** The badges for a user's two levels: blue for giving, pink for performing. */
export function LevelBadges({
  blueLevel,
  pinkLevel,
  size = 'xs',
  animated = false,
  style,
  ...rest
}: LevelBadgesProps) {
  // Rejects null, undefined, zero, negative numbers and NaN, and narrows the type for the calls
  // below.
  const has = (level?: number | null): level is number => typeof level === 'number' && level > 0;
  if (!has(blueLevel) && !has(pinkLevel)) return null;
  // `animated` is false here unless the caller sets it. `LevelBadge` replaces only a missing
  // value, so this false also holds on profile surfaces. `style` is left out because it belongs to
  // the row.
  const common = { size, animated, ...rest };
  return (
    <View style={[styles.pair, style]}>
      {has(blueLevel) && <LevelBadge variant="blue" level={blueLevel} {...common} />}
      {has(pinkLevel) && <LevelBadge variant="pink" level={pinkLevel} {...common} />}
    </View>
  );
}

const styles = StyleSheet.create({
  plaque: { alignSelf: 'center' },
  pair: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
