/*
 * Puts the quiz into the game modal and picks one of three views from its state: the ranking once
 * there is an end, else the question, else the lobby. `TriviaScreen` calls `useTrivia` once and
 * hands the result down, so the views work on the same state. The bar and the error message stay
 * above whichever view is shown.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { GameInfoModal, useAutoGameInfo } from '@/features/minigames/game-info-modal';
import { GameModalShell } from '@/features/table-games/game-modal-shell';
import { listOf } from '@/lib/api/json';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { InfoIconButton } from '@/ui/sheets/info-icon-button';
import { fonts, hues } from '@/ui/theme';
import { TriviaLobby } from './quiz/lobby';
import { TriviaPodium } from './quiz/podium';
import { TriviaQuestionView } from './quiz/question-view';
import { ASSUMED_END } from './quiz/state';
import { Text } from './quiz/text';
import { useTrivia } from './quiz/use-trivia';

interface TriviaGameModalProps {
  visible: boolean;
  /** Without a room, the user plays alone. */
  roomId?: string;
  /**
   * Lets the user start a quiz for the room, but only together with `roomId`. It counts as false
   * if left out.
   */
  isOwnerOrAdmin?: boolean;
  /**
   * The down arrow, the leave button and the close request of the shell all lead here.
   */
  onClose: () => void;
}

/** A quiz with ten questions, against others in the room or alone. */
export const TriviaGameModal = ({ visible, ...props }: TriviaGameModalProps) => (
  <GameModalShell
    visible={visible}
    gameName="Trivia"
    roomId={props.roomId}
    onRequestClose={props.onClose}
    backdrop={
      <LinearGradient colors={['#1e1b4b', hues.violet[950], '#0c0a2a']} style={StyleSheet.absoluteFill} />
    }
  >
    <TriviaScreen {...props} />
  </GameModalShell>
);

/**
 * The hooks run here, inside the shell, and not in `TriviaGameModal`. The state of the quiz
 * therefore lives as long as this component stays mounted, and a new mount starts from
 * `NO_TRIVIA`.
 */
function TriviaScreen({ roomId, isOwnerOrAdmin = false, onClose }: Omit<TriviaGameModalProps, 'visible'>) {
  const { t } = useTranslation('games');
  // The lobby and the question view get the whole game. The podium gets just `playAgain`, which
  // empties the state and so brings back the lobby.
  const game = useTrivia(roomId);
  const { infoVisible, openInfo, closeInfo } = useAutoGameInfo('trivia');
  // The order of the checks below matters: `question` is still set when `end` arrives, so asking
  // for the question first would hide the ranking. A `round` without a question shows the LIVE
  // badge above the lobby. The podium learns by identity whether the end was assumed, since an end
  // event with an empty ranking is a different object from `ASSUMED_END`.
  const { round, question, end, error } = game;
  return (
    <View style={styles.screen}>
      <View style={styles.bar}>
        <Pressable accessibilityLabel="Close" hitSlop={10} onPress={onClose} style={styles.down}>
          <Icon name="chevron-down" size={24} />
        </Pressable>
        <View style={styles.titles}>
          <Text style={styles.badge}>🧠 TRIVIA</Text>
          <Text numberOfLines={1} style={styles.title}>
            {roomId ? 'Room Arena' : 'Solo Arena'}
          </Text>
        </View>
        <InfoIconButton accessibilityLabel="Trivia Rules" onPress={openInfo} />
        {round && <Text style={styles.live}>LIVE</Text>}
        <Pressable hitSlop={6} onPress={onClose} style={styles.leave}>
          <Text numberOfLines={1} style={styles.leaveText}>
            {t('lobby.leave')}
          </Text>
        </Pressable>
      </View>
      {error && (
        <Text accessibilityLiveRegion="assertive" numberOfLines={2} style={styles.error}>
          {error}
        </Text>
      )}
      {end ? (
        <TriviaPodium
          rankings={listOf(end.rankings)}
          isAssumed={end === ASSUMED_END}
          onPlayAgain={game.playAgain}
        />
      ) : question ? (
        <TriviaQuestionView game={game} question={question} />
      ) : (
        <TriviaLobby game={game} canStartRoom={!!roomId && isOwnerOrAdmin} />
      )}
      {infoVisible && <GameInfoModal gameKey="trivia" visible onClose={closeInfo} />}
    </View>
  );
}

/**
 * `titles` takes the free width, which keeps the buttons at the right edge. `live` and `error`
 * style a text directly, and iOS needs `overflow: 'hidden'` to round the background of a text.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12, paddingVertical: 8 },
  down: { width: 32, height: 40, alignItems: 'center', justifyContent: 'center' },
  titles: { flex: 1 },
  badge: { fontSize: 11, lineHeight: 16, fontWeight: '900', letterSpacing: 0.6, color: hues.cyan[300] },
  title: { fontFamily: fonts.displayBold, fontSize: 17, lineHeight: 24, color: hues.white },
  live: {
    paddingHorizontal: 9,
    paddingVertical: 3,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: hues.red[500],
    fontSize: 11,
    lineHeight: 16,
    fontWeight: '900',
    color: hues.white,
  },
  leave: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(248, 113, 113, 0.6)',
    backgroundColor: 'rgba(239, 68, 68, 0.18)',
  },
  leaveText: { fontSize: 13, lineHeight: 18, fontWeight: '800', color: '#fecaca' },
  error: {
    marginHorizontal: 16,
    marginTop: 4,
    padding: 10,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: 'rgba(239, 68, 68, 0.25)',
    fontSize: 13,
    lineHeight: 19,
    fontWeight: '700',
    color: '#fecaca',
    textAlign: 'center',
  },
});
