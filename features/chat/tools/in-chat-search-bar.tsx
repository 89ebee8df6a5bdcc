import { useQuery } from '@tanstack/react-query';
import { memo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useBackLayer } from '@/ui/back-layers';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { SearchField } from '@/ui/primitives/search-field';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { useScreenFocus } from '@/ui/use-active';
import { searchChatMessages } from '../api';
import { chatDarkTheme } from '../chat-theme';
import { timeOfDay } from '../chat-times';

interface InChatSearchBarProps {
  chatKey: string;
  onSelectMessage: (messageId: string) => void;
  onClose: () => void;
}

/** Searches the messages of a chat. Results overlay the conversation. */
export const InChatSearchBar = memo(function InChatSearchBar(props: InChatSearchBarProps) {
  const { chatKey, onSelectMessage, onClose } = props;
  const { t } = useTranslation('chat');
  const [text, setText] = useState('');
  const query = text.trim();
  const found = useQuery({
    queryKey: ['chat-search', chatKey, query],
    queryFn: async () => (await searchChatMessages(chatKey, query, { limit: 20 })).items,
    enabled: query !== '',
    gcTime: 0,
  });
  useBackLayer({ id: 'chat-search', isCard: true, active: useScreenFocus(), onDismiss: onClose });
  return (
    <View style={styles.bar}>
      <SearchField
        autoFocus
        placeholder={t('Search messages...')}
        value={text}
        onChangeText={setText}
        style={styles.field}
      />
      <Pressable hitSlop={8} onPress={onClose}>
        <Text style={styles.cancel}>{t('Cancel')}</Text>
      </Pressable>
      {query !== '' && (
        <ScrollView keyboardShouldPersistTaps="handled" style={styles.results}>
          <Loaded isSmall of={found} style={styles.state}>
            {(messages) =>
              messages.length === 0 ? (
                <Text style={[styles.state, styles.nothing]}>{t('No results found')}</Text>
              ) : (
                messages.map(({ _id, id = _id ?? '', content, createdAt }) => (
                  <Pressable
                    key={id}
                    onPress={() => {
                      onSelectMessage(id);
                      onClose();
                    }}
                    style={styles.result}
                  >
                    <Text numberOfLines={2} style={styles.text}>
                      {content}
                    </Text>
                    <Text style={styles.time}>{timeOfDay(createdAt)}</Text>
                  </Pressable>
                ))
              )
            }
          </Loaded>
        </ScrollView>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  bar: {
    height: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 12,
    borderBottomWidth: 1,
    borderBottomColor: chatDarkTheme.border,
    backgroundColor: chatDarkTheme.surface,
  },
  field: { flex: 1 },
  cancel: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: chatDarkTheme.ownBubbleGradient[0] },
  results: {
    position: 'absolute',
    top: 52,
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
