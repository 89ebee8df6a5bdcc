// The leaderboards of one category, with the user's own rank.
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useRoomPresence } from '@/features/friends/use-room-presence';
import { openRoom } from '@/features/room-session/open-room';
import { UserProfilePopoutModal } from '@/features/social/user-card';
import { useAuthStore } from '@/store/auth.store';
import { AppModal } from '@/ui/app-modal';
import { Tabs } from '@/ui/primitives/tabs';
import { type BoardId, CATEGORIES, type PeriodKind, type RankingCategory } from './boards/boards';
import { type LeaderboardRow, nameOf, ownRowOf, visibleUserIds } from './boards/ranking-row';
import { useBoard } from './boards/use-board';
import { useUserCard } from './boards/use-user-card';
import { BoardBar } from './layout/board-bar';
import { BoardContent } from './layout/board-content';
import { OwnStanding } from './layout/own-standing';

interface LeaderboardModalProps {
  visible: boolean;
  category: RankingCategory;
  onClose: () => void;
}

export const LeaderboardModal = ({ visible, category, onClose }: LeaderboardModalProps) =>
  visible ? <Boards key={category} category={category} onClose={onClose} /> : null;

function Boards({ category, onClose }: Omit<LeaderboardModalProps, 'visible'>) {
  const userId = useAuthStore((s) => s.userId);
  const [id, setId] = useState<BoardId>(CATEGORIES[category][0]);
  const [periods, setPeriods] = useState<Record<PeriodKind, string>>({ days: 'daily', battles: 'week' });
  const card = useUserCard(id);

  const kind = id === 'pk' || id === 'rb' ? 'battles' : 'days';
  // The Noble leaderboard has no periods.
  const content = useBoard(id, id === 'noble' ? 'lifetime' : periods[kind]);
  const { board, rows } = content;
  const presence = useRoomPresence(visibleUserIds(rows));

  const press = (row: LeaderboardRow) => {
    if (row.isRoom && row.roomId) {
      onClose();
      openRoom(row.roomId);
    } else card.open(row.userA ? { ...row.userA, name: nameOf(row.userA) } : row);
  };
  return (
    <AppModal
      visible
      onClose={onClose}
      animationType="slide"
      backdropColor="rgba(0, 0, 0, 0.65)"
      contentStyle={styles.atBottom}
    >
      <LinearGradient colors={['#3a1673', '#1a0a36', '#10061f']} style={styles.sheet}>
        <BoardBar boards={CATEGORIES[category]} chosen={id} onChoose={setId} onClose={onClose} />
        {board?.periods && (
          <Tabs
            tabs={board.periods}
            activeKey={periods[kind]}
            onSelect={(period) => setPeriods({ ...periods, [kind]: period })}
            style={styles.periods}
          />
        )}
        <View style={styles.content}>
          <BoardContent
            id={id}
            content={content}
            presence={presence}
            onPress={press}
            onPartner={(partner) => card.open({ ...partner, name: nameOf(partner) })}
            onClose={onClose}
          />
        </View>
        <OwnStanding
          board={id}
          userId={userId}
          ownRow={ownRowOf(rows, userId)}
          myPosition={content.myPosition}
          onClose={onClose}
          onUser={card.open}
        />
      </LinearGradient>
      <UserProfilePopoutModal visible user={card.user} onClose={card.close} onLeave={onClose} />
    </AppModal>
  );
}

const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  sheet: {
    height: '92%',
    borderTopLeftRadius: 26,
    borderTopRightRadius: 26,
    borderTopWidth: 1.5,
    borderColor: 'rgba(255, 200, 77, 0.6)',
    overflow: 'hidden',
  },
  periods: { marginHorizontal: 14, marginBottom: 4 },
  content: { flex: 1 },
});
