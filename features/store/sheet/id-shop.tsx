// Lets the user search for a short custom ID, preview and rent it.
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, ScrollView, StyleSheet, TextInput, View } from 'react-native';
import { useOwnRecord } from '@/features/users/use-own-record';
import { getResolvedPerks, getVipStatus } from '@/features/vip/api';
import { digitsOnly } from '@/lib/digits';
import { formatDay } from '@/lib/formatters';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { shortId } from '@/lib/short-id';
import type { UserIdentity } from '@/shared/wire/identity';
import type { CustomIdCheckResult } from '@/shared/wire/store';
import { CustomIdBadge } from '@/ui/identity/identity-chips';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { checkCustomId } from '../api';
import type { StoreNotice } from '../parts/notice';
import { STORE_KEYS } from '../refresh';
import { useIdChange } from '../use-id-change';
import { basePriceOf, discounted, rankLabel } from './id-prices';
import { ActionButton } from './item-bar';
import { CurrencyPicker, DaysPicker, type Terms } from './terms';
import { useIdPurchase } from './use-id-purchase';

/**
 * Returning to digits that were checked less than 5 seconds ago shows the cached answer without a
 * new request. An older cached answer is shown too, but fetched again.
 */
const FRESH_MS = 5_000;
/**
 * Shorter input starts no check and shows neither the status pill, the badge nor the prices.
 */
const MIN_DIGITS = 3;

interface IdShopProps {
  /** The typed ID. */
  digits: string;
  onChangeDigits: (digits: string) => void;
  terms: Terms;
  onChangeTerms: (terms: Terms) => void;
  showNotice: (notice: StoreNotice) => void;
}

/**
 * The digits and the terms belong to the parent; this component only reports changes to them. New
 * digits lead to a new check once there are enough of them, and the answer decides whether the
 * price card appears and whether its buttons can be pressed. Discount and free claim come from two
 * further queries, which don't depend on the digits, so a rank that loads late changes the price
 * already on show.
 */
export function IdShop({ digits, onChangeDigits, terms, onChangeTerms, showNotice }: IdShopProps) {
  const isLongEnough = digits.length >= MIN_DIGITS;
  // The key is built from the digits, so an answer for earlier input isn't taken for the current
  // one. Nothing delays the check while the user types: entering 8888 asks for 888 first and then
  // for 8888.
  const check = useQuery({
    queryKey: STORE_KEYS.idCheck(digits),
    queryFn: () => checkCustomId(digits),
    enabled: isLongEnough,
    staleTime: FRESH_MS,
  });
  const { data: status } = useQuery({ queryKey: APP_QUERY_KEYS.user.vipStatus, queryFn: getVipStatus });
  const { data: perks } = useQuery({ queryKey: APP_QUERY_KEYS.user.vipPerks, queryFn: getResolvedPerks });
  const { user } = useOwnRecord();
  // Gives the hook a way to empty the field. That hides the price card as well, because no digits
  // are then left to check.
  const { purchase, claim } = useIdPurchase(showNotice, () => onChangeDigits(''));
  // Neither the purchase nor the claim is run directly by its button: both are handed to this
  // function as a callback, together with the digits they are for.
  const confirmIdChange = useIdChange();

  // If the input is too short or no answer has come, the empty object leaves available false and
  // pricing undefined, which keeps the price card away.
  const { available = false, pricing } = (isLongEnough && check.data) || {};
  const rank = rankLabel(status);
  // The discount needs an active rank as well as the perk: with 15 in the perks but no rank,
  // percent is 0 and the full price stands.
  const percent = rank ? (perks?.customIdDiscountPercent ?? 0) : 0;
  const base = basePriceOf(pricing, terms.days);
  const freeFrom = perks?.customIdFreeChars;
  // This text is built even without a rank, when it would say "you are null". Its uses are
  // therefore guarded by percent > 0, which implies a rank.
  const discountReason = `${percent}% off because you are ${rank}`;
  // The perk gives a minimum length: with freeFrom at 5, the ID 12345 can be claimed and 1234
  // can't. A missing or zero value makes nothing free. The claim button is shown in addition to
  // the paid one, not in its place.
  const isFree = !!freeFrom && digits.length >= freeFrom;

  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      style={styles.scroll}
      contentContainerStyle={styles.column}
    >
      <ActiveId user={user} />
      <View style={styles.card}>
        <Text style={styles.heading}>Choose Vanity Numeric ID (3–6 Digits)</Text>
        <View style={styles.row}>
          <TextInput
            accessibilityLabel="Vanity ID"
            value={digits}
            onChangeText={(text) => onChangeDigits(digitsOnly(text))}
            placeholder="e.g. 888888"
            placeholderTextColor={colors.text.muted}
            selectionColor={colors.accent.gold}
            keyboardType="number-pad"
            inputMode="numeric"
            style={styles.input}
          />
          {isLongEnough && (
            <StatusPill
              result={check.data}
              isFetching={check.isFetching}
              hasFailed={check.isError}
              onRetry={() => void check.refetch()}
            />
          )}
        </View>
      </View>
      <View style={[styles.card, styles.stage]}>
        <Text style={styles.small}>Live Badge Preview</Text>
        {isLongEnough ? (
          <CustomIdBadge id={digits} size="large" showIcon />
        ) : (
          <Text style={styles.hint}>Enter 3–6 digits to see vanity glyphs</Text>
        )}
      </View>
      <DaysPicker terms={terms} onChange={onChangeTerms} monthLabel="30 Days (Save ~30%)" />
      {pricing && (
        <View style={[styles.card, styles.priceCard]}>
          {percent > 0 && <Text style={styles.banner}>{discountReason}</Text>}
          {isFree && (
            <ActionButton
              label="✨ Claim Free (VIP Perk)"
              tone="green"
              busy={claim.busy}
              disabled={!available}
              onPress={() => confirmIdChange(digits, () => claim.run(digits))}
            />
          )}
          <CurrencyPicker
            terms={terms}
            onChange={onChangeTerms}
            price={discounted(base, percent)}
            fullPrice={percent > 0 ? base : undefined}
          />
          <ActionButton
            label={`Buy Vanity ID (${terms.days} Days)`}
            note={percent > 0 ? discountReason : undefined}
            tone={terms.currency === 'gold' ? 'gold' : 'amber'}
            busy={purchase.busy}
            disabled={!available}
            onPress={() => confirmIdChange(digits, () => purchase.run(digits, terms))}
          />
        </View>
      )}
    </ScrollView>
  );
}

