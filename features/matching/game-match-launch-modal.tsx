/*
 * Shows a bottom sheet from which the user starts matchmaking for one game or joins a table that
 * is already waiting. The exported component mounts `Launcher` only while `visible` is true.
 * `Launcher` looks up the game's entry, builds the search request from it and hands the entry down
 * to the header, the hero and the table preview. The two ways out are `start`, which is given a
 * way to close the sheet, and the press on `WaitingTable`, which closes the sheet and then opens
 * the table. Rules and ranks open as further modals on top, controlled by one state value in
 * `Launcher`.
 */
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useOwnRecord } from '@/features/users/use-own-record';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { useWallet } from '@/hooks/use-wallet';
import { formatCompact } from '@/lib/format-compact';
import { formatKnown, formatNumber } from '@/lib/formatters';
import { tapFirmly, tapLightly } from '@/lib/platform/haptics';
import { AppModal } from '@/ui/app-modal';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { onDemand } from '@/ui/on-demand';
import { Pressable } from '@/ui/pressable';
import { useSafeAreaInsetsInModal } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts, hues, radii } from '@/ui/theme';
import { goToTable } from './go-to-table';
import { type LaunchGame, launchGameOf } from './launcher/launch-games';
import { useStart } from './launcher/start';
import { TablePreview } from './launcher/table-preview';
import { useOpenTable } from './use-open-table';
import { WithFlash } from './with-flash';

/**
 * The import is dynamic, so the modal's module isn't among the static imports above. `import()`
 * resolves to the whole module, which is why `then` has to pick the named export.
 */
const GameInfoModal = onDemand(() =>
  import('@/features/minigames/game-info-modal').then((code) => code.GameInfoModal),
);
const GameLeaderboardModal = onDemand(() =>
  import('@/features/games-hub/game-leaderboard-modal').then((code) => code.GameLeaderboardModal),
);

/**
 * Upper bound of the sheet's height, combined with 92% of the window's height; the smaller one
 * wins. A window 800 high gives 736, while one 1000 high would give 920 and is capped at 820.
 */
const MAX_HEIGHT = 820;
/**
 * For these games the leaderboard opens without a preselected game. The values are compared with
 * the raw `gameType`, so they must be spelled like the keys in `launch-games.ts`.
 */
const NOT_RANKED = ['who-is-the-spy', 'draw'];

interface GameMatchLaunchModalProps {
  visible: boolean;
  gameType: string;
  /**
   * Overrides the game's own mode. An empty string counts as missing, because the fallback uses
   * `||`.
   */
  initialMode?: string;
  onClose: () => void;
}

/** Starts a search for opponents, or joins a table that waits for players. */
export const GameMatchLaunchModal = (props: GameMatchLaunchModalProps) =>
  props.visible && <Launcher {...props} />;

/**
 * Kept apart from the exported component so that the hooks and the state exist only while the
 * sheet is shown. Each opening therefore starts with neither rules nor ranks open.
 */
