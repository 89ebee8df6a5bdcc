// The six slots for a user's closest friends ("Friends CP").

import { useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  dissolveFriendCp,
  getFriendsCpProfile,
  listEligibleForProposal,
  requestFriendCp,
} from '@/features/social/api';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { useDeed } from '@/hooks/use-deed';
import { showAppToast } from '@/lib/alert';
import { formatKnown, formatNumber } from '@/lib/formatters';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { BondPartner, EligiblePerson, FriendCpSlot } from '@/shared/wire/social';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { colors, hues, ZefaTokens } from '@/ui/theme';
import { BondHeader, DaysTag, LevelTag, OptionsButton, PlaceCard } from './bonds/bond-parts';
import { bondFailureHandler } from './bonds/bond-toasts';
import { EndBondDialog } from './bonds/end-bond-dialog';
import { FRIENDS_CP_LINK_MIN_LEVEL, FriendshipBracelet } from './friendship-bracelet';
import { EligibleList } from './parts/eligible-list';
import { nameOf } from './parts/person-row';

export { FRIENDS_CP_LINK_MIN_LEVEL, FriendshipBracelet } from './friendship-bracelet';

/** Prices of the slots in super coins. */
const PRICES = [0, 0, 0, 2_000, 8_000, 16_000];

/** The key of all cached grids: a change affects the partner's grid, too. */
const GRIDS = [APP_QUERY_KEYS.bonds.friendsCp()];

interface FriendsCpGridProps {
  userId: string;
  /**
   * Owners can invite people and end bonds. Visitors see the same slots, but their cards get no
   * handlers for either.
   */
  isOwner: boolean;
  /** Called before a partner's profile opens, so that a sheet that would cover it can close. */
  onLeave?: () => void;
}

/**
 * One query feeds all slots. Pressing a slot without a bond stores its index in `inviting`, which
 * mounts InviteSheet; the options button on a friend's card stores a bond id in `endingId`, which
 * brings up the dialog. Both the invitation and the dissolution list GRIDS as changed, under the
 * key without a user id, rather than only the grid shown here.
 */
export function FriendsCpGrid({ userId, isOwner, onLeave }: FriendsCpGridProps) {
  // Null means that no sheet is open. Index 0 is a valid slot, so the check below compares with
  // null; a plain truth test would never open the sheet for the first slot.
  const [inviting, setInviting] = useState<number | null>(null);
  // Only the id is kept. The bond itself is looked up in the latest slots on each render, so the
  // dialog can't show an outdated copy.
  const [endingId, setEndingId] = useState<string>();
  const grid = useQuery({
    queryKey: APP_QUERY_KEYS.bonds.friendsCp(userId),
    // Visitors and owners load the same profile; what they may do with it is decided by isOwner
    // while drawing.
    queryFn: () => getFriendsCpProfile(userId),
    enabled: userId !== '',
  });
  // Undefined until the first answer. The number of occupied slots is then undefined as well and
  // goes to formatKnown as such, not as a misleading 0.
  const slots = grid.data?.slots;
  // Undefined if the bond has ended meanwhile, which closes the dialog.
  const ending = slots?.find(({ bondId }) => bondId && bondId === endingId);
  const end = useDeed(dissolveFriendCp, {
    changes: GRIDS,
    failure: bondFailureHandler('Dissolution Failed', 'Could not dissolve Friends CP bond.'),
    // Clearing the id closes the dialog right here. Otherwise it would stay until fresh slots no
    // longer contained the bond.
    onDone() {
      setEndingId(undefined);
      showAppToast('Friends CP Dissolved', 'The bond was dissolved. The slot is now free.');
    },
  });
  // Takes the partner's `id`, which the route expects. FriendCard passes it in, so one function
  // serves all the cards.
  const open = (id: string) => {
    onLeave?.();
    router.push({ pathname: '/user/[id]', params: { id } });
  };
  return (
    <View style={styles.panel}>
      <BondHeader
        title="Friends CP"
        subtitle="Affinity Bonds"
        count={`${formatKnown(slots?.filter(({ status }) => status === 'occupied').length)} / 6 Connected`}
        isSquare
        colors={[hues.purple[400], hues.violet[600]]}
      />
      <Loaded of={grid} isSmall>
        <View style={styles.grid}>
          {slots?.map((slot) => (
            <View key={slot.slotIndex} style={styles.cell}>
              {slot.status === 'occupied' && slot.partner ? (
                <FriendCard
                  slot={slot}
                  partner={slot.partner}
                  onPress={open}
                  onOptions={isOwner ? () => setEndingId(slot.bondId) : undefined}
                />
              ) : (
                <FreeSlot
                  slot={slot}
                  // An occupied slot looks locked if its partner is hidden. It can't be pressed, because the
                  // invitation would get another slot, perhaps at a higher price.
                  onPress={
                    isOwner && slot.status !== 'occupied' ? () => setInviting(slot.slotIndex) : undefined
                  }
                />
              )}
            </View>
          ))}
        </View>
      </Loaded>
      {inviting !== null && <InviteSheet slotIndex={inviting} onClose={() => setInviting(null)} />}
      {ending?.bondId && (
        <EndBondDialog
          title="Dissolve Friends CP?"
          text={`Dissolving with ${nameOf(ending.partner ?? {})} will free this slot on both profiles and re-lock paid slots with 0 refund.\n\nA 24-hour cooldown applies unless the partner is banned, deleted, blocked, or reported.`}
          action="Dissolve"
          isBusy={end.busy}
          staysWhileBusy
          onConfirm={() => void end.run(ending.bondId!)}
          onClose={() => setEndingId(undefined)}
        />
      )}
    </View>
  );
}

