import { useQuery } from '@tanstack/react-query';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getGiftWallTopGifter } from '@/features/gifts/api';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { GiftWallEntry } from '@/shared/wire/gift';
import { AppModal } from '@/ui/app-modal';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Loaded } from '@/ui/primitives/loaded';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts, tint } from '@/ui/theme';
import { GiftPicture, lookOf } from './wall/gift-looks';

const FRESH_MS = 300_000;

interface TrophyGiftWallSheetProps {
  visible: boolean;
  gift: GiftWallEntry | null;
  profileUserId: string;
  onClose: () => void;
}

/** Details of one kind of gift, with the person who gave the most of it. */
export const TrophyGiftWallSheet = memo(function TrophyGiftWallSheet(props: TrophyGiftWallSheetProps) {
  return props.visible && props.gift ? <Details {...props} gift={props.gift} /> : null;
});

function Details({ gift, profileUserId, onClose }: TrophyGiftWallSheetProps & { gift: GiftWallEntry }) {
  const { t } = useTranslation('profile');
  const bottom = useBottomInset(16);
  const { textKey, borderColors, badgeBg, badgeTextColor, glowColor } = lookOf(gift);
  const answer = useQuery({
    queryKey: APP_QUERY_KEYS.user.giftWall(profileUserId, 'top', gift.giftId),
    queryFn: () => getGiftWallTopGifter(profileUserId, gift.giftId),
    staleTime: FRESH_MS,
    enabled: profileUserId !== '',
  });
  return (
    <AppModal visible backdropColor="rgba(0, 0, 0, 0.65)" onClose={onClose} contentStyle={styles.atBottom}>
      <View style={[styles.sheet, { paddingBottom: bottom + 8 }]}>
        <View
          style={[
            styles.ring,
            { borderColor: borderColors[0], boxShadow: `0px 0px 26px ${tint(glowColor, 0.67)}` },
          ]}
        >
          <GiftPicture gift={gift} size={64} />
        </View>
        <Text accessibilityRole="header" style={styles.name}>
          {gift.name}
        </Text>
        <Text style={[styles.badge, { color: badgeTextColor, backgroundColor: badgeBg }]}>{t(textKey)}</Text>
        <Text style={styles.text}>{`${t('wallProgress')}: ×${gift.count}`}</Text>
        <View style={styles.box}>
          <Text style={styles.boxTitle}>{`🏆 ${t('topGifter')}`}</Text>
          <Loaded of={answer} isSmall waiting={<Text style={styles.text}>...</Text>}>
            {({ topGifter: top }) => (
              <Text style={styles.text}>
                {top
                  ? `${top.name} ${t('topGifterSent', { count: top.count })}`
                  : t('topGifterTrackedFromNow')}
              </Text>
            )}
          </Loaded>
        </View>
        <ZefaGoldButton title={t('goBack')} onPress={onClose} style={styles.close} />
      </View>
    </AppModal>
  );
}

const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  sheet: {
    alignItems: 'center',
    gap: 10,
    padding: 20,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderTopWidth: 1,
    borderColor: colors.border.gold,
    backgroundColor: colors.surface.sheet,
  },
  ring: {
    width: 80,
    height: 80,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 40,
    borderWidth: 2,
    backgroundColor: colors.surface.sunken,
  },
  name: {
    fontFamily: fonts.displayBold,
    fontSize: 20,
    lineHeight: 29,
    textAlign: 'center',
    color: colors.text.bright,
  },
  badge: {
    paddingHorizontal: 14,
    paddingVertical: 3,
    borderRadius: 99,
    fontSize: 12.5,
    lineHeight: 18,
    fontWeight: '800',
    overflow: 'hidden',
  },
  text: { fontSize: 14, lineHeight: 21, textAlign: 'center', color: colors.text.soft },
  box: {
    alignSelf: 'stretch',
    alignItems: 'center',
    gap: 2,
    padding: 14,
    borderRadius: 18,
    backgroundColor: colors.surface.soft,
  },
  boxTitle: { fontSize: 14, lineHeight: 21, fontWeight: '800', color: colors.accent.gold },
  close: { alignSelf: 'stretch', marginTop: 4 },
});
