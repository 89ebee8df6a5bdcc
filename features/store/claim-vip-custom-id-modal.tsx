// Lets the user choose a custom ID, free with their rank or in exchange for a voucher.

import { useState } from 'react';
import { ActivityIndicator, StyleSheet, TextInput, View } from 'react-native';
import { claimVipCustomId, redeemVoucher } from '@/features/vip/api';
import { MAX_ID_LENGTH } from '@/features/vip/vouchers';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { ApiError } from '@/lib/api/error';
import { outcomeOf, wasDoneBefore } from '@/lib/api/server-error';
import { digitsOnly } from '@/lib/digits';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { CenterModal } from '@/ui/sheets/center-modal';
import { PremiumCard } from '@/ui/sheets/premium-card';
import { SheetBody } from '@/ui/sheets/sheet-body';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { refreshAfterVoucher } from './refresh';
import { useIdChange } from './use-id-change';

interface ClaimVipCustomIdModalProps {
  visible: boolean;
  onClose: () => void;
  /** The minimum number of digits. */
  minLength: number;
  /** The voucher to use up. Without it, the ID comes with the user's rank. */
  voucherId?: string;
  onSuccess?: (customId: string) => void;
}

function hintFor(length: number, least: number): string {
  if (length === 0) return `Must be between ${least} and ${MAX_ID_LENGTH} digits.`;
  return length < least ? `Too short! Need at least ${least} digits.` : '✓ Valid length';
}

function tellFailure(error: unknown): void {
  // If `wasDoneBefore`, an earlier try succeeded without a response: the ID is taken, but by this user.
  const isRefusal = error instanceof ApiError && !wasDoneBefore(error);
  const isTaken = isRefusal && (error.status === 409 || /taken|already/i.test(error.message));
  const { title, message } = outcomeOf(error, 'Activation Failed', 'Could not activate Custom ID.');
  AppAlert.alert(title, isTaken ? 'This ID is already taken. Please choose another one.' : message);
}

export function ClaimVipCustomIdModal({
  visible,
  minLength,
  voucherId,
  onSuccess,
  ...props
}: ClaimVipCustomIdModalProps) {
  const close = useCloseIfMounted(props.onClose);
  const [digits, setDigits] = useState('');
  const { busy, run } = useOneAtATime();
  const confirmIdChange = useIdChange();
  const isLongEnough = digits.length >= minLength;
  const range = minLength === MAX_ID_LENGTH ? MAX_ID_LENGTH : `${minLength}–${MAX_ID_LENGTH}`;

  /** Empties the field, so that the next voucher isn't used up for the ID that the user already has. */
  const clear = () => setDigits('');

  const claim = async () => {
    try {
      if (voucherId) {
        await redeemVoucher(voucherId, { customId: digits });
        AppAlert.alert('Custom ID Activated!', `Your Custom ID is now: ${digits}`);
      } else {
        const { customId } = await claimVipCustomId(digits);
        AppAlert.alert('VIP Custom ID Claimed!', `Your custom ID is now: ${customId}`);
      }
    } catch (error) {
      refreshAfterVoucher();
      if (wasDoneBefore(error)) clear();
      return tellFailure(error);
    }
    clear();
    onSuccess?.(digits);
    close();
  };

  return (
    <CenterModal visible={visible} onClose={close}>
      <PremiumCard variant="purple" accentHighlight style={styles.card}>
        <SheetBody>
          <View style={styles.disc}>
            <Icon name="sparkles" size={28} color={colors.accent.gold} />
          </View>
          <Text accessibilityRole="header" style={styles.title}>
            {voucherId ? 'Activate Custom ID' : 'Claim Free VIP ID'}
          </Text>
          <Text style={styles.subtitle}>
            {voucherId
              ? `Choose your desired ${range} digit numeric ID.`
              : `Your VIP tier entitles you to a free custom ID of ${range} digits.`}
          </Text>
          <Text style={styles.label}>Enter Desired Custom ID</Text>
          <TextInput
            accessibilityLabel="Enter Desired Custom ID"
            value={digits}
            onChangeText={(text) => setDigits(digitsOnly(text, MAX_ID_LENGTH))}
            placeholder={`e.g. ${'8'.repeat(minLength)}`}
            placeholderTextColor={colors.text.muted}
            selectionColor={colors.accent.gold}
            keyboardType="number-pad"
            inputMode="numeric"
            style={styles.input}
          />
          <Text style={[styles.hint, isLongEnough && styles.good]}>{hintFor(digits.length, minLength)}</Text>
        </SheetBody>
        <View style={styles.buttons}>
          <Pressable disabled={busy} onPress={close} style={[styles.button, styles.cancel]}>
            <Text style={styles.buttonText}>Cancel</Text>
          </Pressable>
          <Pressable
            accessibilityLabel="Claim ID"
            accessibilityState={{ disabled: !isLongEnough || busy, busy }}
            disabled={!isLongEnough || busy}
            disabledOpacity={0.4}
            onPress={() => confirmIdChange(digits, () => void run(claim))}
            style={[styles.button, styles.claim]}
          >
            {busy ? (
              <ActivityIndicator size="small" color={colors.onGold} />
            ) : (
              <Text style={[styles.buttonText, styles.dark]}>Claim ID</Text>
            )}
          </Pressable>
        </View>
      </PremiumCard>
    </CenterModal>
  );
}

const styles = StyleSheet.create({
  card: { width: '100%', padding: 20, alignItems: 'stretch' },
  disc: {
    alignSelf: 'center',
    width: 60,
    height: 60,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 30,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.5)',
    backgroundColor: 'rgba(255, 200, 77, 0.14)',
  },
  title: {
    marginTop: 10,
    fontFamily: fonts.displayBold,
    fontSize: 21,
    lineHeight: 29,
    color: hues.white,
    textAlign: 'center',
  },
  subtitle: { fontSize: 13, lineHeight: 19, color: '#c9b8dc', textAlign: 'center' },
  label: { marginTop: 16, marginBottom: 6, fontSize: 12, fontWeight: '700', color: hues.gold[300] },
  input: {
    minHeight: 56,
    borderRadius: 16,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 200, 77, 0.5)',
    fontSize: 26,
    fontWeight: '800',
    letterSpacing: 6,
    textAlign: 'center',
    color: hues.gold[300],
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
  },
  hint: { marginTop: 8, fontSize: 12, color: '#ffb86b', textAlign: 'center' },
  good: { color: colors.status.success },
  buttons: { flexDirection: 'row', gap: 10, marginTop: 16 },
  button: {
    flex: 1,
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 23,
  },
  cancel: { backgroundColor: 'rgba(255, 255, 255, 0.12)' },
  claim: { backgroundColor: colors.accent.gold },
  buttonText: { fontSize: 15, fontWeight: '800', color: hues.white },
  dark: { color: colors.onGold },
});
