/*
 * Draws the panel with which the user acts during a hand. A sideshow request addressed to this
 * user replaces the whole panel with a question; otherwise there is a turn banner, a row of small
 * choices and two wide buttons. What is offered depends on the `can...` flags from the caller. The
 * state kept here is the chosen multiplier, which leaves through `onChaal` when the bet button is
 * pressed; the other moves go straight to the caller's callbacks. While `isPending` is set, the
 * buttons that send a move are disabled.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { TurnSecondsLabel } from '@/features/table-games/player-cards';
import { formatCompact } from '@/lib/format-compact';
import type { ServerTime } from '@/shared/wire/table-games';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';

/**
 * Passed to the countdown label as its default. The seat component has its own constant with the
 * same value, so a different turn length has to be entered in both.
 */
const TURN_SECONDS = 15;
/**
 * Gradient for declining, and for a bet that isn't allowed. `as const` keeps it a pair, as `Wide`
 * requires; without it the type would be an array of any length.
 */
const GREY = [hues.slate[500], '#3B475C'] as const;

/**
 * Factor on the current stake. A blind player is offered 1 and 2, a seen player 2 and 4. The match
 * hook takes the same type when it sends the bet.
 */
export type Multiplier = 1 | 2 | 4;

interface TeenPattiControlsProps {
  canSeeCards: boolean;
  canChaal: boolean;
  canPack: boolean;
  canSideshow: boolean;
  canShow: boolean;
  /**
   * The stake before the multiplier. With 50 here and 4× chosen, the bet button shows the compact
   * form of 200.
   */
  currentStake: number;
  /**
   * Selects which pair of multipliers is offered. When it changes, the user's earlier choice is
   * dropped.
   */
  isSeen: boolean;
  isMyTurn: boolean;
  turnExpiresAt?: ServerTime | null;
  /**
   * Needed just for the hint that a show comes later. If missing, it counts as 1.
   */
  roundCount?: number;
  /**
   * The open sideshow request, if there is one. Players other than the one named in it keep their
   * ordinary panel.
   */
  sideshowPending?: { toUserId: string };
  myUserId: string;
  isPending?: boolean;
  onSeeCards: () => void;
  onChaal: (multiplier: Multiplier) => void;
  onPack: () => void;
  onSideshow: () => void;
  onResolveSideshow: (accept: boolean) => void;
  onShow: () => void;
}

/**
 * The user's possible moves. The server decides which ones are allowed. "Chaal" is a bet, "pack" means to fold.
 * A player who has looked at their cards is "seen", the others play "blind". A sideshow compares the cards of two seen
 * players in secret, a show ends the game by comparing the last two hands openly.
 */
export function TeenPattiControls(props: TeenPattiControlsProps) {
  const { sideshowPending, myUserId, isPending = false, onResolveSideshow } = props;
  // Without a request the left side is undefined, which doesn't equal a user id, so the ordinary
  // moves appear.
  if (sideshowPending?.toUserId === myUserId)
    return (
      <View style={[styles.panel, styles.asked]}>
        <Text style={styles.question}>{'⚔\uFE0F Opponent requested a Sideshow!'}</Text>
        <View style={styles.row}>
          <Wide colors={GREY} disabled={isPending} onPress={() => onResolveSideshow(false)}>
            <Text style={styles.wideText}>Decline</Text>
          </Wide>
          <Wide colors={['#22C58B', '#0B7A50']} disabled={isPending} onPress={() => onResolveSideshow(true)}>
            <Text style={styles.wideText}>Accept</Text>
          </Wide>
        </View>
      </View>
    );
  // The state hook lives in `Moves` because this component may return earlier, and hooks must not
  // be called conditionally. `Moves` is unmounted while the question is shown, so afterwards the
  // multiplier starts from its default again.
  return <Moves {...props} />;
}

/**
 * Draws the ordinary panel. Pack and bet keep their places even when they aren't allowed: they
 * turn faint and stop reacting, so the layout doesn't jump. The multipliers, by contrast, vanish
 * when the user can't bet.
 */
