/*
 * Shows a dialog that searches for users while the text is typed and hands the id of a tapped one
 * to the parent. The text lives here and is also part of the query's key, so each text has its own
 * cached result. Sending the invitation, the busy flag and the refusal belong to the parent. It
 * also opens and closes the dialog by mounting and unmounting it, since `visible` is fixed.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { searchUsers } from '@/features/users/api';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { shortId } from '@/lib/short-id';
import type { UserIdentity } from '@/shared/wire/identity';
import { FirstField } from '@/ui/first-field';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { CenterModal } from '@/ui/sheets/center-modal';
import { PremiumCard } from '@/ui/sheets/premium-card';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { GOLD, RED } from '../targets/colors';

/**
 * Shorter texts send no request and show neither results nor the note about finding nobody.
 */
const MIN_LETTERS = 2;

interface InviteModalProps {
  /** Why the last invitation from this search was refused. */
  error?: string;
  /**
   * Disables every found user, not just the tapped one, until the invitation has been answered.
   */
  isInviting: boolean;
  onInvite: (userId: string) => void;
  /**
   * Taps on the backdrop don't count as closing, so a stray tap can't lose the search.
   */
  onClose: () => void;
}

/** Finds users without an agency, and invites them with a tap. */
export function InviteModal({ error, isInviting, onInvite, onClose }: InviteModalProps) {
  const { t } = useTranslation('agencies');
  const { t: common } = useTranslation('common');
  const [text, setText] = useState('');
  const isSearching = text.length >= MIN_LETTERS;
  // Because the key contains the text, a late answer is stored under the text it was asked for and
  // can't replace the results of what has been typed since.
  const { data, isLoading } = useQuery({
    queryKey: APP_QUERY_KEYS.people.search(text),
    queryFn: () => searchUsers(text),
    enabled: isSearching,
  });
  // Members of an agency are dropped here, after the request. Undefined and empty mean different
  // things: undefined, for a short text or missing data, shows nothing, while an empty list shows
  // the note. If three users are found and all three have an agency, the note appears.
  const candidates = isSearching ? data?.filter(({ agencyId }) => !agencyId) : undefined;
  // `keyboardShouldPersistTaps` lets the first tap on a user count while the keyboard is open.
  // Otherwise that tap would only close the keyboard.
  return (
    <CenterModal
      visible
      ignoresBackdropTaps
      onClose={onClose}
      backdropColor="rgba(0, 0, 0, 0.7)"
      maxWidth={400}
    >
      <PremiumCard variant="purple" accentHighlight style={styles.frame}>
        <Text accessibilityRole="header" style={styles.title}>
          {t('inviteMember')}
        </Text>
        <FirstField
          accessibilityLabel="Search by name or ID..."
          placeholder="Search by name or ID..."
          placeholderTextColor={colors.text.muted}
          value={text}
          onChangeText={setText}
          autoCapitalize="none"
          autoCorrect={false}
          style={styles.input}
        />
        <ScrollView keyboardShouldPersistTaps="handled" style={styles.list}>
          {isLoading && <ActivityIndicator color={GOLD} style={styles.spinner} />}
          {candidates?.map((person) => (
            <FoundUser
              key={person.userId}
              person={person}
              isBusy={isInviting}
              onPress={() => onInvite(person.userId)}
            />
          ))}
          {candidates?.length === 0 && <Text style={styles.none}>{t('noEligibleUsersFound')}</Text>}
        </ScrollView>
        {error && (
          <Text accessibilityRole="alert" style={styles.error}>
            {error}
          </Text>
        )}
        <Pressable hitSlop={8} onPress={onClose} style={styles.cancel}>
          <Text style={styles.cancelText}>{common('cancel')}</Text>
        </Pressable>
      </PremiumCard>
    </CenterModal>
  );
}

interface FoundUserProps {
  person: UserIdentity;
  isBusy: boolean;
  onPress: () => void;
}

/**
 * One search result. The whole row is the button, and it takes no taps while an invitation is
 * under way.
 */
const FoundUser = ({ person, isBusy, onPress }: FoundUserProps) => {
  // `||` skips empty names as well as missing ones. The final empty string keeps the label a
  // string.
  const name = person.displayName || person.username || '';
  // The line below the name shows `displayId`, or a shortened user id if there is none. The
  // invitation itself goes by the full `userId`.
  return (
    <Pressable accessibilityLabel={name} disabled={isBusy} onPress={onPress} style={styles.row}>
      <Avatar size={38} uri={person.avatarUrl} label={name} userId={person.userId} frame={null} />
      <View style={styles.grow}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <Text style={styles.id}>{`ID: ${person.displayId || shortId(person.userId)}`}</Text>
      </View>
    </Pressable>
  );
};

/**
 * `list` grows with its results up to a height of 200 and scrolls from there, which keeps the
 * field above and the cancel button below in view.
 */
const styles = StyleSheet.create({
  frame: { width: '100%', padding: 18 },
  title: { color: hues.white, fontFamily: fonts.displayBold, fontSize: 19, lineHeight: 27 },
  input: {
    flexShrink: 0,
    height: 48,
    marginTop: 12,
    marginBottom: 8,
    paddingHorizontal: 16,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.16)',
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
    color: hues.white,
    fontSize: 15.5,
  },
  list: { maxHeight: 200, flexGrow: 0 },
  spinner: { marginVertical: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 8, paddingHorizontal: 4 },
  grow: { flex: 1, minWidth: 0 },
  name: { color: hues.white, fontSize: 14.5, lineHeight: 20, fontWeight: '700' },
  id: { color: hues.lilac[500], fontSize: 12, lineHeight: 16 },
  none: { paddingVertical: 16, color: hues.lilac[500], fontSize: 13.5, lineHeight: 19, textAlign: 'center' },
  error: { marginTop: 8, color: RED, fontSize: 13, lineHeight: 18, fontWeight: '700', textAlign: 'center' },
  cancel: { alignSelf: 'center', marginTop: 10, paddingHorizontal: 24, paddingVertical: 6 },
  cancelText: { color: '#d9c7f5', fontSize: 15, lineHeight: 21, fontWeight: '700' },
});
