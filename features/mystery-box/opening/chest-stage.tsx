/*
 * Draws the chest area of the game for the chosen tier. While the run is idle it shows a closed
 * chest that can be tapped to open it; in the other states it plays the opening film with a glow.
 * The state comes from outside: a tap only calls `onOpen`, and the picture changes when the new
 * state arrives.
 */
import { Image } from 'expo-image';
import { View } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';
import { ParticleBurst } from '@/features/minigames/round-decor';
import { formatNumber } from '@/lib/formatters';
import { CurrencyIcon } from '@/ui/currency-icon';
import { gradient } from '@/ui/identity/gradient';
import { ZefaAnimation } from '@/ui/media/zefa-animation';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { useActive } from '@/ui/use-active';
import { RarityGlow } from '../rarity-glow';
import { createMysteryBoxModalStyles } from '../rules/styles';
import type { BoxTier } from '../rules/tiers';
import type { ChestState } from './chest-run';

interface ChestStageProps {
  tier: BoxTier;
  state: ChestState;
  onOpen: () => void;
}

/** The light on the floor below the chest. */
const light = (color: string) =>
  gradient(
    'radial-gradient(circle at 50% 50%, rgba(255, 244, 214, 0.35), rgba(255, 244, 214, 0) 30%)',
    `radial-gradient(circle at 50% 62%, ${color}77, ${color}22 42%, ${color}00 68%)`,
  );

/**
 * Transparency is added by appending two hex digits to the tier colour, as in `#ffd24a` plus `88`
 * for about half. The colour must therefore have the form `#rrggbb`; a short hex or an `rgba()`
 * value would give an invalid colour. Both `opening` and `unlocked` render the same component, so
 * the film isn't restarted when the lid opens.
 */
export function ChestStage({ tier, state, onOpen }: ChestStageProps) {
  const { scale } = useScale();
  const styles = createMysteryBoxModalStyles(scale);
  return (
    <View style={[styles.stage, { borderColor: `${tier.color}88` }]}>
      <View style={[styles.fill, light(tier.color)]} />
      {state === 'idle' ? (
        <Preview tier={tier} onOpen={onOpen} />
      ) : (
        <Opening tier={tier} isUnlocked={state === 'unlocked'} />
      )}
    </View>
  );
}

/**
 * The delays spread the glints over the 3-second cycle of `twinkling`, so that they don't flash
 * together. `left` is also the React key and must differ for each entry.
 */
const GLINTS = [
  { left: '18%', top: '22%', size: 16, delay: 0 },
  { left: '78%', top: '16%', size: 22, delay: 700 },
  { left: '86%', top: '56%', size: 13, delay: 1300 },
  { left: '11%', top: '60%', size: 19, delay: 1900 },
  { left: '50%', top: '7%', size: 13, delay: 2400 },
] as const;

/** The closed chest moves, as if something were inside. */
const stirring = {
  animationName: {
    from: { transform: [{ translateY: 0 }, { rotate: '0deg' }] },
    '40%': { transform: [{ translateY: -7 }, { rotate: '0deg' }] },
    '72%': { transform: [{ translateY: 0 }, { rotate: '0deg' }] },
    '76%': { transform: [{ translateY: -3 }, { rotate: '-3deg' }] },
    '80%': { transform: [{ translateY: 0 }, { rotate: '3deg' }] },
    '84%': { transform: [{ translateY: -3 }, { rotate: '-2deg' }] },
    '88%': { transform: [{ translateY: 0 }, { rotate: '2deg' }] },
    to: { transform: [{ translateY: 0 }, { rotate: '0deg' }] },
  },
  animationDuration: 3_400,
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-in-out',
} as const;

/**
 * A glint is visible only in the first 45% of the cycle, about 1.35 of 3 seconds, and then rests.
 * The fill mode applies the first frame during the delay too; without it, the glint with a delay
 * of 2400 would stand there fully visible until its first cycle.
 */
const twinkling = {
  animationName: {
    from: { opacity: 0, transform: [{ scale: 0.3 }, { rotate: '-45deg' }] },
    '22%': { opacity: 1, transform: [{ scale: 1 }, { rotate: '0deg' }] },
    '45%': { opacity: 0, transform: [{ scale: 0.3 }, { rotate: '45deg' }] },
    to: { opacity: 0, transform: [{ scale: 0.3 }, { rotate: '45deg' }] },
  },
  animationDuration: 3_000,
  animationIterationCount: 'infinite',
  animationFillMode: 'both',
} as const;

/**
 * The whole area is one button, so a tap on the chest, its name or the price opens it.
 */
function Preview({ tier, onOpen }: { tier: BoxTier; onOpen: () => void }) {
  const { scale, s } = useScale();
  const styles = createMysteryBoxModalStyles(scale);
  const isStill = useReducedMotion();
  // With reduced motion the chest stands still and the glints aren't rendered at all. `useActive`
  // stands first so that the hook is called on every render; behind `!isStill &&` it could be
  // skipped, which breaks the hook order.
  const isActive = useActive({ allowWithSheet: true }) && !isStill;
  return (
    <Pressable accessibilityLabel={`${tier.name}: Tap to Unlock`} onPress={onOpen} style={styles.preview}>
      <View
        style={[
          styles.pedestal,
          gradient(`radial-gradient(ellipse, ${tier.color}, ${tier.color}66 34%, ${tier.color}00 66%)`),
        ]}
      />
      <Animated.View style={isActive && stirring}>
        <Image source={tier.iconAsset} contentFit="contain" style={styles.chest} />
      </Animated.View>
      {isActive &&
        GLINTS.map(({ left, top, size, delay }) => (
          <Animated.View
            key={left}
            style={[styles.glint, { left, top, width: size, height: size, animationDelay: delay }, twinkling]}
          >
            <View style={[styles.glintBar, styles.glintAcross]} />
            <View style={[styles.glintBar, styles.glintUp]} />
          </Animated.View>
        ))}
      <Text style={[styles.chestName, { color: tier.color }]}>{tier.name.toUpperCase()}</Text>
      <View style={styles.tag}>
        <CurrencyIcon type="gold" amount={tier.cost} size={s(18)} />
        <Text style={styles.tagText}>{`${formatNumber(tier.cost)} Gold · Tap to Unlock`}</Text>
      </View>
    </Pressable>
  );
}

/**
 * The film starts when this mounts, at the beginning of the opening, and plays once. `isUnlocked`
 * doesn't control it: it only changes the glow, the particles and the text. If the response is
 * late, the film may have ended while the text still says that the chest is being unlocked. A skip
 * sets the state to idle, which removes all of this at once.
 */
function Opening({ tier, isUnlocked }: { tier: BoxTier; isUnlocked: boolean }) {
  const { scale, s } = useScale();
  const styles = createMysteryBoxModalStyles(scale);
  return (
    <View style={styles.preview}>
      <RarityGlow
        size={s(220)}
        rarity={isUnlocked ? 'super_prize' : 'epic'}
        intensity={isUnlocked ? 1 : 0.6}
      />
      <ParticleBurst active={isUnlocked} count={32} />
      <ZefaAnimation
        key={tier.id}
        assetId={`gifts/animations/gift_treasure_chest_${tier.id}`}
        format="vap"
        autoPlay
        loop={false}
        muted
        style={styles.film}
      />
      <Text style={[styles.progress, isUnlocked && styles.unlocked]}>
        {isUnlocked ? '✨ UNLOCKED! ✨' : '⚡ UNLOCKING CHEST... ⚡'}
      </Text>
    </View>
  );
}
