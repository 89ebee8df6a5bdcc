// The card of a user: who they are, and what the viewer may do. Used wherever somebody is tapped.

import { useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useInventoryStore } from '@/features/cosmetics/inventory.store';
import { composerBlockState } from '@/features/friends/block-texts';
import { getUserProfile } from '@/features/users/api';
import { useIdentityCacheStore } from '@/features/users/identity-cache.store';
import { ApiError } from '@/lib/api/error';
import { copyText } from '@/lib/platform/copy-text';
import { tapLightly } from '@/lib/platform/haptics';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { PublicUserProfile, UserIdentity } from '@/shared/wire/identity';
import { useAuthStore } from '@/store/auth.store';
import { isBlocked } from '@/store/room/blocked';
import { useRoomStore } from '@/store/room.store';
import { AppModal } from '@/ui/app-modal';
import { formatLastSeen } from '@/ui/identity/identity-chips';
import { nameInColor } from '@/ui/identity/plain-color';
import { onDemand } from '@/ui/on-demand';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { Loaded } from '@/ui/primitives/loaded';
import { useBottomInset } from '@/ui/safe-insets';
import { SheetOverlay } from '@/ui/sheets/sheet-overlay';
import { Text } from '@/ui/text';
import { colors, fonts, hues, spacing } from '@/ui/theme';
import { BlockQuestion } from './card/block-question';
import { BlockedRow } from './card/blocked-row';
import { CardActions, type CardSurroundings } from './card/card-actions';
import { CardBackdrop } from './card/card-backdrop';
import { CardBadges } from './card/card-badges';
import { CardChips } from './card/card-chips';
import { factsOf, isAnonymousUser } from './card/card-facts';
import { CardPicture, spaceBelow } from './card/card-picture';
import { ChatBanForm, useChatBanDraft } from './card/chat-ban-form';
import { NOTICE_ICONS, type Notice } from './card/notice';
import { useRelation } from './card/use-relation';
import { coupleQuery } from './relations';

/**
 * Reached through a dynamic import, so loading the card doesn't load the clan code as well. It is
 * rendered only for the `family` overlay.
 */
const FamilySheet = onDemand(() =>
  import('@/features/clans/family-apply-modal').then((code) => code.FamilySheet),
);

/**
 * The inherited fields describe the room and what can be done there. The card reads a few of them
 * itself and passes the whole set on to `CardActions`.
 */
export interface UserProfilePopoutModalProps extends CardSurroundings {
  visible: boolean;
  user: UserIdentity | null;
  /**
   * If this is the id of the shown user, the card shows the owner's chip, and following the user
   * also subscribes to the room.
   */
  roomOwnerId?: string;
  /**
   * If it is left out, the card compares the user's id with the viewer's. A given value wins, even
   * `false`.
   */
  isSelf?: boolean;
  onClose: () => void;
}

/**
 * The card is mounted only while it is visible and has a user, so closing it drops its open
 * question, its notice and the draft of a chat ban. The key does the same when the user changes:
 * without it, a question opened for `u1` would stay open and then act on `u2`.
 */
export function UserProfilePopoutModal({ visible, user, ...props }: UserProfilePopoutModalProps) {
  return visible && user ? <UserCard key={user.userId} user={user} {...props} /> : null;
}

/**
 * `visible` is left out and `user` can't be null, because the card exists only when both have been
 * checked.
 */
type UserCardProps = Omit<UserProfilePopoutModalProps, 'visible'> & { user: UserIdentity };

/**
 * A profile with counts that was loaded 10 seconds ago is reused without a request. After 20
 * seconds it is still shown at once, but loaded again in the background.
 */
const PROFILE_FRESH_MS = 15_000;

/** Whether the profile has its counts. At the start, a record that may lack them stands in for the user's own. */
const hasCounts = (profile?: PublicUserProfile | null) => profile?.followerCount !== undefined;

