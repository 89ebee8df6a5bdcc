/*
 * Lets the user accept a "Friends CP" invitation after seeing which slot it takes and what that
 * costs. Opening the sheet mounts a form that loads the user's slots, picks the first one that
 * isn't occupied and derives the price from it. Accepting sends the bond's id; the result goes to
 * a toast and to the parent's callbacks. The sheet closes itself after a success or when the
 * request turns out to be over, and stays open after other failures.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';
import { confirmFriendCp, getFriendsCpProfile } from '@/features/social/api';
import { useDeed } from '@/hooks/use-deed';
import { showAppToast } from '@/lib/alert';
import { outcomeOf, wasDoneBefore } from '@/lib/api/server-error';
import { formatNumber } from '@/lib/formatters';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { useAuthStore } from '@/store/auth.store';
import { AppModal } from '@/ui/app-modal';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { ErrorState } from '@/ui/primitives/error-state';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, typography } from '@/ui/theme';
import { isRequestOver } from './use-request-answer';

/**
 * onAccepted also runs after an error which shows that the invitation was accepted before.
 * onFailed gets that error too, like the others.
 */
interface CpAcceptSheetProps {
  visible: boolean;
  bondId: string;
  inviterName: string;
  onClose: () => void;
  onAccepted?: () => void;
  onFailed?: (error: unknown) => void;
}

/**
 * slotIndex counts from 0 and is shown plus one. A cost of 0 means free, and NaN means that the
 * price is unknown.
 */
interface Slot {
  slotIndex: number;
  cost: number;
}

/** The next free slot for a closest friend ("Friends CP"), and its price, which the user must see before paying. */
function useNextSlot() {
  // While this is null the query is disabled, which is what justifies me! in queryFn.
  const me = useAuthStore((s) => s.userId);
  const { data, isLoadingError, refetch } = useQuery({
    queryKey: APP_QUERY_KEYS.bonds.friendsCp(me),
    queryFn: () => getFriendsCpProfile(me!),
    enabled: me !== null,
    // A cached answer might offer a slot that is taken by now.
    staleTime: 0,
    gcTime: 0,
  });
  // This is -1 both before the data arrives and when all slots are occupied. Reading index -1
  // gives undefined, so next is null in both cases, and isFull tells them apart.
  const index = data?.slots.findIndex(({ status }) => status !== 'occupied') ?? -1;
  const slot = data?.slots[index];
  const isUnlocked = slot?.status === 'unlocked_empty';
  // The server's own slotIndex and cost win over the derived ones. If the first two slots are
  // occupied and the third is 'unlocked_empty' without either field, the result is slotIndex 2 and
  // cost 0, shown as "Slot 3 of 6" and free. With another status and no cost, the price would be
  // NaN instead of a wrong 0.
  const next: Slot | null = slot
    ? { slotIndex: Number(slot.slotIndex ?? index), cost: Number(slot.cost ?? (isUnlocked ? 0 : Number.NaN)) }
    : null;
  return { next, isFull: !!data && !slot, isLoadingError, refetch };
}

/** Asks the user to confirm a closest friend, and shows what that costs. */
export function CpAcceptSheet({ visible, onClose, ...props }: CpAcceptSheetProps) {
  // The form and its query exist only while the sheet is visible, so slots and price aren't loaded
  // before they are needed.
  if (!visible) return null;
  return (
    <AppModal
      visible
      onClose={onClose}
      animationType="slide"
      backdropColor="rgba(0, 0, 0, 0.75)"
      contentStyle={styles.atBottom}
    >
      <AcceptForm onClose={onClose} {...props} />
    </AppModal>
  );
}

