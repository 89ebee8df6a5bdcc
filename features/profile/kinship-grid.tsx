// A user's kin: people who are their "bestie", "brother" or the like. Grouped by role, with the free slots below.

import { useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { dissolveKinship, getKinshipProfile, unlockKinshipSlot } from '@/features/social/api';
import { useDeed } from '@/hooks/use-deed';
import { useWallet } from '@/hooks/use-wallet';
import { showAppToast } from '@/lib/alert';
import { listOf } from '@/lib/api/json';
import { formatKnown, formatNumber } from '@/lib/formatters';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { KinBond } from '@/shared/wire/social';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Avatar } from '@/ui/identity/avatar';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';
import { colors, hues, ZefaTokens } from '@/ui/theme';
import { BondHeader, DaysTag, LevelTag, OptionsButton, PlaceCard } from './bonds/bond-parts';
import { bondFailureHandler } from './bonds/bond-toasts';
import { EndBondDialog } from './bonds/end-bond-dialog';
import { RolePicker } from './bonds/role-picker';
import { AVAILABLE_ROLES } from './bonds/roles';
import { nameOf } from './parts/person-row';

export { AVAILABLE_ROLES } from './bonds/roles';

// Used if the server leaves out the number of unlocked slots, or the price of another one.
const FIRST_SLOTS = 3;
const SLOT_PRICE = 1_000_000;

/**
 * Limits the cells drawn, not the number in the heading: 45 free slots read as 45 but give 30
 * cells. The lower bound depends on the viewer: with no bonds and no free slots, an owner gets
 * max(0, 1) = 1 cell and a visitor gets none.
 */
const MAX_FREE_CELLS = 30;

interface KinshipGridProps {
  userId: string;
  /**
   * Decides whether free cells can be pressed, whether cards have an options button and whether
   * the cell for unlocking is offered.
   */
  isOwner: boolean;
  /** Shown beside the partner's picture on every card. */
  userAvatarUrl?: string | null;
}

/**
 * Shows one query in three parts: kin grouped by role, free cells and, for owners, a cell that
 * buys another slot. A free cell opens RolePicker, the options of a card store a bond id for the
 * dialog, and the last cell runs the unlocking. Dissolving and unlocking both list this grid's key
 * among their changes.
 */
