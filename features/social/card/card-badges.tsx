import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import { isCountryHidden } from '@/lib/countries';
import { copyText } from '@/lib/platform/copy-text';
import type { PublicUserProfile, UserIdentity } from '@/shared/wire/identity';
import { Icon } from '@/ui/icon';
import { CustomTitle } from '@/ui/identity/custom-title';
import { FamilyTierBadge } from '@/ui/identity/family-tier-badge';
import { CountryChip, CustomIdBadge, GenderBadge } from '@/ui/identity/identity-chips';
import { LevelBadge } from '@/ui/identity/level-badges';
import { MerchantBadge } from '@/ui/identity/merchant-badge';
import { OfficialBadge } from '@/ui/identity/official-badge';
import { TierBadge } from '@/ui/identity/tier-badge';
import { Text } from '@/ui/text';

interface CardBadgesProps {
  user: UserIdentity;
  /** Absent until it has come. */
  profile?: PublicUserProfile | null;
  /** How many friends the viewer has, on the viewer's own card. */
  ownFriends?: number;
}

/** "Mumbai, India" as "Mumbai". */
const cityOf = (location?: string | null) => location?.split(',')[0]?.trim();

/** Who a user is and what they have reached. */
export function CardBadges({ user, profile, ownFriends }: CardBadgesProps) {
  const { t } = useTranslation('rooms');
  const nested = user.identity ?? {};
  const levelOf = (track: 'blueLevel' | 'pinkLevel') => profile?.[track] ?? nested[track] ?? user[track] ?? 1;
  const tierOf = (track: 'vipTier' | 'svipTier') => profile?.[track] ?? nested[track] ?? user[track] ?? 0;
  const vip = tierOf('vipTier');
  const svip = tierOf('svipTier');
  const gender = user.gender ?? profile?.gender;
  const id = user.displayId || profile?.displayId || user.userId.slice(-6).toUpperCase();
  const isHidden = isCountryHidden(profile, user);
  const country = user.country ?? profile?.country;
  const city = cityOf(profile?.location);
  const isOfficial = user.isAdmin || nested.isAdmin || user.isGlobalModerator || nested.isGlobalModerator;
  const officialTier = user.officialTier || nested.officialTier || (isOfficial ? 'manager' : null);
  const clanTag = user.clanTag ?? nested.clanTag ?? profile?.clanTag;
  const clanTier = user.clanTier ?? nested.clanTier ?? profile?.clanTier;
  return (
    <>
      <View style={styles.row}>
        {!!gender && <GenderBadge gender={gender} age={profile?.age} />}
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`ID: ${id}`}
          hitSlop={8}
          onPress={() => void copyText(id, `ID ${id} copied`)}
          style={styles.id}
        >
          {profile?.isCustomId ? (
            <CustomIdBadge id={id} size="small" />
          ) : (
            <>
              <Text style={styles.idText}>ID: {id}</Text>
              <Icon name="copy" size={11} color="#a9a3c4" />
            </>
          )}
        </Pressable>
        <CountryChip country={country} hidden={isHidden} tone="glass" />
        {!isHidden && !!city && (
          <View style={styles.id}>
            <Icon name="location" size={11} color="#fca5a5" />
            <Text numberOfLines={1} style={styles.idText}>
              {city}
            </Text>
          </View>
        )}
      </View>
      <View style={styles.row}>
        <LevelBadge variant="gifter" level={levelOf('blueLevel')} surface="shortProfile" />
        <LevelBadge variant="performer" level={levelOf('pinkLevel')} surface="shortProfile" />
        {vip > 0 && <TierBadge kind="vip" tier={vip} size="medium" />}
        {svip > 0 && <TierBadge kind="svip" tier={svip} size="medium" />}
        {!!clanTag && <FamilyTierBadge tag={clanTag} tier={String(clanTier ?? '')} size="md" animated />}
        <CustomTitle customTitle={user.customTitle} size="sm" />
        {officialTier && (
          <OfficialBadge tier={officialTier} country={isHidden ? null : country} size="small" />
        )}
        {(user.isCoinSeller || nested.isCoinSeller || profile?.isCoinSeller) && (
          <MerchantBadge mode="chat" height={22} />
        )}
      </View>
      {profile && (
        <View style={styles.counts}>
          <Count value={profile.followingCount} label={t('following')} />
          <Count value={profile.followerCount} label={t('followers')} />
          <Count value={profile.friendsCount ?? ownFriends} label={t('friends')} />
        </View>
      )}
    </>
  );
}

/** 1234 as "1.2k". */
function shortCount(count = 0): string {
  const inUnits = (unit: number, sign: string) => (count / unit).toFixed(1).replace(/\.0$/, '') + sign;
  if (count >= 1_000_000) return inUnits(1_000_000, 'M');
  if (count >= 1_000) return inUnits(1_000, 'k');
  return String(Math.max(0, Math.round(count)));
}

function Count({ value, label }: { value?: number; label: string }) {
  return (
    <View style={styles.count}>
      <Text style={styles.number}>{shortCount(value)}</Text>
      <Text numberOfLines={1} style={styles.label}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', gap: 6 },
  id: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    maxWidth: 150,
    paddingHorizontal: 9,
    paddingVertical: 4,
    borderRadius: 99,
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  idText: { color: '#e6e1f7', fontSize: 11, lineHeight: 15, fontWeight: '600' },
  counts: { flexDirection: 'row', alignSelf: 'stretch', justifyContent: 'space-evenly', paddingVertical: 4 },
  count: { alignItems: 'center', minWidth: 76 },
  number: { color: '#ffffff', fontSize: 17, fontWeight: '800' },
  label: { color: '#a9a3c4', fontSize: 11, marginTop: 1 },
});
