// One moment with all its comments.

import { useQuery } from '@tanstack/react-query';
import { useLocalSearchParams } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View } from 'react-native';
import { addPostComment, getPostById } from '@/features/social/api';
import { ApiError } from '@/lib/api/error';
import { listOf, textOf } from '@/lib/api/json';
import { goBackOrParent } from '@/lib/navigation';
import { KeyboardAvoidingView } from '@/lib/platform/keyboard';
import type { UserRecord } from '@/shared/wire/identity';
import type { MomentComment } from '@/shared/wire/social';
import { useAuthStore } from '@/store/auth.store';
import { AppBackground } from '@/ui/app-background';
import { Pressable } from '@/ui/pressable';
import { ErrorState } from '@/ui/primitives/error-state';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { StateBlock } from '@/ui/primitives/state-block';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';
import { LONGEST_COMMENT } from './feed-rules';
import { AuthorLine, LikeLine, MomentMedia, stampOf, usePeople } from './plain/plain-moment';
import { TextForm } from './plain/text-form';

/**
 * Shared by the Back link and the button of the "not found" state, so both leave the page in the
 * same way. `/moments` is handed over as the parent.
 */
const goBack = () => goBackOrParent('/moments');

/**
 * Draws one of three pages: a loading text, a state without a moment, or the moment itself. In the
 * last case a single list holds everything: the moment is its header, the comments are its rows
 * and the form is its footer. The like button and the form both get the query's key, so a like or
 * a new comment names this query as changed.
 */
export function MomentDetailScreen() {
  const { t } = useTranslation('moments');
  // Without an id the empty string turns the query off. Nothing loads then and there is no error,
  // so the page ends at "not found" and not in endless loading.
  const { id = '' } = useLocalSearchParams<{ id?: string }>();
  const top = useTopInset(8);
  const bottom = useBottomInset(24);
  const viewerId = useAuthStore((s) => s.userId);
  // Contains the id, so each moment has its own cache entry. `LikeLine` and `TextForm` must get
  // this same key, or the page would not show their changes.
  const key = ['moment', id];
  const {
    data: moment,
    isLoading,
    error,
    refetch,
  } = useQuery({
    queryKey: key,
    queryFn: () => getPostById(id),
    enabled: id !== '',
  });
  // Evaluated before the early returns below, so `moment` can still be undefined here.
  const comments = listOf(moment?.comments);
  // The hook has to stay above the early returns, because React needs the same hooks in each
  // render. The empty strings stand for a missing id and are dropped inside `usePeople`, as are
  // repeated ids. Author "a" with comments by "b", "a" and nobody gives ["a", "b", "a", ""], and
  // records are requested for "a" and "b".
  const people = usePeople([moment?.authorId ?? '', ...comments.map(({ userId = '' }) => userId)]);
  // True during the first load, but not while a loaded moment is fetched again. The page therefore
  // stays in place after a like or a comment.
  if (isLoading)
    return (
      <AppBackground style={styles.middle}>
        <Text style={styles.quiet}>{t('loadingMoment')}</Text>
      </AppBackground>
    );
  // Reached when there is no data at all. If a later reload fails, the cached moment is still
  // there and stays on the page.
  if (!moment) {
    // A 404 means that the moment doesn't exist, so trying again would not help. A status of 500
    // or a lost connection gives true and shows the retry button. A 404, or a missing id with no
    // error, gives false and shows "not found".
    const hasFailed = !!error && !(error instanceof ApiError && error.status === 404);
    return (
      <AppBackground style={styles.middle}>
        {hasFailed ? (
          <ErrorState onRetry={() => void refetch()} />
        ) : (
          <StateBlock icon="🌙" title={t('momentNotFound')}>
            <PrimaryButton label={t('goBack')} onPress={goBack} />
          </StateBlock>
        )}
      </AppBackground>
    );
  }
  const { type, text } = moment;
  // The header and the footer are passed as elements, not as inline components. An inline
  // component would be a new type in each render, and React would mount the form again and lose
  // the typed text. A comment without an `_id` takes its position as its key. Names are looked up
  // in `people`, which has no entry for an author until the records arrive.
  return (
    <AppBackground style={{ paddingTop: top }}>
      <KeyboardAvoidingView style={styles.body}>
        <FlatList
          data={comments}
          keyExtractor={(comment, index) => comment._id ?? String(index)}
          renderItem={({ item: comment }) => (
            <CommentLine
              comment={comment}
              isOwn={comment.userId === viewerId}
              author={people[comment.userId ?? '']}
            />
          )}
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[styles.page, { paddingBottom: bottom }]}
          ListHeaderComponentStyle={styles.head}
          ListHeaderComponent={
            <>
              <Pressable hitSlop={10} onPress={goBack} style={styles.back}>
                <Text style={styles.backText}>{t('Back')}</Text>
              </Pressable>
              <View style={styles.card}>
                <AuthorLine moment={moment} author={people[moment.authorId]} unknown="Unknown" />
                {!!type && type !== 'post' && (
                  <Text style={styles.badge}>{textOf(type).toUpperCase().replace('_', ' ')}</Text>
                )}
                {!!text && <Text style={styles.text}>{text}</Text>}
                <MomentMedia moment={moment} />
                <LikeLine moment={moment} queryKey={key} />
              </View>
              <Text accessibilityRole="header" style={styles.title}>
                {t('comments')}
              </Text>
              {comments.length === 0 && <Text style={styles.quiet}>{t('noCommentsYetBeTheFirst')}</Text>}
            </>
          }
          ListFooterComponent={
            <TextForm
              placeholder="Add a comment…"
              maxLength={LONGEST_COMMENT}
              send={(words, onFound) => addPostComment(id, words, null, onFound)}
              queryKey={key}
            />
          }
        />
      </KeyboardAvoidingView>
    </AppBackground>
  );
}

