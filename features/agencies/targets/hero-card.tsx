// The host's own month: what they have earned, what is missing for the next tier, and the remaining time.
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useServerTime } from '@/hooks/use-server-time';
import { formatCompact } from '@/lib/format-compact';
import type { HostTargetStatus, TargetProgress, TargetTier } from '@/shared/wire/agency';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon, type IconName } from '@/ui/icon';
import { gradient } from '@/ui/identity/gradient';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { GOLD, GREEN, GREY, RED } from './colors';
import { GlowBar } from './glow-bar';
import { Medal } from './medal';
import {
  countdownText,
  daysLeft,
  entryThreshold,
  isUrgent,
  paletteOf,
  progressPercent,
  remainingText,
  timeNeeded,
} from './standing';

/**
 * HeroCard passes scaled on to Outlook, while scale itself sizes only the medal and the bar.
 */
interface HeroCardProps {
  /**
   * Chips takes its dates and keys from here, and the card itself reads only topHostActive.
   */
  status: HostTargetStatus;
  /**
   * Figures and Outlook read this same object, so the amounts, the requirements and the projection
   * on the card belong to one state of the month.
   */
  progress: TargetProgress;
  /** All tiers, lowest first. */
  ladder: readonly TargetTier[];
  /** 1 on a phone of usual width. */
  scale: number;
  /** Scales a font size or line height. */
  scaled: (size: number) => number;
}

/**
 * Lays out the card around two tiers. The reached tier decides the medal, the requirements and
 * whether Outlook appears; the next tier decides the bar and the glow. Without a next tier, the
 * bar gives way to the trophy line and the loss note disappears. Without a reached tier, the medal
 * is dimmed and shows a dash, and Outlook is left out.
 */
export function HeroCard({ status, progress, ladder, scale, scaled }: HeroCardProps) {
  const { t } = useTranslation('agencies');
  // timeMet gets no default because a missing value has a meaning of its own: true shows as
  // passed, false as failed, and anything else as pending. Defaulting it to false would tell hosts
  // they had failed before that is decided.
  const { currentTier, nextTier, giftValueSc = 0, timeMet } = progress;
  // With no reached tier this gives the lowest palette, which the medal then shows dimmed.
  // Otherwise the position on the ladder counts: the fourth of 12 tiers has index 3, and 3 / 12 *
  // 6 = 1.5 is floored to 1, the silver pair.
  const palette = paletteOf(ladder, currentTier);
  // Also falls back to the lowest palette when there is no next tier, which is why the glow checks
  // nextTier first and uses the reached tier's colour at the top of the ladder.
  const nextPalette = paletteOf(ladder, nextTier);
  // Takes the first element, so it relies on the ladder being sorted lowest first. An empty ladder
  // gives 4,000,000.
  const entry = entryThreshold(ladder);
  // Both conditions are needed. A reached tier rules this out whatever the gift value is, and a
  // host with no tier whose gift value is already at or above the entry sees the "no tier" text
  // instead. With an entry of 4,000,000, a value of 3,999,999 still counts as below and 4,000,000
  // does not.
  const isBelowEntry = !currentTier && giftValueSc < entry;
  const line = isBelowEntry
    ? `Reach ${formatCompact(entry)} SC to start earning`
    : t('ts_currentTier', { tier: currentTier ? `T${currentTier.tier}` : t('ts_noTier') });
  // Already formatted text, used both above the bar and in the hint under it, so the two cannot
  // disagree. It is rounded up: 22,150,001 missing coins become 22,200,000 before formatting.
  // Without a next tier it stands for 0, and neither place is rendered.
  const remaining = remainingText(progress);
  return (
    <View style={[styles.card, glowOf(nextTier ? nextPalette[0] : palette[0])]}>
      <Chips status={status} />
      <View style={styles.row}>
        <Medal
          label={currentTier ? `T${currentTier.tier}` : '—'}
          palette={palette}
          size={Math.round(64 * scale)}
          dim={!currentTier}
        />
        <View style={styles.grow}>
          <Text style={styles.kicker}>{t('ts_myTarget')}</Text>
          <View style={styles.figure}>
            <Text
              numberOfLines={1}
              adjustsFontSizeToFit
              style={[styles.big, { fontSize: scaled(30), lineHeight: scaled(40) }]}
            >
              {formatCompact(giftValueSc)}
              <Text style={[styles.unit, { fontSize: scaled(14) }]}>{' SC'}</Text>
            </Text>
          </View>
          <Text style={[styles.line, { fontSize: scaled(12), lineHeight: scaled(17) }]}>{line}</Text>
        </View>
      </View>
      {nextTier ? (
        <View style={styles.way}>
          <View style={styles.ends}>
            <Text style={styles.end}>{`T${currentTier?.tier ?? 0}`}</Text>
            <Text numberOfLines={1} style={[styles.missing, { color: nextPalette[0] }]}>
              {`${remaining} SC to T${nextTier.tier}`}
            </Text>
            <Text style={styles.end}>{`T${nextTier.tier}`}</Text>
          </View>
          <GlowBar
            label={`T${nextTier.tier}`}
            pct={progressPercent(progress)}
            colors={nextPalette}
            height={Math.round(12 * Math.min(scale, 1.15))}
          />
          <Text style={styles.hint}>{t('ts_remaining', { sc: remaining, tier: nextTier.tier })}</Text>
        </View>
      ) : (
        <View style={styles.top}>
          <Icon name="trophy" size={22} color={GOLD} />
          <Text style={styles.topText}>{t('ts_maxTier')}</Text>
        </View>
      )}
      <Figures progress={progress} />
      <View style={styles.tiles}>
        <Requirement
          label={t('ts_sdTarget')}
          state={progress.sdTargetMet || currentTier ? 'passed' : 'incomplete'}
        />
        <Requirement
          label={t('ts_timeReq')}
          state={timeMet === true ? 'passed' : timeMet === false ? 'failed' : 'pending'}
        />
      </View>
      {currentTier && <Outlook tier={currentTier} progress={progress} scaled={scaled} />}
      <View style={styles.topHost}>
        <Icon
          name={status.topHostActive ? 'ribbon' : 'ribbon-outline'}
          size={18}
          color={status.topHostActive ? GOLD : GREY}
        />
        <Text style={[styles.topHostText, { color: status.topHostActive ? GOLD : GREY }]}>
          {t(status.topHostActive ? 'ts_topHostActive' : 'ts_topHostLocked')}
        </Text>
      </View>
      {nextTier && <Text style={styles.finePrint}>{t('ts_lossNote')}</Text>}
    </View>
  );
}