/**
 * Also used for an occupied slot that comes without a partner, so the status isn't limited to free
 * and locked ones.
 */
interface FreeSlotProps {
  slot: FriendCpSlot;
  /** Absent for visitors. */
  onPress?: () => void;
}

/**
 * Draws a slot that has no partner to show. Only 'unlocked_empty' gets the dashed card; every
 * other status falls through to the locked one, so a status that is added later will look locked
 * until it gets a case here.
 */
function FreeSlot({ slot, onPress }: FreeSlotProps) {
  // A missing cost becomes 0, and 0 shows the word 'Locked' instead of a price.
  const { status, slotIndex, cost = 0 } = slot;
  if (status === 'unlocked_empty')
    return (
      <PlaceCard
        icon="heart"
        color={ZefaTokens.colors.purpleGlow}
        label={onPress ? '+ Connect' : 'Open'}
        note="Free Slot"
        isDashed
        onPress={onPress}
      />
    );
  // The price appears only if the card can be pressed. For index 3 and cost 2000, an owner sees
  // 'Slot 4' with the price, while a visitor sees 'Slot 4' with 'Locked'.
  return (
    <PlaceCard
      icon="lock-closed"
      color={colors.accent.gold}
      label={`Slot ${slotIndex + 1}`}
      note={
        onPress && cost > 0 ? (
          <View style={styles.price}>
            <Icon name="diamond" size={10} color={colors.text.gold} />
            <Text style={styles.priceText}>{`${formatNumber(cost)} SC`}</Text>
          </View>
        ) : (
          'Locked'
        )
      }
      onPress={onPress}
    />
  );
}

interface FriendCardProps {
  slot: FriendCpSlot;
  /**
   * Passed apart from the slot, because slot.partner may be missing and the grid has already
   * checked it. The card can then read it without further checks.
   */
  partner: BondPartner;
  /**
   * Receives partner.id. The other id, partner.userId, goes to the avatar.
   */
  onPress: (userId: string) => void;
  onOptions?: () => void;
}

/**
 * The options button is a sibling of the pressable card, not its child, so pressing it doesn't
 * also open the profile. A missing intimacy level counts as 1, which is below the minimum of 2, so
 * such a friend gets no bracelet; at level 2 it appears.
 */
const FriendCard = ({ slot, partner, onPress, onOptions }: FriendCardProps) => (
  <>
    {onOptions && <OptionsButton onPress={onOptions} />}
    <Pressable
      accessibilityLabel={nameOf(partner)}
      onPress={() => onPress(partner.id)}
      style={[styles.card, deepPurple]}
    >
      <View style={styles.ring}>
        <Avatar
          uri={partner.avatarUrl}
          userId={partner.userId}
          frame={partner.avatarFrame ?? null}
          size={38}
          animated={false}
        />
        <View style={styles.level}>
          <LevelTag level={partner.intimacyLevel} />
        </View>
      </View>
      <Text numberOfLines={1} style={styles.name}>
        {nameOf(partner)}
      </Text>
      {(partner.intimacyLevel ?? 1) >= FRIENDS_CP_LINK_MIN_LEVEL && (
        <FriendshipBracelet width={48} height={14} />
      )}
      <DaysTag days={slot.daysActive} color={colors.accent.pink} />
    </Pressable>
  </>
);

