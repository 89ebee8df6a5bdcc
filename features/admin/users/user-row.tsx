/*
 * Draws one account of the user list: who it is, its marks, three balances and eight buttons. The
 * row keeps no state and starts no request of its own. A press goes up to the parent through a
 * callback, and the parent's `busy` flags come back down to the buttons whose actions send
 * something. Ban, seller and tier labels are worked out from `user` on each render, so they change
 * as soon as the parent passes a changed record.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import type { AdminUser } from '@/shared/wire/admin';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Avatar } from '@/ui/identity/avatar';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { flagOf } from '../country';
import { appVersionLabel, nameOf, shortIdOf } from '../person';
import { Chip, Chips, Pill, Row } from '../rows';

/**
 * Gives the text of the gold chip, or null for no chip. A tier of 'star' with a country gives "⭐",
 * the flag and "Official Star"; without a country the flag and its space are left out.
 */
function officialText({ officialTier, isGlobalModerator, country }: AdminUser): string | null {
  if (!officialTier && !isGlobalModerator) return null;
  // A global moderator without a tier counts as a manager. Managers show no flag, even if their
  // account has a country. Any other tier goes on to the next lines, whether or not the account is
  // also a moderator.
  if (!officialTier || officialTier === 'manager') return '⭐ Official Manager';
  const tier = officialTier.charAt(0).toUpperCase() + officialTier.slice(1);
  return `⭐ ${country ? `${flagOf(country)} ` : ''}Official ${tier}`;
}

interface UserRowProps {
  user: AdminUser;
  /**
   * `UsersSection` shares one action of each kind among its rows, so a flag turns on in all of
   * them at once, not just in the row that was pressed.
   */
  busy: { seller: boolean; ban: boolean; unban: boolean; deviceBan: boolean };
  /**
   * The names must match the dialogs that the parent can open. The row only says which one; the
   * parent adds the user.
   */
  onOpen: (slot: 'activity' | 'recruits' | 'wallet' | 'tier' | 'country') => void;
  onSeller: () => unknown;
  /**
   * Serves for both banning and unbanning: the parent chooses by the same ban status that sets the
   * label here.
   */
  onBan: () => unknown;
  onDeviceBan: () => unknown;
}

export function UserRow({ user, busy, onOpen, onSeller, onBan, onDeviceBan }: UserRowProps) {
  const { t } = useTranslation('admin');
  const { wallet, country, officialTier, isGlobalModerator } = user;
  // A missing status or flag becomes a plain `false`, so the account counts as not banned.
  const isBanned = user.banStatus?.isBanned === true;
  const version = appVersionLabel(user);
  const official = officialText(user);
  // Follows the rule of `officialText`: a moderator without a tier reads "Tier: MANAGER". With
  // neither, the null makes the button say "Official Tier" in the plain tone.
  const tier = officialTier?.toUpperCase() || (isGlobalModerator ? 'MANAGER' : null);
  // `??` falls back to `coins` only if `goldCoins` is missing, so a gold balance of 0 stays 0. The
  // ban button also switches its busy flag with its label, because banning and unbanning are
  // separate actions.
  return (
    <Row style={isBanned && styles.banned}>
      <View style={styles.person}>
        <Avatar
          size={38}
          uri={user.avatarUrl}
          frame={user.avatarFrame}
          label={nameOf(user)}
          userId={user.userId}
          animated={false}
        />
        <View style={styles.words}>
          <Text numberOfLines={1} style={styles.name}>
            {nameOf(user)}
          </Text>
          <Text selectable numberOfLines={1} style={styles.fact}>
            {`ID: ${shortIdOf(user)} ${user.email ? `· ${user.email}` : ''}`}
          </Text>
          <Text numberOfLines={1} style={[styles.version, { color: version.color }]}>
            {version.text}
          </Text>
        </View>
      </View>
      <Chips>
        <Chip text={`🛡️ Blue Lv.${user.blueLevel ?? 1}`} />
        <Chip text={`💖 Pink Lv.${user.pinkLevel ?? 1}`} />
        {user.isAdmin && <Chip text={t('admin')} tone="gold" />}
        {official && <Chip text={official} tone="gold" />}
        {user.isCoinSeller && <Chip text={t('coinSeller')} tone="good" />}
        {isBanned && <Chip text={t('banned')} tone="danger" />}
      </Chips>
      <View style={styles.wallet}>
        <Balance type="gold" amount={wallet?.goldCoins ?? wallet?.coins} unit="Coins" />
        <Balance type="diamond" amount={wallet?.diamonds} unit="Diamonds" hasDivider />
        <Balance type="superCoins" amount={wallet?.superCoins} unit="SC" hasDivider />
      </View>
      <View style={styles.grid}>
        <Pill style={styles.cell} label="Activity" onPress={() => onOpen('activity')} />
        <Pill style={styles.cell} label="Recruits" onPress={() => onOpen('recruits')} />
        <Pill style={styles.cell} label={t('adjustBalance')} tone="good" onPress={() => onOpen('wallet')} />
        <Pill
          style={styles.cell}
          label={user.isCoinSeller ? 'Demote Seller' : 'Set Seller'}
          tone={user.isCoinSeller ? 'gold' : 'plain'}
          busy={busy.seller}
          onPress={onSeller}
        />
        <Pill
          style={styles.cell}
          label={tier ? `Tier: ${tier}` : 'Official Tier'}
          tone={tier ? 'gold' : 'plain'}
          onPress={() => onOpen('tier')}
        />
        <Pill
          style={styles.cell}
          label={country ? `${flagOf(country)} ${country}` : 'Country'}
          onPress={() => onOpen('country')}
        />
        <Pill
          style={styles.cell}
          label={isBanned ? t('unban') : t('ban')}
          tone={isBanned ? 'good' : 'danger'}
          icon={isBanned ? undefined : 'ban'}
          busy={isBanned ? busy.unban : busy.ban}
          onPress={onBan}
        />
        <Pill
          style={[styles.cell, styles.forever]}
          label="Device Ban"
          tone="danger"
          icon="phone-portrait"
          busy={busy.deviceBan}
          onPress={onDeviceBan}
        />
      </View>
    </Row>
  );
}

