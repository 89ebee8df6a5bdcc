// Lists the people whom the user follows, the user's followers and friends, and finds others by name.
import { router } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, FlatList, StyleSheet, View } from 'react-native';
import { useRoomPresence } from '@/features/friends/use-room-presence';
import { UserRoomChip } from '@/features/friends/user-room-chip';
import type { FollowedPerson } from '@/features/social/api';
import { setFollowed } from '@/features/social/relations';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { formatKnown } from '@/lib/formatters';
import { shortId } from '@/lib/short-id';
import { AppBackground } from '@/ui/app-background';
import { Icon } from '@/ui/icon';
import { diagonal, golden, gradient } from '@/ui/identity/gradient';
import { LevelBadges } from '@/ui/identity/level-badges';
import { perScale } from '@/ui/per-scale';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { SearchField } from '@/ui/primitives/search-field';
import { StateBlock } from '@/ui/primitives/state-block';
import { Tabs } from '@/ui/primitives/tabs';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { SafeModal } from '@/ui/safe-modal';
import { hitSlopFor, useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors, fonts, hues, tint } from '@/ui/theme';
import { actionFor, type FollowAction, type FollowTab } from './follows/follow-rows';
import { ListErrorBoundary } from './follows/list-error-boundary';
import { useFollowLists } from './follows/use-follow-lists';
import { PersonRow } from './parts/person-row';

/**
 * In the order of the tabs on screen. Each `id` also picks the tab's count from `lists.counts`,
 * and `empty` is the title shown when its list has no rows.
 */
const TABS: { id: FollowTab; label: string; empty: string }[] = [
  { id: 'following', label: 'Following', empty: 'Not following anyone yet' },
  { id: 'followers', label: 'Followers', empty: 'No followers yet' },
  { id: 'friends', label: 'Friends', empty: 'No friends added yet' },
];
/**
 * Used by both the button's style and its `hitSlop`, so that the touch area is worked out from the
 * real height.
 */
const BUTTON_HEIGHT = 32;

interface FollowersListModalProps {
  visible: boolean;
  /**
   * The friends tab if absent.
   */
  initialTab?: FollowTab;
  /**
   * Also called before a person's profile opens, and handed to the room chip as `onBeforeJoin`, so
   * it can run without the back button being pressed.
   */
  onClose: () => void;
  /**
   * Replaces the default action of a tap on a person, which is to open that person's profile. The
   * list has already been told to close by then.
   */
  onSelectUser?: (userId: string) => void;
}

/** If `initialTab` changes while the list is open, the key starts the list again on that tab. */
export const FollowersListModal = ({ visible, initialTab = 'friends', ...props }: FollowersListModalProps) =>
  visible ? <Connections key={initialTab} initialTab={initialTab} {...props} /> : null;

/**
 * The tab chosen here goes into `useFollowLists`, which returns the rows to show, the counts, the
 * search text and the loading of further rows. The ids from there go into `useRoomPresence`, whose
 * answers are looked up by `userId` for the chip in each row. This component keeps no list of its
 * own, only the tab.
 */
