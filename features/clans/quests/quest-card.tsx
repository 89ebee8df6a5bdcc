/*
 * Draws one quest as a row with an icon, a title over a progress bar, and the reward above a
 * button or a status. Two lookups steer it: stateOf picks the colours and what stands under the
 * reward, and metricOf picks the icon and texts. The card holds no state of its own. A press only
 * calls onClaim, and the card changes when its parent passes a quest with other flags.
 */
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import type { FamilyQuest } from '@/shared/wire/family';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { metricOf, type QuestState, stateOf } from './quest-facts';

/**
 * The Record type demands an entry for each state, so a new state can't be added without colours.
 * The card appends two hex digits of opacity to icon, 59 for the disc's border (about 35%) and 1f
 * for its background (about 12%), so icon must be a six-digit hex colour. An rgba() value would
 * give an invalid colour there. fill is used as it is.
 */
const STATE_COLORS: Record<QuestState, { icon: string; fill: string }> = {
  claimable: { icon: hues.gold.pure, fill: '#4EFA8B' },
  inProgress: { icon: hues.violet[300], fill: hues.purple[500] },
  claimed: { icon: '#4EFA8B', fill: '#4EFA8B' },
};

interface QuestCardProps {
  /**
   * Both its state and its progress are read from here, but separately: completed and claimed
   * decide the state, while progress and target only feed the bar and the count.
   */
  quest: FamilyQuest;
  /** A claim is running, for this quest or another. */
  isBusy: boolean;
  /**
   * Takes no argument, so the parent has to bind the quest's id. Only the button of a claimable
   * quest calls it.
   */
  onClaim: () => void;
}

/**
 * A quest of an unknown kind still gets a working card. It falls back to a general title and the
 * ribbon icon and leaves out the hint, and it can still be claimed, because the state doesn't
 * depend on the metric.
 */
export function QuestCard({ quest, isBusy, onClaim }: QuestCardProps) {
  const { t } = useTranslation('clans');
  // The defaults replace undefined only, not null. A quest without numbers shows 0 / 0, an empty
  // bar and a reward of 0.
  const { metric, target = 0, progress = 0, rewardCoins = 0 } = quest;
  // Progress has no say in this. A quest at 10 / 10 whose completed flag is false stays in
  // progress, with a full bar and no button.
  const state = stateOf(quest);
  const stateColors = STATE_COLORS[state];
  const kind = metricOf(metric);
  // Each kind writes its own number, so a large gift target can be shortened while a count of days
  // is written out. kind.count returns a string, and the cast gets it past the translation
  // function's type for count. It changes nothing at run time.
  const title = kind ? t(kind.title, { count: kind.count(target) as never }) : t('tabQuests');
  // A fraction from 0 to 1 for the bar's width. 3 of 4 gives 0.75, so 75%. 15 of 10 would give 1.5
  // and is capped at 1, although the text beside the bar still says 15 / 10. The check of target
  // avoids dividing by zero, which would put NaN or Infinity into the width.
  const share = target > 0 ? Math.min(1, progress / target) : 0;
  return (
    <View
      style={[styles.card, state === 'claimable' && styles.claimable, state === 'claimed' && styles.claimed]}
    >
      <View
        style={[
          styles.disc,
          { borderColor: `${stateColors.icon}59`, backgroundColor: `${stateColors.icon}1f` },
        ]}
      >
        <Icon
          name={state === 'claimed' ? 'checkmark' : (kind?.icon ?? 'ribbon')}
          size={20}
          color={stateColors.icon}
        />
      </View>
      <View style={styles.body}>
        <Text numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        {kind && (
          <Text numberOfLines={1} style={styles.hint}>
            {t(kind.hint)}
          </Text>
        )}
        <View style={styles.line}>
          <View style={styles.bar}>
            <View style={[styles.fill, { width: `${share * 100}%`, backgroundColor: stateColors.fill }]} />
          </View>
          <Text
            numberOfLines={1}
            style={styles.count}
          >{`${formatNumber(progress)} / ${formatNumber(target)}`}</Text>
        </View>
      </View>
      <View style={styles.end}>
        <View style={styles.reward}>
          <CurrencyIcon type="gold" amount={rewardCoins} size={14} />
          <Text style={styles.coins}>{formatNumber(rewardCoins)}</Text>
        </View>
        {state === 'claimable' && (
          <Pressable
            accessibilityLabel={`Claim ${title}`}
            accessibilityState={{ disabled: isBusy, busy: isBusy }}
            disabled={isBusy}
            hitSlop={6}
            onPress={onClaim}
            disabledOpacity={0.6}
            style={styles.claim}
          >
            {isBusy ? (
              <ActivityIndicator size="small" color={hues.brown[700]} />
            ) : (
              <Text numberOfLines={1} style={styles.claimText}>
                {t('claim')}
              </Text>
            )}
          </Pressable>
        )}
        {state === 'inProgress' && <Text style={styles.muted}>{t('inProgress')}</Text>}
        {state === 'claimed' && (
          <View style={styles.line}>
            <Icon name="checkmark-circle" size={13} color="#4EFA8B" />
            <Text numberOfLines={1} style={styles.green}>
              {t('claimed')}
            </Text>
          </View>
        )}
      </View>
    </View>
  );
}

/**
 * claimable and claimed are applied after card and override it: the first replaces its border
 * colour and gradient, the second only fades the whole row. The end column is at least 78 wide,
 * just over the button's minimum of 76, so the text beside it keeps about the same width whether a
 * button or a short status is shown.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 11,
    padding: 12,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(168, 85, 247, 0.28)',
    ...gradient(diagonal(['rgba(70, 34, 130, 0.55)', 'rgba(32, 12, 68, 0.75)'])),
  },
  claimable: {
    borderColor: 'rgba(255, 215, 0, 0.65)',
    ...gradient(diagonal(['rgba(96, 66, 12, 0.75)', 'rgba(44, 26, 6, 0.85)'])),
    boxShadow: '0px 0px 16px rgba(255, 200, 77, 0.22)',
  },
  claimed: { opacity: 0.65 },
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 42,
    height: 42,
    borderRadius: 21,
    borderWidth: 1,
  },
  body: { flex: 1, gap: 2 },
  title: { color: hues.white, fontSize: 13.5, lineHeight: 19, fontWeight: '800' },
  hint: { color: hues.lilac[600], fontSize: 11, lineHeight: 16 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  bar: {
    flex: 1,
    height: 7,
    borderRadius: 4,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
  },
  fill: { height: 7, borderRadius: 4 },
  count: { color: '#ddd2f7', fontSize: 10.5, lineHeight: 15, fontWeight: '700' },
  end: { alignItems: 'center', gap: 7, minWidth: 78 },
  reward: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 11,
    backgroundColor: 'rgba(255, 200, 77, 0.14)',
  },
  coins: { color: colors.accent.gold, fontSize: 12, lineHeight: 17, fontWeight: '900' },
  claim: {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 76,
    minHeight: 34,
    paddingHorizontal: 12,
    borderRadius: 17,
    ...gradient(diagonal([hues.gold[100], hues.gold[700], hues.amber[500]])),
  },
  claimText: { color: hues.brown[700], fontSize: 13, lineHeight: 19, fontWeight: '900' },
  muted: { color: '#9a8cc0', fontSize: 11, lineHeight: 16, fontWeight: '700' },
  green: { color: '#4EFA8B', fontSize: 11, lineHeight: 16, fontWeight: '800' },
});
