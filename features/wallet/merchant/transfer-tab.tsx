import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, TextInput, View } from 'react-native';
import { latinDigits } from '@/lib/amounts';
import { formatKnown, formatNumber } from '@/lib/formatters';
import { tapLightly } from '@/lib/platform/haptics';
import type { TopUpPack } from '@/shared/top-up-packs';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { CenterModal } from '@/ui/sheets/center-modal';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { getMerchantPackages, MERCHANT_KEYS, type MerchantUser, shortIdOf } from './api';
import { covers, type Transfer } from './use-transfer';

const FRESH_MS = 60_000;
/** "1,020K", not rounded: the recipient gets exactly this amount. */
const thousands = (amount: number) => `${(amount / 1_000).toLocaleString(undefined, latinDigits)}K`;

export function TransferTab(transfer: Transfer) {
  const { t } = useTranslation('common');
  const { query, recipient, candidates, lookupError, isLooking } = transfer;
  const packages = useQuery({
    queryKey: MERCHANT_KEYS.packages,
    queryFn: getMerchantPackages,
    staleTime: FRESH_MS,
  });
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
      <View style={styles.card}>
        <Text style={styles.heading}>1. Find Recipient (ID, Custom ID, Username)</Text>
        <View style={styles.row}>
          <TextInput
            accessibilityLabel="Recipient"
            value={query}
            onChangeText={transfer.changeQuery}
            onSubmitEditing={transfer.find}
            placeholder="Enter User ID, Custom ID or Username"
            placeholderTextColor="#7d7499"
            autoCapitalize="none"
            returnKeyType="search"
            style={styles.field}
          />
          <ZefaGoldButton
            title={t('findUser')}
            loading={isLooking}
            disabled={isLooking}
            onPress={transfer.find}
          />
        </View>
        {!!lookupError && <Text style={styles.error}>{lookupError}</Text>}
        {!recipient && candidates.length > 1 && (
          <Text style={styles.small}>{`Found ${candidates.length} matching users. Tap to select:`}</Text>
        )}
        {!recipient &&
          candidates.map((user) => (
            <Pressable
              key={user._id}
              onPress={() => {
                tapLightly();
                transfer.choose(user);
              }}
              style={styles.user}
            >
              <Person
                user={user}
                size={40}
                note={user.customId ? `Custom ID: ${user.customId}` : `ID: ${shortIdOf(user)}`}
              />
              <Text style={styles.badge}>Select</Text>
            </Pressable>
          ))}
        {recipient && (
          <View style={[styles.user, styles.chosen]}>
            <Person user={recipient} size={44} note={idLine(recipient)} />
            <Pressable hitSlop={10} onPress={() => transfer.choose(null)}>
              <Text style={styles.link}>Change</Text>
            </Pressable>
            <Icon name="checkmark" size={20} color={colors.status.successText} />
          </View>
        )}
      </View>
      <View style={styles.card}>
        <Text style={styles.heading}>2. Choose Recharge Package</Text>
        <Text style={styles.small}>
          Recipient receives pack Gold, Super Coins and SVIP XP. You pay identical Gold and SC.
        </Text>
        <Loaded of={packages} isSmall>
          {(packs) => (
            <View style={styles.grid}>
              {packs.map((pack) => (
                <Package
                  key={pack.id}
                  pack={pack}
                  isAffordable={covers(transfer.stock, pack)}
                  isBusy={transfer.isPreviewing}
                  onPress={() => transfer.selectPack(pack)}
                />
              ))}
            </View>
          )}
        </Loaded>
      </View>
    </ScrollView>
  );
}

/** Dialogs for confirming a transfer and for its result. They stay open when the user changes the tab. */
export function TransferDialogs(transfer: Transfer) {
  const { quote, sent } = transfer;
  return (
    <>
      {quote && (
        <CenterModal visible onClose={() => {}} dismissible={false}>
          <View style={styles.dialog}>
            <Text accessibilityRole="header" style={styles.title}>
              Confirm Package Transfer
            </Text>
            <Text style={styles.text}>
              {'Send '}
              <Text style={styles.strong}>{quote.pack.displayName}</Text>
              {' to '}
              <Text style={styles.strong}>{quote.recipient.displayName}</Text>?
            </Text>
            {/* Anybody can take the same name, so the id is shown, too. */}
            <Text style={styles.small}>{handleLine(quote.recipient, idLine(quote.recipient))}</Text>
            <View style={styles.box}>
              <Text style={styles.caption}>You will pay from your wallet:</Text>
              <Text style={styles.strong}>{`🪙 ${formatNumber(quote.pack.totalGold)} Gold Coins`}</Text>
              <Text style={styles.strong}>{`💎 ${formatNumber(quote.pack.superCoins)} Super Coins`}</Text>
            </View>
            <Text style={styles.small}>
              {`Recipient receives ${formatNumber(quote.pack.totalGold)} Gold, ${formatNumber(quote.pack.superCoins)} Super Coins, and +${quote.pack.exp} SVIP XP.`}
            </Text>
            <ZefaGoldButton
              title="Confirm Transfer"
              loading={transfer.isSending}
              disabled={transfer.isSending}
              onPress={transfer.confirm}
            />
            <Pressable disabled={transfer.isSending} onPress={transfer.cancel}>
              <Text style={styles.cancel}>Cancel</Text>
            </Pressable>
          </View>
        </CenterModal>
      )}
      {sent && (
        <CenterModal visible onClose={() => {}} dismissible={false}>
          <View style={styles.dialog}>
            <Icon name="checkmark-circle" size={64} color={hues.green[500]} />
            <Text accessibilityRole="header" style={styles.title}>
              Transfer Successful!
            </Text>
            <Text
              style={styles.text}
            >{`Sent ${sent.pack.displayName} to ${sent.recipient.displayName}`}</Text>
            <View style={styles.box}>
              <Text style={styles.caption}>New Remaining Balance</Text>
              <Text style={styles.strong}>{`${formatKnown(sent.remaining.goldCoins)} Gold`}</Text>
              <Text style={styles.strong}>{`${formatKnown(sent.remaining.superCoins)} Super Coins`}</Text>
            </View>
            <ZefaGoldButton title="Done" onPress={transfer.finish} />
          </View>
        </CenterModal>
      )}
    </>
  );
}

