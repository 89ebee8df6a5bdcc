/*
 * Draws the chat card for a gifted ring straight from the fields of the message, without state or
 * handlers. From top to bottom it shows the name, the picture, the price and the footer that the
 * caller passes in. A missing or empty name or picture has a fallback, so the card keeps its
 * layout with incomplete messages.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import type { ChatMessage } from '@/shared/wire/chat';
import { CurrencyIcon } from '@/ui/currency-icon';
import { AssetImage } from '@/ui/media/asset-image';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

interface RingCardProps {
  /**
   * Only the ring's name, icon URL and cost are read from it. A missing cost is passed to the
   * currency icon as 0, and the text then names the currency without a number.
   */
  message: ChatMessage;
  /**
   * Chooses both the side of the chat and the wording of the subtitle, so the two can't disagree.
   */
  isMine: boolean;
  /** Time and status. */
  footer: ReactNode;
}

/** A ring that one partner gave to the other. */
export const RingCard = ({ message, isMine, footer }: RingCardProps) => (
  <View style={[styles.card, isMine ? styles.mine : styles.theirs]}>
    <View style={styles.header}>
      <Text style={styles.emoji}>💍</Text>
      <View style={styles.titles}>
        <Text numberOfLines={1} style={styles.title}>
          {message.ringName || 'CP Ring'}
        </Text>
        <Text style={styles.subtitle}>{isMine ? 'You sent a CP ring gift' : 'Sent you a CP ring gift'}</Text>
      </View>
    </View>
    <View style={styles.picture}>
      {message.ringIconUrl ? (
        <AssetImage uri={message.ringIconUrl} animated={false} width={96} height={96} />
      ) : (
        <Text style={styles.bigEmoji}>💍</Text>
      )}
    </View>
    <View style={styles.price}>
      <CurrencyIcon type="superCoins" amount={message.ringCost ?? 0} size={16} />
      <Text style={styles.priceText}>
        {`${message.ringCost ? formatNumber(message.ringCost) : ''} Super Coins`}
      </Text>
    </View>
    <View style={styles.footer}>{footer}</View>
  </View>
);

/**
 * The picture's box is 90 high but the image is 96, so `overflow: 'hidden'` trims what sticks out
 * and also keeps the image inside the rounded corners. A larger image needs a higher box, or more
 * of it is cut off.
 */
const styles = StyleSheet.create({
  card: {
    width: 250,
    gap: 10,
    marginVertical: 4,
    padding: 12,
    borderRadius: 18,
    borderWidth: 1.5,
    borderColor: 'rgba(251, 191, 36, 0.4)',
    backgroundColor: '#2a1538',
    boxShadow: '0px 2px 14px rgba(251, 191, 36, 0.25)',
  },
  mine: { alignSelf: 'flex-end' },
  theirs: { alignSelf: 'flex-start' },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  emoji: { fontSize: 22, lineHeight: 30 },
  titles: { flex: 1 },
  title: { fontSize: 14, lineHeight: 19, fontWeight: '800', color: hues.amber[400] },
  subtitle: { fontSize: 10, lineHeight: 14, color: 'rgba(255, 255, 255, 0.7)' },
  picture: {
    height: 90,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 12,
    backgroundColor: colors.surface.shade,
  },
  bigEmoji: { fontSize: 56, lineHeight: 72 },
  price: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingVertical: 6,
    borderRadius: 10,
    backgroundColor: 'rgba(251, 191, 36, 0.1)',
  },
  priceText: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: hues.amber[400] },
  footer: { flexDirection: 'row', alignSelf: 'flex-end', gap: 4 },
});