/**
 * Returns one style object, so the caller can place it after styles.card. The digits 44 and 66 are
 * appended as alpha, about 27% and 40%, which works only if color is a six-digit hex string; the
 * palette entries are. A named or rgb() colour would give an invalid value.
 */
const glowOf = (color: string) => ({
  ...gradient(
    `radial-gradient(circle at 12% 16%, ${color}44, transparent 52%)`,
    'linear-gradient(160deg, #3a1670, #1b0a3a 60%, #12062a)',
  ),
  borderColor: `${color}66`,
});

/** A component of its own, because it renders every second. */
function Chips({ status }: { status: HostTargetStatus }) {
  const { t } = useTranslation('agencies');
  // Has to be in epoch milliseconds, because daysLeft and countdownText subtract it from the
  // result of Date.parse.
  const now = useServerTime();
  // Rounded up and never below 0: 49 hours before the end gives 3, and a moment after the end
  // gives 0. Null means that the month's end is missing or cannot be parsed.
  const days = daysLeft(status.monthEndIso, now);
  // Because days are rounded up, red begins at exactly 72 hours; one millisecond more counts as 4
  // days and stays gold. An unknown end is not urgent, so it is gold as well.
  const color = isUrgent(days) ? RED : GOLD;
  // countdownText returns an empty string only when the end it picked cannot be parsed, and only
  // then is the day count used. If that is null too, the text stays empty and the chip is left
  // out. After the end the countdown reads "0h 0m 0s", which is not empty, so the chip stays.
  const left = countdownText(status, now) || (days === null ? '' : t('ts_daysLeft', { count: days }));
  // The cycle's key wins over the month's. If neither has a value, the calendar chip is not
  // rendered.
  const cycle = status.cycleKey ?? status.monthKey;
  return (
    <View style={styles.chips}>
      {cycle ? <Chip icon="calendar-outline" text={cycle} color={GOLD} /> : null}
      {left ? <Chip icon="hourglass-outline" text={left} color={color} /> : null}
    </View>
  );
}

/**
 * The border and the background are the text colour at about 40% and 10% opacity, so color must be
 * six-digit hex here as well.
 */
const Chip = ({ icon, text, color }: { icon: IconName; text: string; color: string }) => (
  <View style={[styles.chip, { borderColor: `${color}66`, backgroundColor: `${color}1a` }]}>
    <Icon name={icon} size={14} color={color} />
    <Text style={[styles.chipText, { color }]}>{text}</Text>
  </View>
);

/**
 * Compares the time worked with the minimums of the tier already reached, not of the next one. A
 * host without a tier therefore sees plain numbers, with no minimum beside them and no red.
 */
