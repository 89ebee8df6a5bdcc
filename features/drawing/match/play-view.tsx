/*
 * Lays out a running turn and connects the game session to its parts. Everything is derived on
 * each render from the match state, the session and a clock; only the drawing tools and the open
 * report are kept as local state. The canvas sends strokes and fills to the session, the toolbar
 * sends undo and clear, and the guesser bar submits guesses. Guesses come back through one feed,
 * shown both as rain over the canvas and as a list below it. Parts that must not outlive a turn
 * are tied to `turnKey`.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { ZoomIn } from 'react-native-reanimated';
import { showOutcome } from '@/lib/api/server-error';
import { KeyboardAvoidingView, useKeyboardState } from '@/lib/platform/keyboard';
import { mayEndTurn } from '@/shared/drawing-turn';
import type { DrawMatchState } from '@/shared/wire/drawing';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { type CanvasTool, DrawingCanvas } from '../canvas/drawing-canvas';
import { skipArtistTurnApi } from '../drawing-api';
import { DrawingReportModal } from '../result/report';
import type { useDrawingGame } from '../session/use-drawing-game';
import { ChipStack } from './chip-stack';
import { Easel } from './easel';
import { DrawingGuessFeed } from './guess-feed';
import { GuessRain } from './guess-rain';
import { DrawingGuesserBar } from './guesser-bar';
import { DrawingPlayersBar } from './players-bar';
import { DrawingToolbar } from './toolbar';
import { DRAWING_PALETTE } from './tools';
import { DrawingTurnBanner } from './turn-banner';
import { useTurnClock } from './use-turn-clock';
import { WordChoice } from './word-choice';

/**
 * Used when the match has no configured drawing time.
 */
const USUAL_SECONDS = 60;

interface PlayProps {
  game: ReturnType<typeof useDrawingGame>;
  state: DrawMatchState;
  /**
   * May be empty. Then no player counts as the viewer, and the guesser bar treats the viewer as a
   * spectator.
   */
  currentUserId: string;
  onLeave: () => void;
}