function Connections({
  initialTab,
  onClose,
  onSelectUser = (id) => router.push({ pathname: '/user/[id]', params: { id } }),
}: Omit<FollowersListModalProps, 'visible' | 'initialTab'> & { initialTab: FollowTab }) {
  const { t } = useTranslation('common');
  const { scale } = useScale();
  // Added to the banner's padding, so that its colour reaches the top edge of the screen while the
  // title stays below the status bar.
  const top = useTopInset();
  // The modal is told not to keep its bottom edge free (`safeBottom={false}`), so the list adds
  // this inset to its own padding. Rows can then scroll through that area, and the last one still
  // comes clear of it.
  const bottom = useBottomInset();
  // `initialTab` counts only at mounting. A later change takes effect through the key that
  // `FollowersListModal` sets, which also drops the search text and scroll position.
  const [tab, setTab] = useState(initialTab);
  // Called once for the current tab, not once per tab, yet its `counts` cover all three, because
  // each tab's label shows its number.
  const lists = useFollowLists(tab);
  const presence = useRoomPresence(lists.ids);
  const styles = getFollowersListStyles(scale);
  // The `!` relies on `TABS` having an entry for each `FollowTab`. A new tab id without one would
  // throw here.
  const empty = TABS.find(({ id }) => id === tab)!.empty;
  return (
    <SafeModal visible animationType="slide" safeBottom={false} onRequestClose={onClose}>
      <AppBackground>
        <View style={[styles.head, banner, { paddingTop: top + 12 }]}>
          <Pressable
            accessibilityLabel={t('back')}
            hitSlop={hitSlopFor(38)}
            onPress={onClose}
            style={styles.back}
          >
            <Icon name="chevron-back" size={22} />
          </Pressable>
          <View style={styles.grow}>
            <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
              {t('socialConnections')}
            </Text>
            <Text numberOfLines={1} style={styles.subtitle}>
              {t('manageYourFriendsFollowingFollowers')}
            </Text>
          </View>
        </View>
        <Tabs
          look="outline"
          tabs={TABS.map(({ id, label }) => ({
            key: id,
            label: `${label} (${formatKnown(lists.counts[id])})`,
          }))}
          activeKey={tab}
          onSelect={setTab}
          style={styles.tabs}
        />
        <SearchField
          placeholder="Search by name or ID..."
          clearLabel="Clear"
          value={lists.search}
          onChangeText={lists.setSearch}
          style={styles.search}
        />
        <ListErrorBoundary onRetry={lists.shown.refetch}>
          <FlatList
            data={lists.shown.data}
            keyExtractor={({ userId }) => String(userId)}
            showsVerticalScrollIndicator={false}
            keyboardShouldPersistTaps="handled"
            contentContainerStyle={[styles.list, { paddingBottom: 40 + bottom }]}
            onEndReachedThreshold={0.5}
            onEndReached={lists.loadMore}
            ListFooterComponent={
              lists.isLoadingMore ? <ActivityIndicator size="small" color={colors.accent.gold} /> : null
            }
            ListEmptyComponent={
              <Loaded
                of={lists.shown}
                waiting={
                  <View style={styles.loading}>
                    <ActivityIndicator color={colors.accent.gold} />
                    <Text style={styles.subtitle}>{t('loadingConnections')}</Text>
                  </View>
                }
              >
                <StateBlock
                  icon={<Icon name="people-outline" size={32} color={colors.text.faint} />}
                  title={empty}
                  text={
                    lists.search
                      ? 'Try searching for a different name or ID'
                      : 'Discover interesting hosts and people in live audio rooms!'
                  }
                />
              </Loaded>
            }
            renderItem={({ item }) => (
              <PersonRow
                person={item}
                size={46}
                note={`ID: ${idOf(item)}`}
                onPress={() => {
                  // Closes first, because an open modal would lie over the profile screen that the
                  // next call pushes.
                  onClose();
                  onSelectUser(item.userId);
                }}
                end={
                  <>
                    <UserRoomChip presence={presence[item.userId]} onBeforeJoin={onClose} />
                    <ActionButton
                      action={actionFor(tab, item, lists.isSearching, lists.known)}
                      userId={item.userId}
                    />
                  </>
                }
              >
                <LevelBadges blueLevel={item.blueLevel} pinkLevel={item.pinkLevel} size="xs" />
              </PersonRow>
            )}
          />
        </ListErrorBoundary>
      </AppBackground>
    </SafeModal>
  );
}

/**
 * The id to show under a name. `||` also skips empty strings: with an empty `displayId` and the
 * `customId` "777", the row shows "ID: 777". The shortened `userId` is the last resort. Requests,
 * keys and navigation use the full `userId`, never this text.
 */
const idOf = ({ displayId, customId, numericId, userId }: FollowedPerson) =>
  displayId || customId || numericId || shortId(userId);

/**
 * Holds no follow state of its own. `actionFor` decides in the parent what a press would do, so
 * the button changes its look only when the parent passes another action. Note the labels:
 * `unfollow` reads "Following", as it shows the present state, while `unfriend` reads "Unfollow".
 */