export function KinshipGrid({ userId, isOwner, userAvatarUrl }: KinshipGridProps) {
  const { t } = useTranslation(['friends', 'common']);
  // May be unknown, so `unlock` and the balance text both have to cope without a number.
  const { superCoins } = useWallet();
  const [isPicking, setPicking] = useState(false);
  // Holds the id, not the bond, so that the dialog follows the latest data.
  const [endingId, setEndingId] = useState<string | null>(null);
  // Shared by the query and both deeds, so that a change names exactly the entry this grid reads.
  const queryKey = APP_QUERY_KEYS.bonds.kinship(userId);
  const kinship = useQuery({
    queryKey,
    queryFn: () => getKinshipProfile(userId),
    enabled: userId !== '',
  });

  const { data } = kinship;
  // Bonds without a partner are dropped here once, for everything below: KinCard reads partner.id
  // without a check, and the header counts only bonds that can be shown.
  const bonds = listOf(data?.bonds).filter(({ partner }) => partner);
  // `||` replaces 0 as well as a missing number, so both give 3. The free slots use `??` instead,
  // because 0 is a meaningful answer there: every slot is taken.
  const unlockedSlots = data?.unlockedSlots || FIRST_SLOTS;
  const freeSlots = data?.freeSlots ?? 0;
  // Here, too, 0 gives way to the default, so it isn't offered as a price.
  const price = data?.unlockPriceSc || SLOT_PRICE;
  // The request carries the number of slots unlocked so far. The wallet is listed as changed as
  // well, because unlocking costs super coins and the balance appears in the same cell.
  const unlocking = useDeed(() => unlockKinshipSlot(unlockedSlots), {
    changes: [queryKey, APP_QUERY_KEYS.user.wallet],
    failure: bondFailureHandler('Unlock Failed', 'Failed to unlock Kinship slot.'),
    // If the answer lacks the new total, one more than before is assumed: starting from 3, the
    // toast says 4.
    onDone: ({ unlockedKinshipSlots = unlockedSlots + 1 }) =>
      showAppToast('Slot Unlocked! 🎉', `You now have ${unlockedKinshipSlots} Kinship slots.`),
  });
  // Compares before asking the server. At a price of 1,000,000, a balance of 999,999 only brings
  // up the toast, while exactly 1,000,000 sends the request. An unknown balance is replaced by the
  // price itself, which isn't below the price, so it passes.
  const unlock = () => {
    // If the balance is unknown, the server decides.
    if ((superCoins ?? price) < price)
      showAppToast('Insufficient Super Coins', `You need ${formatNumber(price)} SC to unlock an extra slot.`);
    else void unlocking.run();
  };
  // Undefined if the bond has ended meanwhile, which closes the dialog.
  const ending = bonds.find(({ bondId }) => bondId === endingId);
  // Gets its bond id from the dialog's confirm button. Unlike unlocking, it leaves the wallet out
  // of its changes.
  const end = useDeed(dissolveKinship, {
    changes: [queryKey],
    failure: bondFailureHandler('Dissolution Failed', 'Could not dissolve Kinship bond.'),
    // Closes the dialog without relying on fresh data to remove the bond from the list.
    onDone() {
      setEndingId(null);
      showAppToast('Bond Ended', 'The bond was dissolved. Capacity is preserved.');
    },
  });

  // Owners without bonds always see a free cell, to add their first bond.
  const free = Math.min(MAX_FREE_CELLS, Math.max(freeSlots, isOwner && bonds.length === 0 ? 1 : 0));
  // Until data arrives, the header shows a dash, because the fallback values would read like a
  // real '0 / 3'.
  return (
    <View style={styles.panel}>
      <BondHeader
        title={t('relationships')}
        subtitle={t('affinityBonds')}
        count={data ? `${bonds.length} / ${unlockedSlots}` : '—'}
        colors={[hues.pink[500], hues.violet[600]]}
      />
      <Loaded of={kinship} isSmall>
        {AVAILABLE_ROLES.map(({ role, labelKey, colors: look }) => {
          // Groups appear in the order of AVAILABLE_ROLES, whatever the order of the bonds. A role
          // must be in that list for its bonds to get cards.
          const kin = bonds.filter((bond) => bond.role === role);
          // Roles without kin are left out, so that no heading stands above an empty group.
          if (kin.length === 0) return null;
          // Only the heading has a special text for 'friend'; the cards use labelKey for every
          // role.
          const label = role === 'friend' ? t('closeFriends') : t(labelKey);
          return (
            <View key={role} style={styles.group}>
              <Text style={styles.groupTitle}>{`${label} (${kin.length})`}</Text>
              <View style={styles.grid}>
                {kin.map((bond) => (
                  <KinCard
                    key={bond.bondId}
                    bond={bond}
                    role={t(labelKey)}
                    look={look}
                    userAvatarUrl={userAvatarUrl}
                    onOptions={isOwner ? () => setEndingId(bond.bondId) : undefined}
                  />
                ))}
              </View>
            </View>
          );
        })}
        <View style={styles.group}>
          <Text style={styles.groupTitle}>
            {`${bonds.length === 0 ? t('relationships') : t('addBond')} (${freeSlots} free)`}
          </Text>
          <View style={styles.grid}>
            {Array.from({ length: free }, (_, place) => (
              <View key={place} style={styles.cell}>
                <PlaceCard
                  icon="person-add"
                  color={ZefaTokens.colors.purpleGlow}
                  label={isOwner ? `+ ${t('addBond')}` : t('open')}
                  note="Free Slot"
                  isDashed
                  onPress={isOwner ? () => setPicking(true) : undefined}
                />
              </View>
            ))}
            {isOwner && data?.canUnlock !== false && (
              <View style={styles.cell}>
                <PlaceCard
                  icon="lock-open"
                  color={colors.status.successText}
                  label={t('unlockSlot')}
                  note={
                    unlocking.busy ? (
                      <ActivityIndicator size="small" color={colors.status.successText} />
                    ) : (
                      <>
                        <View style={styles.price}>
                          <CurrencyIcon type="superCoins" amount={price} size={14} />
                          <Text style={styles.priceText}>{`${formatNumber(price)} SC`}</Text>
                        </View>
                        <Text numberOfLines={1} style={styles.balance}>
                          {t('superCoinBalance', { balance: formatKnown(superCoins) })}
                        </Text>
                      </>
                    )
                  }
                  onPress={unlock}
                />
              </View>
            )}
          </View>
        </View>
      </Loaded>
      {isPicking && <RolePicker userId={userId} onClose={() => setPicking(false)} />}
      {ending && (
        <EndBondDialog
          title={t('dissolveTitle')}
          text={t('dissolveConfirm')}
          action={t('dissolveAction')}
          isBusy={end.busy}
          onConfirm={() => void end.run(ending.bondId)}
          onClose={() => setEndingId(null)}
        />
      )}
    </View>
  );
}