interface BalanceProps {
  type: string;
  /**
   * A missing amount is shown as 0, so an account without a wallet still fills all three columns.
   */
  amount?: number;
  unit: string;
  /**
   * Draws a line on the left edge, so the first balance goes without it.
   */
  hasDivider?: boolean;
}

/** A fixed layout, so that the numbers of all rows are aligned. */
const Balance = ({ type, amount = 0, unit, hasDivider }: BalanceProps) => (
  <View
    accessible
    accessibilityLabel={`${formatNumber(amount)} ${unit}`}
    style={[styles.balance, hasDivider && styles.next]}
  >
    <Text numberOfLines={1} style={styles.amount}>
      {formatNumber(amount)}
    </Text>
    <View style={styles.unitLine}>
      <CurrencyIcon type={type} amount={amount} size={13} />
      <Text style={styles.unit}>{unit}</Text>
    </View>
  </View>
);

/**
 * Three cells of 31% take 93% of the width, which leaves 7% for the two gaps between them; a
 * fourth would need 124% and wraps. `flexGrow` then stretches each line to the full width, so the
 * last two of the eight buttons are wider than the rest. In the wallet, `flex: 1` gives every
 * balance an equal share whatever its number, which is what lines the columns up from row to row.
 */
const styles = StyleSheet.create({
  banned: { backgroundColor: 'rgba(255, 77, 77, 0.1)' },
  person: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  words: { flex: 1 },
  name: { color: hues.white, fontSize: 14.5, lineHeight: 20, fontWeight: '800' },
  fact: { color: hues.lilac[700], fontSize: 11.5, lineHeight: 16 },
  version: { fontSize: 11, lineHeight: 15, fontWeight: '600' },
  wallet: {
    flexDirection: 'row',
    paddingVertical: 6,
    borderRadius: 11,
    backgroundColor: 'rgba(8, 4, 20, 0.42)',
  },
  balance: { flex: 1, alignItems: 'center', paddingHorizontal: 4 },
  next: { borderLeftWidth: 1, borderColor: 'rgba(255, 255, 255, 0.12)' },
  amount: {
    color: hues.white,
    fontSize: 13,
    lineHeight: 18,
    fontWeight: '800',
    fontVariant: ['tabular-nums'],
  },
  unitLine: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  unit: { color: hues.lilac[700], fontSize: 10.5, lineHeight: 15 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  // Three to a row.
  cell: { flexGrow: 1, flexBasis: '31%', paddingHorizontal: 4, borderRadius: 11 },
  forever: { borderWidth: 1, borderColor: 'rgba(255, 77, 77, 0.55)' },
});