function Figures({ progress }: { progress: TargetProgress }) {
  const { t } = useTranslation('agencies');
  // Days and hours count as 0 when absent. baseSdPaid has no default and also stands in for
  // cycleEarningsSd when that is null or undefined, whereas missing earnings for today show as 0.
  const {
    currentTier,
    validDays = 0,
    totalHours = 0,
    baseSdPaid,
    todayEarningsSd,
    cycleEarningsSd,
  } = progress;
  // Checked against null below, not for truthiness, so a minimum of 0 still shows as "/ 0" and
  // counts as met. With a minimum of 8, 5 valid days show "/ 8" in red, and 8 days are enough.
  const days = currentTier?.minValidDays;
  const hours = currentTier?.minTotalHours;
  return (
    <>
      <View style={styles.tiles}>
        <StatTile
          icon="calendar-outline"
          label={t('ts_validDays')}
          value={String(validDays)}
          sub={days == null ? undefined : `/ ${days}`}
          ok={days == null ? undefined : validDays >= days}
        />
        <StatTile
          icon="time-outline"
          label={t('ts_hours')}
          value={String(totalHours)}
          sub={hours == null ? undefined : `/ ${hours}`}
          ok={hours == null ? undefined : totalHours >= hours}
        />
        <StatTile icon="cash-outline" label={t('ts_basePaid')} value={formatCompact(baseSdPaid)} sub="SD" />
      </View>
      <View style={styles.earnings}>
        <Earned label={t('ts_todayEarnings')} amount={todayEarningsSd ?? 0} color={GREEN} />
        <View style={styles.divider} />
        <Earned label={t('ts_cycleEarnings')} amount={cycleEarningsSd ?? baseSdPaid} color={GOLD} />
      </View>
    </>
  );
}

interface StatTileProps {
  icon: IconName;
  label: string;
  /**
   * Formatted by the caller, since some tiles show plain counts and another a compact amount.
   */
  value: string;
  /**
   * Stands beside the value, such as "/ 8" or "SD". Left out when undefined.
   */
  sub?: string;
  /** False while a requirement is not met. */
  ok?: boolean;
}

/**
 * Compares ok with false strictly, because undefined means that nothing is required and must not
 * turn red. A failed requirement colours the icon and the sub text, while the value itself stays
 * white.
 */
const StatTile = ({ icon, label, value, sub, ok }: StatTileProps) => (
  <View style={styles.tile}>
    <View style={styles.tileHead}>
      <Icon name={icon} size={13} color={ok === false ? RED : GOLD} />
      <Text numberOfLines={1} style={styles.tileLabel}>
        {label}
      </Text>
    </View>
    <View style={styles.tileValues}>
      <Text numberOfLines={1} adjustsFontSizeToFit style={styles.tileValue}>
        {value}
      </Text>
      {sub ? <Text style={[styles.tileSub, ok === false && styles.red]}>{sub}</Text> : null}
    </View>
  </View>
);

/**
 * Takes the raw number, because the icon needs the amount itself and the text its compact form.
 */
const Earned = ({ label, amount, color }: { label: string; amount: number; color: string }) => (
  <View style={styles.earned}>
    <Text numberOfLines={1} style={styles.tileLabel}>
      {label}
    </Text>
    <View style={styles.amount}>
      <CurrencyIcon type="superDiamond" amount={amount} size={22} />
      <Text numberOfLines={1} adjustsFontSizeToFit style={[styles.earnedValue, { color }]}>
        {`${formatCompact(amount)} SD`}
      </Text>
    </View>
  </View>
);

/**
 * The text entries are translation keys, resolved by Requirement. As const keeps the literal
 * types, so a misspelt state fails to compile. Incomplete and failed are both red but differ in
 * icon and wording: the first is used for the SD target, the second for time.
 */
const STATES = {
  passed: { icon: 'checkmark-circle', color: GREEN, text: 'ts_passed' },
  incomplete: { icon: 'close-circle', color: RED, text: 'ts_incomplete' },
  failed: { icon: 'alert-circle', color: RED, text: 'ts_failed' },
  pending: { icon: 'time-outline', color: GREY, text: 'ts_pending' },
} as const;

function Requirement({ label, state }: { label: string; state: keyof typeof STATES }) {
  const { t } = useTranslation('agencies');
  // The state prop is typed by the keys of STATES, so a lookup needs no fallback. A new state
  // needs only a new entry there.
  const { icon, color, text } = STATES[state];
  return (
    <View style={[styles.requirement, { borderColor: `${color}55`, backgroundColor: `${color}14` }]}>
      <Icon name={icon} size={20} color={color} />
      <View style={styles.grow}>
        <Text numberOfLines={1} style={styles.tileLabel}>
          {label}
        </Text>
        <Text numberOfLines={1} style={[styles.state, { color }]}>
          {t(text)}
        </Text>
      </View>
    </View>
  );
}

