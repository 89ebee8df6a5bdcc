/*
 * Fills the details tab of a profile with the gift wall and, below it, a card of affiliations and
 * honours. The card is built from a list of rows computed on each render, where each missing value
 * is replaced by a readable default, so no row is ever left out. The only press handled in the
 * card is on the family badge, which calls back to the parent.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { PublicUserProfile } from '@/shared/wire/identity';
import { FamilyTierBadge } from '@/ui/identity/family-tier-badge';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';
import { TrophyGiftWallView } from '../trophy-gift-wall-view';
import type { PersonOnShow } from './person-on-show';

interface DetailsTabProps {
  profile: PublicUserProfile;
  person: PersonOnShow;
  /**
   * Called by the badge in the clan row. That badge needs both a tag and a tier, so a clan can be
   * named in the row without offering this press.
   */
  onFamily: () => void;
}

/** The gifts, and the person's clan, agency and honours. */
export function DetailsTab({ profile, person, onFamily }: DetailsTabProps) {
  const { t } = useTranslation('profile');
  // The identity can be missing. An empty object then lets each lookup below fall through to its
  // default text.
  const identity = profile.identity ?? {};
  // The sign doubles as the React key of its row, so a new row needs a sign of its own. A frame
  // named gold_wing reads GOLD WING; with no frame the whole chain gives undefined and Default
  // Frame appears.
  const rows = [
    {
      sign: '🛡️',
      label: t('clanMembership'),
      value: identity.clanName
        ? `${identity.clanName} (${identity.clanRole || 'Member'})`
        : 'Not currently in a Clan',
      isFamily: !!person.clanTag && !!person.clanTier,
    },
    { sign: '🏢', label: t('hostAgency'), value: identity.agencyName || 'Independent Host' },
    { sign: '⚔️', label: t('pkBattleVictories'), value: `${profile.pkWins || 0} Wins` },
    {
      sign: '✨',
      label: t('activeAvatarFrame'),
      value: profile.avatarFrame?.replaceAll('_', ' ').toUpperCase() || 'Default Frame',
    },
  ];
  // Only the clan row sets isFamily. In the other rows it is undefined, and so they get no badge.
  return (
    <>
      <TrophyGiftWallView userId={profile.userId} />
      <View style={styles.card}>
        <Text accessibilityRole="header" style={styles.title}>
          {t('affiliationsHonors')}
        </Text>
        {rows.map(({ sign, label, value, isFamily }) => (
          <View key={sign} style={styles.row}>
            <Text style={styles.sign}>{sign}</Text>
            <View style={styles.texts}>
              <Text numberOfLines={1} style={styles.label}>
                {label}
              </Text>
              <Text numberOfLines={2} style={styles.value}>
                {value}
              </Text>
            </View>
            {isFamily && (
              <Pressable accessibilityLabel="Family" hitSlop={10} onPress={onFamily}>
                <FamilyTierBadge tag={person.clanTag} tier={person.clanTier} size="md" animated />
              </Pressable>
            )}
          </View>
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  card: {
    gap: 4,
    padding: 16,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: colors.border.violet,
    backgroundColor: colors.surface.violet,
  },
  title: { fontFamily: fonts.displayBold, fontSize: 18, lineHeight: 27, color: colors.text.bright },
  row: { flexDirection: 'row', alignItems: 'center', gap: 13, minHeight: 56 },
  sign: { width: 28, fontSize: 21, lineHeight: 29, textAlign: 'center' },
  texts: { flex: 1 },
  label: { fontSize: 12.5, lineHeight: 18, color: colors.text.quiet },
  value: { fontSize: 14.5, lineHeight: 21, fontWeight: '700', color: colors.text.pale },
});
