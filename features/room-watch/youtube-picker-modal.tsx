/*
 * A bottom sheet for finding a video by search, by a pasted link, or in two ready lists. The typed
 * text decides what is shown: while it is blank, the tabs and the list of the active tab appear,
 * otherwise the found videos. The text is also checked for a direct video id on every render,
 * whereas a search waits until the user submits. Both the direct row and the cards end in `pick`,
 * which reports the id and closes the sheet.
 */
import { useState } from 'react';
import { FlatList, StyleSheet, TextInput, View } from 'react-native';
import { AppModal } from '@/ui/app-modal';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { Loaded } from '@/ui/primitives/loaded';
import { type Tab, Tabs } from '@/ui/primitives/tabs';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { directVideoId } from './picker/direct-id';
import { useVideoLists } from './picker/use-video-lists';
import { LoadingVideos, NoVideos, VideoCard } from './picker/video-card';

interface YouTubePickerModalProps {
  visible: boolean;
  roomId: string;
  /**
   * Called before `onClose`, and its result is not awaited, so the sheet closes without waiting
   * for the video to start.
   */
  onSelectVideo: (videoId: string) => void;
  onClose: () => void;
}

/** Selects a video for the room. The caller starts it. */
export const YouTubePickerModal = (props: YouTubePickerModalProps) =>
  props.visible ? <Picker {...props} /> : null;

/**
 * The keys are also used to index `lists`, so a new tab needs a list of the same key from
 * `useVideoLists`.
 */
const TABS: Tab<'trending' | 'recent'>[] = [
  { key: 'trending', label: 'Trending in India', icon: 'flame' },
  { key: 'recent', label: 'Recently Played', icon: 'time' },
];

/**
 * Mounted only while the sheet is visible. Its state is dropped on closing, so each opening begins
 * with an empty query and the trending tab.
 */
function Picker({ roomId, onSelectVideo, onClose }: YouTubePickerModalProps) {
  const bottom = useBottomInset();
  const [query, setQuery] = useState('');
  const [tab, setTab] = useState<'trending' | 'recent'>('trending');
  const { lists, found, banner, isSearching, search, clearSearch } = useVideoLists(roomId);
  // Spaces alone count as no query, so the tabs stay visible for them. The clear button tests the
  // untrimmed text instead and does appear, since there is something to delete.
  const hasQuery = query.trim() !== '';
  // Derived from the current text, so the direct row appears and disappears while the user types,
  // without a submit.
  const directId = directVideoId(query);

  // Editing starts no search. Only blank text has an effect beyond the field: it drops the search
  // through `clearSearch`. The clear button takes this path too by passing ''.
  const edit = (text: string) => {
    setQuery(text);
    if (!text.trim()) clearSearch();
  };
  const pick = (videoId: string) => {
    onSelectVideo(videoId);
    onClose();
  };
  // Shared by the search key of the keyboard and the arrow button. `void` marks the promise as
  // deliberately not awaited; progress arrives through `isSearching`.
  const submit = () => void search(query);

  // A running search replaces the whole list with the spinner. For an empty list, `Loaded` gets
  // the state of the active tab, but a plain empty array for a search, whose waiting phase
  // `isSearching` has already covered. With `keyboardShouldPersistTaps="handled"`, a tap on a card
  // picks it at once instead of only closing the keyboard. The bottom padding grows with the
  // inset: an inset of 34 gives 66, which keeps the last card clear of the screen edge.
  return (
    <AppModal visible animationType="slide" onClose={onClose} contentStyle={styles.atBottom}>
      <View style={styles.sheet}>
        <View style={styles.header}>
          <View style={styles.badge}>
            <Icon name="play" size={16} color={hues.white} />
          </View>
          <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
            Watch Together
          </Text>
          <CloseButton onPress={onClose} />
        </View>

        <View style={styles.search}>
          <Icon name="search" size={18} color={hues.lilac[700]} />
          <TextInput
            value={query}
            onChangeText={edit}
            onSubmitEditing={submit}
            placeholder="Search YouTube or paste video link…"
            placeholderTextColor={colors.text.faint}
            accessibilityLabel="Search YouTube or paste video link"
            returnKeyType="search"
            autoCapitalize="none"
            autoCorrect={false}
            style={styles.input}
          />
          {query !== '' && (
            <Pressable accessibilityLabel="Clear search" hitSlop={10} onPress={() => edit('')}>
              <Icon name="close-circle" size={18} color={hues.lilac[700]} />
            </Pressable>
          )}
          <Pressable accessibilityLabel="Search" hitSlop={6} onPress={submit} style={styles.go}>
            <Icon name="arrow-forward" size={18} color={hues.white} />
          </Pressable>
        </View>

        {directId && (
          <Pressable accessibilityLabel="Play Now" onPress={() => pick(directId)} style={styles.direct}>
            <Icon name="link" size={20} color={hues.amber[200]} />
            <View style={styles.directTexts}>
              <Text numberOfLines={1} style={styles.directTitle}>
                Direct YouTube Video Detected
              </Text>
              <Text numberOfLines={1} style={styles.directId}>{`ID: ${directId}`}</Text>
            </View>
            <View style={styles.playNow}>
              <Text style={styles.playNowText}>Play Now</Text>
            </View>
          </Pressable>
        )}

        {banner && (
          <View accessibilityRole="alert" style={styles.banner}>
            <Icon name="information-circle" size={18} color={hues.amber[400]} />
            <Text style={styles.bannerText}>{banner}</Text>
          </View>
        )}

        {!hasQuery && <Tabs tabs={TABS} activeKey={tab} onSelect={setTab} look="white" style={styles.tabs} />}

        {isSearching ? (
          <LoadingVideos />
        ) : (
          <FlatList
            data={hasQuery ? found : lists[tab].data}
            keyExtractor={({ videoId }) => videoId}
            renderItem={({ item }) => <VideoCard video={item} onPick={pick} />}
            ListEmptyComponent={
              <Loaded of={hasQuery ? [] : lists[tab]} waiting={<LoadingVideos />}>
                <NoVideos isSearch={hasQuery} />
              </Loaded>
            }
            keyboardShouldPersistTaps="handled"
            style={styles.list}
            contentContainerStyle={[styles.cards, { paddingBottom: 32 + bottom }]}
          />
        )}
      </View>
    </AppModal>
  );
}

