// The page of the user's own family: its banner, and a tab for everything that members do together.
import { useQuery } from '@tanstack/react-query';
import { type ReactNode, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { isAskingForPin } from '@/features/home/room-card';
import { queryClient, refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { FamilyMember, FamilyRecord, FamilyRole, FamilyRoom } from '@/shared/wire/family';
import { onDemand } from '@/ui/on-demand';
import { GoldRefreshControl } from '@/ui/primitives/gold-refresh-control';
import { type Load, Loaded } from '@/ui/primitives/loaded';
import { ScrollableTabs } from '@/ui/primitives/tabs';
import { useScreenFocus } from '@/ui/use-active';
import { getClanChat, getClanRooms, getFamilyTree, listClanApplications } from '../api';
import { ApplicationsTab } from '../people/applications-tab';
import { MembersTab } from '../people/members-tab';
import { CLAN_KEYS } from '../refresh';
import { RankingTab } from '../rooms/ranking-tab';
import { RoomsTab } from '../rooms/rooms-tab';
import type { ShownFamily } from './family-view';
import { Hero } from './hero';

/**
 * The dynamic imports keep the code of these views out of the hub's own module, and `then` picks
 * the named export from each.
 */
const GroupChatView = onDemand(() => import('@/features/chat/chat-route').then((code) => code.GroupChatView));
const FamilyLeagueView = onDemand(() =>
  import('../family-league-view').then((code) => code.FamilyLeagueView),
);
const ClanQuestsTab = onDemand(() => import('../quests/clan-quests-tab').then((code) => code.ClanQuestsTab));
const FamilyWishingTreeCard = onDemand(() =>
  import('../tree/wishing-tree-card').then((code) => code.FamilyWishingTreeCard),
);
/**
 * Not in the list below, so the hub doesn't preload it; it is rendered only while the family is
 * being edited.
 */
const FamilySettings = onDemand(() =>
  import('../settings/family-settings').then((code) => code.FamilySettings),
);

/** The code of these tabs is loaded early, because members look into all of them. */
const TABS_ON_DEMAND = [FamilyLeagueView, ClanQuestsTab, FamilyWishingTreeCard, GroupChatView];

const ROOMS_POLL_MS = 12_000;
/**
 * When the screen gets the focus again within 30 seconds of the last load, the tree isn't
 * requested again.
 */
const TREE_FRESH_MS = 30_000;
/**
 * Ten minutes, because this query only finds out which group the chat belongs to, not its
 * messages.
 */
const CHAT_FRESH_MS = 600_000;

type TabKey = 'rooms' | 'members' | 'applications' | 'leaderboard' | 'league' | 'quests' | 'tree' | 'chat';

interface FamilyHubProps extends Omit<ShownFamily, 'members'> {
  /**
   * Replaces the plain array of `ShownFamily`, so that the members' tab can be given the state of
   * the loading, too. Until `data` is there, the banner uses the count in the family's record.
   */
  members: Load<FamilyMember[]>;
  role: FamilyRole;
  list: Load<FamilyRecord[]>;
  viewerId: string;
}

export function FamilyHub({ id, family, members, role, list, viewerId }: FamilyHubProps) {
  const { t } = useTranslation('clans');
  const isFocused = useScreenFocus();
  // Leaders and officers. This decides whether the applications are requested and whether their
  // tab exists.
  const mayReview = role !== 'member';
  const [tab, setTab] = useState<TabKey>('rooms');
  const [isEditing, setEditing] = useState(false);

  useEffect(() => {
    for (const { preload } of TABS_ON_DEMAND) preload();
  }, []);

  const roomsKey = CLAN_KEYS.rooms(id);
  // While a PIN is being asked for, each poll returns the cached list as its result. An empty list
  // is truthy and is kept as well; only without a cached list does the request go out. Losing the
  // focus disables the query, which also stops the polling.
  const rooms = useQuery({
    queryKey: roomsKey,
    // If a room left the list while its card asks for the PIN, the dialog would go, too.
    queryFn: () => (isAskingForPin() && queryClient.getQueryData<FamilyRoom[]>(roomsKey)) || getClanRooms(id),
    enabled: isFocused,
    refetchInterval: ROOMS_POLL_MS,
  });
  // Depends on the role and not on the focus, so the effect below has to bring the list up to date
  // when the user returns to the screen.
  const applications = useQuery({
    queryKey: CLAN_KEYS.applications(id),
    queryFn: ({ signal }) => listClanApplications(id, { signal }),
    enabled: mayReview,
  });
  // Taken out of the result because the function stays the same between renders. The result object
  // changes with the query's state, and as a dependency it would start the effect again after each
  // load.
  const { refetch } = applications;
  useEffect(() => {
    // With `cancelRefetch: false`, a request that is already running, such as the one on mounting,
    // is used instead of being cancelled and sent again.
    if (isFocused && mayReview) void refetch({ cancelRefetch: false });
  }, [isFocused, mayReview, refetch]);
  const tree = useQuery({
    queryKey: CLAN_KEYS.tree(id),
    queryFn: ({ signal }) => getFamilyTree(id, { signal }),
    enabled: isFocused,
    staleTime: TREE_FRESH_MS,
  });
  // Not tied to the focus or the selected tab, so the group's id is requested as soon as the hub
  // mounts and may be there before the chat is opened.
  const chat = useQuery({
    queryKey: ['clan-chat-id', id],
    queryFn: () => getClanChat(id),
    staleTime: CHAT_FRESH_MS,
  });

  // Zero while the rooms are loading, so the dot appears only once a room is known.
  const liveRooms = rooms.data?.length ?? 0;
  // The order here is the order on the screen. `as const` keeps the keys as literals, which lets
  // `setTab` accept them as `TabKey`.
  const tabs = [
    { key: 'rooms', label: t('tabRooms'), badge: liveRooms, badgeDot: liveRooms > 0 },
    { key: 'members', label: t('members') },
    ...(mayReview
      ? [{ key: 'applications', label: t('tabApplications'), badge: applications.data?.length } as const]
      : []),
    { key: 'leaderboard', label: t('tabRanking') },
    { key: 'league', label: t('tabLeague') },
    { key: 'quests', label: t('tabQuests') },
    { key: 'tree', label: t('tabWishingTree'), badgeDot: !!tree.data?.claimableStages?.length },
    { key: 'chat', label: t('tabChat') },
  ] as const;
  // The applications' tab disappears when the user is no longer an officer.
  const shown = tab === 'applications' && !mayReview ? 'members' : tab;

  // Functions, so that only the shown tab's element is created. Chat and league are excluded
  // because they are rendered without `Refreshable`, and the type demands an entry for every other
  // key: a new tab doesn't compile until it has a body.
  const body: Record<Exclude<TabKey, 'chat' | 'league'>, () => ReactNode> = {
    rooms: () => <RoomsTab rooms={rooms} />,
    members: () => <MembersTab members={members} role={role} viewerId={viewerId} />,
    applications: () => <ApplicationsTab applications={applications} />,
    leaderboard: () => <RankingTab list={list} ownId={id} />,
    quests: () => <ClanQuestsTab />,
    tree: () => <FamilyWishingTreeCard clanId={id} isFocused={isFocused} />,
  };

  // The key on `Refreshable` mounts a new scroll view for each tab. Without it, a tab would open
  // at the scroll position of the previous one and take over its refresh indicator.
  return (
    <View style={styles.hub}>
      {/* The chat needs the height. */}
      {shown !== 'chat' && (
        <Hero
          family={family}
          memberCount={members.data?.length ?? family.memberCount}
          role={role}
          onEdit={() => setEditing(true)}
        />
      )}
      <ScrollableTabs tabs={tabs} activeKey={shown} onSelect={setTab} style={styles.tabs} />
      {shown === 'chat' ? (
        <View style={styles.chat}>
          <Loaded of={chat}>{({ groupId }) => <GroupChatView groupId={groupId} embedded />}</Loaded>
        </View>
      ) : shown === 'league' ? (
        // Not in a scroll view, because its long list scrolls by itself.
        <FamilyLeagueView />
      ) : (
        <Refreshable key={shown} id={id}>
          {body[shown]()}
        </Refreshable>
      )}
      {isEditing && <FamilySettings id={id} family={family} onClose={() => setEditing(false)} />}
    </View>
  );
}

function Refreshable({ id, children }: { id: string; children: ReactNode }) {
  const [isRefreshing, setRefreshing] = useState(false);
  // The indicator stays until `refreshAll` has finished. The same queries are refreshed from
  // whichever tab the user pulls, as the banner above also depends on the family's data.
  const refresh = async () => {
    setRefreshing(true);
    const { details, applications, leaderboard, rooms } = CLAN_KEYS;
    await refreshAll([APP_QUERY_KEYS.user.family, details(id), applications(id), leaderboard, rooms(id)]);
    setRefreshing(false);
  };
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.content}
      refreshControl={<GoldRefreshControl refreshing={isRefreshing} onRefresh={refresh} />}
    >
      {children}
    </ScrollView>
  );
}

/**
 * `flexGrow` lets short content fill the height of the scroll view, and the chat's `overflow`
 * clips its content to the rounded corners.
 */
const styles = StyleSheet.create({
  hub: { flex: 1 },
  tabs: { marginHorizontal: 14, marginTop: 12, marginBottom: 4 },
  content: { flexGrow: 1, gap: 10, paddingHorizontal: 14, paddingTop: 10, paddingBottom: 28 },
  chat: { flex: 1, overflow: 'hidden', borderTopLeftRadius: 20, borderTopRightRadius: 20 },
});
