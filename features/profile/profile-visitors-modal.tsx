/*
 * Loads the visitors of the user's own profile and shows them in a sheet, each with the time of
 * the visit and the room they are in. Their ids go from the loaded list to the presence lookup,
 * whose result is read back by id in each row. Choosing a person closes the sheet and hands the id
 * to the parent, which decides what to show.
 */
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet } from 'react-native';
import { useRoomPresence } from '@/features/friends/use-room-presence';
import { UserRoomChip } from '@/features/friends/user-room-chip';
import { getMyProfileVisitors } from '@/features/users/api';
import { listOf } from '@/lib/api/json';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { StateBlock } from '@/ui/primitives/state-block';
import { useBottomInset } from '@/ui/safe-insets';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { colors } from '@/ui/theme';
import { PersonRow } from './parts/person-row';
import { formatVisitorTime } from './visitor-time';

interface ProfileVisitorsModalProps {
  visible: boolean;
  /**
   * Called for the sheet's own closing, before a person is selected, and also before joining a
   * visitor's room.
   */
  onClose: () => void;
  onSelectUser: (userId: string) => void;
}

/** Lists who has recently looked at the user's own profile. */
export const ProfileVisitorsModal = ({ visible, ...props }: ProfileVisitorsModalProps) =>
  visible ? <Visitors {...props} /> : null;

/**
 * Exists only while the sheet is visible, so neither the visitors nor their presence are asked for
 * before that. That is also why `visible` is constant below.
 */
function Visitors({ onClose, onSelectUser }: Omit<ProfileVisitorsModalProps, 'visible'>) {
  const { t } = useTranslation('profile');
  // Added to the list's lower padding, so that the last row can be scrolled clear of the screen's
  // edge: an inset of 34 gives 58.
  const bottom = useBottomInset();
  const answer = useQuery({ queryKey: ['profile-visitors'], queryFn: getMyProfileVisitors });
  // Rows are keyed by the visitor's id, so a person should occur only once here.
  const visits = listOf(answer.data?.visitors);
  // One lookup for the whole list, as a hook can't be called from `renderItem`.
  const presence = useRoomPresence(visits.map(({ user }) => user.userId));
  // Closes first and selects last. If the parent keeps both in the same state, the selection is
  // what remains.
  const open = (userId: string) => {
    onClose();
    onSelectUser(userId);
  };
  return (
    <RoomSheet
      visible
      onClose={onClose}
      ignoresBackdropTaps
      backdropColor={colors.surface.backdrop}
      height="80%"
      title={t('visitors')}
      subtitle={t('visitorsSubtitle7Days')}
      style={styles.sheet}
    >
      <FlatList
        data={visits}
        keyExtractor={({ user }) => user.userId}
        initialNumToRender={12}
        maxToRenderPerBatch={10}
        windowSize={7}
        contentContainerStyle={[styles.list, { paddingBottom: 24 + bottom }]}
        ListEmptyComponent={
          <Loaded of={answer}>
            <StateBlock
              icon={<Icon name="eye-outline" size={32} color={colors.text.faint} />}
              title={t('noVisitorsIn7Days')}
            />
          </Loaded>
        }
        renderItem={({ item: { user, visitedAt } }) => (
          <PersonRow
            person={user}
            note={formatVisitorTime(visitedAt, t)}
            onPress={() => open(user.userId)}
            end={
              <>
                <UserRoomChip presence={presence[user.userId]} onBeforeJoin={onClose} />
                {/* Screen readers use the name instead. */}
                <Pressable
                  isPlain
                  accessible={false}
                  // As high as the row, but not over the room's button.
                  hitSlop={{ top: 24, bottom: 24, left: 10 }}
                  onPress={() => open(user.userId)}
                >
                  <Icon name="chevron-forward" size={16} color={colors.text.faint} />
                </Pressable>
              </>
            }
          />
        )}
      />
    </RoomSheet>
  );
}

/**
 * `flexGrow` stretches the content to the height of the list, which gives the empty state the full
 * space.
 */
const styles = StyleSheet.create({
  sheet: { borderColor: colors.border.gold, backgroundColor: colors.surface.sheet },
  list: { flexGrow: 1, paddingHorizontal: 16, paddingTop: 6 },
});