/**
 * Shows a custom ID as a badge, and otherwise plain text: displayId, then the short form of
 * userId, then a dash if neither yields text, as before the user has loaded. The || operator lets
 * an empty displayId fall through, which ?? would not. The expiry date appears only for a custom
 * ID that has one.
 */
function ActiveId({ user }: { user?: UserIdentity }) {
  const { isCustomId, customId, customIdExpiresAt, displayId, userId } = user ?? {};
  const plain = displayId || shortId(userId) || '—';
  return (
    <View style={[styles.row, styles.active]}>
      <Text style={styles.small}>Active ID:</Text>
      {isCustomId && customId ? (
        <CustomIdBadge id={customId} size="small" showIcon />
      ) : (
        <Text style={styles.plainId}>{plain}</Text>
      )}
      {isCustomId && !!customIdExpiresAt && (
        <Text style={styles.small}>{`(Expires ${formatDay(customIdExpiresAt)})`}</Text>
      )}
    </View>
  );
}

interface StatusPillProps {
  result?: CustomIdCheckResult;
  /**
   * Also true when a known answer is being fetched again, so the spinner then covers that answer.
   */
  isFetching: boolean;
  hasFailed: boolean;
  onRetry: () => void;
}

/**
 * The order of the checks matters. After a press on retry the query is fetching while its error
 * still stands, so testing isFetching first replaces the retry button with the spinner and
 * prevents a second press. The failure is tested before the result, because without a result the
 * last branch would call the ID taken.
 */
function StatusPill({ result, isFetching, hasFailed, onRetry }: StatusPillProps) {
  const { t } = useTranslation('common');
  if (isFetching) return <ActivityIndicator color={colors.accent.gold} />;
  // After a network error it is unknown whether the ID is taken.
  if (hasFailed)
    return (
      <Pressable onPress={onRetry} style={[styles.pill, styles.retry]}>
        <Text style={styles.pillText}>{t('retry')}</Text>
      </Pressable>
    );
  // A reason from the server is preferred to the plain "Taken", which also stands in if the reason
  // is empty.
  const isAvailable = result?.available;
  return (
    <View style={[styles.pill, isAvailable ? styles.free : styles.taken]}>
      <Text numberOfLines={2} style={styles.pillText}>
        {isAvailable ? 'Available' : result?.reason || 'Taken'}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  scroll: { flex: 1 },
  column: { gap: 12, paddingHorizontal: 14, paddingTop: 14, paddingBottom: 28 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  active: { flexWrap: 'wrap' },
  card: {
    gap: 10,
    padding: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(190, 140, 255, 0.28)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  heading: { fontSize: 14, fontWeight: '700', color: hues.white },
  small: { fontSize: 12, color: '#c9b8dc' },
  plainId: { fontSize: 14, fontWeight: '800', color: hues.white },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 50,
    paddingHorizontal: 14,
    borderRadius: 14,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 200, 77, 0.45)',
    fontSize: 22,
    fontWeight: '800',
    letterSpacing: 4,
    color: hues.gold[300],
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
  },
  pill: { maxWidth: 120, paddingHorizontal: 12, paddingVertical: 7, borderRadius: 14 },
  free: { backgroundColor: '#15965c' },
  taken: { backgroundColor: '#b3323f' },
  retry: { backgroundColor: 'rgba(255, 255, 255, 0.2)' },
  pillText: { fontSize: 12, fontWeight: '800', color: hues.white, textAlign: 'center' },
  stage: {
    minHeight: 112,
    alignItems: 'center',
    justifyContent: 'center',
    borderColor: 'rgba(255, 200, 77, 0.35)',
    backgroundColor: 'rgba(255, 180, 60, 0.08)',
  },
  hint: { fontSize: 13, color: hues.lilac[700], textAlign: 'center' },
  priceCard: { borderColor: 'rgba(255, 200, 77, 0.4)' },
  banner: { fontSize: 13, fontWeight: '800', color: hues.gold[300], textAlign: 'center' },
});
