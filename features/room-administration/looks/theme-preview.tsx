import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { RoomBackground, ThemeImage } from '@/features/rooms';
import { formatNumber } from '@/lib/formatters';
import type { RoomSnapshot } from '@/shared/wire/room';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { useBottomInset, useSheetInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { MockRoom } from './mock-room';
import { isCurrentTheme, isLockedTheme, plainColorOf, type RoomThemeItem } from './theme-state';

interface ThemePreviewProps {
  item: RoomThemeItem;
  room: RoomSnapshot;
  isHostOrAdmin: boolean;
  isApplying: boolean;
  onApply: () => void;
  onBack: () => void;
  /** Opens the place where the user can get the theme. */
  onOpenStore: () => void;
}

const STATUS = { owned: 'unlockedReady', trial: 'activeTrial', locked: 'lockedTheme' } as const;

/** Shows the room in a theme before it is applied. */
export function ThemePreview(props: ThemePreviewProps) {
  const { item, room, isHostOrAdmin, isApplying, onApply, onBack, onOpenStore } = props;
  const { t } = useTranslation('rooms');
  const bottom = useBottomInset(16);
  const { appliedBottomInset } = useSheetInset();
  return (
    <Animated.View
      entering={FadeIn.duration(200)}
      exiting={FadeOut.duration(150)}
      // Covers the space that the sheet keeps free below its content.
      style={[styles.layer, { bottom: -appliedBottomInset, paddingBottom: bottom }]}
    >
      <Backdrop item={item} />
      <View style={styles.bar}>
        <Pressable accessibilityLabel={t('common:back')} hitSlop={10} onPress={onBack} style={styles.back}>
          <Icon name="arrow-back" size={20} />
        </Pressable>
        <Text accessibilityRole="header" numberOfLines={1} style={styles.name}>
          {item.name}
        </Text>
      </View>
      <ScrollView bounces={false} style={styles.stage} contentContainerStyle={styles.stageBody}>
        <MockRoom room={room} />
      </ScrollView>
      <View style={styles.footer}>
        <Text style={styles.status}>{t(STATUS[item.ownership.state])}</Text>
        {isLockedTheme(item) ? (
          <>
            <Price item={item} />
            <ZefaGoldButton title={t('openStoreToUnlock')} onPress={onOpenStore} />
          </>
        ) : isHostOrAdmin ? (
          <ZefaGoldButton
            title={t(isCurrentTheme(item, room.theme) ? 'currentRoomTheme' : 'applyToRoom')}
            loading={isApplying}
            onPress={onApply}
            style={isApplying && styles.dim}
          />
        ) : (
          <Text style={styles.panel}>{t('OnlyRoomHostOrAdmins')}</Text>
        )}
      </View>
    </Animated.View>
  );
}

function Backdrop({ item }: { item: RoomThemeItem }) {
  const { key, backgroundUrl, posterUrl, videoAssetId, gradient } = item;
  return (
    <>
      {videoAssetId ? (
        <RoomBackground key={key} {...{ backgroundUrl, posterUrl, videoAssetId }} serverGradient={gradient} />
      ) : backgroundUrl ? (
        <ThemeImage uri={backgroundUrl} style={StyleSheet.absoluteFill} />
      ) : (
        <View style={[StyleSheet.absoluteFill, { backgroundColor: plainColorOf(item) }]} />
      )}
      <View style={styles.shade} />
    </>
  );
}

function Price({ item: { price, gate } }: { item: RoomThemeItem }) {
  const { t } = useTranslation('rooms');
  if (!price)
    return (
      <Text style={styles.panel}>
        {t(gate?.requiresRocket ? 'requiresRocketTier5' : 'storePurchaseRequired')}
      </Text>
    );
  return (
    <View style={[styles.panel, styles.price]}>
      <Text style={styles.rental}>{t('30dayRental')}</Text>
      <View style={styles.amount}>
        <CurrencyIcon type="gold" size={20} />
        <Text style={styles.coins}>{`${formatNumber(price.coins30d)} ${t('coins')}`}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, start: 0, end: 0, overflow: 'hidden', backgroundColor: '#180b2f' },
  shade: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.35)' },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 14, paddingVertical: 9 },
  back: {
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 19,
    backgroundColor: 'rgba(10, 4, 24, 0.5)',
  },
  name: { flex: 1, fontSize: 17, lineHeight: 24, fontWeight: '800', color: hues.white },
  stage: { flex: 1 },
  stageBody: { paddingHorizontal: 14, paddingBottom: 10 },
  footer: { gap: 7, paddingHorizontal: 16, paddingTop: 4 },
  status: { fontSize: 13, lineHeight: 19, fontWeight: '700', textAlign: 'center', color: hues.white },
  panel: {
    overflow: 'hidden',
    paddingHorizontal: 14,
    paddingVertical: 9,
    borderRadius: 16,
    fontSize: 13,
    lineHeight: 19,
    textAlign: 'center',
    color: '#f0e9ff',
    backgroundColor: 'rgba(10, 4, 24, 0.66)',
  },
  price: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between' },
  rental: { fontSize: 13, lineHeight: 19, color: hues.lilac[200] },
  amount: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  coins: { fontSize: 16, lineHeight: 23, fontWeight: '800', color: colors.accent.gold },
  dim: { opacity: 0.6 },
});
