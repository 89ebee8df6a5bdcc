// A simple list of moments with a field for texts. Notifications open it.

import { useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View } from 'react-native';
import { createSocialPost, getMoments } from '@/features/social/api';
import { goBackOrParent } from '@/lib/navigation';
import type { UserRecord } from '@/shared/wire/identity';
import type { Moment } from '@/shared/wire/social';
import { AppBackground } from '@/ui/app-background';
import { Pressable } from '@/ui/pressable';
import { BackButton } from '@/ui/primitives/back-button';
import { Loaded } from '@/ui/primitives/loaded';
import { StateBlock } from '@/ui/primitives/state-block';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';
import { LONGEST_TEXT } from './composer/media-rules';
import { AuthorLine, LikeLine, MomentMedia, usePeople } from './plain/plain-moment';
import { TextForm } from './plain/text-form';

/**
 * Used by the query, the form and the like button of each card. They have to agree on it, so that
 * a new text or a like reloads this list.
 */
const KEY = ['moments-feed'];
/**
 * The most photos that a card shows: of seven, the first four. The page of a single moment sets no
 * limit.
 */
const THUMBNAILS = 4;
/**
 * One shared array for the time without data. A literal in the component would give the list a new
 * `data` value in each render.
 */
const NONE: Moment[] = [];

/**
 * Loads the moments, then their authors, and puts the form for a new text above the cards. The
 * form is the list's header and scrolls with it.
 */
export function MomentsScreen() {
  const { t } = useTranslation('moments');
  const top = useTopInset(8);
  const bottom = useBottomInset(24);
  const feed = useQuery({ queryKey: KEY, queryFn: getMoments });
  const moments = feed.data ?? NONE;
  // Collects the authors of the whole list for one request, where a lookup in each card would send
  // many. Until the records arrive, the cards say "Someone".
  const people = usePeople(moments.map(({ authorId }) => authorId));
  // The list shows its empty component whenever it has no rows, so also while loading and after an
  // error. That is why the text about missing moments is wrapped in `Loaded`, which gets the
  // query. The empty view at the end of the top bar balances the back button, so that the title
  // stays near the middle.
  return (
    <AppBackground style={{ paddingTop: top }}>
      <View style={styles.head}>
        <BackButton label={t('goBack')} onPress={() => goBackOrParent('/(tabs)')} />
        <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
          {t('momentsPosts')}
        </Text>
        <View style={styles.side} />
      </View>
      <FlatList
        data={moments}
        keyExtractor={({ _id }) => _id}
        renderItem={({ item }) => <MomentCard moment={item} author={people[item.authorId]} />}
        initialNumToRender={6}
        maxToRenderPerBatch={6}
        windowSize={5}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.list, { paddingBottom: bottom }]}
        ListHeaderComponent={
          <TextForm
            multiline
            placeholder="Share a moment…"
            maxLength={LONGEST_TEXT}
            send={(text, onFound) => createSocialPost({ type: 'post', text, imageUrls: [] }, onFound)}
            queryKey={KEY}
          />
        }
        ListEmptyComponent={
          <Loaded of={feed}>
            <StateBlock icon="📸" title={t('noMomentsYetFriendsAndPeople')} />
          </Loaded>
        }
      />
    </AppBackground>
  );
}

/**
 * Renders again when its moment or its author's record is a different object. `usePeople` builds a
 * new lookup object each time, but the records in it stay the same, so passing one record and not
 * the whole lookup keeps `memo` effective.
 */
const MomentCard = memo(function MomentCard({ moment, author }: { moment: Moment; author?: UserRecord }) {
  return (
    // Not a button: browsers don't allow the buttons on the card inside another one.
    <Pressable
      accessibilityRole={undefined}
      accessibilityLabel="Open moment"
      onPress={() => router.push({ pathname: '/moments/[id]', params: { id: moment._id } })}
      style={styles.card}
    >
      <AuthorLine moment={moment} author={author} unknown="Someone" />
      {!!moment.text && <Text style={styles.text}>{moment.text}</Text>}
      <MomentMedia moment={moment} maxPhotos={THUMBNAILS} />
      <LikeLine moment={moment} queryKey={KEY} />
    </Pressable>
  );
});

/**
 * `flexGrow` lets the content fill the screen when there are few rows or none, which leaves room
 * for the empty state.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16, paddingBottom: 10 },
  side: { width: 36 },
  title: {
    flex: 1,
    fontFamily: fonts.displayBold,
    fontSize: 20,
    lineHeight: 31,
    textAlign: 'center',
    color: colors.text.bright,
  },
  list: { flexGrow: 1, gap: 14, paddingHorizontal: 14 },
  card: {
    gap: 12,
    padding: 14,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: colors.border.violet,
    backgroundColor: colors.surface.violet,
  },
  text: { fontSize: 15, lineHeight: 22, color: colors.text.pale },
});
