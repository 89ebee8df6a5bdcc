import { memo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View } from 'react-native';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { listOf } from '@/lib/api/json';
import { CHAT_LIST_KEYS } from '@/lib/query-keys';
import { contains } from '@/lib/search-text';
import type { ChatKind } from '@/shared/wire/chat';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { type Load, Loaded } from '@/ui/primitives/loaded';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { SearchField } from '@/ui/primitives/search-field';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { forwardMessages } from '../api';
import { chatDarkTheme } from '../chat-theme';
import { ChatSheet, ListState } from './chat-sheet';

const MAX_CHATS = 5;

/** A chat to which a message can be forwarded. */
export interface ForwardChoice {
  kind: ChatKind;
  id: string;
  name: string;
  avatarUrl?: string | null;
}

interface ForwardPickerModalProps {
  visible: boolean;
  messageIds: string[];
  availableTargets: ForwardChoice[];
  /** The queries that load the chats. */
  loads?: readonly Load[];
  onClose: () => void;
  onForwardSuccess?: () => void;
}

export const ForwardPickerModal = memo(({ visible, ...props }: ForwardPickerModalProps) =>
  visible ? <Picker {...props} /> : null,
);

function Picker(props: Omit<ForwardPickerModalProps, 'visible'>) {
  const { messageIds, availableTargets, loads = [], onForwardSuccess } = props;
  const close = useCloseIfMounted(props.onClose);
  const { t } = useTranslation('chat');
  const [query, setQuery] = useState('');
  const [chosen, setChosen] = useState<ForwardChoice[]>([]);
  const isChosen = ({ kind, id }: ForwardChoice) =>
    chosen.some((other) => other.id === id && other.kind === kind);
  const shown = query.trim()
    ? availableTargets.filter(({ name }) => contains(name, query))
    : availableTargets;

  const press = (choice: ForwardChoice) => {
    if (isChosen(choice))
      setChosen(chosen.filter(({ kind, id }) => kind !== choice.kind || id !== choice.id));
    else if (chosen.length < MAX_CHATS) setChosen([...chosen, choice]);
    else AppAlert.alert('Limit Reached', 'You can forward to at most 5 chats at once.');
  };
  const { busy, run } = useDeed(
    () =>
      forwardMessages(
        messageIds,
        chosen.map(({ kind, id }) => ({ kind, targetId: id })),
      ),
    {
      changes: CHAT_LIST_KEYS,
      failure: ['Forward Failed', 'Failed to forward messages.'],
      onDone: (answer) => {
        const results = listOf(answer?.results);
        const failed = results.filter(({ success }) => success === false);
        if (failed.length === 0 || failed.length < results.length) {
          onForwardSuccess?.();
          close();
        }
        if (failed[0]) AppAlert.alert('Forward Failed', failed[0].error || 'Failed to forward message.');
      },
    },
  );

  return (
    <ChatSheet title={t('Forward')} onClose={close} height="75%" minHeight={360}>
      <SearchField
        placeholder={t('Select chats')}
        value={query}
        onChangeText={setQuery}
        style={styles.search}
      />
      {shown.length === 0 ? (
        <ListState of={loads} icon="💬" text={t('No results found')} />
      ) : (
        <FlatList
          data={shown}
          extraData={chosen}
          keyExtractor={({ kind, id }) => `${kind}:${id}`}
          keyboardShouldPersistTaps="handled"
          ListFooterComponent={<Loaded isSmall of={loads} />}
          renderItem={({ item }) => (
            <Pressable
              accessibilityRole="checkbox"
              aria-checked={isChosen(item)}
              accessibilityLabel={item.name}
              onPress={() => press(item)}
              style={styles.row}
            >
              <Avatar size={44} label={item.name} uri={item.avatarUrl} />
              <View style={styles.texts}>
                <Text numberOfLines={1} style={styles.name}>
                  {item.name}
                </Text>
                <Text style={styles.kind}>{t(item.kind === 'group' ? 'groups' : 'friends')}</Text>
              </View>
              <Icon
                name={isChosen(item) ? 'checkmark-circle' : 'ellipse-outline'}
                size={24}
                color={isChosen(item) ? colors.accent.gold : chatDarkTheme.textMuted}
              />
            </Pressable>
          )}
        />
      )}
      <View style={styles.footer}>
        <Text style={styles.count}>{`${chosen.length}/${MAX_CHATS} ${t('chats')}`}</Text>
        <PrimaryButton
          label={t('send')}
          disabled={chosen.length === 0 || messageIds.length === 0}
          loading={busy}
          onPress={() => void run()}
          style={styles.send}
        />
      </View>
    </ChatSheet>
  );
}

const styles = StyleSheet.create({
  search: { marginHorizontal: 16, marginVertical: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 8, paddingHorizontal: 16 },
  texts: { flex: 1 },
  name: { fontSize: 15, lineHeight: 21, fontWeight: '600', color: chatDarkTheme.textPrimary },
  kind: { fontSize: 12, lineHeight: 17, color: chatDarkTheme.textSecondary },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
    paddingTop: 10,
    borderTopWidth: 1,
    borderTopColor: chatDarkTheme.border,
  },
  count: { fontSize: 13, lineHeight: 18, color: chatDarkTheme.textSecondary },
  send: { minWidth: 120 },
});