/** Loads the profile, and updates the identity that seats and lists show. */
function useProfile(user: UserIdentity, isKnown: boolean) {
  const { userId } = user;
  const { data, isFetching, isError, error, refetch } = useQuery({
    queryKey: APP_QUERY_KEYS.user.profile(userId),
    queryFn: () => getUserProfile(userId),
    enabled: isKnown,
    // A record without counts is stale from the start, so it is requested although it is cached. A
    // count of 0 is complete, as only `undefined` counts as missing.
    staleTime: ({ state }) => (hasCounts(state.data) ? PROFILE_FRESH_MS : 0),
  });
  // A record with counts is shown even during a reload or after a failed one. One without counts
  // is held back until a request has succeeded, and is then taken as it is. `isKnown` is checked
  // again because a disabled query still returns what is cached under its key.
  const profile = isKnown && (hasCounts(data) || (!isFetching && !isError)) ? data : null;
  useEffect(() => {
    // An anonymous user may come with a real name and id. Stored here, they would reach the seats
    // and lists that read this cache.
    if (!isKnown) return;
    // Reads the store once without subscribing, so the write below doesn't run this effect again.
    // A loaded profile replaces the stored identity, whereas the tapped `user`, which may know
    // less, only fills a gap.
    const { usersById, setUser } = useIdentityCacheStore.getState();
    // A chat opened from here needs the name, even if it has no messages yet.
    if (profile || !usersById[userId]) setUser({ ...(profile ?? user), userId });
  }, [profile, user, userId, isKnown]);
  // If the user has just become anonymous or is gone, trying again won't help.
  const isRefused = error instanceof ApiError && [401, 403, 404].includes(error.status);
  // After a refusal such as 404, `load` has neither data nor an error. After a failed reload of a
  // complete profile it has both.
  return { profile, load: { data: profile ?? undefined, isError: isError && !isRefused, refetch } };
}

/**
 * Combines the tapped user, the loaded profile, the couple and the relation into `facts`, which
 * most of the card is drawn from. Buttons don't act on the server from here: they set `overlay` to
 * ask first, or run a change whose result becomes the `notice`.
 */
