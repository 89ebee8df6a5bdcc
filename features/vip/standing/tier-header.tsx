// The user's tier on this track, what it is based on, and buttons to get a higher one.

import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { textOf } from '@/lib/api/json';
import { formatCompact } from '@/lib/format-compact';
import { formatNumber } from '@/lib/formatters';
import type { UserIdentity } from '@/shared/wire/identity';
import type { VipStatus } from '@/shared/wire/vip';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { perScale } from '@/ui/per-scale';
import { ProgressBar } from '@/ui/primitives/progress-bar';
import { Text } from '@/ui/text';
import { colors, fonts, hues, radii, spacing } from '@/ui/theme';
import { perkTrackOf } from '../perks';
import type { Offer } from '../purchase/offer';
import { trackLook } from './looks';

interface TierHeaderProps {
  track: string;
  userProfile?: UserIdentity;
  currentTier: number;
  isTierActive: boolean;
  status: VipStatus;
  offer: Offer;
  onOpenPurchase: () => void;
  scale?: number;
}

export const TierHeader = memo(function TierHeader(props: TierHeaderProps) {
  const { track, userProfile, status, offer, onOpenPurchase, scale = 1 } = props;
  const { t } = useTranslation('vip');
  const isSvip = track === 'svip';
  const styles = stylesFor(scale);
  const name = userProfile?.displayName || userProfile?.username;
  const isForSale = isSvip || offer.reason === null;
  return (
    <View style={[styles.card, trackLook[perkTrackOf(track)].card]}>
      <View style={styles.crest}>
        <Icon name={isSvip ? 'diamond' : 'shield-crown'} size={150} color="rgba(255, 215, 0, 0.07)" />
      </View>
      <View style={styles.row}>
        <View style={styles.picture}>
          <Avatar
            uri={userProfile?.avatarUrl}
            label={name}
            userId={userProfile?.userId}
            size={68}
            avatarFrame={userProfile?.avatarFrame}
          />
        </View>
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.name}>
            {name || 'Noble Member'}
          </Text>
          <StateLine {...props} styles={styles} />
          {isSvip ? (
            <MonthlyExp status={status} styles={styles} />
          ) : (
            isForSale && (
              <View style={styles.price}>
                <CurrencyIcon type="superCoin" tier={4} size={18} />
                <Text style={styles.priceText}>
                  {/* Says that this is the next tier. Beside the name it would look like the user's own. */}
                  {offer.targetTier > props.currentTier && `${t('nextTier')}: `}
                  {`VIP ${offer.targetTier} · ${formatCompact(offer.price)} SC / 30d`}
                </Text>
              </View>
            )
          )}
        </View>
      </View>
      <ZefaGoldButton
        icon="flash"
        title={isForSale ? t(isSvip ? 'topUp' : patentAction(props)) : t(offer.reason ?? 'priceUnavailable')}
        accessibilityLabel={isSvip ? 'Top Up' : 'Get Royal Patent'}
        disabled={!isForSale}
        onPress={onOpenPurchase}
      />
    </View>
  );
});

/** The label of the button. An active patent isn't sold again, but the next rank is. */
function patentAction({ currentTier, isTierActive, offer }: TierHeaderProps) {
  if (isTierActive) return 'upgradePatent';
  return currentTier > 0 && offer.targetTier === currentTier ? 'renewPatent' : 'getPatent';
}

type Styles = ReturnType<typeof stylesFor>;

function StateLine({ track, isTierActive, status, styles }: TierHeaderProps & { styles: Styles }) {
  const { t } = useTranslation('vip');
  const until = status.vipPaidUntil;
  const text =
    track === 'svip'
      ? t(isTierActive ? 'activeThisMonth' : 'inactiveSvip')
      : isTierActive
        ? `${t('patentActive')} ${textOf(until).slice(0, 10)}`.trim()
        : t('noActivePatent');
  return <Text style={[styles.state, isTierActive && styles.good]}>{text}</Text>;
}

function MonthlyExp({ status, styles }: { status?: VipStatus; styles: Styles }) {
  const { t } = useTranslation('vip');
  const exp = status?.monthlyRechargeExp ?? 0;
  const target = status?.nextTargetExp;
  const goal = target == null ? '' : ` / ${formatNumber(target)}`;
  return (
    <View style={styles.exp}>
      <View style={styles.expLine}>
        <Text numberOfLines={1} style={styles.expLabel}>
          {t('monthlyExp')}
        </Text>
        <Text style={styles.expText}>{`${formatNumber(exp)}${goal} EXP`}</Text>
      </View>
      <ProgressBar
        label={t('monthlyExp')}
        progress={target ? exp / target : 0}
        color={colors.accent.gold}
        trackColor="rgba(0, 0, 0, 0.4)"
        height={9}
      />
    </View>
  );
}

const stylesFor = perScale((px, font) =>
  StyleSheet.create({
    card: {
      overflow: 'hidden',
      gap: 14,
      padding: px(spacing.md) + 4,
      borderRadius: px(radii.xl),
      borderWidth: 1.5,
      borderColor: 'rgba(255, 215, 0, 0.55)',
      boxShadow: '0px 8px 24px rgba(0, 0, 0, 0.45), inset 0px 1px 0px rgba(255, 255, 255, 0.22)',
    },
    crest: { position: 'absolute', top: -26, end: -26, pointerEvents: 'none' },
    row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
    // Leaves room for the frame, which extends beyond the picture.
    picture: { padding: 10 },
    texts: { flex: 1, gap: 3 },
    name: {
      fontFamily: fonts.displayBold,
      fontSize: font(26, 18),
      lineHeight: font(26, 18) * 1.4,
      color: hues.white,
    },
    state: { fontSize: 12, lineHeight: 17, fontWeight: '600', color: '#e2cfae' },
    good: { color: hues.green[300] },
    price: { flexDirection: 'row', alignItems: 'center', gap: 6, marginTop: 3 },
    priceText: { flexShrink: 1, fontSize: 12.5, lineHeight: 18, fontWeight: '700', color: hues.gold[300] },
    exp: { gap: 6, marginTop: 4 },
    expLine: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 8 },
    expLabel: { fontSize: 11, color: hues.lilac[200] },
    expText: { fontSize: 11, fontWeight: '800', color: hues.gold[300] },
  }),
);
