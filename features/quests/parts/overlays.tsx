// What opens above the quests: the celebration of a reward, and the description of a medal.

import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import type { QuestItem } from '@/shared/wire/quests';
import { Confetti } from '@/ui/confetti';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { CenterModal } from '@/ui/sheets/center-modal';
import { PremiumCard } from '@/ui/sheets/premium-card';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import type { QuestView } from '../quest-view';

/**
 * Holds ready-made texts and amounts instead of a quest, so the celebration needs to know nothing
 * about where the reward came from.
 */
export interface Celebrated {
  /**
   * Shown as it stands, like `subtitle`, so the caller has to translate both.
   */
  title: string;
  subtitle: string;
  /**
   * Goes to both coin icons and the pill. There is no branch for 0: the coin and the pill are
   * drawn whatever the amount.
   */
  coins: number;
  /**
   * An item lent for some days along with the coins. Null and undefined both leave out the line
   * about the backpack.
   */
  item?: QuestItem | null;
}

/**
 * Has no open state of its own: it is open as long as it is mounted, and the parent must unmount
 * it in `onClose`, which the modal and the button share. The confetti comes after the card, so it
 * is drawn over it.
 */
export function Celebration({ celebrated, onClose }: { celebrated: Celebrated; onClose: () => void }) {
  const { t } = useTranslation('events');
  const { title, subtitle, coins, item } = celebrated;
  return (
    <CenterModal visible onClose={onClose} maxWidth={340}>
      <PremiumCard variant="gold" accentHighlight style={styles.card}>
        <View style={styles.coin}>
          <CurrencyIcon type="gold" amount={coins} size={92} />
        </View>
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <Text style={styles.text}>{subtitle}</Text>
        <View style={styles.pill}>
          <CurrencyIcon type="gold" amount={coins} size={20} />
          <Text style={styles.pillText}>{`+${formatNumber(coins)} Gold Coins`}</Text>
        </View>
        {item && (
          <Text style={styles.item}>
            {`✨ ${item.durationDays}d trial for ${item.name} has been added to your backpack!`}
          </Text>
        )}
        <ZefaGoldButton title={t('awesome')} onPress={onClose} style={styles.button} />
      </PremiumCard>
      <Confetti style={styles.confetti} />
    </CenterModal>
  );
}

/**
 * Only informs, with nothing to claim: for medals the quest card shows a state in place of the
 * claim button. As above, the parent closes it by unmounting it.
 */
export function MedalNotice({ quest, onClose }: { quest: QuestView; onClose: () => void }) {
  // Only the button's label is translated here; the quest brings its own title and description.
  const { t } = useTranslation('common');
  return (
    <CenterModal visible onClose={onClose} maxWidth={340}>
      <PremiumCard variant="purple" accentHighlight style={styles.card}>
        <View style={styles.medal}>
          <Icon name="medal" size={54} color={colors.accent.gold} />
        </View>
        <Text accessibilityRole="header" style={styles.title}>
          {quest.title}
        </Text>
        <Text style={styles.text}>{quest.description}</Text>
        <ZefaGoldButton title={t('close')} onPress={onClose} style={styles.button} />
      </PremiumCard>
    </CenterModal>
  );
}

/**
 * `confetti` is taken out of the layout, so it can be wider than the card's 340 and start 60 above
 * without moving anything. `pointerEvents: 'none'` matters because it lies over the button and
 * would otherwise catch its taps. The radius of `medal` is half its side, which makes it a circle.
 */
const styles = StyleSheet.create({
  card: { width: '100%', alignItems: 'center', gap: 8, padding: 22 },
  coin: { borderRadius: 50, boxShadow: '0px 0px 44px rgba(255, 200, 77, 0.55)' },
  medal: {
    width: 96,
    height: 96,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 48,
    borderWidth: 2,
    borderColor: 'rgba(255, 200, 77, 0.6)',
    backgroundColor: 'rgba(255, 200, 77, 0.12)',
    boxShadow: '0px 0px 34px rgba(255, 200, 77, 0.4)',
  },
  title: {
    color: hues.gold[300],
    fontFamily: fonts.displayExtraBold,
    fontSize: 21,
    lineHeight: 28,
    textAlign: 'center',
  },
  text: { color: hues.lilac[100], fontSize: 13.5, lineHeight: 20, textAlign: 'center' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    paddingVertical: 6,
    borderRadius: 20,
    backgroundColor: 'rgba(255, 200, 77, 0.16)',
  },
  pillText: { color: hues.gold[500], fontSize: 15, lineHeight: 21, fontWeight: '900' },
  item: { color: '#8df0b4', fontSize: 12.5, lineHeight: 18, textAlign: 'center' },
  button: { alignSelf: 'stretch', marginTop: 8 },
  confetti: { position: 'absolute', top: -60, width: 380, height: 380, pointerEvents: 'none' },
});
