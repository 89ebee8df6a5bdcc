/*
 * Draws a banner for the first pinned message, with the number of pins if there are several. It
 * keeps no state: a press on the banner and a press on its cross go to separate handlers of the
 * caller. The text of a pin is chosen by a helper that the sheet of all pins uses too.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { PinnedMessage } from '@/shared/wire/chat';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { chatDarkTheme } from '../chat-theme';

interface PinBannerProps {
  pinnedMessages?: PinnedMessage[];
  onPressBanner: () => void;
  /**
   * The cross is left out if this is missing.
   */
  onPressUnpin?: (messageId: string) => void;
}

/**
 * Uses `||`, so that empty content falls through like missing content. An image with the caption
 * "Hi" gives "Hi", the same image without one gives the photo label, and a pin without its message
 * gives `otherwise`.
 */
export const pinText = ({ message }: PinnedMessage, otherwise: string): string =>
  message?.content || (message?.type === 'image' ? '📷 Photo' : otherwise);

/** Shows the latest pinned message below the header. */
export const PinBanner = memo(function PinBanner({
  pinnedMessages,
  onPressBanner,
  onPressUnpin,
}: PinBannerProps) {
  const { t } = useTranslation('chat');
  // Takes the order as it comes: the caller's list must start with the pin to show.
  const [first] = pinnedMessages ?? [];
  if (!first) return null;
  // One pin shows the plain title, three add " (3)" to it.
  const count = pinnedMessages?.length ?? 0;
  return (
    <Pressable onPress={onPressBanner} style={styles.banner}>
      <Icon name="pin" size={18} color={colors.accent.gold} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.title}>
          {t('Pinned message') + (count > 1 ? ` (${count})` : '')}
        </Text>
        <Text numberOfLines={1} style={styles.snippet}>
          {pinText(first, 'Pinned message')}
        </Text>
      </View>
      {onPressUnpin && (
        <Pressable
          accessibilityLabel={t('Unpin message')}
          hitSlop={8}
          onPress={() => onPressUnpin(first.messageId)}
        >
          <Icon name="close" size={18} color={chatDarkTheme.textSecondary} />
        </Pressable>
      )}
    </Pressable>
  );
});

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingVertical: 8,
    paddingHorizontal: 14,
    borderBottomWidth: 1,
    borderBottomColor: 'rgba(255, 200, 77, 0.18)',
    backgroundColor: colors.surface.sheet,
  },
  texts: { flex: 1 },
  title: {
    fontSize: 10,
    lineHeight: 14,
    fontWeight: '800',
    textTransform: 'uppercase',
    color: colors.accent.gold,
  },
  snippet: { fontSize: 13, lineHeight: 18, color: chatDarkTheme.textPrimary },
});
