/*
 * Draws the betting screen of a wheel game and passes the player's taps on to one game object.
 * DezaBoard gets that object from useDeza and hands it to the header, banner, status line and
 * action row, so these parts draw the same round without keeping round state of their own. The
 * board itself holds just two choices: the selected chip and the open sheet. A tap on a chip
 * stores its value, and a later tap on a target card bets that value. When a result arrives whose
 * winner is a known target, the result modal appears, and closing it goes through the controller.
 */
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { LuckyLeaderboardModal } from '@/features/games-hub/lucky-leaderboard-modal';
import { formatKnown, formatNumber } from '@/lib/formatters';
import { useAuthStore } from '@/store/auth.store';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon, type IconName } from '@/ui/icon';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Pressable } from '@/ui/pressable';
import { useBottomInset } from '@/ui/safe-insets';
import { hitSlopFor, useScale } from '@/ui/scale';
import { InfoIconButton } from '@/ui/sheets/info-icon-button';
import { Switch } from '@/ui/switch';
import { Text } from '@/ui/text';
import { hues, spacing } from '@/ui/theme';
import { ArtImage } from '../frame/art-image';
import { GreedyResultModal } from '../frame/greedy-result-modal';
import { RoundBetHistorySheet } from '../frame/round-bet-history-sheet';
import { GreedyStyleBackdrop, ResultCapsule } from '../round-decor';
import { RoundGameLoadingOverlay } from '../rounds/round-game-loading-overlay';
import { Spin77InfoModal } from './spin77-info-modal';
import { type DezaStyles, getFruitLucky77ModalStyles } from './styles';
import { TargetCard } from './target-card';
import {
  CHIPS,
  resolve77Tile,
  shownMultiplier,
  symbolIcon,
  TARGETS,
  targetNamed,
  walletText,
} from './targets';
import { Turntable } from './turntable';
import { type Deza, useDeza } from './use-deza';

/**
 * Size before scaling: s() converts it for the current screen before the turntable gets it.
 */
const WHEEL_SIZE = 170;
/**
 * At this many seconds or fewer the banner's timer turns red: 3 is red, 4 is still violet.
 */
const HURRY_S = 3;

/**
 * walletCoins goes straight to useDeza. The balance on screen is then read from deza, not from
 * this prop.
 */
interface DezaBoardProps {
  walletCoins?: number;
  onClose: () => void;
}

/**
 * One state value names the open sheet, so two of them can't be open at once. The result modal is
 * not among them, because it follows the round's result instead of a tap.
 */
type Sheet = 'history' | 'leaderboard' | 'rules';

