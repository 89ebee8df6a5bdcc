// The console in which officials search for a user and act against them in the whole application.

import { useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import { type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { lookupModerationUser } from '@/features/rooms/api';
import { ApiError } from '@/lib/api/error';
import { failureText } from '@/lib/api/server-error';
import { goBackOrParent } from '@/lib/navigation';
import { KeyboardAvoidingView } from '@/lib/platform/keyboard';
import type { StaffRights } from '@/shared/staff-rights';
import { Icon } from '@/ui/icon';
import { diagonal, down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { BackButton } from '@/ui/primitives/back-button';
import { Loaded } from '@/ui/primitives/loaded';
import { SearchField } from '@/ui/primitives/search-field';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { type SanctionForms, UserCard } from './console/user-card';
import { LOOKUP_KEY } from './keys';
import { useStaffRights } from './use-staff-rights';

/**
 * All three forms start with this duration. It is an ordinary value of the form state and does not
 * go through the translations.
 */
const HOUR = '1 Hour';
/**
 * Only the first state of the forms. Later edits replace it through onForms and stay in
 * ModerationScreen, so they survive a change of the user on display.
 */
const INITIAL_FORMS: SanctionForms = {
  ban: { duration: HOUR, reason: 'Violation of community guidelines' },
  mute: { duration: HOUR, reason: 'Inappropriate behavior' },
  request: { duration: HOUR, reason: 'Violation of community guidelines' },
};

/**
 * Shared by the back button of the console and the button of the locked view, so that both exits
 * lead to the same place.
 */
const leave = () => goBackOrParent('/(tabs)');

/** Null if there is no such user. Other errors are passed on. */
async function lookUp(term: string) {
  // The await has to stay inside this try. If the promise were returned directly, a rejection
  // would bypass the catch below and a 404 would reach the screen as a failure.
  try {
    // TanStack Query does not accept undefined as the result of a query, so an empty answer
    // becomes null as well.
    return (await lookupModerationUser(term)) ?? null;
  } catch (error) {
    // An unknown user is a normal outcome of a search. As null it counts as a successful query and
    // leads to the "No user found" text, while a thrown error ends up in lookup.error and is
    // worded by failureText.
    if (error instanceof ApiError && error.status === 404) return null;
    throw error;
  }
}

/**
 * Keeps what is typed apart from what is searched. Typing "849201" changes only the text; the
 * search button or the keyboard's search key copies it to the term, and that starts the query. The
 * result then decides between the user's card and the "No user found" text.
 */
export function ModerationScreen() {
  const { rights, quota, hasAnswered } = useStaffRights();
  const [text, setText] = useState('');
  const [term, setTerm] = useState('');
  // Kept here and not in UserCard, because the card's key is the user's id: another user gets a
  // new card without the local state of the previous one, but with the same form entries.
  const [forms, setForms] = useState(INITIAL_FORMS);
  // The term is part of the key, so each term has its own cached result and a new term starts its
  // own request. Until the first search the term is empty and the query stays disabled.
  const lookup = useQuery({
    queryKey: [...LOOKUP_KEY, term],
    queryFn: () => lookUp(term),
    enabled: term !== '',
  });

  // This return must stay below the hooks, since React needs the same hooks in each render. Until
  // the user's record has answered, the console is shown, so officials do not see the locked view
  // flash by. If the rights are lost later, the next render replaces the open console.
  if (hasAnswered && !rights.hasAccess) return <Locked rights={rights} />;
  const search = () => {
    // Spaces around the input do not count: " 849201 " searches for "849201". Input of nothing but
    // spaces becomes empty and is ignored, which leaves the previous result on the screen.
    const wanted = text.trim();
    // Setting the same term again would change no state and so send nothing. A failed search is
    // therefore repeated explicitly, while repeating a successful one does nothing here.
    if (wanted === term && lookup.isError) void lookup.refetch();
    else if (wanted) setTerm(wanted);
  };
  return (
    <Console isSupervisor={rights.isSupervisor}>
      <SearchCard text={text} onChange={setText} onSearch={search} isSearching={lookup.isLoading} />
      {term !== '' && (
        <Loaded of={lookup} waiting={null} message={failureText(lookup.error)}>
          {(user) =>
            user ? (
              <UserCard
                key={user.userId}
                user={user}
                rights={rights}
                quota={quota}
                forms={forms}
                onForms={setForms}
              />
            ) : (
              <View style={styles.nobody}>
                <Icon name="search" size={30} color={colors.text.faint} />
                <Text style={styles.nobodyText}>{`No user found matching "${term}"`}</Text>
              </View>
            )
          }
        </Loaded>
      )}
    </Console>
  );
}

/**
 * The frame around the search: a fixed header and a scrolling column, with the shortcut to the
 * power console above the children if the user is a supervisor. Taps on buttons work at once while
 * the keyboard is open, because the scroll view lets handled taps through.
 */
function Console({ isSupervisor, children }: { isSupervisor: boolean; children: ReactNode }) {
  const { t } = useTranslation('moderation');
  // The header grows by this inset and pads its top by the same amount, so 56 remain for its
  // content: an inset of 47 gives a height of 103.
  const top = useTopInset();
  const bottom = useBottomInset();
  return (
    <KeyboardAvoidingView style={styles.screen}>
      <View style={[styles.header, { paddingTop: top, height: top + 56 }]}>
        <BackButton label="Back" onPress={leave} />
        <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
          {t('moderationConsole')}
        </Text>
        <View style={styles.backButtonSpace} />
      </View>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.parts, { paddingBottom: bottom + 40 }]}
      >
        {isSupervisor && (
          <Pressable onPress={() => router.push('/power-console')} style={styles.shortcut}>
            <Icon name="flash" size={22} color={hues.gold[500]} />
            <View style={styles.words}>
              <Text style={styles.shortcutTitle}>Supervisor Panel</Text>
              <Text style={styles.note}>Manage regional citizens, staff, trials & live rooms</Text>
            </View>
            <Icon name="arrow-forward" size={19} color={hues.gold[500]} />
          </Pressable>
        )}
        {children}
      </ScrollView>
    </KeyboardAvoidingView>
  );
}

interface SearchCardProps {
  /**
   * The input exactly as typed. It is trimmed only when the search starts.
   */
  text: string;
  /**
   * Disables the button and shows a spinner in it. The search key of the keyboard is not blocked
   * by it.
   */
  isSearching: boolean;
  onChange: (text: string) => void;
  /**
   * Takes no argument, because the owner of the text reads its own state.
   */
  onSearch: () => void;
}

/**
 * Has no state of its own: each change goes up through onChange and comes back as text.
 */
function SearchCard({ text, isSearching, onChange, onSearch }: SearchCardProps) {
  const { t } = useTranslation('moderation');
  return (
    <View style={styles.search}>
      <Text accessibilityRole="header" style={styles.heading}>
        {t('lookUpUser')}
      </Text>
      <Text style={styles.note}>{t('enterUserDisplayIdUsernameOr')}</Text>
      <View style={styles.searchRow}>
        <SearchField
          accessibilityLabel={t('lookUpUser')}
          placeholder="e.g. 849201 or username"
          value={text}
          onChangeText={onChange}
          onSubmitEditing={onSearch}
          returnKeyType="search"
          style={styles.field}
        />
        <Pressable disabled={isSearching} onPress={onSearch} style={styles.searchButton}>
          {isSearching ? (
            <ActivityIndicator size="small" color={hues.white} />
          ) : (
            <Text style={styles.searchText}>Search</Text>
          )}
        </Pressable>
      </View>
    </View>
  );
}

/**
 * Replaces the whole console, including its header, and therefore brings its own button to leave.
 */
function Locked({ rights: { isTrial, isOrganizer } }: { rights: StaffRights }) {
  const { t } = useTranslation('moderation');
  // The order matters if several flags are set: an account that is both trial and organizer gets
  // the trial text. Without either flag, the general denial is shown.
  const [title, text] = isTrial
    ? [
        'Trial Account',
        'Official Trial accounts are for display and showpiece only and do not have moderation privileges.',
      ]
    : isOrganizer
      ? ['Event Organizer', 'Event Organizers do not have moderation privileges.']
      : [t('accessDenied'), t('globalModeratorOrAdminPrivilegesRequired')];
  return (
    <View style={styles.locked}>
      <View style={styles.lock}>
        <Icon name="lock-closed" size={40} color={colors.status.danger} />
      </View>
      <Text accessibilityRole="header" style={styles.lockedTitle}>
        {title}
      </Text>
      <Text style={styles.lockedText}>{text}</Text>
      <Pressable onPress={leave} style={[styles.searchButton, styles.goBack]}>
        <Text style={styles.searchText}>{t('goBack')}</Text>
      </Pressable>
    </View>
  );
}

/**
 * In a style array the later entry wins, so goBack widens the search button from 84 to 150. The
 * minimum size of searchButton also keeps it from shrinking when the spinner replaces its text.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, ...gradient(down(['#1b1238', '#0e0a1c 40%', '#08060f'])) },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 14 },
  backButtonSpace: { width: 38 },
  title: { flex: 1, color: hues.white, fontSize: 17, lineHeight: 24, fontWeight: '800', textAlign: 'center' },
  parts: { gap: 12, paddingHorizontal: 14, paddingTop: 4 },
  shortcut: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 11,
    padding: 13,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.45)',
    ...gradient(diagonal(['#4a3010', '#23123a'])),
  },
  words: { flex: 1 },
  shortcutTitle: { color: hues.gold[300], fontSize: 15, lineHeight: 21, fontWeight: '800' },
  note: { color: hues.lilac[700], fontSize: 12, lineHeight: 17 },
  search: {
    gap: 8,
    padding: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: '#171228',
  },
  heading: { color: hues.white, fontSize: 15, lineHeight: 21, fontWeight: '800' },
  searchRow: { flexDirection: 'row', gap: 9, marginTop: 2 },
  field: { flex: 1, minWidth: 0, paddingHorizontal: 10, borderRadius: 13 },
  searchButton: {
    minWidth: 84,
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 13,
    backgroundColor: hues.violet[600],
  },
  searchText: { color: hues.white, fontSize: 14, lineHeight: 20, fontWeight: '800' },
  nobody: { alignItems: 'center', gap: 10, paddingVertical: 34, paddingHorizontal: 20 },
  nobodyText: { color: '#b3a8cc', fontSize: 14, lineHeight: 20, textAlign: 'center' },
  locked: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    padding: 32,
    backgroundColor: '#0b0914',
  },
  lock: {
    width: 92,
    height: 92,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 6,
    borderRadius: 46,
    borderWidth: 1,
    borderColor: 'rgba(255, 77, 77, 0.4)',
    backgroundColor: 'rgba(255, 77, 77, 0.12)',
  },
  lockedTitle: { color: hues.white, fontSize: 20, lineHeight: 28, fontWeight: '800' },
  lockedText: { maxWidth: 300, color: '#b3a8cc', fontSize: 14, lineHeight: 20, textAlign: 'center' },
  goBack: { minWidth: 150, marginTop: 10 },
});
