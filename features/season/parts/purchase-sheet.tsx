/*
 * Draws a sheet at the bottom of the screen that lists the premium rewards of a season and offers
 * the pass for a price. It keeps no state of its own: `visible` is always set, so the parent shows
 * the sheet by rendering it and hides it by no longer doing so. Data comes in through the props,
 * and the two callbacks carry the user's choice back. While `isBusy` is true, the buy button is
 * disabled and shows a spinner instead of its label.
 */
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { groupAmounts } from '@/lib/amounts';
import { listOf } from '@/lib/api/json';
import { formatNumber } from '@/lib/formatters';
import type { Season } from '@/shared/wire/season';
import { SafeModal } from '@/ui/app-modal';
import { Icon } from '@/ui/icon';
import { diagonal, down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

interface PurchaseSheetProps {
  season: Season;
  /**
   * Used for the button's label only. `onBuy` has no parameter for it, so a change here alters
   * what the user reads and nothing else.
   */
  price: number;
  isBusy: boolean;
  onBuy: () => void;
  /**
   * Runs for the close button and for the modal's own close request, such as Android's back
   * button. Neither looks at `isBusy`, so the sheet can close while a purchase is still running.
   */
  onClose: () => void;
}

/** The benefits of the premium pass, and its price. The button buys it without asking again. */
export function PurchaseSheet({ season, price, isBusy, onBuy, onClose }: PurchaseSheetProps) {
  const { t } = useTranslation('season');
  // Tiers without a premium reward leave no row, as React renders nothing for null or undefined.
  // The tier number is the React key, so it has to be unique within the season. A reward without a
  // name still gets its row, with an empty text.
  return (
    <SafeModal
      visible
      transparent
      safeTop
      animationType="slide"
      statusBarTranslucent
      onRequestClose={onClose}
    >
      <View style={styles.screen}>
        <View style={[styles.sheet, gradient(down(['#3a1c5e', '#160a2e']))]}>
          <View style={styles.head}>
            <Text accessibilityRole="header" style={styles.title}>
              {t('unlockPremium')}
            </Text>
            <CloseButton onPress={onClose} />
          </View>
          <Text style={styles.lead}>{t('allRewardsPreview')}</Text>
          <ScrollView style={styles.list} contentContainerStyle={styles.rows}>
            {listOf(season.tiers).map(
              ({ tier, premiumReward }) =>
                premiumReward && (
                  <View key={tier} style={styles.row}>
                    <Text style={styles.tier}>{`T${tier}`}</Text>
                    <Text style={styles.name}>{groupAmounts(premiumReward.name ?? '')}</Text>
                    <Icon name="checkmark" size={16} color={hues.gold.pure} />
                  </View>
                ),
            )}
          </ScrollView>
          <Pressable
            accessibilityState={{ busy: isBusy, disabled: isBusy }}
            disabled={isBusy}
            onPress={onBuy}
            style={styles.buy}
          >
            {isBusy ? (
              <ActivityIndicator color={hues.brown[700]} />
            ) : (
              <>
                <Icon name="star" size={18} color={hues.brown[700]} />
                <Text style={styles.buyText}>{t('buyPremium', { coins: formatNumber(price) })}</Text>
              </>
            )}
          </Pressable>
        </View>
      </View>
    </SafeModal>
  );
}

/**
 * `flexGrow: 0` lets a short list take only the height it needs, and `maxHeight` makes a longer
 * one scroll. A row with one line of text is 20 + 2 * 8 = 36 high, so six rows with their gaps
 * take 246 and fit, while seven need 288 and scroll. The button has a minimum height instead of a
 * fixed one, and its text may shrink, so a long label wraps and the button grows with it.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(0, 0, 0, 0.75)' },
  sheet: {
    gap: 12,
    padding: 18,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderTopWidth: 1.5,
    borderColor: 'rgba(255, 215, 0, 0.6)',
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flex: 1, color: hues.white, fontFamily: fonts.displayExtraBold, fontSize: 21, lineHeight: 30 },
  lead: { color: hues.gold.pure, fontSize: 14, lineHeight: 20, fontWeight: '800' },
  list: { maxHeight: 280, flexGrow: 0 },
  rows: { gap: 6 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingVertical: 8,
    paddingHorizontal: 10,
    borderRadius: 12,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  tier: { width: 32, color: hues.gold.pure, fontFamily: fonts.displayBold, fontSize: 14, lineHeight: 20 },
  name: { flex: 1, color: hues.white, fontSize: 13, lineHeight: 18, fontWeight: '600' },
  buy: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 52,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 26,
    ...gradient(diagonal([hues.gold[100], hues.gold[700], hues.amber[500]])),
    boxShadow: '0px 2px 18px rgba(255, 200, 77, 0.45)',
  },
  buyText: {
    flexShrink: 1,
    color: hues.brown[700],
    fontSize: 16,
    lineHeight: 22,
    fontWeight: '900',
    textAlign: 'center',
  },
});
