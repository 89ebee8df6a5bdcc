import { memo, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useToday } from '@/hooks/use-today';
import { listOf } from '@/lib/json';
import type { ServerMessage } from '@/shared/wire/chat';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { searchChatMessages } from '../api';
import { chatDarkTheme } from '../chat-theme';
import { momentLabel } from '../chat-times';
import { SearchField } from '../search-field';

const BAR_HEIGHT = 60;

interface InChatSearchBarProps {
  chatKey: string;
  onSelectMessage: (messageId: string) => void;
  onClose: () => void;
}

/** What a chat holds of the words, newest first; null while it is looked for. Only the latest question counts. */
function useResults(chatKey: string, query: string): ServerMessage[] | null {
  const [found, setFound] = useState<{ query: string; items: ServerMessage[] } | null>(null);
  useEffect(() => {
    if (!query) return;
    let isWanted = true;
    const show = (items: ServerMessage[]) => {
      if (isWanted) setFound({ query, items });
    };
    searchChatMessages(chatKey, query, { limit: 20 }).then(
      (page) => show(listOf(page?.items)),
      () => show([]),
    );
    return () => {
      isWanted = false;
    };
  }, [chatKey, query]);
  return found?.query === query ? found.items : null;
}

/** Looks for words in a chat, with what was found hanging over the conversation. */
export const InChatSearchBar = memo(function InChatSearchBar(props: InChatSearchBarProps) {
  const { chatKey, onSelectMessage, onClose } = props;
  const { t } = useTranslation('chat');
  const [text, setText] = useState('');
  const query = text.trim();
  const results = useResults(chatKey, query);
  const today = useToday();
  return (
    <View style={styles.bar}>
      <SearchField autoFocus placeholder={t('Search messages...')} value={text} onChange={setText} />
      <Pressable accessibilityRole="button" hitSlop={8} onPress={onClose}>
        <Text style={styles.cancel}>{t('Cancel')}</Text>
      </Pressable>
      {query !== '' && (
        <ScrollView keyboardShouldPersistTaps="handled" style={styles.results}>
          {!results ? (
            <ActivityIndicator color={colors.accent.gold} style={styles.state} />
          ) : results.length === 0 ? (
            <Text style={[styles.state, styles.nothing]}>{t('No results found')}</Text>
          ) : (
            results.map(({ _id, id = _id ?? '', content, createdAt }) => (
              <Pressable
                key={id}
                accessibilityRole="button"
                onPress={() => {
                  onSelectMessage(id);
                  onClose();
                }}
                style={styles.result}
              >
                <Text numberOfLines={2} style={styles.text}>
                  {content}
                </Text>
                <Text style={styles.time}>{momentLabel(createdAt, today)}</Text>
              </Pressable>
            ))
          )}
        </ScrollView>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  bar: {
    height: BAR_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 12,
    borderBottomWidth: 1,
    borderBottomColor: chatDarkTheme.border,
    backgroundColor: chatDarkTheme.surface,
  },
  cancel: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: chatDarkTheme.ownBubbleGradient[0] },
  results: {
    position: 'absolute',
    top: BAR_HEIGHT - 4,
    start: 12,
    end: 12,
    maxHeight: 320,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(168, 85, 247, 0.3)',
    backgroundColor: colors.surface.sheet,
    boxShadow: '0px 8px 24px rgba(0, 0, 0, 0.5)',
  },
  state: { paddingVertical: 24 },
  nothing: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: chatDarkTheme.textSecondary },
  result: {
    paddingVertical: 10,
    paddingHorizontal: 14,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: chatDarkTheme.border,
  },
  text: { fontSize: 14, lineHeight: 20, color: chatDarkTheme.textPrimary },
  time: { fontSize: 11, lineHeight: 15, color: chatDarkTheme.textMuted },
});
