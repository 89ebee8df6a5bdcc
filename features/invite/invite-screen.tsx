// Invite friends, and earn gold for each step that they complete.

import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import { formatNumber } from '@/lib/formatters';
import { goBackOrParent } from '@/lib/navigation';
import { tapFailure, tapSuccess } from '@/lib/platform/haptics';
import { KeyboardAwareScrollView } from '@/lib/platform/keyboard';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { MilestoneReward } from '@/shared/wire/invites';
import { Icon } from '@/ui/icon';
import { BackButton } from '@/ui/primitives/back-button';
import { Loaded } from '@/ui/primitives/loaded';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { fonts, hues, spacing } from '@/ui/theme';
import { claimRecruiterMilestone, getInvites, ownCodeOf } from './api';
import { withDefaults } from './invite-rules';
import { BindCode } from './parts/bind-code';
import { Friends } from './parts/friends';
import { Hero } from './parts/hero';
import { Milestones } from './parts/milestones';
import { styles as shared } from './parts/styles';

const RULES = [
  'Device uniqueness enforced: multiple accounts on the same hardware device cannot claim invite rewards.',
  'Max 10 rewarded friends per month to prevent bulk farming. Recruiter milestones count up to 25 lifetime recruits.',
  'Gold Coins are free platform game currency with zero cash or refund value.',
];

/** The queries that a claimed milestone changes. It may bring a frame or title, which is in the user's record. */
const TOUCHED = [APP_QUERY_KEYS.user.invites, APP_QUERY_KEYS.user.wallet, APP_QUERY_KEYS.user.me()];

function congratulation(reward?: MilestoneReward): string {
  const gold = reward?.grantedGold ?? reward?.granted ?? 0;
  const name = reward?.grantedReward ?? reward?.reward?.label;
  return `Claimed +${formatNumber(gold)} Gold Coins${name ? ` & ${name}` : ''}!`;
}

export function InviteScreen() {
  const bottom = useBottomInset(spacing.xl);
  const load = useQuery({
    queryKey: APP_QUERY_KEYS.user.invites,
    queryFn: async () => (await getInvites()) ?? null,
    staleTime: 5_000,
    refetchOnMount: 'always',
  });
  const { data } = load;
  const code = ownCodeOf(data);
  const { totalInvited, monthlyCount, monthlyCap, claimedMilestones, milestones, invites } =
    withDefaults(data);

  const { busy, run: claim } = useDeed(claimRecruiterMilestone, {
    changes: TOUCHED,
    failure(error) {
      tapFailure();
      showOutcome(error, 'Claim Failed', 'Could not claim milestone reward.');
    },
    onDone(reward) {
      tapSuccess();
      AppAlert.alert('Milestone Unlocked! 🎉', congratulation(reward));
    },
  });

  return (
    <ScreenContainer scroll={false} safeBottom={false}>
      <View style={styles.header}>
        <BackButton label="Back" onPress={() => goBackOrParent('/(tabs)/profile')} />
        <Text accessibilityRole="header" style={styles.title}>
          Invite & Earn
        </Text>
      </View>
      <KeyboardAwareScrollView
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.parts, { paddingBottom: bottom }]}
      >
        <Hero
          code={code}
          isLoading={load.isLoading}
          monthlyCount={data === undefined ? undefined : monthlyCount}
          monthlyCap={monthlyCap}
        />
        <Loaded of={load} waiting={null}>
          <Milestones
            milestones={milestones}
            claimed={claimedMilestones}
            totalInvited={totalInvited}
            isBusy={busy}
            onClaim={claim}
          />
          <Friends invites={invites} />
        </Loaded>
        <BindCode ownCode={code} />
        <View style={shared.card}>
          <Text accessibilityRole="header" style={shared.section}>
            Fair Play & Rules
          </Text>
          {RULES.map((rule) => (
            <View key={rule} style={styles.rule}>
              <Icon name="shield-checkmark" size={15} color={hues.violet[500]} />
              <Text style={[shared.text, styles.ruleText]}>{rule}</Text>
            </View>
          ))}
        </View>
      </KeyboardAwareScrollView>
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 14, paddingVertical: 8 },
  title: { flex: 1, color: hues.white, fontFamily: fonts.displayExtraBold, fontSize: 20, lineHeight: 28 },
  parts: { gap: 16, paddingHorizontal: 14, paddingTop: 4 },
  rule: { flexDirection: 'row', gap: 8 },
  ruleText: { flex: 1, fontSize: 12.5 },
});
