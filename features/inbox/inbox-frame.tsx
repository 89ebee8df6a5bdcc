import { router, useFocusEffect } from 'expo-router';
import { type ReactNode, useCallback, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { chatDarkTheme } from '@/features/chat/chat-theme';
import type { Friend } from '@/features/friends/api';
import { FriendsManageModal } from '@/features/friends/friends-manage-modal';
import { useFramesDrawn } from '@/hooks/use-frames-drawn';
import { showView } from '@/lib/active-view';
import { AppBackground } from '@/ui/app-background';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { SearchField } from '@/ui/primitives/search-field';
import { type Tab, Tabs } from '@/ui/primitives/tabs';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts, tint } from '@/ui/theme';
import { unreadLabel } from './inbox-rules';
import { isAround, OnlineFriends } from './online-friends';

const ABOVE_TABS = 85;
const NEW_CHAT_BUTTON_SIZE = 56;

interface InboxFrameProps<Key extends string> {
  /** Unread messages of all chats. Missing if the inbox doesn't count them. */
  unread?: number;
  isOffline?: boolean;
  search: string;
  onSearch: (text: string) => void;
  friends?: Friend[];
  tabs: Tab<Key>[];
  tab: Key;
  onTab: (key: Key) => void;
  /** Renders the list. `bottom` is the padding that lets its last row scroll clear of the button. */
  children: (bottom: number) => ReactNode;
}

/** Everything around the list of chats: new chats, search, friends who are online, and the tabs. */
export function InboxFrame<Key extends string>(props: InboxFrameProps<Key>) {
  const { unread = 0, isOffline, search, onSearch, friends = [], tabs, tab, onTab, children } = props;
  const { t } = useTranslation('chat');
  const top = useTopInset(6);
  const bottom = ABOVE_TABS + useBottomInset(16);
  const [isManagingFriends, setManagingFriends] = useState(false);
  // The list comes one frame later, so that measuring it doesn't delay everything else.
  const hasOpened = useFramesDrawn() > 0;
  useFocusEffect(useCallback(() => showView('messages'), []));

  const around = search ? [] : friends.filter(isAround);
  return (
    <AppBackground style={{ paddingTop: top }}>
      <View style={styles.header}>
        <View style={styles.heading}>
          <Text accessibilityRole="header" numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
            {t('messages')}
          </Text>
          {unread > 0 && <Text style={styles.badge}>{unreadLabel(unread)}</Text>}
        </View>
        <Pressable
          accessibilityLabel="Friends"
          onPress={() => setManagingFriends(true)}
          style={styles.button}
        >
          <Icon name="people" size={16} color={colors.accent.gold} />
          <Text numberOfLines={1} style={styles.buttonText}>
            {t('friends')}
          </Text>
        </Pressable>
        <Pressable
          accessibilityLabel="New Group"
          onPress={() => router.push('/(tabs)/messages/new-group')}
          style={styles.button}
        >
          <Text numberOfLines={1} style={styles.buttonText}>{`+ ${t('group')}`}</Text>
        </Pressable>
      </View>
      {isOffline && (
        <View accessibilityLiveRegion="polite" style={styles.offline}>
          <Icon name="cloud-offline-outline" size={16} color={colors.onGold} />
          <Text style={styles.offlineText}>{t('offline_banner')}</Text>
        </View>
      )}
      <SearchField
        placeholder="Search conversations..."
        placeholderTextColor={chatDarkTheme.inputPlaceholder}
        value={search}
        onChangeText={onSearch}
        style={styles.search}
      />
      {around.length > 0 && <OnlineFriends friends={around} />}
      <Tabs look="violet" isUneven tabs={tabs} activeKey={tab} onSelect={onTab} style={styles.tabs} />
      {hasOpened && children(bottom + NEW_CHAT_BUTTON_SIZE)}
      <Pressable
        accessibilityLabel="Start New Conversation"
        onPress={() => router.push('/(tabs)/messages/new-dm')}
        style={[styles.start, { bottom }]}
      >
        <Icon name="chatbubble-ellipses" size={26} color={colors.onGold} />
      </Pressable>
      {isManagingFriends && <FriendsManageModal visible onClose={() => setManagingFriends(false)} />}
    </AppBackground>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16, paddingBottom: 10 },
  heading: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: {
    flexShrink: 1,
    fontFamily: fonts.displayExtraBold,
    fontSize: 24,
    lineHeight: 36,
    color: colors.text.bright,
  },
  button: {
    height: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 10,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: colors.border.gold,
    backgroundColor: colors.surface.gold,
  },
  buttonText: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: colors.accent.gold },
  offline: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingVertical: 6,
    paddingHorizontal: 16,
    marginBottom: 10,
    backgroundColor: colors.accent.gold,
  },
  offlineText: { flexShrink: 1, fontSize: 12.5, lineHeight: 18, fontWeight: '700', color: colors.onGold },
  search: { marginHorizontal: 16 },
  tabs: { marginHorizontal: 16, marginVertical: 10 },
  start: {
    position: 'absolute',
    end: 18,
    width: NEW_CHAT_BUTTON_SIZE,
    height: NEW_CHAT_BUTTON_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: NEW_CHAT_BUTTON_SIZE / 2,
    backgroundColor: colors.accent.gold,
    boxShadow: `0 6px 18px ${tint(colors.accent.gold, 0.35)}`,
  },
  badge: {
    flexShrink: 0,
    minWidth: 20,
    paddingHorizontal: 5,
    borderRadius: 10,
    overflow: 'hidden',
    fontSize: 11,
    lineHeight: 19,
    fontWeight: '800',
    textAlign: 'center',
    color: colors.text.bright,
    backgroundColor: colors.status.danger,
  },
});