/** One turn: who draws, the canvas, and below it the artist's tools or the guesses. */
export function DrawingPlayView({ game, state, currentUserId, onLeave }: PlayProps) {
  // `isArtist` comes from the session and is not compared with `turn` here, while the artist's
  // name is looked up from the turn's user id.
  const { isArtist, isHost, guessFeed, submitGuess } = game;
  const { matchId, status, config, turn, players = [] } = state;
  // Tool, color and size are held here because the canvas and the toolbar both need them. They
  // also survive the toolbar, which is unmounted whenever the viewer isn't drawing.
  const [tool, setTool] = useState<CanvasTool>('brush');
  const [color, setColor] = useState<string>(DRAWING_PALETTE[0]);
  const [size, setSize] = useState(5);

  // Undefined without a turn or when the artist isn't among the players. The name then falls back,
  // and no report dialog is rendered.
  const artist = players.find(({ userId }) => userId === turn?.artistUserId);
  // An empty name gets the fallback too, which `??` would let through.
  const artistName = artist?.displayName || 'Artist';
  // Undefined for spectators, also for those who have given up.
  const me = players.find(({ userId, hasQuit }) => !hasQuit && !!currentUserId && userId === currentUserId);
  // Counts players who have quit as well, since they stay in the list. A fee of 250 with four
  // players gives 1000, which the chip shows as "1k"; a fee of 0 hides the chip.
  const pot = (config?.entryFee ?? 0) * players.length;
  // In epoch milliseconds, or 0 without a turn, in which case the time left is clamped to 0.
  // Otherwise the difference to `now` is rounded to seconds: 12,400 ms become 12.
  const deadline = turn?.deadlineAtMs ?? 0;
  // In seconds. It scales the time bar and also fills in for a missing start time: the banner then
  // gets `totalTime * 1_000` as its duration, so 60 gives 60,000 ms.
  const totalTime = config?.drawDurationSec ?? USUAL_SECONDS;
  // The flag is set in the two phases that have a countdown. `now` feeds the displayed seconds and
  // the check for an early end.
  const now = useTurnClock(status === 'drawing' || status === 'word_choice');
  // Narrower than `isArtist`: while the word is being chosen, the artist can't draw yet and sees
  // the guesser bar with its note instead of the toolbar.
  const isDrawing = isArtist && status === 'drawing';
  // The host and the artist may end a turn in any match. Another player needs a seat and a table
  // of at most two, where no one else is affected by the decision. Quitters still count toward the
  // two.
  const maySkip = isHost || isArtist || (!!me && players.length <= 2);
  // Disables the button rather than hiding it, so it doesn't jump into the header later. Without a
  // start time, the deadline stands in for it. One correct guess by anyone is enough for
  // `isGuessed`.
  const isTooEarly = !mayEndTurn(
    {
      startedAt: turn?.startedAtMs ?? deadline,
      deadlineAt: deadline,
      isDrawn: game.canvasActions.length > 0,
      isGuessed: players.some(({ hasGuessedThisTurn }) => hasGuessedThisTurn),
    },
    isArtist,
    now,
  );

  // A report is about the drawing for which it was opened, so the next turn closes it.
  const turnKey = `${turn?.roundNumber}:${turn?.turnNumber}:${turn?.artistUserId}`;
  // Holds the key of the reported turn instead of a boolean, so that an entry from an earlier turn
  // can be told apart from a current one.
  const [reported, setReported] = useState<string | null>(null);
  // Setting state while rendering makes React repeat this render before it shows anything, so the
  // dialog never appears for the wrong turn. It can't loop, because the next pass finds null.
  if (reported !== null && reported !== turnKey) setReported(null);

  // True while the keyboard is up, which removes the players bar to make room for the canvas and
  // the field.
  const isTyping = useKeyboardState((state) => state.isVisible);

  // Changes nothing locally on success: the view follows the next match state. Failures are
  // reported to the user and go no further.
  const skip = () =>
    skipArtistTurnApi(matchId).catch((error) => showOutcome(error, 'Error', 'Failed to skip turn'));
  // `WordChoice` is rendered in every phase and remounted for each turn by its key, so nothing
  // from the previous choice carries over. The feed entries are renamed here to the fields that
  // the list expects.
  return (
    <KeyboardAvoidingView style={styles.page}>
      <View style={styles.top}>
        <Text accessibilityRole="header" numberOfLines={1} style={styles.round}>
          {`Round ${turn?.roundNumber ?? 1}/${config?.totalRounds ?? 3}`}
        </Text>
        <ChipStack amount={pot} currencyType="gold" size={18} />
        {maySkip && (
          <Pressable
            isPlain
            disabled={isTooEarly}
            hitSlop={6}
            onPress={skip}
            style={[styles.skip, isTooEarly && styles.early]}
          >
            <Text numberOfLines={1} style={styles.skipText}>
              {isArtist ? 'Done' : 'Skip'}
            </Text>
          </Pressable>
        )}
        <Pressable
          accessibilityLabel="Report Drawing"
          hitSlop={4}
          onPress={() => setReported(turnKey)}
          style={styles.tool}
        >
          <Text style={styles.sign}>🚨</Text>
        </Pressable>
        <Pressable accessibilityLabel="Leave" hitSlop={4} onPress={onLeave} style={styles.tool}>
          <Text style={styles.sign}>✕</Text>
        </Pressable>
      </View>
      {/* Small phones have no room for it above the keyboard. */}
      {!isTyping && (
        <DrawingPlayersBar players={players} artistUserId={turn?.artistUserId} meUserId={currentUserId} />
      )}
      <DrawingTurnBanner
        status={status}
        isArtist={isArtist}
        artistName={artistName}
        hasGuessed={!!me?.hasGuessedThisTurn}
        word={turn?.word}
        deadlineAtMs={deadline}
        durationMs={Math.max(1_000, deadline - (turn?.startedAtMs ?? deadline - totalTime * 1_000))}
      />
      <Easel>
        <DrawingCanvas
          actions={game.canvasActions}
          isArtist={isDrawing}
          selectedTool={tool}
          selectedColor={color}
          selectedSize={size}
          onAddPoint={game.addLocalPoint}
          onEndStroke={game.endLocalStroke}
          onFill={game.sendLocalFill}
        />
        <GuessRain guesses={guessFeed} />
        {status === 'turn_end' && turn?.word && (
          <Animated.View entering={ZoomIn.springify().dampingRatio(0.6)} style={styles.reveal}>
            <Text style={styles.revealLabel}>The word was:</Text>
            <Text numberOfLines={1} adjustsFontSizeToFit style={styles.revealWord}>
              {turn.word.toUpperCase()}
            </Text>
          </Animated.View>
        )}
      </Easel>
      {isDrawing ? (
        <DrawingToolbar
          selectedTool={tool}
          selectedColor={color}
          selectedSize={size}
          onSelectTool={setTool}
          onSelectColor={setColor}
          onSelectSize={setSize}
          onUndo={game.sendLocalUndo}
          onClear={game.sendLocalClear}
        />
      ) : (
        <DrawingGuesserBar
          hintMask={turn?.blanks ?? ''}
          wordLength={turn?.wordLength ?? 0}
          timeLeft={Math.max(0, Math.round((deadline - now) / 1_000))}
          totalTime={totalTime}
          hasGuessed={!!me?.hasGuessedThisTurn}
          scoreAwarded={me?.turnScore ?? 0}
          isArtist={isArtist}
          isWatching={!me}
          soClose={game.soCloseHint !== null}
          onSendGuess={submitGuess}
        />
      )}
      <DrawingGuessFeed
        fill
        messages={guessFeed.map(({ displayName, scoreEarned, ...line }) => ({
          ...line,
          userName: displayName,
          scoreAwarded: scoreEarned,
        }))}
      />
      <WordChoice key={turnKey} state={state} isArtist={isArtist} />
      {artist && (
        <DrawingReportModal
          // Text about one artist must not be sent about the next one.
          key={`report ${turnKey}`}
          visible={reported !== null}
          matchId={matchId}
          artistName={artistName}
          // The confirmation of an earlier report must not close this one.
          onClose={() => setReported((open) => (open === turnKey ? null : open))}
        />
      )}
    </KeyboardAvoidingView>
  );
}

