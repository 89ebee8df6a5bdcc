/*
 * Lays out the facts that factsOf collected for a known user, and decides only what to leave out.
 * Two wrapping rows hold the identity chips and the badges, then come the caller's children, then
 * three counts. Nothing is loaded here: facts that are still unknown are omitted, or shown as a
 * dash in the counts. Presses either copy the ID or go to the caller's onFamily.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { copyText } from '@/lib/platform/copy-text';
import { Icon } from '@/ui/icon';
import { CustomTitle } from '@/ui/identity/custom-title';
import { FamilyTierBadge } from '@/ui/identity/family-tier-badge';
import { CountryChip, CustomIdBadge, GenderBadge } from '@/ui/identity/identity-chips';
import { LevelBadge } from '@/ui/identity/level-badges';
import { MerchantBadge } from '@/ui/identity/merchant-badge';
import { OfficialBadge } from '@/ui/identity/official-badge';
import { TierBadge } from '@/ui/identity/tier-badge';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import type { PersonFacts } from './card-facts';

interface CardBadgesProps {
  /**
   * The person part of factsOf's result. It is null for anonymous users, so the caller has to
   * check that before it renders the badges.
   */
  person: PersonFacts;
  /** Only set if the family is known. */
  onFamily?: () => void;
  /** Shown above the counts. */
  children?: ReactNode;
}

/** Who the user is, and what they have achieved. */
export function CardBadges({ person, onFamily, children }: CardBadgesProps) {
  const { t } = useTranslation('rooms');
  // Both tiers are 0 if the user has none. They are therefore compared with > 0 below: `0 && …`
  // would yield the number 0, and React Native fails on bare text or numbers outside a Text.
  const { id, gender, vipTier, svipTier, clanTag, clanTier, officialTier, city, counts } = person;
  // The ID chip shows id but copies idToCopy, and the two can differ. A user without a public ID
  // may show A1B2C3, the end of the account's ID, while 4711, the numeric ID, is copied. A hidden
  // country must also be kept from OfficialBadge, which is why it gets null there. Without
  // onFamily the family badge stays visible but can't be pressed.
  return (
    <>
      <View style={styles.row}>
        {!!gender && <GenderBadge gender={gender} age={person.age} />}
        {id && (
          <Pressable
            accessibilityLabel={`ID: ${id}`}
            hitSlop={8}
            onPress={() => void copyText(person.idToCopy, `ID ${id} copied`)}
            style={styles.id}
          >
            {person.isCustomId ? (
              <CustomIdBadge id={id} size="small" />
            ) : (
              <>
                <Text style={styles.idText}>ID: {id}</Text>
                <Icon name="copy" size={11} color={hues.lilac[700]} />
              </>
            )}
          </Pressable>
        )}
        <CountryChip country={person.country} hidden={person.isCountryHidden} tone="glass" />
        {!!city && (
          <View style={styles.id}>
            <Icon name="location" size={11} color={hues.red[300]} />
            <Text numberOfLines={1} style={styles.idText}>
              {city}
            </Text>
          </View>
        )}
      </View>
      <View style={styles.row}>
        <LevelBadge variant="gifter" level={person.gifterLevel} surface="shortProfile" />
        <LevelBadge variant="performer" level={person.performerLevel} surface="shortProfile" />
        {vipTier > 0 && <TierBadge kind="vip" tier={vipTier} size="medium" />}
        {svipTier > 0 && <TierBadge kind="svip" tier={svipTier} size="medium" />}
        {!!clanTag && (
          <Pressable
            accessibilityLabel={`Family ${clanTag}`}
            disabled={!onFamily}
            hitSlop={10}
            onPress={onFamily}
          >
            <FamilyTierBadge tag={clanTag} tier={String(clanTier ?? '')} size="md" animated />
          </Pressable>
        )}
        <CustomTitle customTitle={person.customTitle} size="sm" />
        {officialTier && (
          <OfficialBadge
            tier={officialTier}
            country={person.isCountryHidden ? null : person.country}
            size="small"
          />
        )}
        {person.isMerchant && <MerchantBadge mode="chat" height={22} />}
      </View>
      {children}
      <View style={styles.counts}>
        <Count value={counts?.following} label={t('following')} />
        <Count value={counts?.followers} label={t('followers')} />
        <Count value={counts?.friends} label={t('friends')} />
      </View>
    </>
  );
}

/** 1234 as "1.2k". */
function shortCount(count: number): string {
  // Keeps one decimal and drops it if it is zero: 1234 becomes 1.234, then "1.2k", while 2000
  // becomes "2.0", then "2k".
  const inUnits = (unit: number, sign: string) => (count / unit).toFixed(1).replace(/\.0$/, '') + sign;
  // The larger unit has to be tested first, or 1,500,000 would come out as "1500k".
  if (count >= 1_000_000) return inUnits(1_000_000, 'M');
  if (count >= 1_000) return inUnits(1_000, 'k');
  // Small numbers are shown whole, and negative ones as 0.
  return String(Math.max(0, Math.round(count)));
}

/** Shows a dash until the number is loaded. */
function Count({ value, label }: { value?: number; label: string }) {
  // Compares with undefined because 0 is a loaded number and must appear as "0". The value is
  // undefined as long as there is no profile, since counts is then empty too.
  return (
    <View style={styles.count}>
      <Text style={styles.number}>{value === undefined ? '–' : shortCount(value)}</Text>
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
  number: { color: colors.text.bright, fontSize: 17, fontWeight: '800' },
  label: { color: hues.lilac[700], fontSize: 11, marginTop: 1 },
});
