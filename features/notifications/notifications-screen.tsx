/*
 * Lists the user's notifications and opens what a tapped one points to. A tap first marks an
 * unread item as read, then finds its link and either asks about joining an agency or passes the
 * link to `openLink`. Marking and opening don't wait for each other, so a failed request doesn't
 * hold up navigation. The list itself comes from a shared query, which is refreshed after an item
 * was marked.
 */
import { useQuery } from '@tanstack/react-query';
import { router, useNavigation } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View } from 'react-native';
import { askToJoinAgency } from '@/features/agencies/ask-to-join';
import { listOf } from '@/lib/api/json';
import { goBackOrParent } from '@/lib/navigation';
import { CHAT_QUERY_KEYS } from '@/lib/query-keys';
import type { NotificationRecord } from '@/shared/wire/notification';
import { BackButton } from '@/ui/primitives/back-button';
import { EmptyState } from '@/ui/primitives/empty-state';
import { Loaded } from '@/ui/primitives/loaded';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { SkeletonList } from '@/ui/primitives/skeleton-list';
import { Text } from '@/ui/text';
import { colors, fonts, spacing } from '@/ui/theme';
import { useReadScreen } from '@/ui/use-read-first';
import { listNotifications, readNotice } from './api';
import { linkOf } from './link-of';
import { NotificationRowItem } from './list/notification-row';
import { openLink } from './open-link';

/**
 * Captures the id up to the next slash, query or hash: "agency/a1?x=1" gives "a1". Without an id
 * there is no match. The pattern has no `g` flag, so `exec` keeps no position between taps.
 */
const AGENCY_LINK = /^tavrio:\/\/agency\/([^/?#]+)/;

export function NotificationsScreen() {
  const { t } = useTranslation('notifications');
  const navigation = useNavigation();
  const open = (item: NotificationRecord): void => {
    // Not awaited, and skipped for read items, which would only repeat the request.
    if (!item.readAt) readNotice(item._id);
    const { category, payload } = item;
    // Friend requests lead to the list of requests, whatever their link.
    const link = linkOf(category === 'friend_request' ? { category } : item) ?? '';
    // Agency links are caught before `openLink`, because they need the agency's name from the
    // payload and a check that this screen is still in front.
    const agencyId = AGENCY_LINK.exec(link)?.[1];
    if (agencyId) {
      // A function rather than a value: the focus has to be read when the answer arrives, not at
      // the time of the tap.
      const isHere = () => navigation.isFocused();
      // On a slow network, the user may be in a room by now.
      const showAgency = () => isHere() && router.push('/agency');
      void askToJoinAgency(agencyId, payload?.agencyName, isHere, showAgency);
    } else if (link) openLink(link);
  };
  // `readNotice` refreshes this same key, and that is how a tapped row loses its unread marks.
  // During the first load the list is empty as well, so its empty component shows the skeleton
  // then and the "caught up" message only after loading.
  const notifications = useQuery({ queryKey: CHAT_QUERY_KEYS.notifications, queryFn: listNotifications });
  return (
    <ScreenContainer safeBottom={false} header={<Header title={t('notifications')} />}>
      <FlatList
        data={listOf(notifications.data)}
        keyExtractor={(item) => item._id}
        renderItem={({ item }) => <NotificationRowItem item={item} onPress={open} />}
        initialNumToRender={10}
        maxToRenderPerBatch={10}
        windowSize={5}
        contentContainerStyle={styles.list}
        ListEmptyComponent={
          <Loaded
            of={notifications}
            waiting={<SkeletonList count={8} rowHeight={68} hasAction={false} />}
            style={styles.empty}
          >
            <EmptyState
              icon="🔔"
              title={t('youaposreAllCaughtUp')}
              description={t('friendRequestsRoomInvitesAndGift')}
              style={styles.empty}
            />
          </Loaded>
        }
      />
    </ScreenContainer>
  );
}

/**
 * The empty view at the end balances the back button, so that the title stays near the middle of
 * the screen.
 */
const Header = ({ title }: { title: string }) => (
  <View style={styles.header}>
    <BackButton label="Go back" onPress={() => goBackOrParent('/(tabs)')} />
    <Text ref={useReadScreen()} accessibilityRole="header" numberOfLines={1} style={styles.title}>
      {title}
    </Text>
    <View style={styles.counterweight} />
  </View>
);

/**
 * `flexGrow` stretches the content of a short list to the full height, which gives the empty state
 * with `flex: 1` room to fill.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: spacing.md,
    paddingVertical: 10,
  },
  title: {
    flex: 1,
    fontFamily: fonts.displayBold,
    fontSize: 20,
    lineHeight: 28,
    color: colors.text.bright,
    textAlign: 'center',
  },
  counterweight: { width: 36 },
  list: { flexGrow: 1, paddingTop: 6, paddingBottom: spacing.xl },
  empty: { flex: 1 },
});