/**
 * The revealed word lets touches through to the canvas beneath it, as the rain does. Its limits in
 * percent refer to the easel's frame.
 */
const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', gap: 6, paddingHorizontal: 8 },
  top: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 38 },
  round: {
    flex: 1,
    fontFamily: fonts.displayExtraBold,
    fontSize: 17,
    lineHeight: 24,
    color: hues.gold[200],
  },
  skip: {
    height: 32,
    justifyContent: 'center',
    paddingHorizontal: 15,
    borderRadius: 16,
    backgroundColor: hues.amber[500],
  },
  early: { opacity: 0.45 },
  skipText: { fontFamily: fonts.displayExtraBold, fontSize: 13, lineHeight: 18, color: '#231004' },
  tool: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.2)',
    backgroundColor: 'rgba(20, 9, 44, 0.8)',
  },
  sign: { fontSize: 14, lineHeight: 19, fontWeight: '800', color: hues.white },
  reveal: {
    position: 'absolute',
    alignSelf: 'center',
    top: '32%',
    maxWidth: '92%',
    alignItems: 'center',
    paddingHorizontal: 26,
    paddingVertical: 8,
    borderRadius: 18,
    borderWidth: 2,
    borderColor: hues.amber[400],
    backgroundColor: 'rgba(42, 21, 80, 0.95)',
    pointerEvents: 'none',
  },
  revealLabel: { fontSize: 13, lineHeight: 18, color: '#D5CCEB' },
  revealWord: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 30,
    lineHeight: 40,
    letterSpacing: 1,
    color: hues.gold[200],
  },
});
