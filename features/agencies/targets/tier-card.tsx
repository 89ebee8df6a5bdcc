/*
 * Draws one tier as a row: a medal, then the amount with its mark and the time needed, then the
 * host's reward. The card works out no standing itself; the caller decides the mark, the dimming
 * and the percentage, and these choose the badge, the medal's look and the bar. The palette ties
 * the parts together, colouring the medal, the bar and the highlight of the current tier. Only the
 * medal and the two large figures follow the panel's width, while the small text keeps its size.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatCompact } from '@/lib/format-compact';
import type { TargetTier } from '@/shared/wire/agency';
import { Icon } from '@/ui/icon';
import { across, gradient } from '@/ui/identity/gradient';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { GOLD, GREEN } from './colors';
import { GlowBar } from './glow-bar';
import { Medal } from './medal';
import { type Palette, timeNeeded } from './standing';

/**
 * A tier has one mark at most. Null draws no badge, which is not the same as dimmed: that is
 * passed separately.
 */
export type TierMark = 'current' | 'achieved' | 'next' | null;

interface TierCardProps {
  tier: TargetTier;
  palette: Palette;
  mark: TierMark;
  /** Shows the tier darker, because it is out of reach for now. */
  isDim: boolean;
  /** Progress towards this tier, in percent. Only set for the next tier. */
  pct?: number;
  /** 1 on a phone of usual width. */
  scale: number;
  /** Scales a font size or line height. */
  scaled: (size: number) => number;
  /**
   * Left out when the cards stand in one column; the card then takes the full width.
   */
  width?: number;
}

/** One tier, with its requirements and its reward. */
export function TierCard({ tier, palette, mark, isDim, pct, scale, scaled, width }: TierCardProps) {
  const { t } = useTranslation('agencies');
  // Must be a six-digit hex colour, because two alpha digits are appended to it below: 55 makes
  // the glow about a third opaque, 33 makes the gradient start at a fifth.
  const [light] = palette;
  // The medal stops growing at 1.15, so a scale of 1.3 gives 53 instead of 60 and leaves room for
  // the text. The bar is tested against undefined, not for truth, so that a progress of 0 still
  // shows an empty bar.
  return (
    <View
      style={[
        styles.card,
        { width: width ?? '100%' },
        mark === 'current' && {
          borderColor: light,
          boxShadow: `0px 0px 14px ${light}55`,
          ...gradient(across([`${light}33`, 'transparent'])),
        },
      ]}
    >
      <Medal
        label={`T${tier.tier}`}
        palette={palette}
        size={Math.round(46 * Math.min(scale, 1.15))}
        dim={isDim}
      />
      <View style={styles.middle}>
        <View style={styles.row}>
          <Text
            numberOfLines={1}
            adjustsFontSizeToFit
            style={[styles.amount, { fontSize: scaled(16), lineHeight: scaled(22) }]}
          >
            {`${formatCompact(tier.scAmount)} SC`}
          </Text>
          {mark === 'current' && (
            <Text style={[styles.pill, { color: hues.brown[900], backgroundColor: light }]}>
              {t('ts_statusCurrent')}
            </Text>
          )}
          {mark === 'achieved' && <Icon name="checkmark-circle" size={18} color={GREEN} />}
          {mark === 'next' && <Text style={[styles.pill, styles.next]}>{t('ts_statusNext')}</Text>}
        </View>
        <View style={styles.row}>
          <Icon name="time-outline" size={13} color={hues.lilac[500]} />
          <Text style={styles.time}>{timeNeeded(tier) ?? t('ts_noReq')}</Text>
        </View>
        {pct !== undefined && <GlowBar label={`T${tier.tier}`} pct={pct} colors={palette} height={5} />}
      </View>
      <View style={styles.reward}>
        <Text style={styles.time}>{t('ts_colHost')}</Text>
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit
          style={[styles.pay, { fontSize: scaled(17), lineHeight: scaled(23) }]}
        >
          {formatCompact(tier.hostBonusSd)}
          <Text style={styles.unit}>{' SD'}</Text>
        </Text>
      </View>
    </View>
  );
}

/**
 * The outlined pill has a line height of 15 plus two borders of 1, which matches the 17 of the
 * filled pill. The zero minWidth lets the middle shrink below its text, and the reward's limit of
 * 38% keeps a long figure from crowding it.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 10,
    paddingHorizontal: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.09)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  middle: { flex: 1, minWidth: 0, gap: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  amount: { flexShrink: 1, color: hues.white, fontFamily: fonts.displayBold },
  pill: {
    paddingHorizontal: 7,
    borderRadius: 99,
    overflow: 'hidden',
    fontSize: 10,
    lineHeight: 17,
    fontWeight: '900',
  },
  next: { borderWidth: 1, borderColor: GOLD, color: GOLD, lineHeight: 15 },
  time: { color: hues.lilac[500], fontSize: 11.5, lineHeight: 16, fontWeight: '600' },
  reward: { alignItems: 'flex-end', maxWidth: '38%' },
  pay: { color: GREEN, fontFamily: fonts.displayExtraBold },
  unit: { fontSize: 11, color: '#a7e8c0', fontFamily: fonts.displayBold },
});
