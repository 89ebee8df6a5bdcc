/*
 * Lays out one task as icon, texts with the reward, and a control on the right. Two flags,
 * completed and claimed, put the row into one of three states, which decide both its look and that
 * control: a claimed label, a claim button, or a button that leads to the task. The row holds no
 * state and starts no claim itself; presses go to the caller's callbacks, and the row changes when
 * new props arrive.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon, type IconName } from '@/ui/icon';
import { down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

export interface QuestRowProps {
  icon: IconName;
  /** Colour of the circle behind the icon. */
  discColor: string;
  iconColor?: string;
  title: string;
  description?: string;
  gold: number;
  tag?: string;
  progress: number;
  /** 1 if the server leaves it out. */
  target?: number;
  isCompleted: boolean;
  isClaimed: boolean;
  claimLabel?: string;
  /**
   * Separate from `isCompleted`: a finished task with `canClaim` false keeps its highlighted row
   * and claim button, but the button is disabled.
   */
  canClaim: boolean;
  onClaim: () => void;
  onGo: () => void;
}

/** A task with its reward, progress and button. */
export function QuestRow(props: QuestRowProps) {
  // Without a target, a task not yet begun reads (0/1).
  const { title, description, gold, tag, progress, target = 1, isCompleted, isClaimed } = props;
  // Claimed outranks completed, so a task with both flags set is not ready and ends up faded with
  // the "Claimed" label.
  const isReady = isCompleted && !isClaimed;
  // The ready and claimed styles exclude each other, as `isReady` requires an unclaimed task. The
  // button choice tests claimed first, then ready; what remains is unfinished and gets "Go
  // finish", which ignores `canClaim`.
  return (
    <View style={[styles.row, isReady && styles.readyRow, isClaimed && styles.claimedRow]}>
      <View style={[styles.disc, { backgroundColor: props.discColor }]}>
        <Icon name={props.icon} size={22} color={props.iconColor} />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={3} style={styles.title}>
          {title}
        </Text>
        {description && (
          <Text numberOfLines={3} style={styles.description}>
            {description}
          </Text>
        )}
        <View style={styles.reward}>
          <CurrencyIcon type="coins" amount={gold} size={15} />
          <Text style={styles.gold}>{`Coins+${formatNumber(gold)}`}</Text>
          {tag && <Text style={styles.tag}>{tag}</Text>}
          <Text style={styles.progress}>{`(${progress}/${target})`}</Text>
        </View>
      </View>
      {isClaimed ? (
        <View style={styles.claimed}>
          <Text style={styles.claimedText}>Claimed</Text>
        </View>
      ) : isReady ? (
        <ActionButton
          label={props.claimLabel ?? 'Claim'}
          name={title}
          face={[hues.amber[400], hues.amber[500]]}
          ink={colors.onGold}
          disabled={!props.canClaim}
          onPress={props.onClaim}
        />
      ) : (
        <ActionButton
          label="Go finish"
          name={title}
          face={[hues.violet[500], hues.violet[700]]}
          onPress={props.onGo}
        />
      )}
    </View>
  );
}

interface ActionButtonProps {
  label: string;
  /** What the button refers to, for screen readers, as every row has one. */
  name: string;
  /**
   * A pair, because a gradient needs at least two colours.
   */
  face: readonly [string, string];
  ink?: string;
  disabled?: boolean;
  onPress: () => void;
}

/**
 * The spoken label joins both texts, such as "Claim: Set a name", so that equal buttons in a list
 * can be told apart. The slop of 6 on each side raises the touch height from 36 to 48 points.
 * Without `ink`, the text keeps the white of its style.
 */
const ActionButton = ({ label, name, face, ink, disabled = false, onPress }: ActionButtonProps) => (
  <Pressable
    accessibilityLabel={`${label}: ${name}`}
    disabled={disabled}
    hitSlop={6}
    onPress={onPress}
    style={styles.action}
  >
    <LinearGradient colors={face} style={styles.face}>
      <Text numberOfLines={1} style={[styles.actionText, ink && { color: ink }]}>
        {label}
      </Text>
    </LinearGradient>
  </Pressable>
);

/**
 * State styles come after `row` in the style array, so the ready gradient and border colour
 * replace the normal ones. The button and the claimed label share a minimum width of 78, which
 * keeps the text column steady when a short label takes the button's place.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 10,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(196, 181, 253, 0.22)',
    ...gradient(down(['rgba(139, 92, 246, 0.3)', 'rgba(76, 29, 149, 0.22)'])),
  },
  readyRow: {
    borderColor: 'rgba(251, 191, 36, 0.75)',
    ...gradient(down(['rgba(251, 191, 36, 0.26)', 'rgba(124, 58, 237, 0.3)'])),
  },
  claimedRow: { opacity: 0.7 },
  disc: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    boxShadow: 'inset 0px 1.5px 1px rgba(255, 255, 255, 0.25)',
  },
  texts: { flex: 1, gap: 2 },
  title: { fontSize: 14, lineHeight: 19, fontWeight: '700', color: hues.white },
  description: { fontSize: 11.5, lineHeight: 16, color: '#c9bdea' },
  reward: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 4 },
  gold: { fontSize: 12, lineHeight: 17, fontWeight: '800', color: hues.amber[300] },
  tag: { fontSize: 11, lineHeight: 17, fontWeight: '800', color: '#f0abfc' },
  progress: { fontSize: 12, lineHeight: 17, color: hues.lilac[600] },
  action: { minWidth: 78, borderRadius: 18, boxShadow: '0px 2px 8px rgba(0, 0, 0, 0.35)' },
  face: {
    minHeight: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.3)',
  },
  actionText: { fontSize: 13, lineHeight: 18, fontWeight: '800', color: hues.white },
  claimed: {
    minWidth: 78,
    minHeight: 32,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 16,
    backgroundColor: 'rgba(148, 163, 184, 0.25)',
  },
  claimedText: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: hues.slate[300] },
});
