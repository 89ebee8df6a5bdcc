/*
 * Loads the users who can be invited when the window appears, and sends an invitation for each tap
 * on a row's button. The list goes from undefined, while loading, to an array, which is empty if
 * there is nobody or if loading failed. Progress is kept apart from the list, by user id, so that
 * several invitations can run side by side. Failures of loading and of sending share one line of
 * text above the list.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, FlatList, StyleSheet, View } from 'react-native';
import { getInvitableUsersApi } from '@/features/minigames/api';
import { listOf } from '@/lib/api/json';
import { failureText } from '@/lib/api/server-error';
import type { InvitableUser } from '@/shared/wire/table-games';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { CenterModal } from '@/ui/sheets/center-modal';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { CrossButton } from '../looks/cross-button';
import { DIM, GOLD, glass } from '../looks/palette';

/**
 * The window is visible as long as it is mounted, so the parent closes it by no longer rendering
 * it.
 */
interface LobbyInviteModalProps {
  gameType: string;
  matchId: string;
  /** Outside of rooms, the list shows friends. */
  isInRoom?: boolean;
  /** Rejects if the invitation fails. */
  onInvite: (userId: string) => Promise<unknown>;
  /**
   * Called by the cross and by the modal itself. Sending an invitation doesn't call it, so more
   * users can be invited.
   */
  onClose: () => void;
}

/** Lists the users who can be invited to the table. */
export function LobbyInviteModal(props: LobbyInviteModalProps) {
  // A caller outside of rooms has to pass false for isInRoom, since leaving it out means a room.
  const { gameType, matchId, isInRoom = true, onInvite, onClose } = props;
  const { t } = useTranslation('games');
  // Undefined means still loading and shows the spinner; an empty array shows the text for an
  // empty list.
  const [people, setPeople] = useState<InvitableUser[]>();
  const [error, setError] = useState('');
  // An entry exists only after the first tap on a user's button. The list gets this record as
  // extraData, too: without that, it would not draw its rows again when only a mark changes.
  const [marks, setMarks] = useState<Record<string, { isSending?: boolean; isSent?: boolean }>>({});

  // Runs again when another match or game is passed in. The flag belongs to one run, so an answer
  // that arrives after a change or after closing is dropped and can't replace the newer list.
  useEffect(() => {
    let isWanted = true;
    setPeople(undefined);
    getInvitableUsersApi(gameType, matchId).then(
      (answer) => {
        if (isWanted) setPeople(listOf(answer?.users));
      },
      (failure) => {
        if (!isWanted) return;
        // Ends the spinner, which would otherwise turn forever next to the error.
        setPeople([]);
        const notLoaded = isInRoom ? 'Could not load people in this room' : t('lobby.peopleNotLoaded');
        setError(failureText(failure, notLoaded));
      },
    );
    return () => {
      isWanted = false;
    };
  }, [gameType, matchId, isInRoom, t]);

  // Merges the change into what is held for this user and leaves the others alone. It starts from
  // the latest state, not from the one of the last render, so two invitations that finish together
  // don't erase each other's marks.
  const mark = (userId: string, change: { isSending?: boolean; isSent?: boolean }) =>
    setMarks((held) => ({ ...held, [userId]: { ...held[userId], ...change } }));

  // Never passes a rejection on, because the button doesn't wait for the result. The steps for one
  // user are isSending, then isSent on success, then isSending off.
  const invite = async (userId: string) => {
    mark(userId, { isSending: true });
    // Removes the message of an earlier failure before the new attempt.
    setError('');
    try {
      await onInvite(userId);
      mark(userId, { isSent: true });
    } catch (failure) {
      setError(failureText(failure, 'Could not send invite'));
    }
    // Reached after success and after failure, as the catch block doesn't leave the method.
    // Without it, the button would stay disabled after a failure and the user could not try again.
    mark(userId, { isSending: false });
  };

  return (
    <CenterModal visible onClose={onClose}>
      <View style={styles.card}>
        <View style={styles.head}>
          <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
            {isInRoom ? 'INVITE FROM ROOM' : 'INVITE FRIENDS'}
          </Text>
          <CrossButton hitSlop={14} onPress={onClose} />
        </View>
        {error !== '' && (
          <Text accessibilityLiveRegion="polite" style={styles.error}>
            {error}
          </Text>
        )}
        {!people ? (
          <ActivityIndicator color={GOLD} style={styles.empty} />
        ) : people.length === 0 ? (
          <Text style={[styles.empty, styles.emptyText]}>
            {isInRoom ? 'No one else is in the room right now.' : t('lobby.noFriends')}
          </Text>
        ) : (
          <FlatList
            data={people}
            keyExtractor={({ userId }) => String(userId)}
            extraData={marks}
            showsVerticalScrollIndicator={false}
            initialNumToRender={10}
            maxToRenderPerBatch={10}
            style={styles.list}
            contentContainerStyle={styles.rows}
            renderItem={({ item: { userId, displayName, avatarUrl, avatarFrame } }) => {
              // While an invitation is under way, isSending wins: the spinner replaces the label,
              // even if an earlier one was sent.
              const { isSending, isSent } = marks[userId] ?? {};
              return (
                <View style={styles.row}>
                  <Avatar
                    uri={avatarUrl}
                    label={displayName}
                    size={40}
                    avatarFrame={avatarFrame}
                    userId={userId}
                  />
                  <Text numberOfLines={1} style={[glass.label, styles.name]}>
                    {displayName}
                  </Text>
                  <Pressable
                    accessibilityLabel={`${isSent ? 'Sent' : 'Invite'} ${displayName ?? ''}`}
                    accessibilityState={{ busy: !!isSending, disabled: !!isSending }}
                    disabled={isSending}
                    onPress={() => invite(userId)}
                    style={[styles.button, (isSending || isSent) && styles.dim]}
                  >
                    {isSending ? (
                      <ActivityIndicator size="small" color="#1B0A2E" />
                    ) : (
                      <Text numberOfLines={1} style={styles.buttonText}>
                        {isSent ? 'SENT ✓' : 'INVITE'}
                      </Text>
                    )}
                  </Pressable>
                </View>
              );
            }}
          />
        )}
      </View>
    </CenterModal>
  );
}

/**
 * The card and the list may both shrink, so a long list scrolls inside the window. The list's
 * margin of -16 cancels the card's padding, and 26 of padding inside puts the rows 10 further in
 * than the title.
 */
const styles = StyleSheet.create({
  card: {
    width: '100%',
    flexShrink: 1,
    padding: 16,
    gap: 10,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: 'rgba(255, 214, 107, 0.45)',
    backgroundColor: '#1C0D3B',
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flex: 1, fontFamily: fonts.displayExtraBold, fontSize: 17, lineHeight: 24, color: hues.white },
  error: { fontSize: 13, lineHeight: 18, color: '#FF9AA8' },
  empty: { paddingVertical: 32 },
  emptyText: { fontSize: 14, lineHeight: 20, color: DIM, textAlign: 'center' },
  // The list cuts off what sticks out of it, so it is wider than its rows: that leaves room for avatar frames.
  list: { flexGrow: 0, flexShrink: 1, marginHorizontal: -16 },
  rows: { paddingHorizontal: 26 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 20, paddingVertical: 10 },
  name: { flex: 1 },
  button: {
    minWidth: 84,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 17,
    backgroundColor: GOLD,
  },
  dim: { opacity: 0.6 },
  buttonText: { fontFamily: fonts.displayBold, fontSize: 13, lineHeight: 18, color: '#1B0A2E' },
});
