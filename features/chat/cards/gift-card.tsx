/*
 * Draws one gift in a chat as a compact card. All that it shows is derived from the payload on
 * each render, and it keeps no state of its own. One translated sentence says who gave to whom,
 * and serves both as visible text and as the card's accessibility label. Without a payload the
 * card still renders, with the gift emoji and the "unknown" name, but has no sentence, avatars or
 * replay button.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { GiftCardPayload } from '@/shared/wire/gift';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { AssetImage } from '@/ui/media/asset-image';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

/**
 * Limits only the avatars. With 6 recipients, four are drawn, while the sentence still counts all
 * of them: the first by name and 5 more.
 */
const MAX_AVATARS = 4;

interface GiftCardProps {
  payload: GiftCardPayload | null;
  /**
   * Compared with the payload's sender to choose between "you" and the sender's name. The card's
   * side depends on `isMine` alone.
   */
  viewerId: string | null;
  isMine: boolean;
  /** Plays the gift's animation again. */
  onReplay?: () => void;
}

/** A gift in the chat, with its sender and recipients. */
export const GiftCard = memo(function GiftCard({ payload, viewerId, isMine, onReplay }: GiftCardProps) {
  const { t } = useTranslation('chat');
  // These defaults replace `undefined` but not null. They let the rest of the code read the list
  // and quantity without checking for a missing payload.
  const { recipients = [], quantity = 1, lucky, giftName } = payload ?? {};
  const sender = payload?.senderId === viewerId ? t('gift_card_you') : (payload?.senderName ?? '');
  const first = recipients[0]?.name ?? '';
  // The count leaves out the recipient who is named: 3 recipients give the first name and a count
  // of 2. An empty list takes the last branch, with an empty name.
  const line = !payload
    ? ''
    : recipients.length > 1
      ? t('gift_card_sent_to_more', { sender, first, count: recipients.length - 1 })
      : t('gift_card_sent_to', { sender, recipients: first });
  // With `||`, an empty icon URL also falls back to the asset key. If both are empty, the emoji is
  // drawn.
  const picture = payload?.iconUrl || payload?.assetKey;
  const won = lucky?.totalWinCoins ?? 0;
  return (
    <View
      accessible
      accessibilityRole="summary"
      accessibilityLabel={line}
      style={[styles.card, isMine ? styles.mine : styles.theirs]}
    >
      <View style={styles.picture}>
        {picture ? (
          <AssetImage uri={picture} animated={false} width={56} height={56} />
        ) : (
          <Text style={styles.emoji}>🎁</Text>
        )}
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {(giftName || t('gift_card_unknown')) + (quantity > 1 ? ` x${quantity}` : '')}
        </Text>
        {line !== '' && (
          <Text numberOfLines={1} style={styles.line}>
            {line}
          </Text>
        )}
        {recipients.length > 1 && (
          <View style={styles.people}>
            {recipients.slice(0, MAX_AVATARS).map(({ userId, name, avatarUrl }, place) => (
              <View key={userId} style={[styles.ring, place > 0 && styles.overlapping]}>
                <Avatar size={22} label={name} uri={avatarUrl} animated={false} />
              </View>
            ))}
          </View>
        )}
        {won > 0 && <Text style={styles.won}>{t('gift_card_lucky_win', { coins: won })}</Text>}
      </View>
      {onReplay && payload && (
        <Pressable
          accessibilityLabel={t('gift_card_replay')}
          hitSlop={8}
          onPress={onReplay}
          style={styles.replay}
        >
          <Icon name="play" size={14} />
        </Pressable>
      )}
    </View>
  );
});

/**
 * The overlap of -8 applies from the second avatar on, so the first stays aligned with the text
 * above it.
 */
const styles = StyleSheet.create({
  card: {
    minWidth: 200,
    maxWidth: 300,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginVertical: 4,
    padding: 10,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.35)',
    backgroundColor: '#24123f',
    boxShadow: '0px 2px 12px rgba(255, 200, 77, 0.12)',
  },
  mine: { alignSelf: 'flex-end' },
  theirs: { alignSelf: 'flex-start' },
  picture: { width: 56, height: 56, alignItems: 'center', justifyContent: 'center' },
  emoji: { fontSize: 36, lineHeight: 46 },
  texts: { flex: 1, gap: 2 },
  name: { fontSize: 14, lineHeight: 19, fontWeight: '700', color: colors.text.primary },
  line: { fontSize: 12, lineHeight: 17, color: colors.text.secondary },
  people: { flexDirection: 'row', marginTop: 2 },
  ring: { borderRadius: 13, borderWidth: 1.5, borderColor: colors.background.elevated },
  overlapping: { marginStart: -8 },
  won: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: colors.accent.gold },
  replay: {
    width: 30,
    height: 30,
    borderRadius: 15,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.surface.strong,
  },
});