interface CommentLineProps {
  comment: MomentComment;
  /**
   * Takes precedence over `author`: the viewer's own comments say "You", whatever the record
   * contains.
   */
  isOwn: boolean;
  /**
   * Undefined while the records load, and for a user without a record.
   */
  author?: UserRecord;
}

function CommentLine({ comment: { text, createdAt }, isOwn, author }: CommentLineProps) {
  // `||` also skips empty strings: a `displayName` of "" with the `username` "mira" gives "mira".
  // The last fallback makes sure that the name is not empty, so there is a letter for the circle.
  const name = isOwn ? 'You' : author?.displayName || author?.username || 'User';
  // Spreading the name splits it by code points, so an emoji at the start isn't cut in half as it
  // would be with `name[0]`. The letter ignores the system's font size because its circle has a
  // fixed size.
  return (
    <View style={styles.comment}>
      <Text allowFontScaling={false} style={styles.letter}>
        {[...name][0]?.toUpperCase()}
      </Text>
      <View style={styles.words}>
        <Text style={styles.name}>{name}</Text>
        <Text style={styles.text}>{text}</Text>
        <Text style={styles.stamp}>{stampOf(createdAt)}</Text>
      </View>
    </View>
  );
}

/**
 * For `letter`, the radius of 18 is half of the 36 point box, which makes it a circle, and the
 * line height of 36 centres the letter vertically. `minWidth: 0` lets the column of words shrink
 * beside it, so long text wraps.
 */
const styles = StyleSheet.create({
  middle: { justifyContent: 'center', alignItems: 'center' },
  quiet: { fontSize: 14.5, lineHeight: 21, color: colors.text.quiet },
  body: { flex: 1 },
  page: { paddingHorizontal: 14 },
  head: { gap: 14, paddingBottom: 14 },
  back: { alignSelf: 'flex-start', paddingVertical: 6 },
  backText: { fontSize: 15, lineHeight: 22, fontWeight: '700', color: colors.accent.gold },
  card: {
    gap: 12,
    padding: 14,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: colors.border.violet,
    backgroundColor: colors.surface.violet,
  },
  badge: {
    alignSelf: 'flex-start',
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 12,
    overflow: 'hidden',
    fontSize: 11,
    lineHeight: 16,
    fontWeight: '800',
    color: colors.onGold,
    backgroundColor: colors.accent.gold,
  },
  text: { fontSize: 15, lineHeight: 22, color: colors.text.pale },
  title: { fontFamily: fonts.displayBold, fontSize: 18, lineHeight: 28, color: colors.text.bright },
  comment: { flexDirection: 'row', gap: 12, paddingBottom: 14 },
  letter: {
    width: 36,
    height: 36,
    borderRadius: 18,
    overflow: 'hidden',
    fontSize: 15,
    lineHeight: 36,
    fontWeight: '800',
    textAlign: 'center',
    color: colors.text.soft,
    backgroundColor: colors.surface.picture,
  },
  words: { flex: 1, minWidth: 0 },
  name: { fontSize: 13.5, lineHeight: 20, fontWeight: '700', color: colors.text.bright },
  stamp: { fontSize: 11.5, lineHeight: 17, color: colors.text.faint },
});
