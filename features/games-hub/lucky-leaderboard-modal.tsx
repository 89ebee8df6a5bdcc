// The users who have bet the most in lucky games, today or this week.

import { useQuery } from '@tanstack/react-query';
import { memo, useState } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { useRoomPresence } from '@/features/friends/use-room-presence';
import { useNewDays } from '@/hooks/use-new-days';
import { listOf } from '@/lib/api/json';
import { formatCompact } from '@/lib/format-compact';
import { formatKnown } from '@/lib/formatters';
import { LUCKY_DAY_PRIZES, MIN_STAKE_FOR_PRIZE } from '@/shared/board-prizes';
import type { LuckyBoardWindow } from '@/shared/wire/minigames';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { ScrollableTabs, Tabs } from '@/ui/primitives/tabs';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { getLuckyLeaderboard } from './api';
import { BoardMessage, BoardSheet, Figure, PrizeBanner, StandingBar } from './boards/board-sheet';
import { RankedPeople } from './boards/ranked-people';
import { styles } from './boards/styles';

/**
 * Within 20 seconds, returning to a game and time window already seen uses the cached ranking
 * without a new request.
 */
const FRESH_MS = 20_000;

/**
 * The keys are sent with the request as the time window; 'today' is also the initial choice.
 */
const WINDOWS = [
  { key: 'today', label: 'TODAY (DAILY PRIZES)', icon: 'sparkles' },
  { key: '7d', label: 'WEEKLY (7 DAYS)', icon: 'calendar' },
] as const;

/**
 * 'all' stands for no particular game: it is the default and the one initial value that leaves the
 * tabs visible. These ids differ in spelling from the keys of `luckyGames`, for example
 * 'hot-greedy' here and 'hotgreedy' there, so the two can't be exchanged.
 */
export const LUCKY_GAME_TABS = [
  { id: 'all', label: 'All Games', icon: '🏆' },
  { id: 'greedy', label: 'Vodiza', icon: '🍖' },
  { id: 'hot-greedy', label: 'Zed Evovuz', icon: '🔥' },
  { id: 'fruit-slot', label: 'Zuziv Urudi', icon: '🍒' },
  { id: 'spin77', label: '77 Deza', icon: '🎰' },
  { id: 'mystery-box', label: 'Mystery Box', icon: '🎁' },
  { id: 'gem-cascade', label: 'Zer Edodari', icon: '💎' },
  { id: 'crash-rocket', label: 'Zevuv Udoriv', icon: '🚀' },
] as const;

/** Titles of leaderboards for a single game. */
export const LUCKY_GAME_TITLES: Record<string, string> = {
  greedy: 'VARUZI VOZ',
  'hot-greedy': 'ZED EVOVUZ',
  'animal-rush': 'VIRUZI VIZO',
  'fruit-slot': 'ZUZIV URUDI',
  spin77: '77 DEZA',
  'mystery-box': 'MYSTERY BOX',
  'gem-cascade': 'ZER EDODARI',
  'crash-rocket': 'ZEVUV UDORIV',
};

interface LuckyLeaderboardModalProps {
  visible: boolean;
  /**
   * An id as in `LUCKY_GAME_TABS`. It also decides whether the title names a single game.
   */
  initialGame?: string;
  /** Hides the tabs of other games. They are also hidden if `initialGame` names a game. */
  lockedGame?: boolean;
  onClose: () => void;
}

/**
 * Shared prefix of the query keys, completed by game and time window, so that each combination is
 * cached separately.
 */
const BOARDS_KEY = ['games', 'lucky-leaderboard'];

/**
 * `Board` exists only while the modal is visible, so its choices are forgotten on closing. A
 * different `initialGame` changes the key and starts a new board, since state set on mount would
 * not follow the prop.
 */
export const LuckyLeaderboardModal = memo(({ visible, ...props }: LuckyLeaderboardModalProps) =>
  visible ? <Board key={props.initialGame} {...props} /> : null,
);