export function DezaBoard({ walletCoins, onClose }: DezaBoardProps) {
  // scale feeds the shared stylesheet, s() converts single sizes, and height limits the sheet to
  // 92% of the screen, for example 736 of 800. Longer content scrolls inside that limit.
  const { scale, height, s } = useScale();
  const styles = getFruitLucky77ModalStyles(scale);
  // Call this once here and pass the object down. A part that called the hook itself would not be
  // sure to follow the same round and stakes.
  const deza = useDeza(walletCoins);
  const { controller, wheel, stakes, result, odds, sounds, canStake, bet } = deza;
  // Starts with the first chip, 1,000. The explicit number type is needed because CHIPS is
  // constant: the state would otherwise take the literal type 1000, and setChip would refuse the
  // other values.
  const [chip, setChip] = useState<number>(CHIPS[0].value);
  const [sheet, setSheet] = useState<Sheet | null>(null);
  const myUserId = useAuthStore((state) => state.userId);
  const paddingBottom = useBottomInset(spacing.xl);
  const closeSheet = () => setSheet(null);
  // The winner's symbol may be a target's key or its number, so it is looked up instead of
  // compared. An unknown symbol gives undefined, and the result modal then stays away even though
  // there is a result.
  const winningTarget = result && targetNamed(result.winner.symbol);

  // The overlay, sheets and result modal are siblings after the ScrollView, so they neither scroll
  // with the content nor get drawn beneath it. On the cards, isWinner needs an announced winner,
  // while isLit needs just a wheel at rest on that target. A card can therefore stay lit after the
  // winner has been cleared for a new round. The leaderboard is mounted only while it is open; the
  // history and rules sheets stay mounted and get a visible flag.
  return (
    <View style={[styles.sheet, leftToRight, { maxHeight: 0.92 * height }]}>
      <GreedyStyleBackdrop />
      <ScrollView
        bounces={false}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, { paddingBottom }]}
      >
        <Header deza={deza} styles={styles} onOpen={setSheet} onClose={onClose} />
        <Banner deza={deza} styles={styles} />

        <View style={styles.stage}>
          <Turntable size={s(WHEEL_SIZE)} view={wheel} onStep={controller.animation.step} />
        </View>
        <RoundStatus deza={deza} styles={styles} />
        <ResultCapsule
          items={deza.recent.map((symbol) => ({
            key: symbol,
            content: <ArtImage source={symbolIcon(symbol)} size={22} />,
          }))}
        />

        <View style={styles.cards}>
          {TARGETS.map((target) => (
            <TargetCard
              key={target.key}
              target={target}
              styles={styles}
              multiplier={shownMultiplier(target, odds)}
              stake={stakes[target.key]}
              isWinner={wheel.winner?.symbol === target.key}
              isLit={!wheel.isTurning && wheel.stopsOn === target.key}
              disabled={!canStake(target.key)}
              onPress={() => bet(target.key, chip)}
            />
          ))}
        </View>

        <View style={styles.chips}>
          {CHIPS.map(({ value, label, art }) => {
            // A chip is off outside betting time or when it exceeds the balance: with 9,999 coins,
            // 1K works and 10K does not. While the balance is unknown, the chip is compared with
            // itself, which is never greater, so the balance alone does not block it.
            const isOff = !deza.canBet || value > (deza.balance ?? value);
            return (
              <Pressable
                isPlain
                key={value}
                accessibilityLabel={`${label} chip`}
                accessibilityState={{ selected: value === chip, disabled: isOff }}
                disabled={isOff}
                hitSlop={{ top: 6, bottom: 6 }}
                onPress={() => {
                  // Only selects the chip. No coins are staked until a target card is pressed, and
                  // that press uses the chip selected at that time.
                  setChip(value);
                  sounds.playBetChange();
                }}
                style={[styles.chip, value === chip && styles.chosen, isOff && styles.off]}
              >
                <Image source={art} style={styles.chipArt} />
                <Text allowFontScaling={false} style={styles.chipText}>
                  {label}
                </Text>
              </Pressable>
            );
          })}
        </View>
        <Actions deza={deza} styles={styles} />
      </ScrollView>

      <RoundGameLoadingOverlay {...deza.loading} />
      <RoundBetHistorySheet
        game="spin77"
        visible={sheet === 'history'}
        onClose={closeSheet}
        refreshKey={deza.refreshKey}
        resolveTile={resolve77Tile}
      />
      <Spin77InfoModal visible={sheet === 'rules'} onClose={closeSheet} />
      {sheet === 'leaderboard' && (
        <LuckyLeaderboardModal visible initialGame="spin77" lockedGame onClose={closeSheet} />
      )}
      {result && winningTarget && (
        <GreedyResultModal
          winningIcon={<ArtImage source={symbolIcon(winningTarget.key)} size={56} />}
          winningName={winningTarget.name}
          multiplier={winningTarget.pays}
          payout={result.won}
          bet={result.bet}
          leaderboard={result.leaderboard}
          myUserId={myUserId}
          onClose={controller.closeResult}
        />
      )}
    </View>
  );
}

/**
 * What the parts of the board share. Each takes the fields it needs from deza, so a new field
 * there needs no new prop here.
 */
interface PartProps {
  deza: Deza;
  styles: DezaStyles;
}