interface InviteSheetProps {
  /** The slot whose card was pressed. It only affects the texts: the server assigns the slot. */
  slotIndex: number;
  /**
   * Sets `inviting` back to null in the grid, which unmounts this sheet.
   */
  onClose: () => void;
}

/**
 * Mounted only while a slot is chosen, so eligible people aren't queried before an owner asks for
 * them. The query and the invitation both go to EligibleList, which shows the people and starts
 * the invitation for one of them; the outcome comes back here through onDone or the failure
 * handler.
 */
function InviteSheet({ slotIndex, ...props }: InviteSheetProps) {
  // Serves both the user's own closing and the end of an invitation, which can come after the
  // sheet has gone.
  const close = useCloseIfMounted(props.onClose);
  const eligible = useQuery({
    queryKey: APP_QUERY_KEYS.bonds.eligible('friends'),
    queryFn: () => listEligibleForProposal('friends'),
  });
  // Indexes 0 to 2 give 0 and the text about a free slot. Index 3 gives 2000 and a subtitle that
  // starts with 'Slot 4'. An index beyond the table counts as 0, too.
  const price = PRICES[slotIndex] ?? 0;
  // The deed takes the whole person, though the request needs only the id, because onDone gets the
  // same argument and names the person in the toast.
  const invitation = useDeed((person: EligiblePerson) => requestFriendCp(person.userId), {
    changes: GRIDS,
    failure: bondFailureHandler('Could Not Send Invite', 'Failed to send Friends CP invitation.'),
    onDone(_, person) {
      close();
      showAppToast('Invitation Sent! 💜', `Friends CP invitation sent to ${nameOf(person)}.`);
    },
  });
  return (
    <RoomSheet
      visible
      onClose={close}
      ignoresBackdropTaps
      backdropColor={colors.surface.backdrop}
      maxHeight="80%"
      title="Connect Friends CP 💜"
      subtitle={
        price === 0
          ? 'Free Slot • Only people you gifted 1,00,000 coins appear here'
          : `Slot ${slotIndex + 1} (${formatNumber(price)} SC charged on acceptance)`
      }
      style={styles.sheet}
    >
      <View style={styles.sheetBody}>
        <EligibleList
          of={eligible}
          maxHeight={360}
          size={38}
          describe={(coins) => `Gifted ${formatNumber(coins)} coins`}
          action="Invite"
          ask={invitation}
          empty={{
            title: 'No Eligible Friends',
            text: 'Gift someone 1,00,000 coins in total to unlock proposing Friends CP to them.',
          }}
        />
      </View>
    </RoomSheet>
  );
}

/**
 * Built once when the module loads, because all friends' cards share these colours.
 */
const deepPurple = gradient(diagonal(['#4a154b', '#2c094a', '#150228']));

/**
 * Three cells of 31.8% fill 95.4% of a row and leave 4.6% for two gaps, so six slots make two
 * rows. Widening a cell beyond a third would push the third one to the next row. The aspect ratio
 * sets the height: a cell 100 wide is about 122 high, whatever it contains.
 */
const styles = StyleSheet.create({
  panel: { gap: 14, padding: 14 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 10 },
  cell: { width: '31.8%', aspectRatio: 0.82 },
  card: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    padding: 5,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: colors.border.lilac,
  },
  ring: {
    borderRadius: 99,
    borderWidth: 2,
    borderColor: ZefaTokens.colors.purpleGlow,
    boxShadow: '0px 0px 12px rgba(192, 132, 252, 0.8)',
  },
  level: { position: 'absolute', end: -14, bottom: -5 },
  name: {
    maxWidth: '100%',
    marginTop: 4,
    fontSize: 12.5,
    lineHeight: 18,
    fontWeight: '800',
    textAlign: 'center',
    color: colors.text.bright,
  },
  price: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  priceText: { fontSize: 11, lineHeight: 16, fontWeight: '800', color: colors.text.gold },
  sheet: { borderColor: colors.border.lilac, backgroundColor: colors.surface.sheet },
  sheetBody: { paddingHorizontal: 16, paddingTop: 6 },
});