/**
 * `as const` keeps the literal types 'row' and 'center'. As plain strings they would not fit the
 * style types where this object is spread.
 */
const row = { flexDirection: 'row', alignItems: 'center' } as const;

/**
 * `atBottom` pushes the sheet to the lower edge, and the fixed share of the height keeps it from
 * jumping when the content changes. Within it, `list` takes the height left by the header, the
 * search field and the optional rows, and scrolls there. `overflow: 'hidden'` clips the content to
 * the rounded top corners.
 */
const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  sheet: {
    height: '82%',
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    borderWidth: 1,
    borderBottomWidth: 0,
    borderColor: 'rgba(168, 85, 247, 0.25)',
    backgroundColor: '#16102a',
    overflow: 'hidden',
  },
  header: { ...row, gap: 10, padding: 16, paddingBottom: 12 },
  badge: {
    width: 36,
    height: 26,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: '#ef2f3c',
    boxShadow: '0px 2px 10px rgba(239, 47, 60, 0.5)',
  },
  title: { flex: 1, fontFamily: fonts.displayBold, fontSize: 19, lineHeight: 26, color: hues.white },
  search: {
    ...row,
    gap: 8,
    height: 48,
    marginHorizontal: 16,
    paddingStart: 14,
    paddingEnd: 5,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  input: { flex: 1, minWidth: 0, height: 44, paddingVertical: 0, fontSize: 13, color: hues.white },
  go: {
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 19,
    backgroundColor: '#ef2f3c',
  },
  direct: {
    ...row,
    gap: 10,
    marginHorizontal: 16,
    marginTop: 12,
    padding: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(253, 230, 138, 0.45)',
    backgroundColor: 'rgba(245, 158, 11, 0.14)',
  },
  directTexts: { flex: 1, minWidth: 0 },
  directTitle: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: hues.white },
  directId: { fontSize: 12, lineHeight: 16, color: hues.lilac[200] },
  playNow: { paddingHorizontal: 12, paddingVertical: 7, borderRadius: 14, backgroundColor: hues.yellow[400] },
  playNowText: { fontFamily: fonts.displayBold, fontSize: 13, lineHeight: 17, color: hues.brown[800] },
  banner: {
    ...row,
    gap: 8,
    marginHorizontal: 16,
    marginTop: 12,
    padding: 12,
    borderRadius: 14,
    backgroundColor: 'rgba(251, 191, 36, 0.12)',
  },
  bannerText: { flex: 1, fontSize: 13, lineHeight: 18, color: '#fde9b6' },
  tabs: { marginHorizontal: 16, marginTop: 14 },
  list: { flex: 1, marginTop: 12 },
  cards: { gap: 10, paddingHorizontal: 16 },
});
