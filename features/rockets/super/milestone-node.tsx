/*
 * Draws one step of a milestone track: a packet with a corner badge, a tag, a labelled pill and a
 * bar towards the next step. It keeps no state; flags from the props choose the styles, the badge
 * and the spoken label. The button isn't disabled here in any state, so the parent must decide
 * what a press on a locked, claimed or pending step does.
 */
import { Image } from 'expo-image';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { SuperRocketMilestone } from '@/shared/wire/room-activity';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

interface MilestoneNodeProps {
  /**
   * Its bag count fills the corner badge until the milestone is claimed; then a check mark takes
   * its place.
   */
  row: SuperRocketMilestone;
  isUnlocked: boolean;
  isClaimed: boolean;
  /** The request that starts its rain is running. */
  isPending: boolean;
  /**
   * The last step draws no bar, as nothing follows it.
   */
  isLast: boolean;
  onPress: () => void;
}

export function MilestoneNode(props: MilestoneNodeProps) {
  const { row, isUnlocked, isClaimed, isPending, isLast, onPress } = props;
  // Lights the packet and shows the DROP tag. Both disappear once the milestone is claimed.
  const isReady = isUnlocked && !isClaimed;
  // Claimed is tested first, because a claimed milestone is usually unlocked too and would
  // otherwise be announced as ready.
  const state = isClaimed ? 'claimed' : isUnlocked ? 'drop ready' : 'locked';
  // The bar comes before the button, so the packet is painted over its end. Its colour follows
  // this step's own state: with two unlocked steps before a locked one, both bars are amber, and
  // the second already leads to the locked step.
  return (
    <View style={styles.step}>
      {!isLast && <View style={[styles.connector, isUnlocked && styles.reached]} />}
      <Pressable
        accessibilityLabel={`${row.label}, ${state}`}
        accessibilityState={{ busy: isPending }}
        onPress={onPress}
        style={[styles.node, !isUnlocked && styles.locked]}
      >
        <View style={[styles.packet, isReady && styles.lit, isClaimed && styles.taken]}>
          {isPending ? (
            <ActivityIndicator size="small" color={hues.gold[600]} />
          ) : (
            <Image
              source={require('@/assets/rocket/red_packet_node.webp')}
              contentFit="contain"
              style={styles.picture}
            />
          )}
        </View>
        <View style={[styles.corner, isClaimed && styles.done]}>
          <Text style={styles.cornerText}>{isClaimed ? '✓' : row.bags}</Text>
        </View>
        <View style={styles.tagPlace}>
          {isReady && (
            <View style={styles.tag}>
              <Text style={styles.tagText}>DROP</Text>
            </View>
          )}
        </View>
        <View style={styles.pill}>
          <CurrencyIcon type="gold" amount={row.milestone} size={10} />
          <Text style={styles.label}>{row.label}</Text>
        </View>
      </Pressable>
    </View>
  );
}

/**
 * The bar starts at 54 in a step 58 wide and is 28 long, so it reaches 24 beyond the step; the
 * spacing between steps has to match. The transparent border of the packet and the fixed height of
 * the tag's place keep the layout still when a step becomes ready.
 */
const styles = StyleSheet.create({
  step: { width: 58 },
  connector: {
    position: 'absolute',
    top: 28,
    start: 54,
    width: 28,
    height: 3,
    borderRadius: 2,
    backgroundColor: 'rgba(197, 139, 255, 0.3)',
  },
  reached: { backgroundColor: hues.amber[500] },
  node: { alignItems: 'center' },
  locked: { opacity: 0.65 },
  packet: {
    width: 54,
    height: 58,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    borderWidth: 1.5,
    borderColor: 'transparent',
  },
  picture: { width: 44, height: 50 },
  lit: {
    borderColor: hues.amber[500],
    backgroundColor: 'rgba(245, 158, 11, 0.2)',
    boxShadow: '0px 0px 14px rgba(245, 158, 11, 0.6)',
  },
  taken: { opacity: 0.7 },
  corner: {
    position: 'absolute',
    top: -3,
    end: -2,
    minWidth: 20,
    alignItems: 'center',
    paddingHorizontal: 4,
    borderRadius: 8,
    backgroundColor: hues.violet[600],
  },
  done: { backgroundColor: hues.green[600] },
  cornerText: { fontSize: 10, lineHeight: 15, fontWeight: '900', color: hues.white },
  tagPlace: { height: 18, justifyContent: 'center' },
  tag: { marginTop: -6, paddingHorizontal: 7, borderRadius: 7, backgroundColor: hues.amber[500] },
  tagText: { fontSize: 9.5, lineHeight: 14, fontWeight: '900', letterSpacing: 0.5, color: hues.brown[800] },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: 6,
    paddingVertical: 1,
    borderRadius: 9,
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
  },
  label: { fontSize: 11, lineHeight: 15, fontWeight: '800', color: hues.white },
});
