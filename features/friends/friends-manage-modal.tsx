// The user's friends, and a search for new ones.

import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { followUser } from '@/features/social/api';
import { friendsQuery, noteFollowChange, setFollowed } from '@/features/social/relations';
import { UserProfilePopoutModal } from '@/features/social/user-card';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { ApiError } from '@/lib/api/client';
import { listOf } from '@/lib/api/json';
import { failureText, outcomeOf } from '@/lib/api/server-error';
import type { UserIdentity } from '@/shared/wire/identity';
import { AppModal } from '@/ui/app-modal';
import { nameOf } from '@/ui/identity/person-row';
import { CloseButton } from '@/ui/primitives/close-button';
import { Tabs } from '@/ui/primitives/tabs';
import { useBottomInset } from '@/ui/safe-insets';
import { SheetOverlay } from '@/ui/sheets/sheet-overlay';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';
import type { Friend } from './api';
import { shownIdOf } from './manage/find-friend';
import { FollowTab } from './manage/follow-tab';
import { FOLLOW_TAB, FriendsTab } from './manage/friends-tab';
import { usePeopleSearch } from './manage/use-people-search';
import { usePersonCard } from './use-person-card';
import { useRoomPresence } from './use-room-presence';

const NOTICE_MS = 4_000;

interface FriendsManageModalProps {
  visible: boolean;
  initialTab?: 'friends' | 'add';
  onClose: () => void;
}

/**
 * At most one is shown; a new notice replaces the one before.
 */
interface Notice {
  title: string;
  message: string;
  kind: 'success' | 'info' | 'warning';
}

/**
 * `info` is also used for failed follows, so only a failed unfollow gets the warning sign.
 */
const NOTICE_ICONS = { success: '🎉', info: '👋', warning: '⚠️' } as const;

/**
 * The sheet is mounted only while visible, so each opening starts with a fresh tab, search text
 * and notice. The key does the same if initialTab changes while it is open, because useState reads
 * its initial value only on mount.
 */
export const FriendsManageModal = ({ visible, initialTab = 'friends', onClose }: FriendsManageModalProps) =>
  visible ? <ManageSheet key={initialTab} initialTab={initialTab} onClose={onClose} /> : null;

/** A message that disappears by itself. */
function useNotice() {
  const [notice, setNotice] = useState<Notice | null>(null);
  useEffect(() => {
    if (!notice) return;
    // Each notice gets its full time, as the cleanup stops the timer of the one before. If a
    // second notice comes after 3 seconds, it stays until second 7 and isn't removed at second 4.
    // Closing a notice by hand stops its timer as well.
    const timer = setTimeout(() => setNotice(null), NOTICE_MS);
    return () => clearTimeout(timer);
  }, [notice]);
  return [notice, setNotice] as const;
}

/**
 * Holds what the two tabs share: the friends, the presence, the people search and the requests.
 * The tabs only report presses; follow and unfollow run here and tell the result through the
 * notice. The profile card lies beside the sheet in the same modal: its onClose returns to the
 * sheet, while its onLeave closes everything.
 */
