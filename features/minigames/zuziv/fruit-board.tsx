/*
 * Shows a fruit betting game that runs in rounds, and turns taps into bets. The round hook
 * supplies the phase, countdown, balance, bets and result, while the component itself keeps only
 * the chosen chip, the open sheet and two measured positions. A tap on the stage goes through
 * `bet`, which asks the controller first and lets a chip fly from the tray to the fruit only if
 * the bet was accepted. Tray and stage report their tops after layout, and the flight needs both
 * to start and land in the right place. When a round has a result, its modal opens on top of
 * whatever else is showing.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { LuckyLeaderboardModal } from '@/features/games-hub/lucky-leaderboard-modal';
import { listOf } from '@/lib/api/json';
import { formatKnown, formatNumber } from '@/lib/formatters';
import { ROUND_PRIZES } from '@/shared/game-odds';
import { useAuthStore } from '@/store/auth.store';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon, type IconName } from '@/ui/icon';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Pressable } from '@/ui/pressable';
import { useBottomInset } from '@/ui/safe-insets';
import { hitSlopFor, useScale } from '@/ui/scale';
import { Spoken } from '@/ui/spoken';
import { Text } from '@/ui/text';
import { hues, spacing } from '@/ui/theme';
import { spinLuckyFruit } from '../api';
import { CHIP_COLORS, ChipArt } from '../decor/bet-chips';
import { ArtImage } from '../frame/art-image';
import { useChipFlights } from '../frame/chip-flights';
import { GreedyInfoModal } from '../frame/greedy-info-modal';
import { RoundBetHistorySheet } from '../frame/round-bet-history-sheet';
import { RoundResultModal } from '../frame/round-result-modal';
import { LUCKY_PRO_SKIN } from '../frame/skins';
import { useRoundGame } from '../frame/use-round-game';
import { mergeDisplayBets } from '../rounds/bet-book';
import { RoundGameLoadingOverlay } from '../rounds/round-game-loading-overlay';
import { resolveFruitTile } from './fruits';
import { computeStage, type FruitStyles, getFruitSlotModalStyles } from './layout';
import { Stage } from './stage';

/**
 * Also the key into ROUND_PRIZES, and passed to the history, leaderboard and result views, so all
 * of them refer to the same game.
 */
const GAME = 'fruit-slot';
/**
 * `slots` has to match the number of tiles the light visits. At 6.5 slots per second, a full lap
 * of ten takes about 1.5 seconds.
 */
const RING = { slots: 10, slotsPerSecond: 6.5, creepPerSecond: 6.2 };
/**
 * Pairs of amount and label. The order is the order in the tray, and `bet` derives a chip's
 * starting position from it.
 */
const CHIPS = [
  [1_000, '1K'],
  [10_000, '10K'],
  [50_000, '50K'],
  [100_000, '100K'],
  [500_000, '500K'],
  [1_000_000, '1M'],
] as const;
type ChipValue = (typeof CHIPS)[number][0];
const CHIP_SIZE = 50;
const MAX_RESULTS = 14;

interface FruitBoardProps {
  walletCoins?: number;
  onClose: () => void;
}

