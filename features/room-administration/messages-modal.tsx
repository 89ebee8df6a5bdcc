/*
 * Shows the user's chats in a sheet and, once one is picked, its conversation in the same sheet.
 * The `thread` state decides between the two: null means the list with its tabs and unread badges.
 * Two queries, one for direct chats and one for groups, load while the sheet is visible, and
 * `chatsOf` sorts their results into the tabs.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet } from 'react-native';
import { groupsQuery, inboxQuery } from '@/features/chat/lists';
import type { ChatTarget } from '@/lib/navigation';
import { EmptyState } from '@/ui/primitives/empty-state';
import { Loaded } from '@/ui/primitives/loaded';
import { Tabs } from '@/ui/primitives/tabs';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { ChatRow } from './messages/chat-row';
import { type ChatTab, chatsOf, unreadOf } from './messages/chat-tabs';
import { InRoomChatThreadView } from './messages/thread-view';

interface InRoomMessagesModalProps {
  visible: boolean;
  onClose: () => void;
  /** A chat to open, requested elsewhere. Passing a new object opens it again. */
  initialThread: ChatTarget | null;
}

/**
 * Lists loaded less than 3 seconds ago are taken from the cache when the sheet is opened again.
 */
const FRESH_MS = 3_000;

/**
 * `label`, `title` and `line` are translation keys, not texts. `title` and `line` are for a tab
 * without chats.
 */
const TABS: { key: ChatTab; icon: string; label: string; title: string; line: string }[] = [
  {
    key: 'friends',
    icon: '👥',
    label: 'friends',
    title: 'noFriendChats',
    line: 'messagesWithMutualFriendsWillAppear',
  },
  {
    key: 'unknown',
    icon: '✉️',
    label: 'requests',
    title: 'noMessageRequests',
    line: 'messagesFromUnknownPeopleAppearHere',
  },
  { key: 'groups', icon: '💬', label: 'groups', title: 'noGroupChats', line: 'joinAClanOrAgencyTo' },
];

/** All chats of the user, without leaving the room. */
export function InRoomMessagesModal({ visible, onClose, initialThread }: InRoomMessagesModalProps) {
  const { t } = useTranslation('rooms');
  const [tab, setTab] = useState<ChatTab>('friends');
  const [thread, setThread] = useState(initialThread);
  const [lastInitialThread, setLastInitialThread] = useState(initialThread);
  // Compares by identity and sets state during the render, so React renders again before the
  // previous chat can appear. `lastInitialThread` must be updated as well, or this would repeat
  // without end. A change to null leaves the open chat alone.
  if (lastInitialThread !== initialThread) {
    setLastInitialThread(initialThread);
    if (initialThread) setThread(initialThread);
  }
  const options = { enabled: visible, staleTime: FRESH_MS };
  const inbox = useQuery({ ...inboxQuery, ...options });
  const groups = useQuery({ ...groupsQuery, ...options });

  const backToList = () => {
    setThread(null);
    // The list also shows what the user has just written, and some servers send no event for that.
    void inbox.refetch();
  };
  const chats = chatsOf(inbox.data, groups.data);
  // The `!` holds as long as `TABS` has an entry for each `ChatTab`.
  const shown = TABS.find(({ key }) => key === tab)!;
  // Back leads from a chat to the list, and from the list out of the sheet. The key made of kind
  // and id mounts a new view for another chat, so no state of the previous one is carried over.
  return (
    <RoomSheet
      visible={visible}
      onClose={onClose}
      onBack={thread ? backToList : onClose}
      title={thread ? undefined : `💬 ${t('messages')}`}
      showCloseButton={!thread}
      height={thread ? '85%' : '70%'}
    >
      {thread ? (
        <InRoomChatThreadView
          key={`${thread.kind}:${thread.targetId}`}
          {...thread}
          onBack={backToList}
          onClose={onClose}
        />
      ) : (
        <>
          <Tabs
            isUneven
            tabs={TABS.map(({ key, icon, label }) => ({
              key,
              label: `${icon} ${t(label)}`,
              badge: unreadOf(chats[key]),
            }))}
            activeKey={tab}
            onSelect={setTab}
            style={styles.tabs}
          />
          <FlatList
            key={tab}
            data={chats[tab]}
            keyExtractor={({ target }, index) => target?.targetId ?? String(index)}
            renderItem={({ item }) => <ChatRow chat={item} onOpen={setThread} />}
            contentContainerStyle={styles.list}
            ListEmptyComponent={
              <Loaded of={tab === 'groups' ? groups : inbox}>
                <EmptyState icon={shown.icon} title={t(shown.title)} description={t(shown.line)} />
              </Loaded>
            }
          />
        </>
      )}
    </RoomSheet>
  );
}

const styles = StyleSheet.create({
  tabs: { marginHorizontal: 14, marginVertical: 10 },
  list: { flexGrow: 1, paddingBottom: 12 },
});