/**
 * DezaBoard passes its state setter as onOpen, so opening a sheet replaces whichever was named
 * before.
 */
interface HeaderProps extends PartProps {
  onOpen: (sheet: Sheet) => void;
  onClose: () => void;
}

/**
 * Shows the title, the balance and the round buttons. The balance is shortened by walletText, so
 * 12,500 coins read "13K"; the exact amount goes to the currency icon.
 */
function Header({ deza: { balance, sounds }, styles, onOpen, onClose }: HeaderProps) {
  // A plain function that returns elements, not a component. A component defined inside Header
  // would be a new type on each render, and React would remount the buttons each time.
  const button = (name: IconName, label: string, onPress: () => void) => (
    <Pressable
      accessibilityLabel={label}
      hitSlop={hitSlopFor(28)}
      onPress={onPress}
      style={({ pressed }) => [styles.round, pressed && styles.pressed]}
    >
      <Icon name={name} size={16} />
    </Pressable>
  );
  // The subtitle has non-breaking spaces around "or", so a line break can't separate the two
  // multipliers. The sound button passes an updater function, so it flips the latest setting and
  // not the one from this render.
  return (
    <View style={styles.header}>
      <Image source={require('@/assets/games/icons/common_lucky_77_spin_ic.webp')} style={styles.icon} />
      <View style={styles.titles}>
        <View style={styles.titleLine}>
          <Text allowFontScaling={false} accessibilityRole="header" numberOfLines={1} style={styles.title}>
            77 DEZA
          </Text>
          <Text allowFontScaling={false} style={styles.badge}>
            7×
          </Text>
        </View>
        <Text allowFontScaling={false} numberOfLines={2} style={styles.subtitle}>
          {'Pick a target · 2.3×\u00a0or\u00a07×'}
        </Text>
      </View>
      <View style={styles.wallet}>
        <CurrencyIcon type="gold" amount={balance} size={13} />
        <Text allowFontScaling={false} style={styles.walletText}>
          {formatKnown(balance, walletText)}
        </Text>
      </View>
      {button(sounds.soundEnabled ? 'volume-high' : 'volume-mute', 'Toggle sound', () =>
        sounds.setSoundEnabled((isOn) => !isOn),
      )}
      {button('time', 'My last 10 bets', () => onOpen('history'))}
      {button('trophy', 'Lucky Leaderboard', () => onOpen('leaderboard'))}
      <InfoIconButton
        variant="subtle"
        size={16}
        accessibilityLabel="Rules"
        onPress={() => onOpen('rules')}
        style={styles.round}
      />
      {button('close', 'Close', onClose)}
    </View>
  );
}

/**
 * Phases without an entry are labelled "Round", so a new phase still gets a caption.
 */
const TIMER_LABELS: Record<string, string> = { betting: 'Betting', result: 'Result' };

/**
 * The timer's colour depends on the seconds alone, so it also turns red at the end of the result
 * phase. Negative seconds are shown as 0: at -2 the text is "0s", still on red.
 */
function Banner({ deza: { todayTotalWagered, jackpot, secondsLeft, phase }, styles }: PartProps) {
  // Lays out a caption above its value. The value comes as children, because one figure has an
  // icon beside the number and the other is text alone.
  const figure = (label: string, children: ReactNode) => (
    <View style={styles.figure}>
      <Text allowFontScaling={false} numberOfLines={1} style={[styles.label, styles.figureLabel]}>
        {label}
      </Text>
      <View style={styles.line}>{children}</View>
    </View>
  );
  return (
    <View style={styles.banner}>
      {/* As in the other lucky games, "JACKPOT" is what all players have staked today. `jackpot` is a prize. */}
      {figure(
        'JACKPOT',
        <>
          <CurrencyIcon type="gold" size={14} />
          <Text allowFontScaling={false} numberOfLines={1} style={styles.sum}>
            {formatKnown(todayTotalWagered)}
          </Text>
        </>,
      )}
      {figure(
        'DAILY RANKING',
        <Text allowFontScaling={false} numberOfLines={1} style={styles.sum}>
          {`👑 ${formatKnown(jackpot)}`}
        </Text>,
      )}
      <LinearGradient
        colors={secondsLeft <= HURRY_S ? [hues.red[600], hues.red[500]] : [hues.violet[600], '#6366f1']}
        style={styles.timer}
      >
        <Text allowFontScaling={false} style={styles.seconds}>
          {`${Math.max(0, secondsLeft)}s`}
        </Text>
        <Text allowFontScaling={false} style={styles.phase}>
          {TIMER_LABELS[phase] ?? 'Round'}
        </Text>
      </LinearGradient>
    </View>
  );
}

