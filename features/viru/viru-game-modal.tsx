import { useQuery } from '@tanstack/react-query';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { GameErrorBoundary } from '@/features/minigames/game-error-boundary';
import { GameInfoModal, useAutoGameInfo } from '@/features/minigames/game-info-modal';
import { CreateTableSetup } from '@/features/table-games/create-table-setup';
import { GameModalShell } from '@/features/table-games/game-modal-shell';
import { OtherTable } from '@/features/table-games/other-table';
import { TableBackdrop } from '@/features/table-games/table-backdrop';
import { TableGameLobby } from '@/features/table-games/table-game-lobby';
import { getUsersByIds } from '@/features/users/api';
import { GestureRoot } from '@/lib/platform/gesture-root';
import type { TablePlayer } from '@/shared/wire/table-games';
import { useAuthStore } from '@/store/auth.store';
import { CloseButton } from '@/ui/primitives/close-button';
import { InfoIconButton } from '@/ui/sheets/info-icon-button';
import { Text } from '@/ui/text';
import { fonts } from '@/ui/theme';
import { ViruCardWarmup } from './cards/viru-card';
import { isBotId } from './match/players';
import { useViruMatch } from './match/use-viru-match';
import { DrawPop, FlyingCard } from './table/flights';
import { ViruPodium } from './table/result-podium';
import { discardWidthIn, ViruTable } from './table/viru-table';

const SEATS = [2, 3, 4];
const ACCENT = ['#ec4899', '#8b5cf6'] as const;
const FRESH_MS = 60_000;

interface ViruGameModalProps {
  visible: boolean;
  roomId: string;
  roomMembers?: readonly { userId: string }[];
  walletCoins?: number;
  initialMatchId?: string | null;
  /** Sits down at the match, if it still waits for players. */
  autoJoin?: boolean;
  onClose: () => void;
}

const BACKDROP = (
  <>
    <TableBackdrop gameType="viru" />
    <View style={[StyleSheet.absoluteFill, { backgroundColor: 'rgba(20, 4, 2, 0.25)' }]} />
  </>
);

/** The Viru table of a voice room. */
export const ViruGameModal = memo(function ViruGameModal(props: ViruGameModalProps) {
  const { visible, roomId, onClose } = props;
  return (
    <GameModalShell
      visible={visible}
      onRequestClose={onClose}
      backdrop={BACKDROP}
      backgroundColor="#691c0b"
      roomId={roomId}
    >
      <GameErrorBoundary gameName="Viru" onDismiss={onClose}>
        <Viru {...props} />
      </GameErrorBoundary>
    </GameModalShell>
  );
});

