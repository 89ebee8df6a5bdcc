// Moments and comments that moderators have removed.

import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatDay, formatTime } from '@/lib/formatters';
import type { SocialDeletion } from '@/shared/wire/admin-content';
import { SearchField } from '@/ui/primitives/search-field';
import { ScrollableTabs } from '@/ui/primitives/tabs';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { Chip, Pill } from '../rows';
import { Section } from '../section';
import { listSocialModerationActions } from './api';
import { withText } from './with-text';

/**
 * `all` exists only on the device and is never sent as a category. The other keys go to the server
 * as they are, and the tabs show them in upper case.
 */
const CATEGORIES = ['all', 'spam', 'nudity', 'harassment', 'violence', 'scam', 'other'];
/**
 * Upper limit of the single request made for a category. The text filter therefore searches at
 * most 20 records.
 */
const PAGE_SIZE = 20;

/**
 * Two filters work in different places: the category is part of the request, while the typed text
 * only narrows the records that have already arrived.
 */
export function SocialDeletionsSection() {
  const [category, setCategory] = useState('all');
  const [filter, setFilter] = useState('');
  // The category is in the key, so each tab has its own cache entry and choosing another tab loads
  // that one. The typed text is left out of the key, so typing sends no requests.
  const list = useQuery({
    queryKey: ['admin-social-deletions', category],
    queryFn: () =>
      listSocialModerationActions({
        limit: PAGE_SIZE,
        category: category === 'all' ? undefined : category,
      }),
  });
  // A record is kept if one of these words contains the text, ignoring case and outer spaces.
  // Missing names, notes or snapshots are skipped, so a record whose snapshot is gone can still be
  // found by its people or note.
  const shown = withText(list.data?.items, filter, (one) => [
    one.authorId,
    one.moderatorId,
    one.authorName,
    one.moderatorName,
    one.note,
    one.snapshot?.text,
  ]);
  // `count` is undefined until data has arrived, which keeps "not loaded" apart from zero. After
  // that it counts the records left by the text filter, not all that were loaded.
  return (
    <Section
      icon="trash"
      color="#ff7b7b"
      title="Deleted Social Content"
      count={list.data && shown.length}
      load={list}
      empty={shown.length === 0 && 'No deleted social content records found.'}
      action={<Pill label="Refresh" busy={list.isFetching} onPress={list.refetch} />}
      tools={
        <>
          <ScrollableTabs
            tabs={CATEGORIES.map((key) => ({ key, label: key.toUpperCase() }))}
            activeKey={category}
            onSelect={setCategory}
          />
          <SearchField
            value={filter}
            placeholder="Filter by author, moderator, or text..."
            onChangeText={setFilter}
          />
        </>
      }
    >
      {shown.map((deletion) => (
        <DeletionCard key={deletion.id} deletion={deletion} />
      ))}
    </Section>
  );
}

/**
 * The snapshot can be missing while the rest of the record remains, so the card shows a
 * placeholder for it and still names the category, note and people. A person without a name
 * appears as the last six characters of the id: `64fa0c12ab` becomes `0c12ab`.
 */
function DeletionCard({ deletion }: { deletion: SocialDeletion }) {
  const { targetType, category, createdAt, snapshot, note, authorId, authorName } = deletion;
  const { moderatorId, moderatorName, moderatorTier } = deletion;
  // Is 0 if the snapshot or its list is missing. The comparison `pictures > 0` below matters,
  // because a bare 0 before `&&` would be rendered as text outside a `Text`, which React Native
  // doesn't allow. The `!!` before `note` and `videoKey` prevents the same for empty strings.
  const pictures = snapshot?.imageUrls?.length ?? 0;
  return (
    <View style={styles.card}>
      <View style={styles.top}>
        <Chip text={targetType.toUpperCase()} tone={targetType === 'moment' ? 'gold' : 'plain'} />
        <Chip text={category.toUpperCase()} tone="danger" />
        <Text style={styles.time}>{`${formatDay(createdAt)} ${formatTime(createdAt)}`}</Text>
      </View>
      <View style={styles.snapshot}>
        {snapshot ? (
          <>
            <Text style={styles.fact}>Content Snapshot (Purged after ~90d):</Text>
            {snapshot.text ? (
              <Text numberOfLines={3} style={styles.words}>
                {`"${snapshot.text}"`}
              </Text>
            ) : (
              <Text style={styles.missing}>No text</Text>
            )}
            {pictures > 0 && <Text style={styles.fact}>{`📷 ${pictures} image(s)`}</Text>}
            {!!snapshot.videoKey && <Text style={styles.fact}>🎥 Video attachment</Text>}
          </>
        ) : (
          <Text style={styles.missing}>{'Snapshot purged (aged > 90 days)'}</Text>
        )}
      </View>
      {!!note && (
        <Text style={styles.fact}>
          <Text style={styles.bold}>Moderator Note:</Text>
          {` ${note}`}
        </Text>
      )}
      <View style={styles.people}>
        <Text style={styles.fact}>{`Author: ${authorName || authorId.slice(-6)}`}</Text>
        <Text style={styles.fact}>
          {`Moderator: ${moderatorName || moderatorId.slice(-6)}${moderatorTier ? ` (${moderatorTier})` : ''}`}
        </Text>
      </View>
    </View>
  );
}

/**
 * `time` takes the rest of the top row and aligns right, which pushes the date to the edge, away
 * from the chips.
 */
const styles = StyleSheet.create({
  card: { gap: 7, padding: 10, borderRadius: 13, backgroundColor: 'rgba(255, 255, 255, 0.05)' },
  top: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  time: { flex: 1, color: hues.lilac[800], fontSize: 11, lineHeight: 16, textAlign: 'right' },
  snapshot: { gap: 2, padding: 9, borderRadius: 10, backgroundColor: 'rgba(8, 4, 20, 0.45)' },
  words: { color: hues.white, fontSize: 13, lineHeight: 18 },
  missing: { color: colors.text.faint, fontSize: 12.5, lineHeight: 18, fontStyle: 'italic' },
  fact: { color: hues.lilac[700], fontSize: 11.5, lineHeight: 16 },
  bold: { color: hues.lilac[200], fontWeight: '800' },
  people: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 10 },
});