function AcceptForm(props: Omit<CpAcceptSheetProps, 'visible'>) {
  const { bondId, inviterName, onClose, onAccepted, onFailed } = props;
  const bottom = useBottomInset(36);
  const { next, isFull, isLoadingError, refetch } = useNextSlot();
  // NaN if the price is unknown.
  const cost = next?.cost ?? Number.NaN;
  // Accepting can take a slot and coins, so both the bonds and the wallet are named as changed.
  const accepting = useDeed(confirmFriendCp, {
    changes: [APP_QUERY_KEYS.bonds.friendsCp(), APP_QUERY_KEYS.user.wallet],
    onDone: () => {
      showAppToast('Friends CP Accepted! 💜', `You are now Friends CP with ${inviterName}!`);
      onAccepted?.();
      onClose();
    },
    failure: (error) => {
      const outcome = outcomeOf(error, 'Could Not Accept', 'Failed to accept Friends CP invitation.');
      showAppToast(outcome.title, outcome.message);
      // If the invitation was accepted before, the card must not offer its buttons again.
      if (wasDoneBefore(error)) onAccepted?.();
      onFailed?.(error);
      // Closes only if there is nothing left to accept. After other errors the user can press the
      // button again.
      if (isRequestOver(error)) onClose();
    },
  });

  // NaN fails both cost > 0 and cost === 0. So while loading, after a loading error or without a
  // free slot, no fee is named, the note about paid slots is left out, and the isNaN check
  // disables the accept button: nobody can accept before a price is known. With a cost of 50, both
  // the fee and the button name 50 SC.
  return (
    <View style={[styles.sheet, { paddingBottom: bottom }]}>
      <View style={styles.handle} />
      <View style={styles.heart}>
        <Icon name="heart" size={26} color="#e879f9" />
      </View>
      <Text accessibilityRole="header" style={styles.title}>
        Friends CP Invitation 💜
      </Text>
      <Text style={styles.text}>
        <Text style={styles.bold}>{inviterName}</Text>
        {' invited you to form a mutual Friends CP bond!'}
      </Text>
      {isLoadingError ? (
        <ErrorState onRetry={() => void refetch()} />
      ) : (
        <View style={styles.slot}>
          <View style={styles.row}>
            <Avatar size={40} label={inviterName} animated={false} />
            <View>
              <Text style={styles.label}>Your Assigned Slot</Text>
              <Text style={styles.value}>
                {next ? `Slot ${next.slotIndex + 1} of 6` : isFull ? 'No free slot' : '…'}
              </Text>
            </View>
          </View>
          <View style={styles.divider} />
          <View style={[styles.row, styles.apart]}>
            <Text style={styles.label}>Unlock Fee</Text>
            {next && cost > 0 ? (
              <View style={styles.fee}>
                <CurrencyIcon type="superCoins" amount={cost} size={16} />
                <Text style={styles.value}>{`${formatNumber(cost)} SC`}</Text>
              </View>
            ) : (
              <Text style={styles.free}>{cost === 0 ? 'FREE (Slots 1–3)' : '…'}</Text>
            )}
          </View>
        </View>
      )}
      {cost > 0 && (
        <Text style={styles.note}>
          Unlocks are per-bond (not permanent). Dissolving re-locks paid slots with 0 refund.
        </Text>
      )}
      <View style={styles.buttons}>
        <PrimaryButton
          variant="secondary"
          label="Cancel"
          disabled={accepting.busy}
          onPress={onClose}
          style={styles.button}
        />
        <PrimaryButton
          label={cost > 0 ? `Pay ${formatNumber(cost)} SC & Accept` : 'Accept Invitation'}
          disabled={Number.isNaN(cost)}
          loading={accepting.busy}
          onPress={() => void accepting.run(bondId)}
          style={styles.button}
        />
      </View>
    </View>
  );
}

/**
 * The sheet has no bottom padding here, because the form adds it from the bottom inset.
 */
const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  sheet: {
    gap: 12,
    paddingTop: 10,
    paddingHorizontal: 20,
    borderTopLeftRadius: 26,
    borderTopRightRadius: 26,
    borderTopWidth: 1,
    borderColor: 'rgba(168, 85, 247, 0.5)',
    backgroundColor: '#1c0b33',
  },
  handle: {
    alignSelf: 'center',
    width: 40,
    height: 4,
    borderRadius: 2,
    backgroundColor: 'rgba(255, 255, 255, 0.22)',
  },
  heart: {
    alignSelf: 'center',
    width: 54,
    height: 54,
    borderRadius: 27,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(232, 121, 249, 0.16)',
  },
  title: { ...typography.title, color: colors.text.primary, textAlign: 'center' },
  text: { ...typography.body, color: colors.text.secondary, textAlign: 'center' },
  bold: { fontWeight: '700', color: colors.text.primary },
  slot: { gap: 12, padding: 14, borderRadius: 16, backgroundColor: colors.surface.faint },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  apart: { justifyContent: 'space-between' },
  divider: { height: 1, backgroundColor: colors.surface.soft },
  label: { ...typography.caption, color: colors.text.secondary },
  value: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: colors.text.primary },
  fee: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  free: { fontSize: 13, lineHeight: 18, fontWeight: '800', color: colors.status.success },
  note: { ...typography.caption, color: colors.text.muted, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 10 },
  button: { flex: 1 },
});
