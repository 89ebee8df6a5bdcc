/*
 * Shows a signed host the current diamond balance, level and lifetime earnings, and below them the
 * analytics of the agency. The balance comes from the wallet, while the level and the lifetime
 * total are handed in by the parent. The agency and user IDs are passed straight on to the
 * analytics. A separate notice takes the place of these figures for a user without an agency, and
 * its button leaves the next step to the parent.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Balance } from '@/features/wallet/balance';
import { useWallet } from '@/hooks/use-wallet';
import { formatNumber } from '@/lib/formatters';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { gradient } from '@/ui/identity/gradient';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { AgencyAnalytics } from '../figures/agency-analytics';
import { GREEN } from '../targets/colors';

interface MetricsPageProps {
  /**
   * Must be a real ID, since the page has no state for a missing agency; NoAgencyNotice covers
   * that case.
   */
  agencyId: string;
  /**
   * May be null. It is handed on as myUserId, and nothing else on this page depends on it.
   */
  userId: string | null;
  /**
   * Printed as it is after "Lv.", so 7 reads "Lv.7". It appears under the label for the popularity
   * rank.
   */
  performerLevel: number;
  /**
   * A running total that is separate from the wallet's balance. The same number goes to the icon
   * and, formatted, to the text beside it.
   */
  lifetimeDiamonds: number;
}

/** The host's balance and earnings, followed by the agency's figures. */
export function MetricsPage({ agencyId, userId, performerLevel, lifetimeDiamonds }: MetricsPageProps) {
  const { t } = useTranslation('agencies');
  // Needed just for the icon, which takes an amount. The visible number is drawn by Balance, which
  // isn't given this value.
  const { diamonds } = useWallet();
  // Both large figures may shrink to stay inside their half of the banner: the level is kept to
  // one line and reduces its font size, and the value style has flexShrink. The fragment adds no
  // container, so the spacing between the three blocks is up to the parent.
  return (
    <>
      <View style={styles.banner}>
        <View style={styles.figures}>
          <View style={styles.figure}>
            <Text style={styles.label}>{t('currentDiamondBalance')}</Text>
            <View style={styles.row}>
              <CurrencyIcon type="diamond" amount={diamonds} size={26} />
              <Balance of="diamonds" style={styles.value} />
            </View>
          </View>
          <View style={styles.divider} />
          <View style={styles.figure}>
            <Text style={styles.label}>{t('popularityRank')}</Text>
            <Text numberOfLines={1} adjustsFontSizeToFit style={styles.value}>
              {`💖 Lv.${performerLevel}`}
            </Text>
          </View>
        </View>
        <View style={styles.lifetime}>
          <Text style={styles.label}>Lifetime Diamonds Earned:</Text>
          <CurrencyIcon type="diamond" amount={lifetimeDiamonds} size={16} />
          <Text style={styles.earned}>{formatNumber(lifetimeDiamonds)}</Text>
        </View>
      </View>
      <AgencyAnalytics agencyId={agencyId} myUserId={userId} />
      <View style={styles.card}>
        <Icon name="shield-checkmark" size={26} color={GREEN} />
        <View style={styles.grow}>
          <Text style={styles.label}>{t('agencyAffiliation')}</Text>
          <Text style={styles.title}>{t('signedHostMember')}</Text>
          <Text style={styles.note}>{t('activeHostMemberEarnMonthlyCoin')}</Text>
        </View>
      </View>
    </>
  );
}

/** Shown if the user's agency disappears while they look at its figures. */
export function NoAgencyNotice({ onJoin }: { onJoin: () => void }) {
  // Uses the same translation namespace as the page above, so both take their texts from
  // "agencies".
  const { t } = useTranslation('agencies');
  // The notice style follows banner in the array. Its vertical padding of 28 replaces the banner's
  // 16 at the top and bottom, while the 16 at the sides remains.
  return (
    <View style={[styles.banner, styles.notice]}>
      <Icon name="business-outline" size={40} color={hues.gold.pure} />
      <Text style={[styles.title, styles.centred]}>{t('youAreNotInAnyAgency')}</Text>
      <Text style={[styles.note, styles.centred]}>{t('joinAnOfficialAgencyToUnlock')}</Text>
      <ZefaGoldButton title={t('joinAgencyNow')} onPress={onJoin} />
    </View>
  );
}

/**
 * The banner is shared by the figures and the notice, so a change to it affects both. In figure
 * and grow, minWidth 0 lets long translations wrap instead of pushing their neighbours out of the
 * row.
 */
const styles = StyleSheet.create({
  banner: {
    gap: 12,
    padding: 16,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: 'rgba(125, 227, 255, 0.35)',
    ...gradient(
      'radial-gradient(circle at 10% 0%, rgba(125, 227, 255, 0.28), transparent 55%)',
      'linear-gradient(150deg, #31217e, #190a3a)',
    ),
  },
  figures: { flexDirection: 'row' },
  figure: { flex: 1, minWidth: 0, justifyContent: 'space-between', gap: 4 },
  divider: { width: 1, marginHorizontal: 12, backgroundColor: 'rgba(255, 255, 255, 0.15)' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 7 },
  label: { color: '#c7bdf0', fontSize: 12, lineHeight: 17, fontWeight: '700' },
  value: {
    flexShrink: 1,
    color: hues.white,
    fontFamily: fonts.displayExtraBold,
    fontSize: 23,
    lineHeight: 32,
  },
  lifetime: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 5,
    paddingTop: 10,
    borderTopWidth: 1,
    borderTopColor: 'rgba(255, 255, 255, 0.12)',
  },
  earned: { color: '#7de3ff', fontSize: 14, lineHeight: 19, fontWeight: '800' },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 13,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(78, 250, 139, 0.28)',
    backgroundColor: 'rgba(78, 250, 139, 0.07)',
  },
  grow: { flex: 1, minWidth: 0 },
  title: { color: hues.white, fontFamily: fonts.displayBold, fontSize: 16, lineHeight: 23 },
  note: { color: hues.lilac[500], fontSize: 12.5, lineHeight: 18 },
  notice: { alignItems: 'center', paddingVertical: 28 },
  centred: { textAlign: 'center' },
});