/** What the host will gain or lose at the end of the month. */
function Outlook({
  tier,
  progress,
  scaled,
}: {
  /**
   * The tier already reached; HeroCard renders this panel only when there is one.
   */
  tier: TargetTier;
  progress: TargetProgress;
  scaled: HeroCardProps['scaled'];
}) {
  const { t } = useTranslation('agencies');
  // Only an explicit false counts as lost. While timeMet is undecided, the panel stays green and
  // shows the projected bonus.
  const isLost = progress.timeMet === false;
  const color = isLost ? RED : GREEN;
  // Null when the tier has no time minimum, which drops the second line even if isLost is true. If
  // only one minimum is set, the other reads 0: 8 days and no hours give "8d · 0h".
  const needed = timeNeeded(tier);
  return (
    <View style={[styles.outlook, { borderColor: `${color}66`, backgroundColor: `${color}1f` }]}>
      <Icon name={isLost ? 'warning' : 'flash'} size={20} color={color} />
      <View style={styles.grow}>
        <Text style={[styles.outlookText, { color, fontSize: scaled(13), lineHeight: scaled(19) }]}>
          {isLost
            ? t('ts_timeNotMet')
            : t('ts_projected', { sd: formatCompact(progress.projectedHostBonusSd) })}
        </Text>
        {isLost && needed && <Text style={styles.finePrint}>{t('ts_needs', { req: needed })}</Text>}
      </View>
    </View>
  );
}

/**
 * Styles without a fontSize, such as big, unit, line and outlookText, get it from scaled at the
 * point of use. The minWidth of 0 in grow lets long text shrink inside a row, and tabular-nums
 * keeps the countdown from shifting as its digits change.
 */
const styles = StyleSheet.create({
  card: {
    gap: 14,
    padding: 16,
    borderRadius: 24,
    borderWidth: 1,
    boxShadow: '0px 10px 24px rgba(0, 0, 0, 0.4)',
  },
  grow: { flex: 1, minWidth: 0 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 8 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 99,
    borderWidth: 1,
  },
  chipText: { fontSize: 12.5, lineHeight: 18, fontWeight: '800', fontVariant: ['tabular-nums'] },
  kicker: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: '#c9b6f2' },
  figure: { flexDirection: 'row' },
  big: { flexShrink: 1, color: hues.white, fontFamily: fonts.displayExtraBold },
  unit: { color: GOLD, fontFamily: fonts.displayBold },
  line: { color: hues.lilac[200], fontWeight: '600' },
  way: { gap: 7 },
  ends: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  end: { color: hues.lilac[500], fontSize: 12, lineHeight: 17, fontWeight: '800' },
  missing: { flexShrink: 1, fontSize: 13.5, lineHeight: 19, fontWeight: '900' },
  hint: { color: hues.lilac[500], fontSize: 12, lineHeight: 17, textAlign: 'center' },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 10 },
  topText: { flexShrink: 1, color: GOLD, fontSize: 15, lineHeight: 21, fontWeight: '800' },
  tiles: { flexDirection: 'row', gap: 8 },
  tile: { flex: 1, gap: 2, padding: 10, borderRadius: 14, backgroundColor: 'rgba(255, 255, 255, 0.07)' },
  tileHead: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  tileLabel: { flexShrink: 1, color: hues.lilac[500], fontSize: 11, lineHeight: 16, fontWeight: '600' },
  tileValues: { flexDirection: 'row', alignItems: 'baseline', gap: 4 },
  tileValue: {
    flexShrink: 1,
    color: hues.white,
    fontFamily: fonts.displayBold,
    fontSize: 20,
    lineHeight: 27,
  },
  tileSub: { color: GREY, fontSize: 11.5, lineHeight: 16, fontWeight: '700' },
  red: { color: RED },
  earnings: { flexDirection: 'row', padding: 12, borderRadius: 16, backgroundColor: 'rgba(0, 0, 0, 0.28)' },
  earned: { flex: 1, minWidth: 0, gap: 3 },
  amount: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  earnedValue: { flexShrink: 1, fontFamily: fonts.displayBold, fontSize: 18, lineHeight: 25 },
  divider: { width: 1, marginHorizontal: 12, backgroundColor: 'rgba(255, 255, 255, 0.12)' },
  requirement: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 10,
    borderRadius: 14,
    borderWidth: 1,
  },
  state: { fontSize: 13, lineHeight: 18, fontWeight: '900' },
  outlook: { flexDirection: 'row', gap: 10, padding: 12, borderRadius: 14, borderWidth: 1 },
  outlookText: { fontWeight: '800' },
  topHost: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  topHostText: { flex: 1, fontSize: 12.5, lineHeight: 18, fontWeight: '600' },
  finePrint: { color: '#a797cf', fontSize: 11.5, lineHeight: 16 },
});
