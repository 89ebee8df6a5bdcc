// Previews of a rank's perks: a title, a coloured name, a frame with the name on it, and an animated picture.
import { StyleSheet, View } from 'react-native';
import Animated, { css, useReducedMotion } from 'react-native-reanimated';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { CustomTitle } from '@/ui/identity/custom-title';
import { Text } from '@/ui/text';
import { colors, hues, radii } from '@/ui/theme';
import { GoldNameText } from '../gold-name';
import type { CosmeticPreviewItem, StageProps } from './item';
import { styles as shared } from './styles';

/** Tells users without the perk at which tier it starts. */
function LockPill({ item, label }: { item: CosmeticPreviewItem; label: string }) {
  // The stages render the pill unconditionally and leave the decision to this check.
  if (!item.isLocked) return null;
  return (
    <View style={styles.lock}>
      <Icon name="lock-closed" size={12} color={hues.brown[800]} />
      <Text style={styles.lockText}>{`Unlocks at ${label}`}</Text>
    </View>
  );
}

/**
 * Stands in for the title if the item brings none with a text. The keys are the results of
 * `trackOf`.
 */
const SAMPLE_TITLES = {
  svip: { text: 'Grand Sovereign', color1: hues.pink[500], color2: hues.purple[500], effect: 'glow' },
  vip: { text: 'Crown Prince', color1: hues.gold.pure, color2: hues.amber[500], effect: 'glow' },
};
/**
 * Small examples of other looks, shown below the main title. Each text is also the React key, so
 * the texts must differ.
 */
const OTHER_TITLES = [
  { text: 'Queen', color1: hues.amber[500], color2: hues.red[500], effect: 'glow' },
  { text: 'Legend', color1: hues.violet[500], color2: hues.pink[500], effect: 'shimmer' },
  { text: 'VIP Monarch', color1: hues.emerald[500], color2: hues.blue[500], effect: 'pulse' },
];

/**
 * An item without a track counts as VIP, so lookups by the result always find an entry.
 */
const trackOf = ({ track }: CosmeticPreviewItem) => (track === 'svip' ? 'svip' : 'vip');

export function TitleStage({ item, viewer }: StageProps) {
  // A record with an empty text is treated like a missing one; otherwise an empty title would win
  // over the sample.
  const own = item.customTitle?.text ? item.customTitle : null;
  return (
    <View style={shared.column}>
      <CustomTitle customTitle={own ?? SAMPLE_TITLES[trackOf(item)]} size="md" />
      <Avatar uri={viewer.avatarUrl} label={viewer.displayName} size={84} />
      <Text style={shared.name}>{viewer.displayName}</Text>
      <View style={styles.titles}>
        {OTHER_TITLES.map((title) => (
          <CustomTitle key={title.text} customTitle={title} size="sm" />
        ))}
      </View>
      <Text style={shared.note}>Your illuminated title shines in voice rooms and your profile</Text>
      <LockPill item={item} label={item.unlockLabel || 'VIP 1'} />
    </View>
  );
}

/**
 * Repeats the name once per colour. `color` comes last in the style array because later entries
 * override earlier ones, and it is also the React key, so the colours must differ.
 */
export const NameColorStage = ({ item, viewer }: StageProps) => (
  <View style={shared.column}>
    <Avatar uri={viewer.avatarUrl} label={viewer.displayName} size={80} />
    {[hues.gold.pure, '#FF4D8D', '#22D3EE'].map((color) => (
      <Text key={color} style={[shared.name, styles.colored, { color }]}>
        {viewer.displayName}
      </Text>
    ))}
    <Text style={shared.note}>Pick a colour for your name in the Name tab</Text>
    <LockPill item={item} label={item.unlockLabel || 'VIP 3'} />
  </View>
);

/**
 * The gold style is fixed. The item contributes only its lock state and the label, and an empty
 * label falls back to "VIP 6" too, because of `||`.
 */
export const GoldNameStage = ({ item, viewer }: StageProps) => (
  <View style={shared.column}>
    <Avatar uri={viewer.avatarUrl} label={viewer.displayName} size={90} />
    <GoldNameText
      name={viewer.displayName}
      goldNameKey="sovereign_gold_name"
      showCrest
      style={[shared.name, styles.colored]}
    />
    <LockPill item={item} label={item.unlockLabel || 'VIP 6'} />
  </View>
);

