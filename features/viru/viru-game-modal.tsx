/*
 * Puts the whole game into a modal and decides which of three screens is visible: the entrance,
 * the running table or the results. The match lives in one hook above these screens, so its state
 * survives the change from one to the next. Flying cards, notices and the rules are rendered after
 * the screens and lie over whichever is shown.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { GameInfoModal, useAutoGameInfo } from '@/features/minigames/game-info-modal';
import { GameHeader } from '@/features/table-games/game-header';
import { GameModalShell } from '@/features/table-games/game-modal-shell';
import { usePlayerFrames } from '@/features/table-games/player-cards';
import { MatchResults, peopleOf } from '@/features/table-games/shot-match';
import { TableBackdrop } from '@/features/table-games/table-backdrop';
import { TableEntrance } from '@/features/table-games/table-entrance';
import { GameNotice } from '@/features/table-games/table-notices';
import { GestureRoot } from '@/lib/platform/gesture-root';
import { useAuthStore } from '@/store/auth.store';
import { hues } from '@/ui/theme';
import { ViruCardWarmup } from './cards/viru-card';
import { VIRU_SEAT_COLORS } from './match/players';
import { useViruMatch } from './match/use-viru-match';
import { Flights } from './table/flights';
import { discardWidthIn, ViruTable } from './table/viru-table';

/**
 * The numbers of players that a new table can have.
 */
const SEATS = [2, 3, 4];
const ACCENT = [hues.pink[500], hues.violet[500]] as const;
const RESULTS_LOOK = { sign: '🃏', row: 'rgba(19, 9, 43, 0.82)', softText: '#D5CCEB' };

/**
 * Undefined if the count is unknown, so that the results show no record instead of a wrong one. 1
 * gives "1 card left", 0 gives "0 cards left".
 */
const cardsLeft = (cards?: number): string | undefined =>
  cards === undefined ? undefined : `${cards} card${cards === 1 ? '' : 's'} left`;

interface ViruGameModalProps {
  visible: boolean;
  roomId: string;
  roomMembers?: readonly { userId: string }[];
  walletCoins?: number;
  initialMatchId?: string | null;
  /** Joins the match if it is still waiting for players. */
  autoJoin?: boolean;
  onClose: () => void;
}

/**
 * Created once for the module. The shell therefore gets the same element in each render, and React
 * can skip it.
 */
const BACKDROP = (
  <>
    <TableBackdrop gameType="viru" />
    <View style={[StyleSheet.absoluteFill, { backgroundColor: 'rgba(20, 4, 2, 0.25)' }]} />
  </>
);

/** The Viru table of a voice room. */
export const ViruGameModal = memo(function ViruGameModal(props: ViruGameModalProps) {
  // Only these three are needed for the shell. All props are passed on to `Viru`, which holds the
  // hooks of the match inside the shell.
  const { visible, roomId, onClose } = props;
  return (
    <GameModalShell
      gameName="Viru"
      visible={visible}
      onRequestClose={onClose}
      backdrop={BACKDROP}
      backgroundColor="#691c0b"
      roomId={roomId}
    >
      <Viru {...props} />
    </GameModalShell>
  );
});

function Viru(props: ViruGameModalProps) {
  const { roomMembers, walletCoins, onClose } = props;
  const { t } = useTranslation('games');
  const userId = useAuthStore((s) => s.userId) ?? '';
  // Called once, here. The table gets the result as a prop, because a second call would create a
  // second, separate state of the same match.
  const game = useViruMatch({ ...props, userId });
  const { session, state, stage, anchors, players, isLive } = game;
  const { match, result, error } = session;
  const { screenRef, settle } = anchors;
  // Fetched here because both the results and the running table need the frames.
  const frames = usePlayerFrames('viru', players);
  const { infoVisible, openInfo, closeInfo } = useAutoGameInfo('viru');
  // The same function and the same window width as for the discard pile, so a flying card has the
  // size of the pile on which it lands.
  const discardWidth = discardWidthIn(useWindowDimensions().width);

  // The order of the conditions matters. A result comes first, so that it is shown even if the
  // match is still set. A match that is not live, for example one still waiting for players, falls
  // through to the entrance together with no match at all. The outer View carries `screenRef` and
  // calls `settle` on each layout. It surrounds both the table and the flights, so the two share
  // one coordinate space.
  return (
    <GestureRoot style={styles.fill}>
      <View ref={screenRef} collapsable={false} onLayout={settle} style={styles.fill}>
        <ViruCardWarmup />
        {result ? (
          <MatchResults
            result={result}
            people={peopleOf({
              match,
              players,
              result,
              myUserId: userId,
              frames,
              colors: VIRU_SEAT_COLORS,
            })}
            recordOf={(id) => cardsLeft(state?.cardCounts?.[id])}
            look={RESULTS_LOOK}
            onNewTable={session.reset}
            onClose={onClose}
          />
        ) : match && isLive ? (
          <>
            <GameHeader
              title={`VIRU ${(match.gameMode ?? 'classic').toUpperCase()}`}
              titleColor={hues.yellow[400]}
              matchId={match._id}
              infoLabel="Viru Rules"
              onInfo={openInfo}
              onLeave={game.leave}
              onClose={onClose}
            />
            <ViruTable game={game} userId={userId} frames={frames} />
          </>
        ) : (
          <TableEntrance
            session={session}
            spinnerColor={hues.gold[500]}
            gameType="viru"
            meUserId={userId}
            spectators={roomMembers}
            title={t('viru.createTitle')}
            playerOptions={SEATS}
            accent={ACCENT}
            walletCoins={walletCoins}
            onInfo={openInfo}
            onClose={onClose}
          />
        )}
        <Flights stage={stage} cardWidth={discardWidth} />
        <GameNotice text={error} />
        <GameInfoModal gameKey="viru" visible={infoVisible} onClose={closeInfo} />
      </View>
    </GestureRoot>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