function ActionButton({ action, userId }: { action: FollowAction; userId: string }) {
  const { t } = useTranslation('common');
  const { scale } = useScale();
  const styles = getFollowersListStyles(scale);
  // Disables the button during the request. Users would otherwise tap again, and unfollow if the list has changed.
  const { busy, run: change } = useDeed((isFollowed: boolean) => setFollowed(userId, isFollowed), {
    changes: [],
    // The row keeps its button, so that the user can press it again.
    failure: () => {},
  });
  // `follow` passes true and `unfollow` passes false at once. `unfriend` sends the same false as
  // `unfollow`, but only after the user confirms, because it also ends the friendship. Cancel
  // sends nothing.
  const press = () => {
    if (action !== 'unfriend') return void change(action === 'follow');
    AppAlert.alert(
      'Unfollow',
      'Unfollow this friend? You will no longer be friends. Chats and any CP stay as they are.',
      [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Unfollow', style: 'destructive', onPress: () => void change(false) },
      ],
    );
  };
  // Three looks: golden for `follow`, red with an icon for `unfriend`, and the plain border for
  // `unfollow`. For the last one the conditions give `false`, which React Native ignores in a
  // style array.
  return (
    <Pressable
      isToggle
      disabled={busy}
      hitSlop={hitSlopFor(BUTTON_HEIGHT)}
      onPress={press}
      style={[
        styles.button,
        action === 'follow' ? [golden, styles.goldenButton] : action === 'unfriend' && styles.redButton,
      ]}
    >
      {action === 'unfriend' && (
        <Icon name="person-remove-outline" size={14} color={colors.status.dangerText} />
      )}
      <Text
        numberOfLines={1}
        style={[
          styles.buttonText,
          action === 'follow' ? styles.goldenText : action === 'unfriend' && styles.redText,
        ]}
      >
        {{ follow: '+ Follow', unfollow: t('following'), unfriend: 'Unfollow' }[action]}
      </Text>
    </Pressable>
  );
}

/**
 * Doesn't depend on the scale, so it is built once for the module and not inside the scaled
 * styles.
 */
const banner = gradient(diagonal([hues.violet[700], hues.violet[900], hues.violet[950]]));

/**
 * Paddings and margins around the list go through `px` and the header's texts through `font`, with
 * line heights derived from the scaled font size. The back button (38) and the action button keep
 * fixed sizes, because their `hitSlop` is worked out from those same unscaled numbers; scaling
 * only the style would make the two disagree. `flexGrow` lets the content fill the screen even
 * when the list is empty.
 */
export const getFollowersListStyles = perScale((px, font) =>
  StyleSheet.create({
    head: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: px(16),
      paddingHorizontal: px(20),
      paddingBottom: px(20),
      borderBottomLeftRadius: px(28),
      borderBottomRightRadius: px(28),
    },
    back: {
      width: 38,
      height: 38,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 19,
      backgroundColor: colors.surface.strong,
    },
    grow: { flex: 1 },
    title: {
      fontFamily: fonts.displayBold,
      fontSize: font(25),
      lineHeight: font(25) * 1.4,
      color: colors.text.bright,
    },
    subtitle: { fontSize: font(16), lineHeight: font(16) * 1.45, color: colors.text.soft },
    tabs: { margin: px(20), marginBottom: px(14) },
    search: { marginHorizontal: px(20) },
    loading: { alignItems: 'center', gap: 12, paddingTop: 60 },
    list: { flexGrow: 1, paddingHorizontal: px(20), paddingTop: px(10) },
    button: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 5,
      height: BUTTON_HEIGHT,
      minWidth: 82,
      paddingHorizontal: 12,
      borderRadius: 16,
      borderWidth: 1,
      borderColor: colors.border.bright,
    },
    goldenButton: { borderColor: colors.accent.gold },
    redButton: {
      borderColor: tint(colors.status.danger, 0.45),
      backgroundColor: tint(colors.status.danger, 0.15),
    },
    buttonText: { fontSize: 13, lineHeight: 19, fontWeight: '700', color: colors.text.soft },
    goldenText: { color: colors.onGold },
    redText: { color: colors.status.dangerText },
  }),
);