/**
 * For each track, the frame to show if the item doesn't name one, and the tier to mention.
 */
const CUSTOM_FRAMES = {
  svip: { frameId: 'pink_crystal_royal', tier: 'SVIP 5' },
  vip: { frameId: 'crystal_fire_palace', tier: 'VIP 3' },
};

export function CustomFrameStage({ item, viewer }: StageProps) {
  // The tier depends on the track alone, even if the item brings its own `frameId`. An SVIP item
  // without one gets "custom:pink_crystal_royal" and "SVIP 5+".
  const { frameId, tier } = CUSTOM_FRAMES[trackOf(item)];
  const id = item.frameId || frameId;
  // The frame displays this name as its text, so an empty one needs a substitute.
  const name = viewer.displayName || 'Tavrio';
  return (
    <View style={shared.column}>
      <View style={styles.custom}>
        <Avatar
          uri={viewer.avatarUrl}
          label={name}
          size={110}
          frame={`custom:${id}`}
          customFrame={{ frameId: id, text: name }}
          animated
          priority
        />
      </View>
      <Text style={shared.line}>{`Your name on the frame. ${tier}+`}</Text>
      <LockPill item={item} label={tier} />
    </View>
  );
}

/**
 * The movement is imitated by letting the viewer's present picture pulse, so the item needs no
 * animated file.
 */
export function MovingPictureStage({ item, viewer }: StageProps) {
  return (
    <View style={shared.column}>
      <PulsingPicture {...viewer} />
      <Text style={shared.line}>Your picture moves on your profile and in popouts</Text>
      <Text style={shared.note}>GIF or animated WebP · up to 3 MB · 512 × 512 · 4 seconds</Text>
      <LockPill item={item} label={item.unlockLabel || 'VIP 4'} />
    </View>
  );
}

function PulsingPicture({ avatarUrl, displayName }: StageProps['viewer']) {
  // With reduced motion, both views get `false` in place of the animations, which React Native
  // ignores. The ring then rests at the opacity of 0.45 from its style.
  const isStill = useReducedMotion();
  // `glowing` has to follow `swelling`: it replaces just the animation's name and keeps the
  // timing, so the ring and the picture swell in step.
  return (
    <View style={styles.demo}>
      <Animated.View style={[styles.ring, !isStill && [swelling, glowing]]} />
      <Animated.View style={!isStill && swelling}>
        <Avatar uri={avatarUrl} label={displayName || 'You'} size={104} />
      </Animated.View>
    </View>
  );
}

/**
 * Alternating avoids a jump at the end of each run. A full pulse takes 1.8 seconds: 900 ms to grow
 * and 900 ms to shrink.
 */
const beat = {
  animationDuration: 900,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-in-out',
} as const;
/**
 * Shared by both animations, so that their scales can't drift apart. At 1.07 the picture of 104
 * grows to about 111, and the ring of 150 to 160.5.
 */
const grow = { from: { transform: [{ scale: 1 }] }, to: { transform: [{ scale: 1.07 }] } };
const swelling = { ...beat, animationName: css.keyframes(grow) };
/**
 * Repeats the scale from `grow`, because its name replaces that of `swelling` and doesn't add to
 * it.
 */
const glowing = {
  animationName: css.keyframes({
    from: { ...grow.from, opacity: 0.25 },
    to: { ...grow.to, opacity: 0.7 },
  }),
};

/**
 * The ring's radius of 75 is half the side of `demo`, which makes it a circle.
 */
const styles = StyleSheet.create({
  lock: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 12,
    paddingVertical: 5,
    borderRadius: radii.pill,
    backgroundColor: colors.accent.gold,
  },
  lockText: { color: hues.brown[800], fontSize: 12, fontWeight: '800' },
  titles: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  colored: { fontSize: 20 },
  custom: { height: 170, alignItems: 'center', justifyContent: 'center' },
  demo: { width: 150, height: 150, alignItems: 'center', justifyContent: 'center' },
  ring: {
    ...StyleSheet.absoluteFill,
    borderRadius: 75,
    borderWidth: 3,
    borderColor: colors.accent.purple,
    opacity: 0.45,
  },
});
