/*
 * Celebrates a new tier with a crown, the track and tier, a short list of perks and one button.
 * The values come from a TierUp, which useStanding builds when noteTier reports a rise. The sheet
 * keeps no state: the button and StickyModal share the same onClose, and the owner has to take the
 * sheet away.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { rankNameOf } from '../perks';
import { StickyModal } from './notice-card';

/**
 * Further perks are dropped without a notice. Tier 5 of the aristocracy track brings seven, so
 * three of them stay unseen, and the order of the list decides which.
 */
const MAX_PERKS = 4;

/**
 * The perks are finished labels that also serve as React keys, so no two may be equal.
 */
export interface TierUp {
  tier: number;
  perks: string[];
}

interface TierUpSheetProps extends TierUp {
  track: string;
  onClose: () => void;
}

export function TierUpSheet({ track, tier, perks, onClose }: TierUpSheetProps) {
  const { t } = useTranslation('vip');
  // A track other than "svip" is announced as VIP, with the name of the rank in place of the
  // number.
  const isSvip = track === 'svip';
  return (
    <StickyModal onClose={onClose}>
      <Text style={styles.crown}>👑</Text>
      <Text accessibilityRole="header" style={styles.title}>
        {t('tierUpTitle')}
      </Text>
      <Text style={styles.line}>
        {t('tierUpSubtitle', { track: isSvip ? 'SVIP' : 'VIP', tier: isSvip ? tier : rankNameOf(tier) })}
      </Text>
      <View style={styles.perks}>
        {perks.slice(0, MAX_PERKS).map((perk) => (
          <View key={perk} style={styles.perk}>
            <Icon name="checkmark-circle" size={18} color={colors.accent.gold} />
            <Text style={styles.perkText}>{perk}</Text>
          </View>
        ))}
      </View>
      <ZefaGoldButton title={t('explorePerks')} onPress={onClose} />
    </StickyModal>
  );
}

const styles = StyleSheet.create({
  crown: {
    fontSize: 54,
    lineHeight: 72,
    textAlign: 'center',
    textShadowColor: 'rgba(255, 200, 77, 0.8)',
    textShadowOffset: { width: 0, height: 0 },
    textShadowRadius: 24,
  },
  title: {
    marginTop: 6,
    fontFamily: fonts.displayBold,
    fontSize: 23,
    lineHeight: 32,
    color: hues.gold[500],
    textAlign: 'center',
  },
  line: { fontSize: 14, lineHeight: 20, color: hues.white, textAlign: 'center' },
  perks: { gap: 8, marginVertical: 16 },
  perk: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  perkText: { flex: 1, fontSize: 14, lineHeight: 20, color: '#e2d5f2' },
});