function UserCard({ user, roomOwnerId = '', ...props }: UserCardProps) {
  const { t } = useTranslation('rooms');
  const bottom = useBottomInset(spacing.lg);
  const viewerId = useAuthStore((s) => s.userId);
  // Stands in on the viewer's own card while the profile has no theme. On other cards it is not
  // used.
  const ownTheme = useInventoryStore((s) => s.activeProfileTheme);
  // One value for all of them, so two questions can't be open at once. `kick` and `ban` are also
  // the beginnings of translation keys: `kick` gives `kickFromRoomTitle`, so renaming one means
  // renaming its texts.
  const [overlay, setOverlay] = useState<
    'kick' | 'ban' | 'chat-ban' | 'unfollow' | 'block' | 'family' | null
  >(null);
  const [notice, setNotice] = useState<Notice | null>(null);
  // Kept here and not in the form, which is unmounted when its overlay closes. What was entered is
  // therefore still there if the form is opened again on the same card.
  const chatBan = useChatBanDraft();

  const { userId } = user;
  const { roomId, seat, onClose } = props;
  const isSelf = props.isSelf ?? viewerId === userId;
  // False both for an id like `anon_7` and for a record marked as anonymous that has a real id. It
  // switches off what could tell who the user is: profile, couple, relation, theme and role.
  const isKnown = !isAnonymousUser(user);
  const isOwner = userId === roomOwnerId;
  const { profile, load } = useProfile(user, isKnown);
  // `enabled` has to come after the spread, or a value from `coupleQuery` would replace it.
  const { data: bond } = useQuery({ ...coupleQuery(userId), enabled: isKnown });
  // This may be the real name of an anonymous user, for whom `facts.name` is "Anonymous". Use it
  // only where the user is known, as in the question about unfollowing, which needs a relation.
  // `||` also skips an empty display name.
  const name = user.displayName || user.username || 'User';
  // `ownRoomId` is set only on the owner's card: for the owner of `r1` it is `r1`, so that a
  // follow includes the room, and for a guest it is undefined.
  const { relation, friendsOfViewer, change } = useRelation({
    userId,
    name,
    isKnown,
    ownRoomId: isOwner ? roomId : undefined,
  });
  const facts = factsOf(user, { profile, isSelf, roomId, isSeated: !!seat, friendsOfViewer });
  // Without a `person`, the card shows the ghost line in place of the bio and the badges.
  const { person } = facts;
  // Anonymous users have no profile, but the room knows whom the viewer has blocked.
  const isBlockedHere = useRoomStore((s) => isBlocked(s, userId));
  // For a known user this is false until the profile has loaded. It decides whether the row about
  // the block is shown.
  const isBlockedByMe = isKnown ? !!profile?.relation?.blockedByMe : isBlockedHere;
  // Also true if the other user did the blocking, which hides the presence and "Follow". The
  // viewer's own block is added separately, because an anonymous user has no relation to read it
  // from.
  const isBlockedEitherWay = isBlockedByMe || composerBlockState(profile?.relation) !== 'none';

  const closeOverlay = () => setOverlay(null);
  // Runs straight from the follow button, and from the question when a friendship would end. The
  // question closes before the request, so it can't be confirmed twice, and the notice appears
  // only if `change` returns one.
  const changeRelation = async () => {
    closeOverlay();
    const result = await change();
    if (result) setNotice(result);
  };
  const openProfile = (id: string) => {
    tapLightly();
    // The parent has to remove the card before the new screen is pushed, or it would stay open
    // above it.
    onClose();
    props.onLeave?.();
    router.push({ pathname: '/user/[id]', params: { id } });
  };

  // Shown only if the user is known to be offline. If `isOnline` is undefined, there is no
  // presence chip at all.
  const away = facts.lastSeenAt ? formatLastSeen(false, facts.lastSeenAt) : t('offline');
  // Made once because it has two possible places: among the badges, or under the ghost line of an
  // anonymous user, who can be blocked too.
  const blockedRow = !isSelf && isBlockedByMe && (
    <BlockedRow userId={userId} name={facts.name} onDone={setNotice} />
  );
  // The owner's role comes before the moderator's. It is passed on only for known users, since a
  // crown would reveal who an anonymous owner is.
  const role = isOwner ? `👑 ${t('roomOwner1')}` : props.isTargetModerator && `🛡️ ${t('roomMod')}`;

  return (
    <AppModal visible animationType="slide" onClose={onClose} contentStyle={styles.atBottom}>
      <View style={[styles.sheet, { paddingBottom: bottom }]}>
        <CardBackdrop theme={isKnown ? (profile?.profileTheme ?? (isSelf ? ownTheme : null)) : null} />
        <View style={styles.avatar}>
          <CardPicture
            userId={userId}
            name={facts.name}
            avatar={facts.avatar}
            bond={bond}
            isAnonymous={!isKnown}
            onOpenProfile={openProfile}
          />
        </View>
        <View style={styles.top}>
          <CardChips
            presence={
              !isBlockedEitherWay && facts.isOnline !== undefined && (facts.isOnline ? t('online') : away)
            }
            isOnline={!!facts.isOnline}
            role={isKnown && role}
          />
          <CloseButton onPress={onClose} />
        </View>
        <ScrollView
          bounces={false}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[styles.body, { paddingTop: spaceBelow(facts.avatar.frame) }]}
        >
          <Pressable
            accessibilityLabel={`Name: ${facts.name}. Long press to copy.`}
            delayLongPress={300}
            onLongPress={() => void copyText(facts.name, 'Name copied')}
            style={styles.nameLine}
          >
            <Text
              numberOfLines={1}
              accessibilityRole="header"
              style={[styles.name, nameInColor(facts.nameColor)]}
            >
              {facts.name}
            </Text>
          </Pressable>
          {!!person?.bio && (
            <Text numberOfLines={2} style={styles.bio}>
              “{person.bio}”
            </Text>
          )}
          {person ? (
            <>
              <CardBadges person={person} onFamily={person.clanId ? () => setOverlay('family') : undefined}>
                {blockedRow}
              </CardBadges>
              <Loaded of={load} isSmall waiting={null} />
            </>
          ) : (
            <>
              <Text style={styles.ghost}>👻 {t('anonymousGhostMode')}</Text>
              {blockedRow}
            </>
          )}
          {(!isSelf || !!seat) && (
            <CardActions
              {...props}
              userId={userId}
              name={facts.name}
              isSelf={isSelf}
              isTargetOwner={isOwner}
              isTargetStaff={!!(user.isAdmin || user.isGlobalModerator)}
              relation={isKnown ? relation : null}
              isBlockedEitherWay={isBlockedEitherWay}
              onFollowToggle={() => (relation === 'friends' ? setOverlay('unfollow') : changeRelation())}
              onAsk={setOverlay}
            />
          )}
        </ScrollView>
      </View>
      {(overlay === 'kick' || overlay === 'ban') && (
        <SheetOverlay
          icon={overlay === 'kick' ? '⏱️' : '⛔'}
          title={t(`${overlay}FromRoomTitle`, { name: facts.name })}
          text={t(`${overlay}FromRoomWarning`)}
          buttons={[
            { text: t('common:cancel'), onPress: closeOverlay },
            {
              text: t(`${overlay}FromRoomConfirm`),
              tone: 'danger',
              // The card closes without waiting for the callback, so it can't show whether the
              // removal failed. A callback that wasn't given is skipped.
              onPress() {
                void (overlay === 'kick' ? props.onKickFromRoom : props.onBanFromRoom)?.(userId);
                onClose();
              },
            },
          ]}
        />
      )}
      {overlay === 'block' && (
        <BlockQuestion
          userId={userId}
          name={facts.name}
          onClose={closeOverlay}
          onDone={(result) => {
            // The question has to go as the notice comes, or it would be there again once the
            // notice is dismissed.
            closeOverlay();
            setNotice(result);
          }}
        />
      )}
      {overlay === 'chat-ban' && roomId && (
        <ChatBanForm
          roomId={roomId}
          userId={userId}
          name={facts.name}
          draft={chatBan}
          onClose={closeOverlay}
          onDone={(result) => {
            // Only a finished ban gets here; cancelling closes the form without a notice.
            closeOverlay();
            setNotice(result);
          }}
        />
      )}
      {overlay === 'family' && person?.clanId && (
        <FamilySheet
          clanId={String(person.clanId)}
          clanName={person.clanName || person.clanTag || 'Family'}
          clanTag={person.clanTag}
          clanTier={person.clanTier ? String(person.clanTier) : null}
          onClose={closeOverlay}
        />
      )}
      {overlay === 'unfollow' && (
        <SheetOverlay
          icon="👥"
          title={`Unfollow ${name}`}
          text={`Unfollow ${name}? You will no longer be friends, but your chats and any CP stay as they are.`}
          buttons={[
            { text: t('common:cancel'), onPress: closeOverlay },
            { text: 'Unfollow', tone: 'danger', onPress: changeRelation },
          ]}
        />
      )}
      {notice && (
        <SheetOverlay
          icon={NOTICE_ICONS[notice.type]}
          title={notice.title}
          text={notice.message}
          buttons={[{ text: t('gotIt'), tone: 'gold', onPress: () => setNotice(null) }]}
        />
      )}
    </AppModal>
  );
}

