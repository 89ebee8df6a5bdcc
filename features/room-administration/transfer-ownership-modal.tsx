/*
 * Asks an owner to choose who gets the room, from a list that can be searched. Nothing is sent
 * from here: a choice is confirmed in an alert and then passed to the parent, which reports the
 * progress back through `busy`. While that is set, the dialog can't be dismissed and the rows
 * don't react. Without candidates, a button for leaving anyway takes the place of the list.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { AppAlert } from '@/lib/alert';
import { contains } from '@/lib/search-text';
import { shortId } from '@/lib/short-id';
import type { UserIdentity } from '@/shared/wire/identity';
import { AppModal } from '@/ui/app-modal';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { SearchField } from '@/ui/primitives/search-field';
import { Text } from '@/ui/text';
import { colors, fonts, hues, ZefaTokens } from '@/ui/theme';

/**
 * Just the fields that the dialog needs, so callers can pass larger objects as they are.
 */
type Candidate = Pick<
  UserIdentity,
  'userId' | 'displayId' | 'displayName' | 'username' | 'avatarUrl' | 'avatarFrame'
>;

interface TransferOwnershipModalProps {
  visible: boolean;
  /**
   * If this is empty, the search field and the list are replaced. A search without a match is a
   * different case: the field stays, above an empty list.
   */
  candidates: Candidate[];
  /** The room is being handed over. Nothing else can be done until that has finished. */
  busy: boolean;
  onClose: () => void;
  /**
   * Runs only after the question in the alert has been confirmed.
   */
  onPick: (userId: string) => void;
  /**
   * Offered only if there are no candidates, and runs at once, without a further question.
   */
  onLeaveAnyway: () => void;
}

/**
 * Uses `||` and not `??`, so that an empty display name also gives way to the username.
 */
const nameOf = ({ displayName, username }: Candidate) => displayName || username || '';

/** Lets owners hand over their room before they leave it. */
export function TransferOwnershipModal(props: TransferOwnershipModalProps) {
  const { visible, candidates, busy, onClose, onPick, onLeaveAnyway } = props;
  const { t } = useTranslation('rooms');
  const [search, setSearch] = useState('');
  // Searches both names, although a row shows only one: someone listed as "Luna" can also be found
  // by username. Missing names become empty strings, or else the word "undefined" would be part of
  // the searched text. Trimming keeps a space typed by accident from spoiling the match.
  const shown = candidates.filter(({ displayName, username }) =>
    contains(`${displayName ?? ''} ${username ?? ''}`, search.trim()),
  );
  // The handler holds on to the candidate that was tapped, so a list that changes behind the alert
  // can't change who is picked. Cancelling has no handler and leaves the dialog open as it was.
  const ask = (candidate: Candidate) =>
    AppAlert.alert(t('transferOwnerTitle'), t('transferOwnerConfirm', { name: nameOf(candidate) }), [
      { text: t('action_cancel'), style: 'cancel' },
      { text: t('transferOwnerAction'), onPress: () => onPick(candidate.userId) },
    ]);
  // With `keyboardShouldPersistTaps`, a tap on a row counts at once while the keyboard is open; by
  // default the first tap would only close the keyboard.
  return (
    <AppModal visible={visible} onClose={onClose} dismissible={!busy} safeBottom contentStyle={styles.centre}>
      <View style={styles.card}>
        <Text accessibilityRole="header" style={styles.title}>
          {t('transferOwnerTitle')}
        </Text>
        <Text style={styles.text}>{t('transferOwnerBody')}</Text>
        {candidates.length === 0 ? (
          <>
            <Text style={styles.text}>{t('transferOwnerNobody')}</Text>
            <PrimaryButton label={t('transferOwnerLeaveAnyway')} onPress={onLeaveAnyway} />
          </>
        ) : (
          <>
            <SearchField placeholder={t('search')} value={search} onChangeText={setSearch} />
            <ScrollView keyboardShouldPersistTaps="handled" style={styles.list}>
              {shown.map((candidate) => (
                <Pressable
                  key={candidate.userId}
                  disabled={busy}
                  onPress={() => ask(candidate)}
                  style={styles.row}
                >
                  <Avatar
                    size={40}
                    uri={candidate.avatarUrl}
                    avatarFrame={candidate.avatarFrame}
                    userId={candidate.userId}
                    label={nameOf(candidate)}
                    animated={false}
                  />
                  <View style={styles.grow}>
                    <Text numberOfLines={1} style={styles.name}>
                      {nameOf(candidate)}
                    </Text>
                    {/* Identifies the person, because others can copy names and pictures. */}
                    <Text style={styles.id}>{`ID: ${candidate.displayId || shortId(candidate.userId)}`}</Text>
                  </View>
                </Pressable>
              ))}
            </ScrollView>
          </>
        )}
        {busy && <ActivityIndicator color={colors.accent.gold} />}
      </View>
    </AppModal>
  );
}

/**
 * `list` is as tall as its rows until it reaches 320, and scrolls from there. At the minimum row
 * height of 58, five rows need 290 and fit, while a sixth makes 348. `card` may shrink, so that it
 * stays within a low window.
 */
const styles = StyleSheet.create({
  centre: { alignItems: 'center', justifyContent: 'center', padding: 20 },
  card: {
    width: '100%',
    maxWidth: 360,
    flexShrink: 1,
    gap: 12,
    padding: 20,
    borderRadius: 28,
    borderWidth: 1,
    borderColor: ZefaTokens.colors.borderGold,
    backgroundColor: '#22104a',
    boxShadow: '0px 24px 64px rgba(0, 0, 0, 0.6)',
  },
  title: {
    fontFamily: fonts.displayBold,
    fontSize: 21,
    lineHeight: 31,
    textAlign: 'center',
    color: hues.white,
  },
  text: { fontSize: 13.5, lineHeight: 20, textAlign: 'center', color: '#c9bfe6' },
  list: { maxHeight: 320, flexGrow: 0 },
  row: { minHeight: 58, flexDirection: 'row', alignItems: 'center', gap: 14, paddingHorizontal: 14 },
  grow: { flex: 1 },
  id: { fontSize: 12, lineHeight: 17, color: '#c9bfe6' },
  name: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: hues.white },
});