interface KinCardProps {
  /**
   * Its partner must be present, which the filter in KinshipGrid ensures.
   */
  bond: KinBond;
  /**
   * The translated label for display, whereas bond.role is the raw value used for grouping.
   */
  role: string;
  /**
   * The role's gradient colours. The list is shared by all cards of the role, so the card passes
   * on a copy.
   */
  look: readonly string[];
  /**
   * If it is missing or empty, the partner's picture stands alone and isn't shifted.
   */
  userAvatarUrl?: string | null;
  /** Only for the owner. */
  onOptions?: () => void;
}

/**
 * Pairs the user's picture, if there is one, with the larger one of the partner, and puts level,
 * name, role and days below. The options button lies outside the pressable card, so pressing it
 * doesn't open the partner's profile.
 */
function KinCard({ bond, role, look, userAvatarUrl, onOptions }: KinCardProps) {
  // A missing role number becomes 0, and 0 isn't shown: number 2 adds ' #2' to the role, 0 leaves
  // the role as it is.
  const { partner, roleNumber = 0, daysActive } = bond;
  return (
    <View style={styles.cell}>
      {onOptions && <OptionsButton onPress={onOptions} />}
      <Pressable
        accessibilityLabel={`${nameOf(partner)}, ${role}`}
        onPress={() => router.push({ pathname: '/user/[id]', params: { id: partner.id } })}
        style={[styles.card, gradient(diagonal([...look]))]}
      >
        <View>
          <View style={styles.faces}>
            {!!userAvatarUrl && (
              <View style={styles.ring}>
                <Avatar uri={userAvatarUrl} size={34} frame={null} animated={false} />
              </View>
            )}
            <View style={[styles.ring, !!userAvatarUrl && styles.overlapping]}>
              <Avatar
                uri={partner.avatarUrl}
                userId={partner.userId}
                frame={partner.avatarFrame ?? null}
                size={42}
                animated={false}
              />
            </View>
          </View>
          <View style={styles.level}>
            <LevelTag level={partner.intimacyLevel} />
          </View>
        </View>
        <Text numberOfLines={1} style={styles.name}>
          {nameOf(partner)}
        </Text>
        <View style={styles.tags}>
          <Text numberOfLines={1} style={styles.role}>
            {roleNumber > 0 ? `${role} #${roleNumber}` : role}
          </Text>
          <DaysTag days={daysActive} color={colors.text.bright} />
        </View>
      </Pressable>
    </View>
  );
}

/**
 * Two cells of 48% share a row and leave 4% between them. Their fixed height of 150 keeps kin,
 * free cells and the unlocking cell aligned, however much text they hold. The negative margins
 * make things overlap on purpose: the partner's picture moves 10 over the user's, and the level
 * tag moves 8 up over the pictures.
 */
const styles = StyleSheet.create({
  panel: {
    gap: 14,
    padding: 16,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: colors.border.violet,
    backgroundColor: colors.surface.violet,
  },
  group: { gap: 9 },
  groupTitle: { fontSize: 13, lineHeight: 19, fontWeight: '700', color: colors.text.soft },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 10 },
  cell: { width: '48%', height: 150 },
  card: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 5, padding: 8, borderRadius: 20 },
  faces: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  ring: { borderRadius: 99, borderWidth: 1.5, borderColor: colors.text.bright },
  overlapping: { marginStart: -10 },
  level: { alignItems: 'center', marginTop: -8 },
  name: { maxWidth: '100%', fontSize: 14, lineHeight: 20, fontWeight: '800', color: colors.text.bright },
  tags: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  role: {
    flexShrink: 1,
    paddingHorizontal: 9,
    borderRadius: 99,
    fontSize: 11,
    lineHeight: 17,
    fontWeight: '700',
    color: colors.text.bright,
    backgroundColor: colors.surface.shade,
    overflow: 'hidden',
  },
  price: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  priceText: { fontSize: 12.5, lineHeight: 18, fontWeight: '800', color: colors.status.successText },
  balance: { fontSize: 10.5, lineHeight: 15, color: colors.text.quiet },
});