/** The fruit game: eight fruits and two combos of four fruits each. A light runs round all ten tiles. */
export function FruitBoard({ walletCoins, onClose }: FruitBoardProps) {
  const { scale, width, height } = useScale();
  const styles = getFruitSlotModalStyles(scale);
  // Used both to draw the stage and to aim the flying chips, so the two agree on where each fruit
  // is.
  const layout = computeStage(width);
  const inset = useBottomInset(spacing.sm);
  const myUserId = useAuthStore((s) => s.userId);
  const rounds = useRoundGame(GAME, RING, spinLuckyFruit, walletCoins);
  const { controller, book, sounds, result, odds } = rounds;
  const [chip, setChip] = useState<ChipValue>(1_000);
  // A single value for all three sheets means that opening one closes another. The result modal is
  // not part of it and can appear at any time.
  const [sheet, setSheet] = useState<'history' | 'leaderboard' | 'rules' | null>(null);
  // Both tops are relative to the parent, and stage and tray share the same parent, in which
  // `chips` is rendered too. Wrapping one of them in another view would shift the start or the end
  // of the flights.
  const [stageTop, setStageTop] = useState(0);
  const [trayTop, setTrayTop] = useState(0);
  // Flying chips are 50 * 0.7 = 35 in size, smaller than those in the tray. `chips` has to be
  // rendered for the flights to be seen.
  const { fly, chips } = useChipFlights(CHIP_SIZE * 0.7);
  // Combines the two sets of bets from the book for display. The stake on a tile is then looked up
  // by its index first and by its id second, with 0 if neither has an entry.
  const bets = mergeDisplayBets(book.bets, book.confirmedBets);
  const closeSheet = () => setSheet(null);

  const bet = (fruit: number) => {
    // The controller decides whether the bet counts. If it declines, the function stops here, so
    // no chip flies for a bet that was not placed.
    if (!controller.bet([String(fruit)], chip, walletCoins)) return;
    // Always found, because the type of `chip` allows only amounts from CHIPS. The added 0.5 below
    // aims at the middle of the chip's column: for 50K, `place` is 2 and x is 0.03 + 0.94 * 2.5 /
    // 6, about 42 % of the width. The target adds half the space left over beside the stage, since
    // `centreOf` counts from the stage's own left edge.
    const place = CHIPS.findIndex(([value]) => value === chip);
    const to = layout.centreOf(fruit);
    // The chips are spread evenly over the tray, which has 94 % of the width.
    fly(CHIP_COLORS[chip], { x: width * (0.03 + (0.94 * (place + 0.5)) / CHIPS.length), y: trayTop + 32 }, [
      { x: (width - layout.width) / 2 + to.x, y: stageTop + to.y },
    ]);
  };
  // Needs a prize entry for every index that the stage passes in; a missing one would throw.
  const idOf = (index: number) => ROUND_PRIZES[GAME][index]!.id;
  // Gives the net multiplier where the odds have one, otherwise the plain one, and undefined while
  // the odds are absent or lack the tile.
  const paysOf = (index: number) => {
    // A target may be recognised by its id or by its index; the first that fits either is taken.
    const target = listOf(odds?.targets).find((one) => one.id === idOf(index) || one.index === index);
    return target?.netMultiplier ?? target?.multiplier;
  };
  // Called as a function and not used as a component. A component defined in here would be a new
  // type at each render, and React would remount its buttons every time.
  const icon = (name: IconName, label: string, onPress: () => void) => (
    <Pressable
      accessibilityLabel={label}
      hitSlop={hitSlopFor(32)}
      onPress={onPress}
      style={({ pressed }) => [styles.icon, pressed && styles.off]}
    >
      <Icon name={name} size={19} color={hues.gold[200]} />
    </Pressable>
  );

  // The history sheet stays mounted and is switched by `visible`, whereas the leaderboard and the
  // rules exist only while open. The result modal is keyed by round, so a new round starts it
  // afresh and carries nothing over from the last one. Its multiplier falls back to the winner's
  // own when the result has 0 or none.
  return (
    // Scrollable, so that the header can be reached in low windows.
    <ScrollView
      bounces={false}
      showsVerticalScrollIndicator={false}
      style={[styles.frame, { maxHeight: height }]}
    >
      <View style={[styles.sheet, leftToRight, { paddingBottom: inset }]}>
        <View style={styles.header}>
          <Spoken isTitle text="Zuziv Urudi" />
          {icon('time', 'My bets', () => setSheet(sheet === 'history' ? null : 'history'))}
          {icon(
            sounds.soundEnabled ? 'volume-high' : 'volume-mute',
            sounds.soundEnabled ? 'Turn sound off' : 'Turn sound on',
            () => sounds.setSoundEnabled((isOn) => !isOn),
          )}
          <View style={styles.banner}>
            <Text allowFontScaling={false} style={styles.jackpot}>
              JACKPOT
            </Text>
            {/* What all players have staked today. */}
            <View style={styles.jackpotPill}>
              <Text
                allowFontScaling={false}
                numberOfLines={1}
                adjustsFontSizeToFit
                minimumFontScale={0.7}
                style={styles.jackpotSum}
              >
                {formatKnown(rounds.todayTotalWagered)}
              </Text>
            </View>
          </View>
          {icon('trophy', 'Leaderboard', () => setSheet('leaderboard'))}
          {icon('help', 'Rules', () => setSheet('rules'))}
          {icon('close', 'Close', onClose)}
        </View>

        {book.errorMessage && (
          <Pressable
            accessibilityRole="alert"
            onPress={controller.engine.book.clearError}
            style={styles.error}
          >
            <Text style={styles.errorText}>{book.errorMessage}</Text>
          </Pressable>
        )}
        <RecentResults styles={styles} recent={rounds.recent} />

        <View onLayout={({ nativeEvent }) => setStageTop(nativeEvent.layout.y)}>
          <Stage
            layout={layout}
            styles={styles}
            light={controller.animation}
            phase={rounds.phase}
            secondsLeft={rounds.secondsLeft}
            canBet={rounds.canBet}
            paysOf={paysOf}
            stakeOn={(index) => bets[index] ?? bets[idOf(index)] ?? 0}
            onBet={bet}
          />
        </View>

        <View
          onLayout={({ nativeEvent }) => setTrayTop(nativeEvent.layout.y)}
          style={[styles.tray, !rounds.canBet && styles.off]}
        >
          {CHIPS.map(([value, label]) => (
            <Pressable
              isPlain
              key={value}
              accessibilityRole="radio"
              accessibilityLabel={`Chip ${label}`}
              accessibilityState={{ checked: value === chip, disabled: !rounds.canBet }}
              disabled={!rounds.canBet}
              onPress={() => {
                // Choosing a chip stakes nothing; the amount is used at the next tap on a fruit.
                setChip(value);
                sounds.playBetChange();
              }}
              style={styles.chip}
            >
              {value === chip && <View style={styles.chosen} />}
              <ChipArt size={CHIP_SIZE} colors={CHIP_COLORS[value]} label={label} />
            </Pressable>
          ))}
        </View>

        <View style={styles.figures}>
          <View style={styles.atStart}>
            <Text style={styles.figureLabel}>Balance</Text>
            <View style={styles.figure}>
              <CurrencyIcon type="gold" amount={rounds.balance} size={15} />
              <Text allowFontScaling={false} style={styles.sum}>
                {`${formatKnown(rounds.balance)} >`}
              </Text>
            </View>
          </View>
          <View style={styles.atEnd}>
            <Text style={styles.figureLabel}>Today's Winnings</Text>
            <Text allowFontScaling={false} style={[styles.sum, styles.winnings]}>
              {formatNumber(rounds.todayWinnings)}
            </Text>
          </View>
        </View>
        {chips}
        <RoundGameLoadingOverlay {...rounds.loading} />

        <RoundBetHistorySheet
          game={GAME}
          visible={sheet === 'history'}
          onClose={closeSheet}
          resolveTile={resolveFruitTile}
          refreshKey={rounds.refreshKey}
        />
        {sheet === 'leaderboard' && (
          <LuckyLeaderboardModal visible initialGame={GAME} lockedGame onClose={closeSheet} />
        )}
        {sheet === 'rules' && <GreedyInfoModal skin={LUCKY_PRO_SKIN} onClose={closeSheet} />}
        {result && (
          <RoundResultModal
            key={result.roundId}
            visible
            onClose={controller.closeResult}
            game={GAME}
            winningSymbol={result.winner.symbol}
            winningIcon={<ArtImage {...pictureOf(result.winner.symbol)} size={56} />}
            multiplier={result.multiplier || result.winner.multiplier}
            userWonAmount={result.won}
            userTotalBet={result.bet}
            leaderboard={result.leaderboard}
            myUserId={myUserId}
          />
        )}
      </View>
    </ScrollView>
  );
}

