// The wallet's screen: balances, conversions and history.

import { useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import { type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, TextInput, View } from 'react-native';
import { useNewDays } from '@/hooks/use-new-days';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { invalidateWallet, useWallet, type WalletBalances } from '@/hooks/use-wallet';
import { listOf } from '@/lib/api/json';
import { failureText } from '@/lib/api/server-error';
import { formatNumber } from '@/lib/formatters';
import { goBackOrParent } from '@/lib/navigation';
import { KeyboardAvoidingView } from '@/lib/platform/keyboard';
import { sleep } from '@/lib/time/sleep';
import type { WalletActivity } from '@/shared/wire/wallet';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { EmptyState } from '@/ui/primitives/empty-state';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { SkeletonList } from '@/ui/primitives/skeleton-list';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { convertAllSd, convertDiamondsToCoins, requestWithdrawal } from './api';
import { Balance, WalletFailure } from './balance';
import { CashoutPackages } from './exchange/cashout-packages';
import { goldForDiamonds, isUpiId, MIN_DIAMONDS, UPI_EXAMPLE, wholeNumber } from './exchange/rules';
import { EntryRow } from './history/entry-row';
import { activityTitle } from './history/entry-texts';
import { CARD_KEYS, fetchSubscriptionCards } from './subscription-cards';
import { TopUpModal } from './top-up-modal';

/**
 * One minute. Returning to the wallet within that time uses the cached cards.
 */
const CARDS_FRESH_MS = 60_000;
/**
 * How long `attempt` keeps its lock after a request has finished, in milliseconds.
 */
const DOUBLE_TAP_MS = 300;
/**
 * The keys are those of the balances, so a `Currency` can be used directly to look up its colour.
 */
const COLORS = {
  goldCoins: colors.accent.gold,
  superCoins: hues.amber[400],
  diamonds: colors.accent.neon,
  superDiamonds: hues.purple[400],
} as const;

type Currency = keyof WalletBalances;

/**
 * Lists an entry's changes as currency, signed amount and unit, in a fixed order. Gold uses `||`,
 * so a `goldCoinsDelta` of 0 also falls back to `coinsDelta`. A `coinsDelta` of 100 with a
 * `diamondsDelta` of -200 gives 100, 0, -200 and 0, and `ActivityRowItem` then drops the zeros.
 */
const changesOf = (entry: WalletActivity): [Currency, number, string][] => [
  ['goldCoins', entry.goldCoinsDelta || entry.coinsDelta || 0, 'Coins'],
  ['superCoins', entry.superCoinsDelta ?? 0, 'SC'],
  ['diamonds', entry.diamondsDelta ?? 0, 'Diamonds'],
  ['superDiamonds', entry.superDiamondsDelta ?? 0, 'SD'],
];

/**
 * One call of `useWallet` feeds the balances, the exchange form and the activity list. The form
 * calls `invalidateWallet` after each request, and that is how a conversion reaches the rest of
 * the screen.
 */
export function WalletScreen() {
  const { t } = useTranslation('wallet');
  const wallet = useWallet();
  const [isShopOpen, setShopOpen] = useState(false);
  // Loads the cards with the same function as the card screen but caches them under the wallet's
  // own key. A change to the cards has to refresh both keys, as `refreshCards` does.
  const { data: cards } = useQuery({
    queryKey: CARD_KEYS.wallet,
    queryFn: fetchSubscriptionCards,
    staleTime: CARDS_FRESH_MS,
  });
  // The claim flags are about the current day, so a cached list can be wrong once the day has
  // changed, even if it is less than a minute old.
  useNewDays(CARD_KEYS.wallet);
  // While the cards are loading or have failed to load, the list is empty and no dot shows.
  const isClaimWaiting = listOf(cards?.cards).some(({ canClaimToday }) => canClaimToday);

  // An element and not a component. A component function created here would be a new type on each
  // render, so the list would mount the header again, and the text fields in `Exchange` would lose
  // their text and the focus.
  const head = (
    <View style={styles.head}>
      <View style={styles.grid}>
        <Holding currency="goldCoins" label={t('coins')} value={wallet.goldCoins} />
        <Holding currency="superCoins" label={t('superCoins')} value={wallet.superCoins} />
        <Holding currency="diamonds" label={t('diamonds')} value={wallet.diamonds} />
        <Holding currency="superDiamonds" label={t('superDiamonds')} value={wallet.superDiamonds} />
      </View>
      <WalletFailure />
      <ZefaGoldButton size="lg" icon="flash" title={t('topUp')} onPress={() => setShopOpen(true)} />
      <Pressable onPress={() => router.push('/cards')} style={styles.cards}>
        <View>
          <Icon name="card" size={26} color="#e9d5ff" />
          {isClaimWaiting && <View style={styles.dot} />}
        </View>
        <View style={styles.grow}>
          <Text numberOfLines={1} style={styles.cardsTitle}>
            {t('privilegeCards')}
          </Text>
          <Text numberOfLines={1} style={styles.note}>
            {t('privilegeCardsSub')}
          </Text>
        </View>
        <Icon name="chevron-forward" size={18} color={hues.lilac[500]} />
      </Pressable>
      <Exchange {...wallet} />
      {(wallet.data || !wallet.isError) && (
        <Text accessibilityRole="header" style={styles.section}>
          {t('recentActivity')}
        </Text>
      )}
    </View>
  );
  // An empty list has three reasons. With data there is no activity yet, and without data or an
  // error it is still loading. After an error it shows nothing, as `WalletFailure` in the header
  // deals with that. Taps are handled while the keyboard is open, so that a button works at the
  // first tap after typing.
  return (
    <ScreenContainer
      title={t('walletActivity')}
      onBack={() => goBackOrParent('/(tabs)/profile')}
      safeBottom={false}
    >
      <KeyboardAvoidingView style={styles.grow}>
        <FlatList
          data={wallet.recentActivity}
          keyExtractor={({ _id }) => _id}
          ListHeaderComponent={head}
          contentContainerStyle={styles.list}
          initialNumToRender={10}
          keyboardShouldPersistTaps="handled"
          renderItem={({ item }) => <ActivityRowItem item={item} />}
          ListEmptyComponent={
            wallet.data ? (
              <EmptyState
                icon={<CurrencyIcon type="gold" size={36} />}
                title="No Activity Yet"
                description="Your gifts, top-ups, game payouts and withdrawals will show up here."
              />
            ) : wallet.isError ? null : (
              <SkeletonList hasAction={false} />
            )
          }
        />
      </KeyboardAvoidingView>
      <TopUpModal visible={isShopOpen} onClose={() => setShopOpen(false)} />
    </ScreenContainer>
  );
}

/**
 * The number comes from `Balance`, which is told only the currency, while `value` goes to the
 * icon. Appending 55 to the colour sets its opacity: 55 in hex is 85 of 255, a third. This needs
 * colours written as six hex digits.
 */
const Holding = ({ currency, label, value }: { currency: Currency; label: string; value?: number }) => (
  <View style={[styles.balance, { borderColor: `${COLORS[currency]}55` }]}>
    <CurrencyIcon type={currency} amount={value} size={18} />
    <View style={styles.grow}>
      <Balance of={currency} style={[styles.value, { color: COLORS[currency] }]} />
      <Text numberOfLines={1} style={styles.note}>
        {label}
      </Text>
    </View>
  </View>
);

/**
 * Shows one line for each currency that the entry changed. The currency can serve as the key
 * because `changesOf` lists each one once. Gains get a plus sign, and the icon gets the amount
 * without its sign.
 */
const ActivityRowItem = ({ item }: { item: WalletActivity }) => (
  <EntryRow title={activityTitle(item)} createdAt={item.createdAt}>
    {changesOf(item)
      .filter(([, amount]) => amount !== 0)
      .map(([currency, amount, unit]) => (
        <View key={currency} style={styles.change}>
          <CurrencyIcon type={currency} amount={Math.abs(amount)} size={14} />
          <Text style={[styles.changeText, { color: COLORS[currency] }]}>
            {`${amount > 0 ? '+' : ''}${formatNumber(amount)} ${unit}`}
          </Text>
        </View>
      ))}
  </EntryRow>
);

/**
 * Taken from the hook's return type, so the props follow if the wallet's types change. The screen
 * passes the whole wallet, but the form uses just these two.
 */
type ExchangeProps = Pick<ReturnType<typeof useWallet>, 'canWithdraw' | 'superDiamonds'>;

/** Converts diamonds, and converts or pays out super diamonds. All results show in the same line. */
function Exchange({ canWithdraw, superDiamonds }: ExchangeProps) {
  const { t } = useTranslation('wallet');
  const [diamonds, setDiamonds] = useState('');
  const [upi, setUpi] = useState('');
  // Shared by validation, successes and failures, so a new text replaces the last one. An empty
  // string means that there is nothing to show.
  const [message, setMessage] = useState('');
  // One lock for the exchange, the withdrawal and the conversion of everything. While one of them
  // runs, the buttons of the others are disabled too.
  const { busy, run } = useOneAtATime();
  const amount = wholeNumber(diamonds);
  // The expected gold. It labels the button while typing, and fills in for the server's number if
  // the reply doesn't have one.
  const gold = goldForDiamonds(amount);

  // Runs one request under the lock. `work` returns the text for a success, and `otherwise` is the
  // text to fall back on for a failure. Errors end here, so callers needn't catch them.
  const attempt = (work: () => Promise<string>, otherwise: string) =>
    run(async () => {
      try {
        setMessage(await work());
      } catch (error) {
        setMessage(failureText(error, otherwise));
      }
      // Placed after the try block, so it runs after a failure too: the server may have booked a
      // request whose reply got lost. It comes before the pause, so the balances don't have to
      // wait for it.
      invalidateWallet();
      // The second tap of a double tap must not pay out once more.
      await sleep(DOUBLE_TAP_MS);
    });
  // Converts the amount in the field. An amount that is too small gets its message without a
  // request and without taking the lock.
  const exchange = () => {
    // The text names the minimum itself, so it must change together with `MIN_DIAMONDS`.
    if (amount < MIN_DIAMONDS) return setMessage('Minimum exchange is 100 Diamonds');
    void attempt(async () => {
      const { diamondsDebited, coinsCredited } = await convertDiamondsToCoins(amount);
      // Cleared only after a success. A failure keeps the text for another try. The message below
      // can still use `amount` and `gold`, because they belong to the render in which the button
      // was pressed.
      setDiamonds('');
      return `Converted ${diamondsDebited ?? amount} Diamonds → +${coinsCredited ?? gold} Gold`;
    }, 'Conversion failed');
  };
  // Called by `CashoutPackages` with the price in super diamonds and the payout in rupees. The ID
  // is checked first, so an invalid one never reaches the lock or the server.
  const withdraw = (sd: number, inr: number) => {
    if (!isUpiId(upi)) return setMessage('Please enter a valid UPI ID');
    void attempt(async () => {
      // The server's amount wins over that of the package. The package's amount is used only if
      // the reply lacks the field: a package of ₹500 without `cashAmountInr` is reported as ₹500.
      const { cashAmountInr = inr } = await requestWithdrawal(sd, upi.trim());
      return `Withdrawal requested — ₹${cashAmountInr} pending manual review & transfer`;
    }, 'Withdrawal request failed');
  };
  // Converts the whole balance as it was when the button was rendered. There is no amount to
  // check, as the buttons exist only for a balance other than 0.
  const convertAll = (balance: number, target: 'gold' | 'super_coin') =>
    attempt(async () => {
      // What the server reports has priority over what was asked for. If the reply contains
      // neither field, a balance of 1200 converted to gold is reported as 1200 and gold.
      const { superDiamondsDebited = balance, to = target } = await convertAllSd(balance, target);
      // Each target other than gold is worded as super coins.
      const coins = to === 'gold' ? 'Gold Coins' : 'Super Coins';
      return `Successfully converted ${formatNumber(superDiamondsDebited)} Super Diamonds to ${coins}!`;
    }, 'Conversion failed');

  // Built once and placed in one of two spots, depending on `canWithdraw`. The double negation
  // turns an empty text into false, because React Native doesn't accept a bare string outside a
  // Text.
  const outcome = !!message && (
    <Text accessibilityLiveRegion="polite" style={styles.message}>
      {message}
    </Text>
  );

  // The lower part has three forms. Users who can withdraw see the UPI field and the packages.
  // Others see the two buttons that convert everything, but only if they have super diamonds, and
  // otherwise nothing. An unknown `canWithdraw` counts as not allowed. A balance of 0 is turned
  // into false as well, or React Native would try to render the number outside a Text.
  return (
    <View style={styles.exchange}>
      <Heading title={t('exchangeDiamonds')} note={t('exchangeRateNotice')} />
      <View style={styles.line}>
        <TextInput
          accessibilityLabel="Diamonds amount"
          value={diamonds}
          onChangeText={setDiamonds}
          placeholder="Diamonds amount"
          placeholderTextColor="#7d7499"
          keyboardType="number-pad"
          style={[styles.field, styles.grow]}
        />
        <ZefaGoldButton
          title={gold > 0 ? `Get ${formatNumber(gold)} Gold` : t('exchange')}
          disabled={busy}
          onPress={exchange}
        />
      </View>
      {canWithdraw ? (
        <>
          <Heading title={t('withdrawSuperDiamonds')} note={t('withdrawNotice')} />
          <TextInput
            accessibilityLabel="UPI ID"
            value={upi}
            onChangeText={setUpi}
            placeholder={`UPI ID (e.g. ${UPI_EXAMPLE})`}
            placeholderTextColor="#7d7499"
            autoCapitalize="none"
            autoCorrect={false}
            style={styles.field}
          />
          {/* Shown here because it would be out of sight below the packages. */}
          {outcome}
          <CashoutPackages balance={superDiamonds} busy={busy} onRedeem={withdraw} />
        </>
      ) : (
        !!superDiamonds && (
          <>
            <Heading
              title={t('convertSuperDiamonds')}
              note={`${t('cashoutJoinAgency')} · ${t('convertSdNotice')}`}
            />
            <View style={styles.line}>
              <Choice
                color={colors.accent.gold}
                disabled={busy}
                onPress={() => convertAll(superDiamonds, 'gold')}
              >
                {t('convertAllGold')}
              </Choice>
              <Choice
                color={hues.sky[300]}
                disabled={busy}
                onPress={() => convertAll(superDiamonds, 'super_coin')}
              >
                {t('convertAllSc')}
              </Choice>
            </View>
          </>
        )
      )}
      {!canWithdraw && outcome}
    </View>
  );
}

const Heading = ({ title, note }: { title: string; note: string }) => (
  <View>
    <Text style={styles.heading}>{title}</Text>
    <Text style={styles.note}>{note}</Text>
  </View>
);

interface ChoiceProps {
  color: string;
  disabled: boolean;
  onPress: () => void;
  children: ReactNode;
}

/**
 * The colour is used for both the border and the text, so the two choices can be told apart. While
 * a request runs, `disabled` blocks the taps.
 */
const Choice = ({ color, disabled, onPress, children }: ChoiceProps) => (
  <Pressable disabled={disabled} onPress={onPress} style={[styles.choice, { borderColor: color }]}>
    <Text style={[styles.choiceText, { color }]}>{children}</Text>
  </Pressable>
);

/**
 * Two balances of 48.5% fill 97% of a row, and `space-between` turns the remaining 3% into the gap
 * between them. The dot is placed with `end`, so it changes sides in right-to-left layouts.
 * `minWidth: 0` lets the diamond field shrink beside a button with a long title.
 */
const styles = StyleSheet.create({
  list: { paddingHorizontal: 16, paddingBottom: 40 },
  head: { gap: 14, paddingTop: 8 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 10 },
  balance: {
    width: '48.5%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 9,
    padding: 12,
    borderRadius: 20,
    borderWidth: 1,
    backgroundColor: colors.surface.faint,
  },
  grow: { flex: 1 },
  value: { fontSize: 18, lineHeight: 25, fontWeight: '800' },
  note: { fontSize: 12, lineHeight: 17, color: '#b3a9cc' },
  cards: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(192, 132, 252, 0.4)',
    backgroundColor: 'rgba(124, 58, 237, 0.25)',
  },
  dot: {
    position: 'absolute',
    top: -2,
    end: -2,
    width: 9,
    height: 9,
    borderRadius: 5,
    backgroundColor: colors.status.dangerFill,
  },
  cardsTitle: { fontSize: 15.5, lineHeight: 22, fontWeight: '700', color: colors.text.bright },
  exchange: { gap: 12, padding: 14, borderRadius: 20, backgroundColor: colors.surface.faint },
  heading: { fontFamily: fonts.displaySemiBold, fontSize: 17, lineHeight: 24, color: colors.text.bright },
  line: { flexDirection: 'row', alignItems: 'stretch', gap: 10 },
  field: {
    minWidth: 0,
    height: 46,
    paddingHorizontal: 14,
    borderRadius: 23,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.15)',
    fontSize: 15,
    color: colors.text.bright,
    backgroundColor: 'rgba(0, 0, 0, 0.25)',
  },
  choice: {
    flex: 1,
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 16,
    borderWidth: 1.5,
  },
  choiceText: { fontSize: 13, lineHeight: 18, fontWeight: '700', textAlign: 'center' },
  message: { fontSize: 13.5, lineHeight: 20, fontWeight: '600', color: hues.amber[200] },
  section: {
    marginTop: 6,
    fontFamily: fonts.displaySemiBold,
    fontSize: 18,
    lineHeight: 26,
    color: colors.text.bright,
  },
  change: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  changeText: { fontSize: 13, lineHeight: 18, fontWeight: '700' },
});