function Launcher({ gameType, initialMode, onClose }: GameMatchLaunchModalProps) {
  const { t } = useTranslation('games');
  const { height } = useWindowDimensions();
  const { bottom } = useSafeAreaInsetsInModal();
  // One value instead of two flags, so rules and ranks can't be open at the same time. Null means
  // that neither is.
  const [opened, setOpened] = useState<'rules' | 'ranks' | null>(null);
  const { user } = useOwnRecord();
  // Always yields an entry: a type without one gets the entry of pool. Only the looks, default
  // mode and stake come from that entry, since the request below still carries the original
  // `gameType`.
  const game = launchGameOf(gameType);
  // What the user asks for. For `draw` without an `initialMode` this is game `draw`, mode
  // `classic` and a buy-in of 100. The buy-in is the same `game.stake` that the sheet displays, so
  // the two can't differ.
  const wish = { game: gameType, mode: initialMode || game.mode, buyIn: game.stake };
  const start = useStart(wish, useCloseIfMounted(onClose));
  // Returns a handler instead of acting at once, because `show('rules')` is called during
  // rendering. The haptic tap and the state change happen only on the press.
  const show = (what: typeof opened) => () => {
    tapLightly();
    setOpened(what);
  };

  // The bottom padding is at least 20: an inset of 0 gives 14 + 6, an inset of 34 gives 40. Both
  // further modals are rendered inside `AppModal` but outside the sheet's gradient, so its maximum
  // height doesn't limit them. The rules know the drawing game as `guess-my-drawing`, hence the
  // translation of `draw`. The cast to `'ludo'` only satisfies the type checker; the real
  // `gameType` is passed on.
  return (
    <AppModal visible animationType="slide" onClose={onClose} contentStyle={styles.screen}>
      <LinearGradient
        colors={['#341060', '#1a0935', '#0d0420']}
        style={[
          styles.sheet,
          { maxHeight: Math.min(height * 0.92, MAX_HEIGHT), paddingBottom: Math.max(bottom, 14) + 6 },
        ]}
      >
        <View style={styles.handle} />
        <Header game={game} onRules={show('rules')} onRanks={show('ranks')} onClose={onClose} />
        <ScrollView bounces={false} showsVerticalScrollIndicator={false} contentContainerStyle={styles.body}>
          <Hero game={game} />
          <TablePreview game={game} profile={user} />
          <WaitingTable gameType={gameType} onClose={onClose} />
          {game.stake > 0 && (
            <View style={styles.stake}>
              <Text style={styles.stakeText}>{t('matchmaking.entryFee')}</Text>
              <CurrencyIcon type="coins" size={15} />
              <Text style={styles.coins}>{formatNumber(game.stake)}</Text>
            </View>
          )}
          <Pressable onPress={start} style={styles.start}>
            <LinearGradient colors={['#ffe082', hues.gold[800], '#ff8f00']} style={styles.startBody}>
              <Icon name="flash" size={22} color="#2a1100" />
              <Text style={styles.startText} numberOfLines={1} adjustsFontSizeToFit>
                <WithFlash text={t('matchmaking.startMatchingFlash')} />
              </Text>
            </LinearGradient>
          </Pressable>
          <Text style={styles.hint}>
            {t('matchmaking.joinOpenLobbyHelper', { game: game.title.toLowerCase() })}
          </Text>
        </ScrollView>
      </LinearGradient>
      {opened === 'rules' && (
        <GameInfoModal
          visible
          gameKey={gameType === 'draw' ? 'guess-my-drawing' : gameType}
          onClose={() => setOpened(null)}
        />
      )}
      {opened === 'ranks' && (
        <GameLeaderboardModal
          visible
          initialGame={NOT_RANKED.includes(gameType) ? undefined : (gameType as 'ludo')}
          onClose={() => setOpened(null)}
        />
      )}
    </AppModal>
  );
}

/**
 * The handlers come from `Launcher`, which owns the state that decides what is open. The header
 * itself only reports presses.
 */
interface HeaderProps {
  game: LaunchGame;
  onRules: () => void;
  onRanks: () => void;
  onClose: () => void;
}

/**
 * Reads the wallet here rather than in `Launcher`, so a new balance doesn't by itself render the
 * whole sheet again.
 */
function Header({ game, onRules, onRanks, onClose }: HeaderProps) {
  const { goldCoins } = useWallet();
  // The empty `space` view takes up the free width and so pushes the rules and ranks buttons to
  // the right edge. `hitSlop` widens the touch area of the 30-point round buttons to 46 points.
  return (
    <View style={styles.header}>
      <View style={styles.line}>
        <Text accessibilityRole="header" style={styles.title} numberOfLines={1}>
          {`${game.icon} ${game.title}`}
        </Text>
        <Pressable accessibilityLabel="Close" hitSlop={8} onPress={onClose} style={styles.round}>
          <Icon name="close" size={19} />
        </Pressable>
      </View>
      <View style={styles.line}>
        <View style={styles.wallet}>
          <CurrencyIcon type="coins" size={14} />
          <Text style={styles.coins}>{formatKnown(goldCoins, formatCompact)}</Text>
        </View>
        <View style={styles.space} />
        <Pressable accessibilityLabel="Game Rules" hitSlop={8} onPress={onRules} style={styles.round}>
          <Icon name="help-circle" size={19} />
        </Pressable>
        <Pressable accessibilityLabel="Leaderboards" hitSlop={8} onPress={onRanks} style={styles.ranks}>
          <Icon name="trophy" size={14} color={colors.accent.gold} />
          <Text style={styles.ranksText}>RANKS</Text>
        </Pressable>
      </View>
    </View>
  );
}