/**
 * Looked up with the winner's symbol exactly as it comes, so the keys must equal those symbols.
 * The unquoted 77 is the same property name as '77'. The multipliers are written out here and must
 * be changed together with the payouts in TARGETS.
 */
const WINNER_TEXTS: Record<string, string> = {
  77: '🌟 WINNER: LUCKY 77 (7× SUPER WIN)! 🌟',
  watermelon: '🍉 WINNER: WATERMELON (2.3×)',
  plum: '🫐 WINNER: PLUM (2.3×)',
};

/** Shows the state of the round, and the winner once the wheel has stopped. */
const RoundStatus = ({ deza: { wheel, phase }, styles }: PartProps) => (
  <>
    <Text allowFontScaling={false} style={styles.caption}>
      {wheel.isTurning ? 'SPINNING...' : phase === 'betting' ? 'PLACE YOUR BET' : 'NEXT ROUND SOON'}
    </Text>
    <View style={styles.news}>
      {wheel.winner && (
        <LinearGradient
          colors={[hues.gold[400], '#f0a21c']}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={styles.winner}
        >
          <Text allowFontScaling={false} numberOfLines={1} adjustsFontSizeToFit style={styles.winnerText}>
            {WINNER_TEXTS[wheel.winner.symbol]}
          </Text>
        </LinearGradient>
      )}
    </View>
  </>
);

/**
 * Doubling and clearing make sense only with coins placed and the wheel at rest, so the buttons
 * are absent otherwise. If they are present but betting is closed, they are disabled. The Auto
 * switch has neither condition and can be changed during a spin. The comparison placed > 0 also
 * matters for rendering: a bare 0 would be output as a child outside a Text, which React Native
 * does not allow.
 */
function Actions({ deza, styles }: PartProps) {
  const { placed, wheel, isAuto, setAuto } = deza;
  // The label is both the visible text and the accessibility label, so the two can't drift apart.
  const button = (label: string, onPress: () => void, icon?: IconName) => (
    <Pressable
      accessibilityLabel={label}
      disabled={!deza.canBet}
      hitSlop={{ top: 6, bottom: 6 }}
      onPress={onPress}
      style={styles.action}
    >
      {icon && <Icon name={icon} size={14} />}
      <Text allowFontScaling={false} style={styles.actionText}>
        {label}
      </Text>
    </Pressable>
  );
  return (
    <View style={styles.actions}>
      <View style={styles.auto}>
        <Text allowFontScaling={false} style={styles.label}>
          Auto
        </Text>
        <Switch
          accessibilityLabel="Auto"
          value={isAuto}
          onValueChange={setAuto}
          trackColor={{ false: '#4b3f86', true: '#f0a21c' }}
          thumbColor={hues.white}
        />
      </View>
      <View style={styles.placed}>
        <Text allowFontScaling={false} style={styles.label}>
          Placed:
        </Text>
        <CurrencyIcon type="gold" amount={placed} size={14} />
        <Text allowFontScaling={false} numberOfLines={1} style={styles.sum}>
          {formatNumber(placed)}
        </Text>
      </View>
      {placed > 0 && !wheel.isTurning && (
        <>
          {button('2×', deza.double)}
          {button('Clear', deza.clear, 'trash')}
        </>
      )}
    </View>
  );
}