function Moves(props: TeenPattiControlsProps) {
  const { canSeeCards, canChaal, canPack, canSideshow, canShow, currentStake, isSeen, isMyTurn } = props;
  const { turnExpiresAt, roundCount = 1, isPending = false } = props;
  // The choice is stored together with the `isSeen` it was made under, so that a render can notice
  // when the two no longer match. Someone who chose 1× blind and then looks at the cards is moved
  // to 2×. Setting the state during the render makes React repeat it before anything is painted,
  // so 1× can't be pressed in between. The second pass finds equal values and doesn't loop.
  const [chosen, setChosen] = useState<{ isSeen: boolean; by: Multiplier }>({ isSeen, by: isSeen ? 2 : 1 });
  // Players who have seen their cards pay at least double.
  if (chosen.isSeen !== isSeen) setChosen({ isSeen, by: isSeen ? 2 : 1 });
  // The first entry of each pair is the default set above. If the two disagreed, no radio button
  // would be checked after a reset.
  const options: Multiplier[] = isSeen ? [2, 4] : [1, 2];
  // A missing deadline leaves null or undefined here, which React draws as nothing. Both banners
  // use this one element.
  const seconds = turnExpiresAt && (
    <TurnSecondsLabel turnExpiresAt={turnExpiresAt} defaultSec={TURN_SECONDS} style={styles.seconds} />
  );
  // The last place in the row of choices holds one thing at a time. A show takes precedence over a
  // sideshow; if neither is possible, the first round shows a greyed hint during the user's turn.
  // Otherwise an empty box 70 wide keeps the spacing of the row.
  return (
    <View style={styles.panel}>
      {isMyTurn ? (
        <View style={[styles.banner, styles.mine]}>
          <Text style={styles.mineText}>⚡ YOUR TURN TO ACT</Text>
          {seconds}
        </View>
      ) : (
        <View style={styles.banner}>
          <ActivityIndicator size="small" color={hues.gold[500]} />
          <Text style={styles.waitText}>Waiting for opponent...</Text>
          {seconds}
        </View>
      )}
      <View style={styles.choices}>
        {canSeeCards ? (
          <Pressable disabled={isPending} onPress={props.onSeeCards} style={[styles.small, styles.see]}>
            <Icon name="eye" size={15} color={colors.onGold} />
            <Text numberOfLines={1} style={[styles.smallText, styles.ink]}>
              SEE CARDS
            </Text>
          </Pressable>
        ) : (
          isSeen && (
            <View style={styles.small}>
              <Icon name="checkmark-circle" size={15} color={hues.emerald[400]} />
              <Text numberOfLines={1} style={[styles.smallText, styles.green]}>
                PLAYING SEEN
              </Text>
            </View>
          )
        )}
        {canChaal && (
          <View accessibilityRole="radiogroup" style={styles.multipliers}>
            {options.map((by) => (
              <Pressable
                key={by}
                accessibilityRole="radio"
                accessibilityState={{ checked: chosen.by === by }}
                aria-checked={chosen.by === by}
                hitSlop={4}
                onPress={() => setChosen({ isSeen, by })}
                style={[styles.multiplier, chosen.by === by && styles.chosen]}
              >
                <Text style={[styles.smallText, chosen.by === by && styles.ink]}>{`${by}×`}</Text>
              </Pressable>
            ))}
          </View>
        )}
        {canShow ? (
          <Comparison label="SHOW 🎯" color="#0E9F6E" disabled={isPending} onPress={props.onShow} />
        ) : canSideshow ? (
          <Comparison
            label={'SIDESHOW ⚔\uFE0F'}
            color={hues.blue[600]}
            disabled={isPending}
            onPress={props.onSideshow}
          />
        ) : isMyTurn && roundCount === 1 ? (
          <View style={[styles.small, styles.later]}>
            <Text numberOfLines={1} style={[styles.smallText, styles.grey]}>
              SHOW (RD 2+)
            </Text>
          </View>
        ) : (
          <View style={styles.nothing} />
        )}
      </View>
      <View style={styles.row}>
        <Wide
          colors={['#F0455B', '#A3122F']}
          isFaint={!canPack}
          disabled={!canPack || isPending}
          onPress={props.onPack}
        >
          <Text style={styles.wideText}>PACK</Text>
        </Wide>
        <Wide
          share={2}
          colors={canChaal ? [hues.gold[300], '#E59A12'] : GREY}
          isFaint={!canChaal}
          disabled={!canChaal || isPending}
          onPress={() => props.onChaal(chosen.by)}
        >
          {isPending ? (
            <ActivityIndicator color={hues.white} />
          ) : (
            <>
              <Text style={[styles.wideText, canChaal && styles.ink]}>CHAAL</Text>
              <View style={styles.amount}>
                <CurrencyIcon type="coins" size={14} />
                <Text style={styles.amountText}>{formatCompact(currentStake * chosen.by)}</Text>
              </View>
            </>
          )}
        </Wide>
      </View>
    </View>
  );
}

interface ComparisonProps {
  label: string;
  color: string;
  disabled: boolean;
  onPress: () => void;
}

/**
 * Show and sideshow share this button because they take the same place in the row, and differ in
 * text, colour and callback.
 */
