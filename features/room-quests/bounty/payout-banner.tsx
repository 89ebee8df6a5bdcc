/*
 * Tells the viewer about a bounty payout in one of two wordings, collected or ready, and renders
 * nothing if there is neither. It only displays the given data and offers no button to claim.
 */
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import type { GeniesBounty } from '@/shared/wire/room-activity';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

/** The viewer's reward for last week. */
export function PayoutBanner({ payout }: { payout: GeniesBounty['claimEligibility'] | undefined }) {
  // A missing payout becomes an empty object, so the defaults lead to the early return below.
  const { claimed = false, rewardCoins = 0, settledLevel = 0, role } = payout ?? {};
  // A claimed payout is shown even with 0 coins; an unclaimed one needs a positive amount. Writing
  // it as a negated "> 0" also hides the banner for NaN.
  if (!claimed && !(rewardCoins > 0)) return null;
  const coins = formatNumber(rewardCoins);
  // Any role but 'owner', a missing one included, reads as "Squad Partner".
  return (
    <View style={styles.banner}>
      <Text style={styles.title}>
        {claimed ? `✅ Lv ${settledLevel} Bounty Auto-collected!` : `🎁 Lv ${settledLevel} Bounty Ready`}
      </Text>
      <Text style={styles.line}>
        {claimed
          ? `Received +${coins} Gold as ${role === 'owner' ? 'Room Owner' : 'Squad Partner'} directly in your wallet!`
          : `+${coins} Gold is auto-deposited every Monday.`}
      </Text>
    </View>
  );
}

/**
 * The gradient's keys are spread last, so they would win over an equal key above them.
 */
const styles = StyleSheet.create({
  banner: {
    gap: 2,
    padding: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(251, 191, 36, 0.7)',
    ...gradient(diagonal(['rgba(217, 119, 6, 0.55)', 'rgba(120, 53, 15, 0.5)'])),
  },
  title: { fontFamily: fonts.displayBold, fontSize: 15, lineHeight: 21, color: '#ffe9a3' },
  line: { fontSize: 12.5, lineHeight: 18, color: hues.white },
});
