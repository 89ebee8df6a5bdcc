/*
 * Lays out the badges for rank, family, role, trade and identity, grouped in sections. Plain
 * number ranges and short lists drive the tier, size and role samples, while prestige badges,
 * family tiers and ornaments are read from the tables that define them, so an entry added there
 * shows up here too. The page keeps no state and loads nothing itself; what varies between samples
 * is passed as props.
 */
import { View } from 'react-native';
import { familyTierTokens } from '../../theme';
import { CustomTitle } from '../custom-title';
import { FamilyTierBadge } from '../family-tier-badge';
import { CountryChip, CustomIdBadge, GenderBadge } from '../identity-chips';
import { MerchantBadge } from '../merchant-badge';
import { OfficialBadge } from '../official-badge';
import { ORNAMENTS, OrnamentGlyph } from '../ornament-glyph';
import { PrestigeBadgeView } from '../prestige-badge-view';
import { PRESTIGE_BADGES } from '../prestige-badges';
import { TierBadge } from '../tier-badge';
import { Sample, Section } from './section';

/**
 * The "as const" keeps the literal types, so that each entry fits the size prop of TierBadge. A
 * plain string array would not pass the type check if that prop is a union.
 */
const SIZES = ['small', 'medium', 'large'] as const;
/**
 * Counts from 1 and includes the end, since the index starts at 0 and gets 1 added: upTo(3) gives
 * [1, 2, 3]. So upTo(7) draws VIP tiers 1 to 7 and upTo(12) draws SVIP tiers 1 to 12.
 */
const upTo = (count: number) => Array.from({ length: count }, (_, i) => i + 1);
/**
 * These go to OfficialBadge as its tier and also serve as React keys, so an entry must not occur
 * twice.
 */
const ROLES = ['trial', 'organizer', 'helper', 'bd', 'super_admin', 'manager'];

/**
 * The prestige section maps the same keys twice, at size 32 and at 18. That causes no clash,
 * because React compares keys within one array and each map call makes its own.
 */
export function BadgesPage() {
  // Several samples exist for their edge cases: a title without colours or with one colour, a
  // gender without an age, a country that is hidden, a long country code, and ids of ten, four and
  // two digits.
  return (
    <>
      <Section title="VIP">
        {upTo(7).map((tier) => (
          <TierBadge key={tier} kind="vip" tier={tier} size="large" />
        ))}
      </Section>
      <Section title="SVIP">
        {upTo(12).map((tier) => (
          <TierBadge key={tier} kind="svip" tier={tier} size="large" />
        ))}
      </Section>
      <Section title="Sizes">
        {SIZES.map((size) => (
          <Sample key={size} name={size}>
            <TierBadge kind="vip" tier={5} size={size} />
            <TierBadge kind="svip" tier={9} size={size} />
            <TierBadge kind="svip" tier={12} size={size} />
          </Sample>
        ))}
      </Section>
      <Section title="Prestige">
        {Object.keys(PRESTIGE_BADGES).map((key) => (
          <PrestigeBadgeView key={key} badgeKey={key} size={32} />
        ))}
        {Object.keys(PRESTIGE_BADGES).map((key) => (
          <PrestigeBadgeView key={key} badgeKey={key} size={18} />
        ))}
        <PrestigeBadgeView badgeKey="founder_badge" customTitle="Keeper of the night" />
      </Section>
      <Section title="Families">
        {Object.keys(familyTierTokens).map((tier) => (
          <Sample key={tier} name={tier}>
            <FamilyTierBadge tag="Lion" tier={tier} size="lg" animated />
            <FamilyTierBadge tag="Lion" tier={tier} />
            <FamilyTierBadge tag="Lion" tier={tier} size="sm" />
          </Sample>
        ))}
      </Section>
      <Section title="Titles">
        <CustomTitle customTitle={{ text: 'Queen of the night' }} size="lg" />
        <CustomTitle customTitle={{ text: 'Pulse', color1: '#7C3AED', color2: '#EC4899', effect: 'pulse' }} />
        <CustomTitle
          customTitle={{ text: 'Shimmer', color1: '#0EA5E9', color2: '#22C55E', effect: 'shimmer' }}
        />
        <CustomTitle customTitle={{ text: 'रात की रानी', color1: '#10B981', effect: 'glow' }} size="sm" />
      </Section>
      <Section title="Officials">
        {ROLES.map((role) => (
          <OfficialBadge key={role} tier={role} country="IN" />
        ))}
        <OfficialBadge tier="helper" country="PK" size="small" />
        <OfficialBadge tier="helper" country="IN" size="large" />
      </Section>
      <Section title="Merchants">
        <MerchantBadge />
        <MerchantBadge mode="profile" />
        <MerchantBadge mode="icon" />
        <MerchantBadge height={18} />
      </Section>
      <Section title="Chips">
        <GenderBadge gender="female" age={24} />
        <GenderBadge gender="male" age={31} />
        <GenderBadge gender="other" />
        <GenderBadge gender="female" age={24} size="sm" />
        <CountryChip country="IN" />
        <CountryChip country="BD" tone="glass" />
        <CountryChip hidden />
        <CountryChip country="EAST_CENTRAL_ASIA" />
        <CustomIdBadge id="1234567890" size="large" />
        <CustomIdBadge id="7007" />
        <CustomIdBadge id="88" size="small" />
      </Section>
      <Section title="Ornaments">
        {ORNAMENTS.map((type) => (
          <Sample key={type} name={type}>
            <View style={{ flexDirection: 'row', alignItems: 'center', gap: 6 }}>
              <OrnamentGlyph type={type} color="#FDE047" size={36} />
              <OrnamentGlyph type={type} color="#FDE047" size={10} />
            </View>
          </Sample>
        ))}
      </Section>
    </>
  );
}