/**
 * The children are drawn in order: the banner, a gradient that darkens towards the bottom, then
 * the pills and the subtitle. Moving the two absolute layers further down would cover the text.
 */
function Hero({ game }: { game: LaunchGame }) {
  const { t } = useTranslation('games');
  // Keeps the button visible on short phones.
  const isLow = useWindowDimensions().height < 720;
  // Two hex digits are appended to `game.color` as its alpha: `4d` is 77 of 255, about 30%, and
  // `55` is 85 of 255, about 33%. This works only with colors written as `#rrggbb`. `lowHero` has
  // to follow `hero` in the list, since the later style wins and cuts the height from 158 to 96.
  return (
    <View
      style={[
        styles.hero,
        isLow && styles.lowHero,
        { borderColor: `${game.color}4d`, backgroundColor: `${game.color}55` },
      ]}
    >
      <Image source={game.banner} contentFit="cover" transition={200} style={StyleSheet.absoluteFill} />
      <LinearGradient
        colors={['rgba(8, 2, 20, 0.1)', 'rgba(8, 2, 20, 0.25)', 'rgba(8, 2, 20, 0.9)']}
        style={StyleSheet.absoluteFill}
      />
      <View style={styles.pills}>
        <View style={styles.pill}>
          <View
            style={[styles.dot, { backgroundColor: game.color, boxShadow: `0px 0px 8px ${game.color}` }]}
          />
          <Text style={styles.pillText}>{t('matchmaking.playersLive', { count: game.playersLive })}</Text>
        </View>
        <View style={styles.pill}>
          <Text style={styles.pillText}>{game.tag.toUpperCase()}</Text>
        </View>
      </View>
      <Text style={styles.subtitle} numberOfLines={2}>
        {game.subtitle}
      </Text>
    </View>
  );
}

/**
 * An offer to join a table instead of searching. It takes up no space until `useOpenTable` returns
 * a table.
 */
function WaitingTable({ gameType, onClose }: { gameType: string; onClose: () => void }) {
  const { t } = useTranslation('games');
  // Must stay above the early return, because React needs the same hooks in the same order on
  // every render.
  const table = useOpenTable(gameType);
  if (!table) return null;
  const { hostName, hostAvatar, roomName, buyIn } = table;
  // Closes the sheet before navigating, so that it doesn't stay on top of the room or game screen.
  // `gameType` comes after the spread and so wins over a field of that name in `table`.
  // `goToTable` uses the table's `roomId` to choose between a room and the game's own screen, and
  // takes a seat at once if `buyIn` is 0. The press doesn't wait for it.
  const join = () => {
    tapFirmly();
    onClose();
    void goToTable({ ...table, gameType });
  };
  // The price has three cases: undefined shows nothing, 0 shows FREE, and another amount shows as
  // a number. A truthiness check would wrongly hide the free tables. The names use `||`, so empty
  // strings get the fallback texts too.
  return (
    <Pressable onPress={join} style={styles.waiting}>
      <Avatar size={38} uri={hostAvatar} label={hostName || 'Host'} />
      <View style={styles.waitingTexts}>
        <Text style={styles.waitingTitle} numberOfLines={1}>
          {t('matchmaking.openTableWaiting')}
        </Text>
        <Text style={styles.waitingLine} numberOfLines={1}>
          {`${hostName || 'Host'} • ${roomName || 'Voice Room'}`}
        </Text>
      </View>
      <View style={styles.way}>
        {buyIn !== undefined && (
          <View style={styles.price}>
            <CurrencyIcon type="coins" size={15} />
            <Text style={styles.coins}>{buyIn === 0 ? 'FREE' : formatNumber(buyIn)}</Text>
          </View>
        )}
        <View style={styles.price}>
          <Text style={styles.join}>JOIN</Text>
          <Icon name="arrow-forward" size={16} color={hues.green[400]} />
        </View>
      </View>
    </Pressable>
  );
}