/**
 * Gives picture props for an id from the server's results, for both the recent results and the
 * result modal.
 */
function pictureOf(id: string) {
  const known = resolveFruitTile(id);
  // Unknown ids show an orange.
  const { art, glyph } = known.glyph ? known : resolveFruitTile('orange');
  // Renamed from `art` to `source`, so that the object can be spread straight into ArtImage.
  return { source: art, glyph };
}

/**
 * Expects the newest result first: place 0 gets the highlight and the hint, and anything beyond
 * the first 14 is cut off. Older badges get a blank hint, which keeps a line of text under each.
 * Keys are places and not ids, because the same fruit can win more than once.
 */
const RecentResults = ({ styles, recent }: { styles: FruitStyles; recent: string[] }) => (
  <View style={styles.results}>
    <Text allowFontScaling={false} style={styles.resultsLabel}>
      Results:
    </Text>
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.badges}>
      {recent.slice(0, MAX_RESULTS).map((id, place) => (
        <View key={place}>
          <View style={[styles.badge, place === 0 && styles.newest]}>
            <ArtImage {...pictureOf(id)} size={21} />
          </View>
          <Text allowFontScaling={false} style={styles.hint}>
            {place === 0 ? '(new) →' : ' '}
          </Text>
        </View>
      ))}
    </ScrollView>
  </View>
);
