/*
 * Shows the viewer's family in the current league week: rank, estimated gold and progress towards
 * the spending gate. Without a family it shows a short notice instead. The gate text, its colour
 * and the progress bar all follow from comparing the family's spend with the same gate value.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import type { FamilyLeague } from '@/shared/wire/family';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { FamilyTierBadge } from '@/ui/identity/family-tier-badge';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { ProgressBar } from '@/ui/primitives/progress-bar';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { USUAL_GATE } from './normalize-league';

/** How the viewer's own family is doing this week. */
export function OwnFamilyCard({ viewerFamily: own, gateSc }: Pick<FamilyLeague, 'viewerFamily' | 'gateSc'>) {
  const { t } = useTranslation('clans');
  // The hook above must stay before this early return, since React needs the same hooks in the
  // same order on each render.
  if (!own)
    return (
      <View style={[styles.card, styles.none]}>
        <Icon name="people" size={24} color={hues.violet[300]} />
        <Text style={styles.noneText}>{t('notInFamily')}</Text>
      </View>
    );
  // A gate of 0 is replaced as well, which keeps the division for the progress bar from giving NaN
  // or Infinity.
  const gate = gateSc || USUAL_GATE;
  // Decided from the spend and not from neededToGate, which may come from the server. That number
  // is shown only while the gate isn't reached.
  const isReached = own.spend >= gate;
  // The progress is a fraction of the gate: a spend of 500,000 with a gate of 2,000,000 gives
  // 0.25. It exceeds 1 once the family has spent more than the gate. A rank of null or 0 is shown
  // as unranked.
  return (
    <View style={styles.card}>
      <View style={styles.line}>
        <Avatar uri={own.avatarUrl} label={own.clanName} size={44} />
        <View style={styles.texts}>
          <View style={styles.line}>
            <Text numberOfLines={1} style={styles.name}>
              {own.clanName}
            </Text>
            {!!own.clanTag && <FamilyTierBadge tag={own.clanTag} tier={own.clanTier} size="sm" />}
          </View>
          <Text style={styles.rank}>
            {own.rank ? `${t('leagueRank')} #${own.rank}` : t('leagueUnranked')}
          </Text>
        </View>
        <View style={styles.end}>
          <Text style={styles.gold}>{`~${formatNumber(own.estimatedPool)}`}</Text>
          <Text style={styles.small}>{t('leagueEstimatedGold')}</Text>
        </View>
      </View>
      <View style={styles.gate}>
        <Text style={styles.small}>{`${t('leagueGateProgress')} (${formatNumber(gate)} SC)`}</Text>
        <Text style={[styles.missing, isReached && styles.reached]}>
          {isReached ? t('leagueGateMet') : `${formatNumber(own.neededToGate)} ${t('leagueGateRemaining')}`}
        </Text>
      </View>
      <ProgressBar
        label={t('leagueGateProgress')}
        progress={own.spend / gate}
        color={isReached ? hues.emerald[500] : hues.amber[500]}
        trackColor="rgba(255, 255, 255, 0.1)"
        height={8}
      />
    </View>
  );
}

/**
 * `none` is laid over `card` and turns its column into a row, so that the icon stands beside the
 * notice. The gate line may wrap, which gives long translations a second line instead of squeezing
 * both texts.
 */
const styles = StyleSheet.create({
  card: {
    gap: 9,
    padding: 13,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.35)',
    ...gradient(diagonal(['rgba(92, 50, 170, 0.55)', 'rgba(32, 12, 68, 0.8)'])),
  },
  none: { flexDirection: 'row', alignItems: 'center' },
  noneText: { flex: 1, color: '#ddd2f7', fontSize: 13.5, lineHeight: 20 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  texts: { flex: 1 },
  name: { flexShrink: 1, color: hues.white, fontSize: 15, lineHeight: 22, fontWeight: '800' },
  rank: { color: '#cdbdf2', fontSize: 12.5, lineHeight: 18, fontWeight: '600' },
  end: { alignItems: 'flex-end' },
  gold: { color: hues.gold.pure, fontSize: 16, lineHeight: 23, fontWeight: '900' },
  small: { color: hues.lilac[600], fontSize: 11.5, lineHeight: 17 },
  gate: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 10 },
  missing: { color: hues.amber[500], fontSize: 11.5, lineHeight: 17, fontWeight: '800' },
  reached: { color: hues.emerald[400] },
});