/**
 * Base for the wallet, the ranks button and the hero's pills. Without `as const`, `flexDirection`
 * and `alignItems` would widen to `string` and no longer fit the style types.
 */
const pill = { flexDirection: 'row', alignItems: 'center', borderRadius: radii.pill } as const;

/**
 * `screen` pushes the sheet to the bottom edge. Where the shared `pill` constant is spread, it
 * comes first so that a style can override it; `styles.pill` is a separate style built on it.
 * `start` needs `overflow: 'hidden'` to clip its gradient to the round corners. Values that depend
 * on the game or the window are set inline in the components.
 */
const styles = StyleSheet.create({
  screen: { justifyContent: 'flex-end' },
  sheet: {
    paddingTop: 8,
    borderTopLeftRadius: radii.xl,
    borderTopRightRadius: radii.xl,
    borderTopWidth: 1.5,
    borderColor: 'rgba(192, 132, 252, 0.5)',
    boxShadow: '0px -8px 40px rgba(139, 92, 246, 0.4)',
  },
  handle: {
    alignSelf: 'center',
    width: 40,
    height: 4,
    borderRadius: 2,
    backgroundColor: 'rgba(255, 255, 255, 0.25)',
  },
  header: { gap: 8, paddingHorizontal: 14, paddingTop: 10, paddingBottom: 12 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  space: { flex: 1 },
  title: { flex: 1, fontFamily: fonts.displayExtraBold, fontSize: 21, lineHeight: 30, color: hues.white },
  wallet: { ...pill, gap: 4, paddingHorizontal: 8, height: 28, backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  coins: { fontSize: 12, fontWeight: '800', color: colors.accent.gold },
  round: {
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 15,
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
  },
  ranks: {
    ...pill,
    gap: 4,
    height: 30,
    paddingHorizontal: 9,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.45)',
    backgroundColor: 'rgba(255, 200, 77, 0.12)',
  },
  ranksText: { fontSize: 11, fontWeight: '800', color: colors.accent.gold },
  body: { gap: 12, paddingHorizontal: 14, paddingBottom: 4 },
  hero: {
    height: 158,
    justifyContent: 'space-between',
    overflow: 'hidden',
    borderRadius: radii.lg,
    borderWidth: 1,
  },
  lowHero: { height: 96 },
  pills: { flexDirection: 'row', justifyContent: 'space-between', gap: 8, padding: 10 },
  pill: {
    ...pill,
    gap: 6,
    paddingHorizontal: 10,
    paddingVertical: 4,
    backgroundColor: 'rgba(8, 2, 20, 0.7)',
  },
  dot: { width: 7, height: 7, borderRadius: 4 },
  pillText: { fontSize: 10.5, fontWeight: '800', letterSpacing: 0.5, color: hues.white },
  subtitle: { padding: 12, fontFamily: fonts.displayBold, fontSize: 17, lineHeight: 24, color: hues.white },
  waiting: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 10,
    borderRadius: radii.lg,
    borderWidth: 1,
    borderColor: 'rgba(74, 222, 128, 0.5)',
    backgroundColor: 'rgba(22, 101, 52, 0.35)',
  },
  waitingTexts: { flex: 1 },
  waitingTitle: { fontSize: 13, fontWeight: '800', color: hues.green[400] },
  waitingLine: { fontSize: 12, color: '#d8f5e0' },
  way: { alignItems: 'flex-end', gap: 2 },
  price: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  join: { fontSize: 13, fontWeight: '900', color: hues.green[400] },
  stake: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 5 },
  stakeText: { fontSize: 13, fontWeight: '700', color: '#e2d4ff' },
  start: { overflow: 'hidden', borderRadius: radii.pill, boxShadow: '0px 4px 22px rgba(255, 160, 0, 0.5)' },
  startBody: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    height: 54,
    paddingHorizontal: 16,
  },
  startText: {
    flexShrink: 1,
    fontFamily: fonts.displayExtraBold,
    fontSize: 18,
    lineHeight: 26,
    color: '#2a1100',
  },
  hint: { fontSize: 12, lineHeight: 17, textAlign: 'center', color: '#a893cf' },
});
