/*
 * Shows the search as a sheet over the current screen and joins its parts. The text and the tab go
 * into the search state, which feeds the messages and two stacked lists, one for rooms and one for
 * people. Opening and closing drive everything: requests are enabled only while the sheet is
 * visible, and closing clears the query, the results and the follow marks. Choosing a room or a
 * person closes the sheet before going there.
 */
import { useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import { memo, useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, type TextInput, useWindowDimensions, View } from 'react-native';
import { openRoom } from '@/features/room-session/open-room';
import { followingQuery } from '@/features/social/relations';
import { tick } from '@/lib/platform/haptics';
import { useEvent } from '@/lib/use-event';
import type { FoundUser } from '@/shared/wire/room-administration';
import { Backdrop } from '@/ui/backdrop';
import { SHEET_BACKDROP } from '@/ui/modal-rules';
import { CloseButton } from '@/ui/primitives/close-button';
import { Tabs } from '@/ui/primitives/tabs';
import { SafeModal } from '@/ui/safe-modal';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';
import { KeyboardAwareSheet } from './keyboard-aware-sheet';
import { ResultList } from './sheet/result-list';
import { PersonRow, RoomRow } from './sheet/rows';
import { SearchField } from './sheet/search-field';
import { StateLines } from './sheet/state-lines';
import { useFollows } from './sheet/use-follows';
import { type SearchTab, useUniversalSearch } from './use-universal-search';

const FOCUS_AFTER_MS = 250;
/**
 * On a window 800 high the sheet is 704 high. It may still shrink if its container leaves less
 * room.
 */
const HEIGHT_SHARE = 0.88;

interface UniversalSearchSheetProps {
  visible: boolean;
  onClose: () => void;
}

/** Finds rooms and people by id or name. */
export const UniversalSearchSheet = memo(function UniversalSearchSheet({
  visible,
  onClose,
}: UniversalSearchSheetProps) {
  const { t } = useTranslation('rooms');
  const { height } = useWindowDimensions();
  // The component stays mounted while the sheet is closed, so `enabled` is what keeps the search
  // and the query below from working in the background.
  const search = useUniversalSearch({ enabled: visible });
  const { data: following } = useQuery({ ...followingQuery, enabled: visible });
  // `following` is undefined until the list has loaded; until then the follow state comes from
  // taps and from the search result.
  const follows = useFollows(following);
  const field = useRef<TextInput>(null);

  // Each opening starts on the rooms tab, whichever tab was open before.
  const begin = useEvent(() => search.setActiveTab('rooms'));
  // Runs on closing, and also on the first render if the sheet starts closed. The follow marks go
  // too, so the next opening relies on the loaded list and new search results instead of old taps.
  const forget = useEvent(() => {
    search.setQuery('');
    search.resetResults();
    follows.forget();
  });
  // Depends on `visible` alone. Otherwise a render caused by typing could run it again, jump back
  // to the rooms tab and restart the focus timer.
  useEffect(() => {
    if (!visible) {
      forget();
      return;
    }
    begin();
    // If the field gets the focus while the sheet is still opening, the keyboard closes again.
    const timer = setTimeout(() => field.current?.focus(), FOCUS_AFTER_MS);
    // Cancels the pending focus if the sheet closes within those 250 ms, so that the keyboard
    // doesn't come up for a closed sheet.
    return () => clearTimeout(timer);
  }, [visible]);

  const enter = (roomId: string) => {
    tick();
    onClose();
    void openRoom(roomId);
  };
  // A modal lies above the screens of the router, so without `onClose` the profile would open
  // behind the sheet.
  const openProfile = ({ _id }: FoundUser) => {
    tick();
    onClose();
    router.push({ pathname: '/user/[id]', params: { id: _id } });
  };
  // Adds the count only if there is something to count: 12 gives "Rooms (12)", while 0 gives just
  // "Rooms".
  const tabFor = (key: SearchTab, label: string) => {
    const count = search.counts[key];
    return { key, label: count > 0 ? `${label} (${count})` : label };
  };
  // Both lists are always rendered and this only chooses the visible one, which lets each keep its
  // scroll position when the user switches tabs.
  const isRooms = search.activeTab === 'rooms';
  // The two lists share these props, and `loadMore` isn't told which list called it. This works
  // because a hidden `ResultList` neither calls `onEnd` nor shows the spinner.
  const more = { isLoadingMore: search.isFetchingMore, onEnd: search.loadMore };

  return (
    <SafeModal
      visible={visible}
      transparent
      safeTop
      statusBarTranslucent
      animationType="slide"
      onRequestClose={onClose}
    >
      <View style={styles.backdrop}>
        <Backdrop accessibilityLabel="Close search sheet" onPress={onClose} />
        <KeyboardAwareSheet style={styles.keyboard}>
          <View style={[styles.sheet, { height: Math.round(height * HEIGHT_SHARE) }]}>
            <View style={styles.handle} />
            <View style={styles.header}>
              <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
                {t('universalSearchTitle')}
              </Text>
              <CloseButton onPress={onClose} />
            </View>
            <View style={styles.controls}>
              <SearchField ref={field} search={search} />
              <Tabs
                tabs={[tabFor('rooms', t('roomsTab')), tabFor('people', t('peopleTab'))]}
                activeKey={search.activeTab}
                onSelect={search.setActiveTab}
                look="violet"
                style={styles.tabs}
              />
              <StateLines search={search} />
            </View>
            <View style={styles.results}>
              <ResultList
                {...more}
                items={search.rooms}
                isShown={isRooms}
                renderItem={(room) => <RoomRow room={room} onEnter={enter} />}
              />
              <ResultList
                {...more}
                items={search.users}
                isShown={!isRooms}
                renderItem={(person) => (
                  <PersonRow
                    person={person}
                    isFollowed={follows.isFollowed(person)}
                    onOpen={openProfile}
                    onFollow={follows.toggle}
                  />
                )}
              />
            </View>
          </View>
        </KeyboardAwareSheet>
      </View>
    </SafeModal>
  );
});

/**
 * The lists are positioned absolutely and add no height of their own, so `results` needs `flex: 1`
 * to give them the space that the header and the controls leave.
 */
const styles = StyleSheet.create({
  backdrop: { flex: 1, backgroundColor: SHEET_BACKDROP },
  keyboard: { flex: 1, justifyContent: 'flex-end', pointerEvents: 'box-none' },
  sheet: {
    flexShrink: 1,
    width: '100%',
    borderTopLeftRadius: 26,
    borderTopRightRadius: 26,
    borderWidth: 1,
    borderBottomWidth: 0,
    borderColor: 'rgba(168, 85, 247, 0.3)',
    backgroundColor: '#1a0f38',
    overflow: 'hidden',
  },
  handle: {
    alignSelf: 'center',
    width: 40,
    height: 4,
    marginTop: 8,
    borderRadius: 2,
    backgroundColor: 'rgba(255, 255, 255, 0.25)',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingTop: 8 },
  title: {
    flexShrink: 1,
    marginEnd: 'auto',
    fontFamily: fonts.displayBold,
    fontSize: 19,
    lineHeight: 28,
    color: colors.text.primary,
  },
  controls: { paddingHorizontal: 16, paddingTop: 10, paddingBottom: 8 },
  tabs: { marginTop: 10 },
  results: { flex: 1 },
});
