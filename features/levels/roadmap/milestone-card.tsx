/*
 * Draws one milestone of a level track as a card: a header with the level and its claim state, and
 * under it a wrapping row of reward cells. The card keeps no state of its own. Whether the level
 * is reached, claimed or being claimed comes in as props, and the header passes a claim back with
 * the level number. A press on a reward goes out through the preview callback.
 */
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { listOf } from '@/lib/api/json';
import type { LevelTrack } from '@/shared/wire/progression';
import { Icon } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import type { MilestoneRow, RewardItem } from './milestone-row';
import { RewardItemCell } from './reward-item-cell';

interface MilestoneCardProps {
  row: MilestoneRow;
  track: LevelTrack;
  /**
   * Must be a six-digit hex colour, because the card appends two hex digits to it as opacity: `50`
   * is about 31% and `66` is 40%.
   */
  color: string;
  isReached: boolean;
  isClaimed: boolean;
  /**
   * Matters only once the level is reached and not yet claimed, since the other two flags are
   * tested first.
   */
  isClaiming: boolean;
  avatarUrl?: string | null;
  onClaim: (level: number) => void;
  onPreview: (item: RewardItem) => void;
}

/** A milestone with its rewards, and whether they can be claimed. */
export function MilestoneCard(props: MilestoneCardProps) {
  const { row, track, color, isReached, avatarUrl, onPreview } = props;
  return (
    <View style={[styles.card, isReached && [styles.reached, { borderColor: `${color}50` }]]}>
      <View style={styles.head}>
        <Text style={[styles.level, { color, borderColor: `${color}66` }]}>{`Lv.${row.level}`}</Text>
        <Status {...props} />
      </View>
      <View style={styles.cells}>
        {listOf(row.items).map((item) => (
          <RewardItemCell
            key={`${item.title} ${item.assetUrl}`}
            item={item}
            level={row.level}
            track={track}
            avatarUrl={avatarUrl}
            onPreview={onPreview}
          />
        ))}
      </View>
    </View>
  );
}

/**
 * The lock wins over the claimed mark: a level that isn't reached shows as locked whatever
 * `isClaimed` says. The button appears only for a reached, unclaimed level.
 */
function Status({ row: { level }, isReached, isClaimed, isClaiming, onClaim }: MilestoneCardProps) {
  const { t } = useTranslation('common');
  if (!isReached || isClaimed) {
    const [icon, color, text] = isReached
      ? (['checkmark-done', hues.green[400], t('claimed')] as const)
      : (['lock-closed', hues.slate[400], t('locked')] as const);
    return (
      <View style={[styles.tag, { backgroundColor: `${color}22` }]}>
        <Icon name={icon} size={14} color={color} />
        <Text style={[styles.tagText, { color }]}>{text}</Text>
      </View>
    );
  }
  // While a claim runs, the button is disabled, so a second press can't send the same level again.
  // The spinner replaces the visible text, but the accessibility label stays and names the level.
  return (
    <Pressable
      accessibilityLabel={`${t('claim')} Lv.${level}`}
      accessibilityState={{ busy: isClaiming, disabled: isClaiming }}
      disabled={isClaiming}
      hitSlop={8}
      onPress={() => onClaim(level)}
      style={styles.claim}
    >
      {isClaiming ? (
        <ActivityIndicator size="small" color="#451a03" />
      ) : (
        <>
          <Icon name="gift" size={15} color="#451a03" />
          <Text style={styles.claimText}>{t('claim')}</Text>
        </>
      )}
    </Pressable>
  );
}

/**
 * The header is at least as high as the claim button, 34. The tag that replaces it is only 27 high
 * (a line of 17 and twice 5 of padding), so without that minimum the card would shrink after a
 * claim.
 */
const styles = StyleSheet.create({
  card: {
    gap: 12,
    padding: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.08)',
    backgroundColor: 'rgba(255, 255, 255, 0.035)',
  },
  reached: { backgroundColor: 'rgba(255, 255, 255, 0.08)' },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 34 },
  level: {
    paddingHorizontal: 12,
    paddingVertical: 3,
    borderRadius: 14,
    borderWidth: 1,
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
    fontFamily: fonts.displayExtraBold,
    fontSize: 15,
    lineHeight: 21,
  },
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 10,
    paddingVertical: 5,
    borderRadius: 14,
  },
  tagText: { fontSize: 12, lineHeight: 17, fontWeight: '700' },
  claim: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    minWidth: 92,
    height: 34,
    paddingHorizontal: 14,
    borderRadius: 17,
    ...gradient(diagonal([hues.gold[100], hues.amber[400], hues.amber[500]])),
    boxShadow: '0px 2px 12px rgba(251, 191, 36, 0.45)',
  },
  claimText: { color: '#451a03', fontSize: 14, lineHeight: 20, fontWeight: '800' },
  cells: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
});
