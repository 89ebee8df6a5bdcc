// The users who have won the most in table games, this week or today.
import { useQuery } from '@tanstack/react-query';
import { memo, useState } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { useRoomPresence } from '@/features/friends/use-room-presence';
import { useNewDays } from '@/hooks/use-new-days';
import { useServerTime } from '@/hooks/use-server-time';
import { listOf } from '@/lib/api/json';
import { formatLeaderboardAmount } from '@/lib/format-compact';
import { TABLE_WEEK_PRIZES } from '@/shared/board-prizes';
import type { GameBoardEntry, GameBoardPeriod } from '@/shared/wire/minigames';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { ErrorState } from '@/ui/primitives/error-state';
import { Tabs } from '@/ui/primitives/tabs';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { getGameLeaderboard } from './api';
import { BoardMessage, BoardSheet, Figure, PrizeBanner, StandingBar } from './boards/board-sheet';
import { RankedPeople } from './boards/ranked-people';
import { styles } from './boards/styles';
import { getTimeUntilSundayIST } from './boards/week-end';

/**
 * For 30 seconds a fetched board counts as fresh, so going back to a game and period seen within
 * that time shows the cached board without a new request.
 */
const FRESH_MS = 30_000;

/**
 * The keys double as the `period` of the request and as part of the query key, so only labels and
 * icons can change freely.
 */
const PERIODS = [
  { key: 'weekly', label: 'WEEKLY RANKS (PRIZES)', icon: 'trophy' },
  { key: 'daily', label: 'DAILY HALL OF FAME', icon: 'calendar' },
] as const;

/**
 * The ids are sent to the server as they stand. 'pool' must remain among them, because it is the
 * board's default.
 */
export const LEADERBOARD_GAME_TABS = [
  { id: 'pool', label: '8-Ball Pool', icon: '🎱' },
  { id: 'viru', label: 'Viru', icon: '🃏' },
  { id: 'carrom', label: 'Carrom', icon: '🎯' },
  { id: 'ludo', label: 'Ludo Party', icon: '🎲' },
] as const;

/** Excludes bots, and accounts that still have a placeholder name ("Player 12"). */
const isRealPlayer = (entry: GameBoardEntry | null | undefined): entry is GameBoardEntry =>
  !!entry && !/^(bot|mock)_/.test(String(entry.userId)) && !/^\s*player/i.test(entry.displayName ?? '');

interface GameLeaderboardModalProps {
  visible: boolean;
  /**
   * Read only when the board mounts; without it, the board opens on 'pool'.
   */
  initialGame?: string;
  onClose: () => void;
}

/**
 * Common start of the query keys of these boards. React Query can match keys by prefix, so this
 * one key can address each game and period at once.
 */
const BOARDS_KEY = ['game-leaderboard'];

/**
 * While `visible` is false nothing is mounted, so no query runs and the next opening starts from
 * the initial tabs. The key remounts the board if `initialGame` changes while it is open;
 * `useState` alone would keep the old game.
 */
export const GameLeaderboardModal = memo(({ visible, ...props }: GameLeaderboardModalProps) =>
  visible ? <Board key={props.initialGame} {...props} /> : null,
);

/**
 * The selected tabs form the query key, and the answer passes through a filter and a renaming step
 * into `RankedPeople`. Both rows of tabs stay outside the loading, error and empty states, so the
 * user can change to another board from each of them.
 */