/**
 * The sheet sits at the bottom and the picture sticks out above its edge, so the scrolled content
 * gets its top padding from the picture's frame. The chips and the close button need a higher
 * `zIndex` than the picture, or a wide one would cover them. `box-none` lets touches pass through
 * the empty parts of both layers.
 */
const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  sheet: {
    maxHeight: '78%',
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderTopWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.4)',
    backgroundColor: '#120824',
  },
  // Half of the picture is above the sheet's edge.
  avatar: { position: 'absolute', top: -50, left: 0, right: 0, zIndex: 1, pointerEvents: 'box-none' },
  // On narrow screens, a couple's picture reaches under the chips, and must stay pressable.
  top: {
    zIndex: 2,
    pointerEvents: 'box-none',
    minHeight: 54,
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    padding: 12,
    paddingBottom: 0,
  },
  body: { alignItems: 'center', gap: 10, paddingHorizontal: 16 },
  nameLine: { maxWidth: '100%' },
  name: { fontFamily: fonts.displayExtraBold, fontSize: 22, lineHeight: 33, color: colors.text.bright },
  // A shadow, because the profile's theme may be bright behind the text.
  bio: {
    fontSize: 13,
    lineHeight: 19,
    fontStyle: 'italic',
    color: '#ece8fa',
    textShadowColor: 'rgba(18, 8, 36, 0.9)',
    textShadowRadius: 6,
    textAlign: 'center',
    paddingHorizontal: 4,
  },
  ghost: {
    paddingHorizontal: 12,
    paddingVertical: 5,
    borderRadius: 99,
    overflow: 'hidden',
    color: hues.lilac[200],
    fontSize: 12,
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
});