function Viru(props: ViruGameModalProps) {
  const { roomMembers, walletCoins = 0, onClose } = props;
  const { t } = useTranslation('games');
  const userId = useAuthStore((s) => s.userId) ?? '';
  const game = useViruMatch({ ...props, userId });
  const { session, view, stage, anchors, players, isLive } = game;
  const { match, result, error, busy } = session;
  const frames = useFrames(players);
  const { infoVisible, openInfo, closeInfo } = useAutoGameInfo('viru');
  const discardWidth = discardWidthIn(useWindowDimensions().width);

  return (
    <GestureRoot style={styles.fill}>
      <View ref={anchors.screenRef} collapsable={false} onLayout={anchors.settle} style={styles.fill}>
        <ViruCardWarmup />
        {result ? (
          <ViruPodium
            result={result}
            players={players}
            userId={userId}
            cardCounts={view.state?.cardCounts}
            frames={frames}
            onNewTable={session.reset}
          />
        ) : match && isLive ? (
          <>
            <View style={styles.header}>
              <Text accessibilityRole="header" numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
                {`VIRU ${(match.gameMode ?? 'classic').toUpperCase()} `}
                <Text style={styles.number}>{`#${match._id.slice(-4)}`}</Text>
              </Text>
              <InfoIconButton
                variant="subtle"
                size={18}
                accessibilityLabel="Viru Rules"
                onPress={openInfo}
                style={styles.info}
              />
              <Pressable accessibilityRole="button" hitSlop={6} onPress={game.leave} style={styles.leave}>
                <Text numberOfLines={1} style={styles.leaveText}>
                  LEAVE
                </Text>
              </Pressable>
              <CloseButton onPress={onClose} />
            </View>
            <ViruTable game={game} userId={userId} frames={frames} />
          </>
        ) : match ? (
          <TableGameLobby
            gameType="viru"
            match={{ ...match, players }}
            meUserId={userId}
            spectators={roomMembers}
            isJoining={busy === 'join'}
            isStarting={busy === 'start'}
            onJoin={session.join}
            onStart={session.start}
            onLeave={session.leave}
            onKick={session.kick}
            onAddBot={session.addBot}
            onInvite={session.invite}
            onClose={onClose}
            onOpenOdds={openInfo}
          />
        ) : session.resolving ? (
          <View style={styles.loading}>
            <ActivityIndicator size="large" color="#FFD66B" />
          </View>
        ) : (
          <>
            <OtherTable session={session} />
            <CreateTableSetup
              title={t('viru.createTitle', 'Create Viru Table')}
              gameType="viru"
              playerOptions={SEATS}
              accent={ACCENT}
              walletCoins={walletCoins}
              onClose={onClose}
              onInfo={openInfo}
              onCreate={({ buyIn, maxPlayers, payoutMode, gameMode, isInviteOnly }) =>
                session.create({ buyIn, maxPlayers, payoutMode, gameMode, isInviteOnly })
              }
            />
          </>
        )}
        {view.flights.map((flight) => (
          <FlyingCard key={flight.id} fly={flight} width={discardWidth} onDone={stage.landed} />
        ))}
        {view.pops.map((pop) => (
          <DrawPop key={pop.id} pop={pop} onDone={stage.popped} />
        ))}
        {error && (
          <Text accessibilityLiveRegion="assertive" numberOfLines={2} style={styles.error}>
            {error}
          </Text>
        )}
        <GameInfoModal gameKey="viru" visible={infoVisible} onClose={closeInfo} />
      </View>
    </GestureRoot>
  );
}

function useFrames(players: readonly TablePlayer[]): Record<string, string | null | undefined> | undefined {
  const ids = players
    .map(({ userId }) => String(userId))
    .filter((id) => !isBotId(id))
    .sort();
  const { data } = useQuery({
    queryKey: ['viru-player-frames', ids.join(',')],
    queryFn: async () => {
      const users = await getUsersByIds(ids);
      return Object.fromEntries(users.map(({ userId, avatarFrame }) => [userId, avatarFrame]));
    },
    enabled: ids.length > 0,
    staleTime: FRESH_MS,
  });
  return data;
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12, paddingVertical: 4 },
  title: { flex: 1, fontFamily: fonts.displayExtraBold, fontSize: 16, lineHeight: 23, color: '#facc15' },
  number: { color: '#fcd34d' },
  info: { width: 32, height: 32 },
  leave: {
    height: 32,
    justifyContent: 'center',
    paddingHorizontal: 13,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 140, 160, 0.7)',
    backgroundColor: 'rgba(190, 24, 60, 0.5)',
  },
  leaveText: { fontFamily: fonts.displayBold, fontSize: 12, lineHeight: 17, color: '#FFFFFF' },
  error: {
    position: 'absolute',
    top: 52,
    left: 16,
    right: 16,
    zIndex: 950,
    pointerEvents: 'none',
    paddingHorizontal: 14,
    paddingVertical: 9,
    borderRadius: 14,
    overflow: 'hidden',
    backgroundColor: '#8E1230',
    fontSize: 13,
    lineHeight: 18,
    fontWeight: '700',
    color: '#FFFFFF',
    textAlign: 'center',
  },
});