const idLine = (user: MerchantUser) => `ID: ${shortIdOf(user)}${user.customId ? ` (${user.customId})` : ''}`;
const handleLine = ({ username }: MerchantUser, note: string) => (username ? `@${username} • ${note}` : note);

const Person = ({ user, size, note }: { user: MerchantUser; size: number; note: string }) => (
  <>
    <View style={styles.face}>
      <Avatar
        uri={user.avatarUrl}
        frame={user.avatarFrame ?? null}
        userId={user.userId ?? user._id}
        label={user.displayName}
        size={size}
      />
    </View>
    <View style={styles.grow}>
      <Text numberOfLines={1} style={styles.name}>
        {user.displayName}
      </Text>
      <Text style={styles.small}>{handleLine(user, note)}</Text>
    </View>
  </>
);

interface PackageProps {
  pack: TopUpPack;
  isAffordable: boolean;
  isBusy: boolean;
  onPress: () => void;
}

function Package({ pack, isAffordable, isBusy, onPress }: PackageProps) {
  const { t } = useTranslation('common');
  return (
    <Pressable disabled={!isAffordable || isBusy} onPress={onPress} style={styles.package}>
      <Text style={styles.price}>{`₹${pack.storePrice}`}</Text>
      <View style={styles.line}>
        <CurrencyIcon type="gold" amount={pack.totalGold} size={18} />
        <Text style={styles.name}>{thousands(pack.totalGold)}</Text>
      </View>
      <View style={styles.line}>
        <CurrencyIcon type="superCoins" amount={pack.superCoins} size={15} />
        <Text style={styles.small}>{thousands(pack.superCoins)}</Text>
      </View>
      <Text style={styles.exp}>{`+${pack.exp} SVIP XP`}</Text>
      {!isAffordable && <Text style={styles.error}>{t('notEnoughBalance')}</Text>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  body: { gap: 14, paddingHorizontal: 16, paddingBottom: 24 },
  card: { gap: 10, padding: 14, borderRadius: 20, backgroundColor: colors.surface.faint },
  heading: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: colors.text.bright },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  field: {
    flex: 1,
    minWidth: 0,
    height: 46,
    paddingHorizontal: 14,
    borderRadius: 23,
    fontSize: 14,
    color: colors.text.bright,
    backgroundColor: colors.surface.shade,
  },
  error: { fontSize: 12.5, lineHeight: 18, color: hues.red[300] },
  small: { fontSize: 12, lineHeight: 17, color: '#b3a9cc' },
  user: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 10,
    borderRadius: 16,
    backgroundColor: colors.surface.faint,
  },
  chosen: { borderWidth: 1, borderColor: 'rgba(74, 222, 128, 0.5)' },
  grow: { flex: 1 },
  // Leaves room for the avatar's frame, which is larger than the avatar.
  face: { marginHorizontal: 6, marginVertical: 4 },
  name: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: colors.text.bright },
  badge: {
    paddingHorizontal: 10,
    borderRadius: 99,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 24,
    fontWeight: '700',
    color: colors.onGold,
    backgroundColor: colors.accent.gold,
  },
  link: { fontSize: 13, fontWeight: '700', color: colors.accent.gold },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 10 },
  package: {
    width: '48.5%',
    gap: 3,
    padding: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.3)',
    backgroundColor: 'rgba(0, 0, 0, 0.25)',
  },
  price: { fontSize: 18, lineHeight: 25, fontWeight: '800', color: colors.accent.gold },
  line: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  exp: { fontSize: 11.5, lineHeight: 17, color: hues.violet[300] },
  dialog: {
    width: '100%',
    alignItems: 'center',
    gap: 12,
    padding: 20,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.5)',
    backgroundColor: '#241147',
  },
  title: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 20,
    lineHeight: 29,
    textAlign: 'center',
    color: colors.text.bright,
  },
  text: { fontSize: 14.5, lineHeight: 21, textAlign: 'center', color: '#e6e1f7' },
  strong: { fontSize: 15, lineHeight: 22, fontWeight: '800', color: colors.text.bright },
  box: {
    alignSelf: 'stretch',
    alignItems: 'center',
    gap: 2,
    padding: 12,
    borderRadius: 16,
    backgroundColor: colors.surface.shade,
  },
  caption: {
    fontSize: 11,
    lineHeight: 16,
    fontWeight: '800',
    textTransform: 'uppercase',
    color: hues.gold[300],
  },
  cancel: { padding: 6, fontSize: 14, color: '#c9c4de' },
});
