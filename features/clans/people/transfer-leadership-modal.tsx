/*
 * Lets the leader hand the family to another member, and leave it in the same step if they wish.
 * Choosing a row only opens a question; the request starts from one of its two confirming answers,
 * which differ in a single boolean. The parent owns the visibility, so the sheet closes by calling
 * onClose. It does so after a success, and after a failure whose outcome is unknown.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { isOutcomeUnknown, showOutcome } from '@/lib/api/server-error';
import type { FamilyMember } from '@/shared/wire/family';
import { Backdrop } from '@/ui/backdrop';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { SafeModal } from '@/ui/safe-modal';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { transferClanLeadership } from '../api';
import { FAMILY_KEYS } from '../refresh';
import { nameOf } from './roles';

interface TransferLeadershipModalProps {
  visible: boolean;
  onClose: () => void;
  members: FamilyMember[];
  /**
   * A string, while the ids of the members are converted before they are compared with it.
   */
  myUserId: string;
}

export function TransferLeadershipModal({
  visible,
  onClose,
  members,
  myUserId,
}: TransferLeadershipModalProps) {
  // The arguments of run, the new leader's id and whether to leave, go to the request and come
  // back in onDone after its result.
  const { busy, run } = useDeed(transferClanLeadership, {
    changes: FAMILY_KEYS,
    failure(error) {
      // The leadership may have been transferred although the response was lost. Then there is nothing left
      // to choose.
      if (isOutcomeUnknown(error)) onClose();
      // Shown after both kinds of failure. If the request is known to have failed, the sheet is
      // still open behind the message, and the leader can choose again.
      showOutcome(error, "Couldn't transfer", 'Please try again.');
    },
    // The request itself has already covered the leaving, so nothing more is sent here; the flag
    // only selects the text that matches the answer given.
    onDone(_, _userId, leave) {
      onClose();
      AppAlert.alert(
        'Leadership transferred',
        leave
          ? 'You handed over the family and left it.'
          : "The family has a new leader. You're now an officer.",
      );
    },
  });
  // Cancel has no handler, so it sends nothing and the sheet stays open with its list. The other
  // two answers send the same member, with false to stay as an officer and true to leave.
  const ask = (member: FamilyMember) =>
    AppAlert.alert(
      `Make ${nameOf(member)} the leader?`,
      'They will own the family. You become an officer unless you leave.',
      [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Transfer', onPress: () => void run(member.userId, false) },
        { text: 'Transfer & leave', style: 'destructive', onPress: () => void run(member.userId, true) },
      ],
    );
  // The viewer is already the leader and is no candidate. Without String, an id that arrives as a
  // number would never equal the string, and the viewer would be offered their own row. With
  // members 7 and 9 and the viewer "7", only 9 remains. If nobody remains, the sheet explains what
  // to do instead.
  const candidates = members.filter(({ userId }) => String(userId) !== myUserId);
  // The backdrop, the close button and the system's request to close, such as the back button on
  // Android, all lead to onClose. None of them cancels a transfer that is already running.
  // Meanwhile busy disables the rows, so a second member can't be chosen.
  return (
    <SafeModal
      visible={visible}
      transparent
      statusBarTranslucent
      animationType="slide"
      safeTop
      onRequestClose={onClose}
    >
      <View style={styles.screen}>
        <Backdrop accessibilityLabel="Close leadership transfer" onPress={onClose} />
        <View style={styles.sheet}>
          <View style={styles.head}>
            <Text accessibilityRole="header" style={styles.title}>
              Transfer leadership
            </Text>
            <CloseButton onPress={onClose} />
          </View>
          <Text style={styles.text}>
            Choose the member who will lead the family. You can leave right after.
          </Text>
          <ScrollView style={styles.list} showsVerticalScrollIndicator={false}>
            {candidates.length === 0 && (
              <Text style={styles.nobody}>
                No other members yet. Invite someone first, or disband the family.
              </Text>
            )}
            {candidates.map((member) => (
              <Pressable
                key={member.userId}
                accessibilityLabel={nameOf(member)}
                disabled={busy}
                onPress={() => ask(member)}
                style={styles.row}
              >
                <Avatar
                  uri={member.avatarUrl}
                  frame={member.avatarFrame ?? null}
                  label={nameOf(member)}
                  userId={member.userId}
                  size={42}
                  animated={false}
                />
                <View style={styles.texts}>
                  <Text numberOfLines={1} style={styles.name}>
                    {nameOf(member)}
                  </Text>
                  {member.clanRole === 'officer' && <Text style={styles.officer}>Officer</Text>}
                </View>
                <Icon name="chevron-forward" size={18} color="#9a8cc0" />
              </Pressable>
            ))}
          </ScrollView>
        </View>
      </View>
    </SafeModal>
  );
}

/**
 * The screen pushes the sheet to its bottom edge. The list scrolls beyond a height of 380: a row
 * takes 42 for the avatar, 20 of padding and 8 of margin, together 70, so about five members are
 * visible at once.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(0, 0, 0, 0.75)' },
  sheet: {
    padding: 18,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderTopWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.45)',
    backgroundColor: '#1d0d3d',
  },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  title: { flex: 1, color: hues.white, fontFamily: fonts.displayExtraBold, fontSize: 20, lineHeight: 29 },
  text: { marginTop: 4, marginBottom: 12, color: hues.lilac[600], fontSize: 13, lineHeight: 19 },
  list: { maxHeight: 380 },
  nobody: { paddingVertical: 30, color: '#cdbdf2', fontSize: 14, lineHeight: 21, textAlign: 'center' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 20,
    marginBottom: 8,
    padding: 10,
    paddingStart: 16,
    borderRadius: 18,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  texts: { flex: 1 },
  name: { color: hues.white, fontSize: 15, lineHeight: 21, fontWeight: '700' },
  officer: { color: hues.sky[400], fontSize: 12, lineHeight: 17, fontWeight: '700' },
});
