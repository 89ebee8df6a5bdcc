// For leaders: the agency's hosts, shown below the tiers.
import { useTranslation } from 'react-i18next';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { listOf } from '@/lib/api/json';
import { formatCompact } from '@/lib/format-compact';
import type { TargetSheet, TargetSheetHost, TargetTier } from '@/shared/wire/agency';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { HostFace } from '../parts/host-face';
import { ShareSheetButton } from '../roster/share-sheet-button';
import { GOLD, RED } from './colors';
import { GlowBar } from './glow-bar';
import { Medal } from './medal';
import { paletteOf, progressPercent } from './standing';

/**
 * The first four fields carry data, and the last three only fit the section to the screen.
 */
interface HostSectionProps {
  /**
   * Supplies the two totals as well as the hosts; the totals are shown as received, not summed
   * from the host list.
   */
  sheet: TargetSheet;
  /** All tiers, lowest first. */
  ladder: readonly TargetTier[];
  /**
   * Used only for the share button, like monthKey.
   */
  agencyName: string | null;
  monthKey?: string;
  /**
   * Width of one host card. Without it each card fills the row; with it, cards wrap, and the gap
   * of 10 between them has to fit too: two cards of 180 need 370.
   */
  cardWidth?: number;
  /**
   * Applied before styles.grow, so its flex and minWidth cannot override those that leave room for
   * the share button.
   */
  titleStyle: StyleProp<TextStyle>;
  /** Scales a font size or line height. */
  scaled: (size: number) => number;
}

/**
 * Shows the share button, the rules, the two totals and then one card per host, in the order of
 * the list. The same ladder goes to the share button and to every card.
 */
export function HostSection(props: HostSectionProps) {
  const { sheet, ladder, agencyName, monthKey, cardWidth, titleStyle, scaled } = props;
  const { t } = useTranslation('agencies');
  // Both the cards and the empty note depend on this result, so with no entries the section still
  // renders its totals and shows ts_noHosts below them.
  const hosts = listOf(sheet.hosts);
  return (
    <>
      <View style={styles.row}>
        <Text accessibilityRole="header" style={[titleStyle, styles.grow]}>
          {t('ts_sheetTitle')}
        </Text>
        <ShareSheetButton agencyName={agencyName} monthKey={monthKey} tiers={ladder} />
      </View>
      <View style={styles.card}>
        <Text style={styles.name}>{t('ts_howItWorks_title')}</Text>
        {(['ts_howItWorks_1', 'ts_howItWorks_2', 'ts_howItWorks_3'] as const).map((key) => (
          <Text key={key} style={styles.note}>
            {`• ${t(key)}`}
          </Text>
        ))}
      </View>
      <View style={styles.row}>
        {(
          [
            ['ts_ownerShare', sheet.projectedOwnerShareSd],
            ['ts_baseTotal', sheet.baseSdTotal],
          ] as const
        ).map(([key, amount]) => (
          <View key={key} style={[styles.card, styles.grow]}>
            <Text style={styles.note}>{t(key)}</Text>
            <Text
              numberOfLines={1}
              adjustsFontSizeToFit
              style={[styles.amount, { fontSize: scaled(20), lineHeight: scaled(28) }]}
            >
              {`${formatCompact(amount)} SD`}
            </Text>
          </View>
        ))}
      </View>
      <View style={styles.hosts}>
        {hosts.map((host) => (
          <HostCard key={host.userId} host={host} ladder={ladder} width={cardWidth} scaled={scaled} />
        ))}
        {hosts.length === 0 && <Text style={styles.note}>{t('ts_noHosts')}</Text>}
      </View>
    </>
  );
}

interface HostCardProps {
  /**
   * Its userId is the list key, so it must be unique within the sheet.
   */
  host: TargetSheetHost;
  /**
   * Must be the whole ladder, because colours depend on its length. Index 6 of 12 tiers gives 6 /
   * 12 * 6 = 3, blue; cut to 7 tiers, the same index would give 5, red.
   */
  ladder: readonly TargetTier[];
  width?: number;
  scaled: (size: number) => number;
}

/**
 * The medal stands for the tier reached and the bar for the way to the next. From a tier at
 * 4,000,000 to one at 10,000,000, a gift value of 7,000,000 fills half the bar. With no next tier
 * the bar is full and takes the medal's colours.
 */
function HostCard({ host, ladder, width, scaled }: HostCardProps) {
  const { t } = useTranslation('agencies');
  const { currentTier, nextTier, giftValueSc, validDays, totalHours } = host;
  // Uses || so that an empty display name also falls back to the username. The result is the bar's
  // screen reader label too.
  const name = host.displayName || host.username;
  // A host without a tier gets the lowest colours, dimmed on the medal.
  const palette = paletteOf(ladder, currentTier);
  return (
    <View style={[styles.card, { width: width ?? '100%' }]}>
      <View style={styles.row}>
        <HostFace name={name} avatarUrl={host.avatarUrl} />
        <View style={styles.grow}>
          <Text numberOfLines={1} style={[styles.name, { fontSize: scaled(14), lineHeight: scaled(20) }]}>
            {name}
          </Text>
          <Text numberOfLines={1} style={styles.note}>
            {`${formatCompact(giftValueSc)} SC · ${validDays}d · ${totalHours}h`}
          </Text>
        </View>
        <Medal
          label={currentTier ? `T${currentTier.tier}` : '—'}
          palette={palette}
          size={34}
          dim={!currentTier}
        />
      </View>
      <GlowBar
        label={name}
        pct={progressPercent(host)}
        colors={nextTier ? paletteOf(ladder, nextTier) : palette}
        height={6}
      />
      {host.timeMet === false && (
        <View style={styles.flag}>
          <Icon name="warning" size={14} color={RED} />
          <Text style={[styles.note, { color: RED }]}>{t('ts_timeFlagShort')}</Text>
        </View>
      )}
    </View>
  );
}

/**
 * Row and card serve both the section and the host cards, so a change to either affects both.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  grow: { flex: 1, minWidth: 0 },
  hosts: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  card: { gap: 6, padding: 12, borderRadius: 16, backgroundColor: 'rgba(255, 255, 255, 0.06)' },
  name: { color: hues.white, fontSize: 14, lineHeight: 20, fontWeight: '800' },
  note: { color: hues.lilac[500], fontSize: 12, lineHeight: 17 },
  amount: { color: GOLD, fontFamily: fonts.displayBold },
  flag: { flexDirection: 'row', alignItems: 'center', gap: 5 },
});