function ManageSheet({ initialTab, onClose }: Required<Omit<FriendsManageModalProps, 'visible'>>) {
  const { t } = useTranslation('common');
  const bottom = 24 + useBottomInset();
  const [tab, setTab] = useState(initialTab);
  // Set by a press in the friends tab, which opens the question. The request is sent only when
  // that is confirmed.
  const [friendToUnfollow, setFriendToUnfollow] = useState<Friend | null>(null);
  const [notice, setNotice] = useNotice();
  // Both follow and unfollow go through this one `run`, so they share its `busy`.
  const { busy, run } = useOneAtATime();
  // Kept here and not in the tab, because the tab unmounts when the other one is shown and would
  // lose the text and the results.
  const search = usePeopleSearch();
  const card = usePersonCard();
  // Always load the friends again, because somebody may have followed back.
  const load = useQuery({ ...friendsQuery, staleTime: 0 });
  const friends = listOf(load.data);
  // One lookup covers the rows of both tabs. The id of a friend who also turns up in the search is
  // in the list twice.
  const presence = useRoomPresence([...friends, ...search.found].map(({ userId }) => userId));

  const follow = (person: UserIdentity) =>
    run(async () => {
      try {
        // Calls the API directly, so this function reports the change itself in `finally`.
        await followUser(person.userId);
        const message = `You are now following ${nameOf(person)}!`;
        setNotice({ title: 'Following', message, kind: 'success' });
      } catch (error) {
        // With this code the user already has what they asked for, so they get a plain sentence in
        // place of an error text.
        const isAlreadyFollowed = error instanceof ApiError && error.code === 'ALREADY_FOLLOWING';
        const message = isAlreadyFollowed
          ? 'You already follow this person.'
          : failureText(error, 'Could not follow.');
        setNotice({ title: 'Follow', message, kind: 'info' });
      } finally {
        // Call this even after an error, because the server may have carried out the request.
        noteFollowChange();
      }
    });
  const unfollow = (friend: Friend) =>
    run(async () => {
      // Closes the question before the request, so it isn't still open when the notice appears.
      // The friend comes in as an argument and is still there for the message.
      setFriendToUnfollow(null);
      try {
        await setFollowed(friend.userId, false);
        setNotice({ title: 'Unfollowed', message: `You unfollowed ${nameOf(friend)}.`, kind: 'info' });
      } catch (error) {
        const fallback = 'Could not unfollow. Please try again.';
        // The title and message come from outcomeOf, and `kind` adds the warning icon and the
        // error tone of the title.
        setNotice({ ...outcomeOf(error, 'Error', fallback), kind: 'warning' });
      }
    });

  // The props that both tabs take. onClose closes the whole modal, not just a tab.
  const shared = { friends, presence, bottom, onClose, onOpenCard: card.open };
  return (
    <AppModal visible animationType="slide" onClose={onClose} contentStyle={styles.atBottom}>
      <View style={styles.sheet}>
        <View style={styles.handle} />
        <View style={styles.head}>
          <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
            {t('friendsSocial')}
          </Text>
          <CloseButton onPress={onClose} />
        </View>
        <Tabs
          tabs={[
            { key: 'friends', label: `Friends (${friends.length})` },
            { key: 'add', label: FOLLOW_TAB },
          ]}
          activeKey={tab}
          onSelect={setTab}
          style={styles.tabs}
        />
        {tab === 'friends' ? (
          <FriendsTab {...shared} load={load} onUnfollow={setFriendToUnfollow} />
        ) : (
          <FollowTab
            {...shared}
            search={search}
            isFollowing={busy}
            onFollow={(person) => void follow(person)}
          />
        )}
        {friendToUnfollow && (
          <SheetOverlay
            icon="💔"
            title="Unfollow"
            buttons={[
              { text: t('cancel'), onPress: () => setFriendToUnfollow(null) },
              { text: 'Unfollow', tone: 'danger', onPress: () => unfollow(friendToUnfollow) },
            ]}
          >
            <Text style={styles.question}>
              Unfollow <Text style={styles.name}>{nameOf(friendToUnfollow)}</Text>
              {` (ID: ${shownIdOf(friendToUnfollow)})? You will no longer be friends. Chats and any CP stay as they are.`}
            </Text>
          </SheetOverlay>
        )}
        {notice && (
          <SheetOverlay
            icon={NOTICE_ICONS[notice.kind]}
            title={notice.title}
            titleTone={
              notice.kind === 'success' ? 'success' : notice.kind === 'warning' ? 'error' : undefined
            }
            text={notice.message}
            buttons={[{ text: t('ok'), tone: 'gold', onPress: () => setNotice(null) }]}
            onDismiss={() => setNotice(null)}
          />
        )}
      </View>
      <UserProfilePopoutModal
        visible={card.user !== null}
        user={card.user}
        roomOwnerId=""
        isSelf={false}
        onClose={card.close}
        onLeave={onClose}
      />
    </AppModal>
  );
}

const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  sheet: {
    height: '92%',
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderTopWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.4)',
    backgroundColor: '#1a0b34',
    overflow: 'hidden',
  },
  handle: {
    alignSelf: 'center',
    width: 42,
    height: 4,
    marginTop: 10,
    borderRadius: 2,
    backgroundColor: 'rgba(255, 255, 255, 0.26)',
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 18, paddingVertical: 10 },
  title: { flex: 1, fontFamily: fonts.displayBold, fontSize: 21, lineHeight: 32, color: colors.text.bright },
  tabs: { marginHorizontal: 16 },
  question: { fontSize: 13.5, lineHeight: 20, color: '#c9c4de', textAlign: 'center' },
  name: { fontWeight: '800', color: colors.accent.gold },
});