const Comparison = ({ label, color, disabled, onPress }: ComparisonProps) => (
  <Pressable disabled={disabled} onPress={onPress} style={[styles.small, { backgroundColor: color }]}>
    <Text numberOfLines={1} style={styles.smallText}>
      {label}
    </Text>
  </Pressable>
);

interface WideProps {
  colors: readonly [string, string];
  /**
   * Flex factor within the row, 1 if missing. The bet button has 2 and the pack button 1, so the
   * bet gets two thirds of the width that the gap leaves.
   */
  share?: number;
  /**
   * Separate from `disabled`, so that a button which is blocked just while a request runs keeps
   * its full opacity.
   */
  isFaint?: boolean;
  disabled: boolean;
  onPress: () => void;
  children: ReactNode;
}

/**
 * The flex factor belongs on the pressable, as that is the direct child of the row, while height
 * and rounding belong to the gradient inside. The style is a function because the button shrinks
 * to 97 percent while it is pressed.
 */
const Wide = ({ colors, share = 1, isFaint, disabled, onPress, children }: WideProps) => (
  <Pressable
    disabled={disabled}
    onPress={onPress}
    style={({ pressed }) => [{ flex: share }, isFaint && styles.faint, pressed && styles.pressed]}
  >
    <LinearGradient colors={colors} style={styles.wide}>
      {children}
    </LinearGradient>
  </Pressable>
);

/**
 * Entries such as `ink`, `mine` and `chosen` hold just the differences from a base, and must
 * follow it in a style array, where the later value wins. The round ends need a radius of half the
 * height, such as 17 for 34 or 24 for 48, so the two change together. The multiplier box reaches
 * the same 34 with buttons of 28 and a padding of 3 on both sides.
 */
const styles = StyleSheet.create({
  panel: {
    gap: 8,
    paddingHorizontal: 14,
    paddingTop: 9,
    paddingBottom: 10,
    borderTopWidth: 1.5,
    borderColor: '#D9A441',
    borderTopLeftRadius: 22,
    borderTopRightRadius: 22,
    backgroundColor: 'rgba(14, 7, 22, 0.94)',
  },
  asked: { gap: 12, paddingVertical: 18, borderColor: hues.blue[400], backgroundColor: '#1E293B' },
  question: {
    fontFamily: fonts.displayBold,
    fontSize: 16,
    lineHeight: 23,
    textAlign: 'center',
    color: hues.white,
  },
  banner: {
    height: 27,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
  },
  mine: {
    borderRadius: 14,
    borderWidth: 1.5,
    borderColor: hues.gold[700],
    backgroundColor: 'rgba(122, 76, 14, 0.7)',
  },
  mineText: { fontFamily: fonts.displayExtraBold, fontSize: 13, lineHeight: 18, color: hues.gold[200] },
  waitText: { fontSize: 13, lineHeight: 18, fontWeight: '600', color: '#D5CCEB' },
  seconds: { fontFamily: fonts.displayExtraBold, fontSize: 14, lineHeight: 19, color: hues.gold[700] },
  choices: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 6,
    minHeight: 34,
  },
  small: {
    flexShrink: 1,
    height: 34,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 11,
    borderRadius: 17,
  },
  smallText: {
    flexShrink: 1,
    fontFamily: fonts.displayExtraBold,
    fontSize: 12,
    lineHeight: 17,
    color: hues.white,
  },
  see: { backgroundColor: hues.gold[700] },
  ink: { color: colors.onGold },
  green: { color: hues.emerald[400] },
  later: { backgroundColor: 'rgba(255, 255, 255, 0.08)' },
  grey: { color: hues.slate[400] },
  nothing: { width: 70 },
  multipliers: {
    flexDirection: 'row',
    padding: 3,
    borderRadius: 17,
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  multiplier: { width: 40, height: 28, alignItems: 'center', justifyContent: 'center', borderRadius: 14 },
  chosen: { backgroundColor: hues.gold[700] },
  row: { flexDirection: 'row', gap: 10 },
  faint: { opacity: 0.4 },
  pressed: { transform: [{ scale: 0.97 }] },
  wide: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    borderRadius: 24,
    borderTopWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.5)',
  },
  wideText: { fontFamily: fonts.displayExtraBold, fontSize: 17, lineHeight: 24, color: hues.white },
  amount: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 9,
    paddingVertical: 2,
    borderRadius: 12,
    backgroundColor: 'rgba(30, 16, 0, 0.82)',
  },
  amountText: { fontFamily: fonts.displayExtraBold, fontSize: 14, lineHeight: 20, color: hues.gold[500] },
});
