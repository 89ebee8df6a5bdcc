/*
 * Lays out the perks of one track and tier as a two-column grid of cards. cardsAt picks the perks
 * for the selected tier, resolvePerkForTier compares each with the user's own tier, and actionOf
 * decides which control an owned perk gets. The grid keeps no state: switches and buttons report
 * to the parent through callbacks, and the new values come back in userProfile.
 */
import { memo, useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { UserIdentity } from '@/shared/wire/identity';
import { Heading } from '../parts/heading';
import { resolvePerkForTier } from '../perks';
import { cardsAt } from './order';
import { type PrivilegeAction, PrivilegeCard } from './privilege-card';

export type PrivacyField = 'hideLastSeen' | 'hideCountry';

interface PrivilegeGridProps {
  track: string;
  selectedLadderTier: number;
  currentTier: number;
  isTierActive?: boolean;
  userProfile?: UserIdentity;
  onTogglePrivacy: (field: PrivacyField, value: boolean) => void;
  onToggleAnonymous: (value: boolean) => void;
  onSetupTitle: () => void;
  onSetupCustomId: () => void;
  onOpenPurchase: (tier: number) => void;
}

/** By perk, the privacy setting that it allows. */
const PRIVACY: Record<string, PrivacyField> = { hideLastOnline: 'hideLastSeen', hideCountry: 'hideCountry' };

/** What users can do with a perk that they have. */
function actionOf(key: string, user?: UserIdentity): PrivilegeAction {
  if (key === 'anonymous' || PRIVACY[key]) return 'switch';
  // An empty title counts as not set, just like a missing profile, so both give 'setup'.
  if (key === 'customTitle') return user?.customTitle ? 'edit' : 'setup';
  if (key === 'customId') return user?.customId ? 'edit' : 'setup';
  return 'active';
}

export const PrivilegeGrid = memo(function PrivilegeGrid({
  track,
  selectedLadderTier,
  currentTier,
  isTierActive = false,
  userProfile,
  onTogglePrivacy,
  onToggleAnonymous,
  ...actions
}: PrivilegeGridProps) {
  const { t } = useTranslation('vip');
  const perks = useMemo(() => cardsAt(track, selectedLadderTier), [track, selectedLadderTier]);
  const tier = `${track === 'svip' ? 'SVIP' : 'Rank'} ${selectedLadderTier}`;
  return (
    <View>
      <Heading title={t('myPrivileges')} line={t('tierPerksFor', { tier })} />
      <View style={styles.grid}>
        {perks.map((perk) => {
          // A perk without a state is dropped here, so the grid can show fewer cells than cardsAt
          // returned.
          const state = resolvePerkForTier(perk, track, selectedLadderTier, currentTier, isTierActive);
          if (!state) return null;
          // Undefined for perks outside PRIVACY. The switch then reads isAnonymous and reports to
          // onToggleAnonymous, so a new switch perk needs an entry in PRIVACY unless it means
          // anonymity.
          const field = PRIVACY[perk.key];
          return (
            <View key={perk.key} style={styles.cell}>
              <PrivilegeCard
                perk={perk}
                track={track}
                baseUnlockTier={state.baseUnlockTier}
                isUnlockedAtSelected={state.isUnlockedAtSelected}
                isUserOwned={state.isUserOwned}
                displayValue={state.displayValue}
                actionType={state.isUserOwned ? actionOf(perk.key, userProfile) : 'locked'}
                switchVal={userProfile?.[field ?? 'isAnonymous'] === true}
                onSwitchChange={(value) => (field ? onTogglePrivacy(field, value) : onToggleAnonymous(value))}
                {...actions}
              />
            </View>
          );
        })}
      </View>
    </View>
  );
});

/**
 * The margin of -5 cancels the outer padding of the cells. The cards thus line up with the
 * heading, with 5 + 5 = 10 between columns, the same as rowGap.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -5, rowGap: 10 },
  cell: { width: '50%', paddingHorizontal: 5 },
});
