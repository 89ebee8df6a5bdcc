// Everything around the lists: region, remaining bans, key figures and tabs.

import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';
import { listOf } from '@/lib/api/json';
import { formatKnown } from '@/lib/formatters';
import { DAILY_BANS } from '@/shared/staff-rights';
import type { RegionMeta } from '@/shared/wire/power-console';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { BackButton } from '@/ui/primitives/back-button';
import { ScrollableTabs } from '@/ui/primitives/tabs';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { statsQuery } from '../queries';
import { bansLeft, regionName, superCoinFlow } from '../region';

/**
 * Names the tab that is open. `TABS` below ties each name to its label and icon.
 */
export type ConsoleTab = 'citizens' | 'staff' | 'whales' | 'patrol' | 'escalations' | 'agencies';

interface HeaderProps {
  meta: RegionMeta;
  /**
   * The space to keep free at the top of the screen; the header adds 6 to it.
   */
  top: number;
  onBack: () => void;
}

export function Header({ meta, top, onBack }: HeaderProps) {
  // The number comes from the region's data and is worked out in one place, not here. The pill's
  // text, border and background all take their colour from it, and red is kept for exactly 0.
  const left = bansLeft(meta);
  const color = left === 0 ? hues.red[400] : hues.amber[400];
  // `trim` removes the leading space that remains when a region has no flag. Admins see a fixed
  // text where others see the bans left out of the daily number.
  return (
    <View style={[styles.header, { paddingTop: top + 6 }]}>
      <BackButton label="Back" onPress={onBack} />
      <View style={styles.words}>
        <View style={styles.line}>
          <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
            Supervisor Panel
          </Text>
          <Text numberOfLines={1} style={styles.region}>
            {`${meta.flagEmoji ?? ''} ${regionName(meta)}`.trim()}
          </Text>
        </View>
        <Text numberOfLines={2} style={styles.subtitle}>
          Regional Supervisor Hub (Power Console)
        </Text>
      </View>
      <View style={[styles.quota, { borderColor: `${color}88`, backgroundColor: `${color}1f` }]}>
        <Icon name="flash" size={13} color={color} />
        <Text style={[styles.quotaText, { color }]}>
          {meta.isAdmin ? 'Admin (Unlimited)' : `${left}/${DAILY_BANS} Bans`}
        </Text>
      </View>
    </View>
  );
}

interface CountriesProps {
  meta: RegionMeta;
  country?: string;
  onChoose: (code: string) => void;
}

/**
 * Holds no choice of its own: the chosen country comes in as `country`, and a tap only reports the
 * code to the parent.
 */
export function Countries({ meta, country, onChoose }: CountriesProps) {
  const { canSelectCountry } = meta;
  const allowedCountries = listOf(meta.allowedCountries);
  // Both are needed, the permission to switch and at least one country to switch to. Otherwise the
  // row is left out and takes no space.
  if (!canSelectCountry || allowedCountries.length === 0) return null;
  return (
    <ScrollableTabs
      look="gold"
      tabs={allowedCountries.map(({ code, name, flagEmoji }) => ({
        key: code,
        label: `${flagEmoji ?? ''} ${name}`.trim(),
      }))}
      activeKey={country ?? ''}
      onSelect={onChoose}
      style={styles.countries}
    />
  );
}

export function KeyFigures({ country }: { country?: string }) {
  // Only the data is used, so loading and failure look alike: the four boxes stay in place with
  // the sign for an unknown value, and the layout doesn't jump.
  const { data: stats } = useQuery(statsQuery(country));
  // Some servers leave out a 0.
  const count = (value = 0) => formatKnown(stats && value);
  // `count` tells "not loaded" from "left out". Without `stats` it passes undefined on, so the
  // figure is unknown. With `stats` but no `staffCount`, the default makes it 0. The flow is
  // computed from the whole answer, so it needs its own check.
  const figures = [
    ['Citizens', count(stats?.totalCitizens)],
    ['Today DAU', count(stats?.activeToday)],
    ['Staff', count(stats?.staffCount)],
    ['SC Flow', stats ? superCoinFlow(stats) : formatKnown(undefined)],
  ] as const;
  // Long values shrink in two steps. Up to 7 characters stay at size 16, and from 8 on the size is
  // 12.5. If that is still too wide, the text may scale down to 65%, which is 10.4 for size 16.
  // The gold colour is tied to the label 'SC Flow', so renaming it means changing both places.
  return (
    <View style={styles.figures}>
      {figures.map(([label, value]) => (
        <View key={label} style={styles.figure}>
          <Text
            numberOfLines={1}
            adjustsFontSizeToFit
            minimumFontScale={0.65}
            style={[styles.value, value.length > 7 && styles.long, label === 'SC Flow' && styles.gold]}
          >
            {value}
          </Text>
          <Text numberOfLines={1} style={styles.label}>
            {label}
          </Text>
        </View>
      ))}
    </View>
  );
}