function Board({ initialGame = 'all', lockedGame, onClose }: Omit<LuckyLeaderboardModalProps, 'visible'>) {
  // With the tabs hidden nothing calls `setGame`, so a locked board stays on this game until it
  // unmounts.
  const [game, setGame] = useState(initialGame);
  // Hides the global `window` inside this component.
  const [window, setWindow] = useState<LuckyBoardWindow>('today');
  // `isError` is also set when a refresh fails after an earlier success, so the error message then
  // takes the place of the ranking. During a retry `isFetching` is true, which brings back the
  // spinner instead of leaving the message and its button in view.
  const { data, isLoading, isError, isFetching, refetch } = useQuery({
    queryKey: [...BOARDS_KEY, game, window],
    queryFn: () => getLuckyLeaderboard(game, window),
    staleTime: FRESH_MS,
  });
  useNewDays(BOARDS_KEY);
  // Translates the entry's `username`, `avatar` and `frame` into the names that `RankedPeople`
  // reads. Spreading the entry first keeps `totalBet`, which the score callbacks need.
  const players = listOf(data?.entries).map((entry) => ({
    ...entry,
    name: entry.username,
    avatarUrl: entry.avatar,
    avatarFrame: entry.frame,
  }));
  const presence = useRoomPresence(players.map(({ userId }) => userId));
  // Depends on the props and not on the selected tab. Opened with 'spin77', the title is "77 DEZA
  // LEADERBOARD"; opened without a game or lock, it stays "LUCKY LEADERBOARD" whichever tab is
  // chosen. A locked game without an entry in the titles shows its id in capitals.
  const isLocked = lockedGame || initialGame !== 'all';

  // The standing bar is present in each state: its rank is a dash until data arrives, then
  // "Unranked" if the user has no rank. In the rows, a stake exactly equal to
  // `MIN_STAKE_FOR_PRIZE` already qualifies, and a missing one counts as 0.
  return (
    <BoardSheet
      title={`${isLocked ? (LUCKY_GAME_TITLES[game] ?? game.toUpperCase()) : 'LUCKY'} LEADERBOARD`}
      pill="DAILY PRIZES"
      subtitle="Top 3 players win Gold rewards at 00:00:05 IST"
      onClose={onClose}
    >
      <Tabs
        look="outline"
        isSmall
        tabs={WINDOWS}
        activeKey={window}
        onSelect={setWindow}
        style={styles.tabs}
      />
      <PrizeBanner
        title="DAILY RANK PRIZES (PER GAME)"
        note={<Text style={styles.prizeNoteText}>Min 100K bet to qualify</Text>}
        prizes={LUCKY_DAY_PRIZES}
      />
      {!isLocked && (
        <ScrollableTabs
          tabs={LUCKY_GAME_TABS.map(({ id, label, icon }) => ({ key: id, label: `${icon} ${label}` }))}
          activeKey={game}
          onSelect={setGame}
          look="gold"
          style={styles.tabs}
        />
      )}
      {isError && !isFetching ? (
        <BoardMessage
          icon="alert-circle"
          color={colors.status.danger}
          title="Unable to Load Rankings"
          text="Failed to fetch leaderboard data. Tap below to retry."
        >
          <ZefaGoldButton title="Retry" onPress={() => void refetch()} />
        </BoardMessage>
      ) : isLoading || isError ? (
        <View style={styles.message}>
          <ActivityIndicator size="large" color={colors.accent.gold} />
          <Text style={styles.messageText}>Updating Lucky rankings...</Text>
        </View>
      ) : players.length === 0 ? (
        <BoardMessage
          icon="dice-outline"
          title="No Bets Placed Yet"
          text={`Place the first bet to claim the #1 spot and today's ${LUCKY_DAY_PRIZES[0].toLocaleString('en-US')} Gold prize!`}
        />
      ) : (
        <RankedPeople
          players={players}
          presence={presence}
          avatarSizes={[58, 48, 48, 36]}
          pillars={[38, 26, 18]}
          crown="👑"
          onClose={onClose}
          scoreOf={({ totalBet }, isFirst) => (
            <>
              <CurrencyIcon type="gold" amount={totalBet} size={isFirst ? 12 : 11} />
              <Text style={[styles.scoreText, isFirst && styles.first]}>{formatCompact(totalBet)}</Text>
            </>
          )}
          lineOf={({ totalBet = 0 }) =>
            totalBet >= MIN_STAKE_FOR_PRIZE ? 'Qualified for prizes ✨' : 'Under 100K minimum'
          }
          rowScoreOf={({ totalBet = 0 }) => <Stake coins={totalBet} />}
        />
      )}
      <StandingBar rank={data ? (data.myRank ? `#${data.myRank}` : 'Unranked') : '—'}>
        <Figure label={window === 'today' ? 'Total Bet Today' : 'Total Bet (7D)'}>
          <Stake coins={data && (data.myScore ?? 0)} />
        </Figure>
      </StandingBar>
    </BoardSheet>
  );
}

/**
 * Undefined `coins` means that the amount is not known yet, while 0 is a real amount. The standing
 * bar relies on this: it passes undefined until data arrives, and 0 if the answer holds no score.
 */
const Stake = ({ coins }: { coins?: number }) => (
  <View style={styles.score}>
    <CurrencyIcon type="gold" amount={coins} size={13} />
    <Text style={styles.figureText}>{formatKnown(coins, formatCompact)}</Text>
  </View>
);