function Board({ initialGame = 'pool', onClose }: Omit<GameLeaderboardModalProps, 'visible'>) {
  const [game, setGame] = useState(initialGame);
  const [period, setPeriod] = useState<GameBoardPeriod>('weekly');
  // `isLoadingError` is true only if there is no data yet. When a later refresh fails, the earlier
  // ranking stays on screen instead of giving way to the error.
  const { data, isLoading, isLoadingError, refetch } = useQuery({
    queryKey: [...BOARDS_KEY, game, period],
    queryFn: () => getGameLeaderboard(game, period),
    staleTime: FRESH_MS,
  });
  useNewDays(BOARDS_KEY);
  // `RankedPeople` reads `name`, which the entries carry as `displayName`. The other fields are
  // kept, since the callbacks below read points, level and wins from them.
  const players = listOf(data?.leaderboard)
    .filter(isRealPlayer)
    .map((entry) => ({ ...entry, name: entry.displayName }));
  // Uses the filtered list, so presence is requested only for players who can appear.
  const presence = useRoomPresence(players.map(({ userId }) => userId));
  // Prizes exist for the week only: this switches both the banner and the chips on the podium.
  const isWeekly = period === 'weekly';
  // The user's standing arrives separately from the list, so the bar below can show it even if the
  // user is not among the players. Without it, the bar is left out.
  const mine = data?.myRank;

  return (
    <BoardSheet
      title="GAME LEADERBOARD"
      subtitle="Weekly Top 3 win exclusive Gold rewards!"
      onClose={onClose}
    >
      <Tabs
        look="outline"
        isSmall
        tabs={PERIODS}
        activeKey={period}
        onSelect={setPeriod}
        style={styles.tabs}
      />
      {isWeekly && <PrizeBanner title="WEEKLY GOLD PRIZES" note={<Countdown />} prizes={TABLE_WEEK_PRIZES} />}
      <Tabs
        isSmall
        tabs={LEADERBOARD_GAME_TABS.map(({ id, label, icon }) => ({ key: id, label: `${icon} ${label}` }))}
        activeKey={game}
        onSelect={setGame}
        style={styles.tabs}
      />
      {isLoading ? (
        <View style={styles.message}>
          <ActivityIndicator size="large" color={colors.accent.gold} />
        </View>
      ) : isLoadingError ? (
        <ErrorState onRetry={() => void refetch()} />
      ) : players.length === 0 ? (
        <BoardMessage
          icon="game-controller-outline"
          title="No matches recorded yet for this game."
          text="Compete in matches to claim Top 1 and win 100K Gold!"
        />
      ) : (
        <RankedPeople
          players={players}
          presence={presence}
          avatarSizes={[64, 54, 50, 38]}
          pillars={[48, 34, 24]}
          crown={'👑\n🥇'}
          onClose={onClose}
          scoreOf={({ points }, isFirst) => (
            <Text style={[styles.scoreText, isFirst && styles.first]}>
              {`${formatLeaderboardAmount(points)} XP`}
            </Text>
          )}
          prizeOf={
            isWeekly
              ? (place) => (
                  <View style={styles.chip}>
                    <CurrencyIcon type="gold" amount={TABLE_WEEK_PRIZES[place]} size={11} />
                    <Text style={styles.chipText}>{`${TABLE_WEEK_PRIZES[place]! / 1000}K`}</Text>
                  </View>
                )
              : undefined
          }
          lineOf={({ accountLevel = 0, wins = 0, matchesPlayed = 0 }) =>
            `Lv.${accountLevel} • ${wins} Wins / ${matchesPlayed} Matches`
          }
          rowScoreOf={({ points }) => (
            <View style={styles.figure}>
              <Text style={styles.figureText}>{formatLeaderboardAmount(points)}</Text>
              <Text style={styles.rowLine}>XP</Text>
            </View>
          )}
        />
      )}
      {mine && (
        <StandingBar rank={`#${mine.rank}`}>
          <Figure label="Points (XP)">
            <Text style={styles.figureText}>{formatLeaderboardAmount(mine.points)}</Text>
          </Figure>
          <Figure label="Wins">
            <Text style={styles.figureText}>{mine.wins ?? 0}</Text>
          </Figure>
        </StandingBar>
      )}
    </BoardSheet>
  );
}

/**
 * A component of its own, so that updates of the clock render this note again and not the whole
 * board.
 */
function Countdown() {
  // Following the server's time keeps a wrong device clock from shifting the countdown. With
  // 217,845 full seconds left, the text is "Resets in 2d 12h 30m 45s".
  const now = useServerTime();
  return (
    <View style={styles.prizeNote}>
      <Icon name="time" size={13} color={colors.text.soft} />
      <Text style={styles.prizeNoteText}>{`Resets in ${getTimeUntilSundayIST(now)}`}</Text>
    </View>
  );
}