/**
 * The order here is the order on the screen. Name and label can differ: 'escalations' is shown as
 * "Requests". The compiler doesn't demand an entry for each `ConsoleTab`, so a new name without a
 * row here would simply have no button.
 */
const TABS: [ConsoleTab, string, IconName][] = [
  ['citizens', 'Citizens', 'people'],
  ['staff', 'Staff', 'shield'],
  ['whales', 'Whales', 'diamond'],
  ['patrol', 'Patrol', 'mic'],
  ['escalations', 'Requests', 'mail'],
  ['agencies', 'Agencies', 'business'],
];

/**
 * The parent owns the open tab. A tap calls `onOpen`, and the highlight moves once the new `tab`
 * comes back.
 */
export const TabBar = ({ tab, onOpen }: { tab: ConsoleTab; onOpen: (tab: ConsoleTab) => void }) => (
  <View accessibilityRole="tablist" style={styles.tabs}>
    {TABS.map(([name, label, icon]) => {
      // Used for the look and for `accessibilityState`, so screen readers learn of the open tab
      // too.
      const isOpen = name === tab;
      return (
        <Pressable
          key={name}
          accessibilityRole="tab"
          accessibilityState={{ selected: isOpen }}
          onPress={() => onOpen(name)}
          style={[styles.tab, isOpen && styles.chosen]}
        >
          <Icon name={icon} size={15} color={isOpen ? colors.onGold : hues.lilac[700]} />
          <Text numberOfLines={1} style={[styles.tabText, isOpen && styles.chosenText]}>
            {label}
          </Text>
        </Pressable>
      );
    })}
  </View>
);

/**
 * A basis of 31% lets three tabs share a row on usual phone widths, as 93% and two gaps of 6 fit
 * but a fourth doesn't. The six tabs thus form two rows of three. `long`, `gold`, `chosen` and
 * `chosenText` hold only overrides and must come after their base style in the arrays.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 9, paddingHorizontal: 12, paddingBottom: 8 },
  words: { flex: 1 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  title: { flexShrink: 1, color: hues.white, fontSize: 15.5, lineHeight: 21, fontWeight: '800' },
  region: {
    flexShrink: 1,
    paddingHorizontal: 7,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
    color: hues.lilac[100],
    fontSize: 11,
    lineHeight: 19,
    fontWeight: '700',
  },
  subtitle: { color: colors.text.faint, fontSize: 11, lineHeight: 15 },
  quota: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: 8,
    borderRadius: 12,
    borderWidth: 1,
  },
  quotaText: { fontSize: 11, lineHeight: 22, fontWeight: '800' },
  countries: { marginHorizontal: 12, marginBottom: 8 },
  chosen: { backgroundColor: colors.accent.gold },
  chosenText: { color: colors.onGold },
  figures: { flexDirection: 'row', gap: 7, paddingHorizontal: 12 },
  figure: {
    flex: 1,
    alignItems: 'center',
    paddingVertical: 6,
    paddingHorizontal: 4,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.07)',
    backgroundColor: 'rgba(255, 255, 255, 0.045)',
  },
  value: { color: hues.white, fontSize: 16, lineHeight: 22, fontWeight: '800' },
  long: { fontSize: 12.5 },
  gold: { color: hues.gold[500] },
  label: { color: colors.text.faint, fontSize: 10.5, lineHeight: 14 },
  tabs: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, paddingHorizontal: 12, paddingTop: 8 },
  tab: {
    flexGrow: 1,
    flexBasis: '31%',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    minHeight: 36,
    borderRadius: 11,
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  tabText: { color: hues.lilac[400], fontSize: 12.5, lineHeight: 17, fontWeight: '700' },
});
