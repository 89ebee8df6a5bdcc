// Packages for paying out super diamonds, and contacts for other currencies.

import { useQuery } from '@tanstack/react-query';
import { LinearGradient } from 'expo-linear-gradient';
import { router } from 'expo-router';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { env } from '@/config/env';
import { supportContactsQuery } from '@/features/support/api';
import { useCached } from '@/hooks/use-cached';
import { formatNumber } from '@/lib/formatters';
import { openWebPage } from '@/lib/platform/web-page';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { BootstrapRecord } from '@/shared/wire/account';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { cashoutPackages, fmtSd } from './rules';

/**
 * The parent owns the balance and the payout itself; this component only shows offers and reports
 * which one was pressed.
 */
interface CashoutPackagesProps {
  /**
   * Leave it out while the balance is unknown: the offers then stay open. A balance of 0 is a
   * known one and locks every offer that has a positive price.
   */
  balance?: number;
  /**
   * Disables all the cards at once, so no second payout can be started from here while one is
   * running.
   */
  busy: boolean;
  /**
   * Receives the price and the payout of the pressed card exactly as listed in the offer, with no
   * rounding or formatting.
   */
  onRedeem: (sd: number, inr: number) => void;
  /** Called before opening a contact's profile. */
  onNavigate?: () => void;
}

/**
 * Each package becomes a card keyed by its price, so two packages must not share the same `sd`.
 * While `busy` is set, every affordable card shows a spinner, not just the pressed one, and the
 * others keep their lock.
 */
export function CashoutPackages({ balance, busy, onRedeem, onNavigate }: CashoutPackagesProps) {
  // Optional all the way down: without a cached record, or with an empty package list,
  // `cashoutPackages` falls back to its built-in offers, so the grid is not left blank.
  const config = useCached<BootstrapRecord>(APP_QUERY_KEYS.bootstrap)?.cashoutConfig;
  const { data: support } = useQuery(supportContactsQuery);
  // `||` rather than `??`, so an empty address from the server also gives way to the configured
  // one. The same value is used for the visible link and its mailto target.
  const email = support?.email || env.supportEmail;
  // Only an explicit `false` removes a contact; one without the flag stays in. Until the contacts
  // arrive the list is empty and the row of chips is left out.
  const admins = support?.contacts.filter(({ isAdmin }) => isAdmin !== false) ?? [];
  // The callback runs before the push, so the parent can react, for example by closing what covers
  // the screen, before the profile opens.
  const visit = (id: string) => {
    onNavigate?.();
    // The router puts `id` into the `[id]` segment of the path.
    router.push({ pathname: '/user/[id]', params: { id } });
  };
  return (
    <View style={styles.all}>
      <View style={styles.grid}>
        {cashoutPackages(config?.packages).map((offer) => {
          // With no balance the price is compared with itself, which is always enough. With a
          // balance of 60,000,000, the built-in offers of 10 and 50 million are open, while those
          // of 100 and 250 million are locked.
          const isAffordable = (balance ?? offer.sd) >= offer.sd;
          return (
            <Pressable
              key={offer.sd}
              accessibilityLabel={`Redeem ${formatNumber(offer.sd)} Super Diamonds for ₹${offer.inr}`}
              disabled={!isAffordable || busy}
              onPress={() => onRedeem(offer.sd, offer.inr)}
              disabledOpacity={0.6}
              style={styles.cell}
            >
              <LinearGradient colors={offer.colors} end={{ x: 1, y: 1 }} style={styles.card}>
                <Text numberOfLines={1} style={styles.label}>
                  {offer.label}
                </Text>
                <Text numberOfLines={1} adjustsFontSizeToFit style={styles.rupees}>
                  {`₹${offer.inr.toLocaleString('en-IN')}`}
                </Text>
                <View style={styles.price}>
                  <CurrencyIcon type="superDiamonds" amount={offer.sd} size={16} />
                  <Text style={styles.sd}>{`${fmtSd(offer.sd)} SD`}</Text>
                </View>
                <View style={[styles.pill, !isAffordable && styles.darkPill]}>
                  {busy && isAffordable ? (
                    <ActivityIndicator size="small" color={colors.onGold} />
                  ) : (
                    <Text style={[styles.pillText, !isAffordable && styles.pale]}>
                      {isAffordable ? 'Redeem' : '🔒 Locked'}
                    </Text>
                  )}
                </View>
              </LinearGradient>
            </Pressable>
          );
        })}
      </View>
      <View style={styles.help}>
        <Text style={styles.helpText}>
          {'🌍 Want another currency? Contact admin or email\n'}
          <Text accessibilityRole="link" style={styles.email} onPress={() => openWebPage(`mailto:${email}`)}>
            {email}
          </Text>
        </Text>
        {admins.length > 0 && (
          <View style={styles.chips}>
            {admins.map(({ userId, displayName }) => (
              <Pressable
                key={userId}
                accessibilityLabel={`Open ${displayName}'s profile`}
                onPress={() => visit(userId)}
                style={styles.chip}
              >
                <Text numberOfLines={1} style={styles.chipText}>
                  {displayName}
                </Text>
                <Icon name="chevron-forward" size={13} color={hues.lilac[200]} />
              </Pressable>
            ))}
          </View>
        )}
      </View>
    </View>
  );
}

/**
 * Two cells of 48.5% fill a row and `space-between` turns the remaining 3% into the gutter, so a
 * wider cell could push the cards into one column. `darkPill` and `pale` override the gold look
 * only because they come later in their style arrays. In a chip, the name shrinks within the 160
 * limit, so a long one is cut before the arrow.
 */
const styles = StyleSheet.create({
  all: { gap: 12 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 10 },
  cell: { width: '48.5%' },
  card: { gap: 4, padding: 13, borderRadius: 18, borderWidth: 1, borderColor: 'rgba(255, 255, 255, 0.18)' },
  label: {
    fontSize: 11,
    lineHeight: 16,
    fontWeight: '800',
    letterSpacing: 0.8,
    textTransform: 'uppercase',
    color: 'rgba(255, 255, 255, 0.85)',
  },
  rupees: { fontSize: 23, lineHeight: 31, fontWeight: '800', color: colors.text.bright },
  price: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  sd: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: colors.text.bright },
  pill: {
    minHeight: 30,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 5,
    borderRadius: 15,
    backgroundColor: colors.accent.gold,
  },
  darkPill: { backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  pillText: { fontSize: 13, fontWeight: '800', color: colors.onGold },
  pale: { color: '#e6e1f7' },
  help: { gap: 10, padding: 12, borderRadius: 14, backgroundColor: colors.surface.faint },
  helpText: { fontSize: 12, lineHeight: 18, color: hues.lilac[200] },
  email: { color: '#93c5fd', textDecorationLine: 'underline' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    maxWidth: 160,
    paddingHorizontal: 11,
    paddingVertical: 6,
    borderRadius: 99,
    backgroundColor: 'rgba(168, 85, 247, 0.28)',
  },
  chipText: { flexShrink: 1, fontSize: 12, color: colors.text.bright },
});
