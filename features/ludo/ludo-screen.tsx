import { useMutation } from '@tanstack/react-query';
import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { createLudoMatch, joinLudoMatch, leaveLudoMatch, startLudoMatch } from '@/features/minigames/api';
import { goBackOrParent } from '@/lib/navigation';
import { useAuthStore } from '@/store/auth.store';
import { ZefaGoldButton } from '@/ui/gold-button';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';
import { LudoBoardView } from './board/ludo-board-view';
import { CreateOrJoin } from './solo/create-or-join';
import { CoinLine, ErrorBanner, PlainButton } from './solo/parts';
import { useLudoMatch } from './solo/use-ludo-match';
import { splitText, WaitingLobby } from './solo/waiting-lobby';
import { refusalOf } from './table/ludo-table';
import { boardWidthIn } from './table/play-view';

const PARENT = '/(tabs)/games';
/** The words above the board and the button below it. */
const AROUND = 150;

interface LudoScreenProps {
  matchId?: string;
  /** The stake to begin with, in words of a link. */
  stake?: string;
}

/** Ludo outside the rooms. */
export function LudoScreen({ matchId, stake }: LudoScreenProps) {
  const { t } = useTranslation('ludo');
  const userId = useAuthStore((s) => s.userId) ?? '';
  const window = useWindowDimensions();
  const top = useTopInset(12);
  const bottom = useBottomInset(16);
  const { match, accept, drop, error, setError, isRolling, roll, move } = useLudoMatch(userId, matchId);

  const answers = (failure: string) => ({
    onSuccess: (changed: Parameters<typeof accept>[0]) => {
      setError(null);
      accept(changed);
    },
    onError: (refusal: unknown) => setError(refusalOf(refusal, failure)),
  });
  const create = useMutation({ mutationFn: createLudoMatch, ...answers('Failed to create match') });
  const join = useMutation({ mutationFn: joinLudoMatch, ...answers('Failed to join match') });
  const start = useMutation({ mutationFn: startLudoMatch, ...answers('Could not start match') });
  const leave = useMutation({
    mutationFn: leaveLudoMatch,
    onSuccess: () => {
      setError(null);
      drop();
    },
    onError: (refusal) => setError(refusalOf(refusal, 'Could not leave match')),
  });

  const page = [styles.page, { paddingTop: top, paddingBottom: bottom }];
  const leaveMatch = () => match && leave.mutate(match._id);
  const back = () => goBackOrParent(PARENT);
  const pot = match?.totalPot ?? 0;
  return (
    <LinearGradient colors={['#3B1478', '#1D0B3F', '#0C0420']} style={styles.fill}>
      {match?.status === 'finished' ? (
        <View style={[styles.result, { paddingBottom: bottom }]}>
          <Text style={styles.cup}>🏆</Text>
          <Text accessibilityRole="header" style={styles.over}>
            {t('gameOver')}
          </Text>
          <Text style={styles.winner}>
            {`Winner: ${match.players?.find((player) => player.userId === match.winnerUserId)?.displayName || 'Winner'}`}
          </Text>
          <CoinLine before="Total Pot:" coins={pot} after=" Coins" />
          <ZefaGoldButton size="lg" title={t('backToLudoHome')} onPress={drop} />
        </View>
      ) : match?.status === 'in_progress' ? (
        <ScrollView contentContainerStyle={[page, styles.game]}>
          <View style={styles.above}>
            <View style={styles.head}>
              <View style={styles.grow}>
                <CoinLine
                  before={`🎲 ${(match.gameMode ?? 'classic').toUpperCase()} LUDO •`}
                  coins={match.coinBuyIn ?? 0}
                  after=" Coins"
                />
              </View>
              <Pressable accessibilityRole="button" hitSlop={8} onPress={back} style={styles.small}>
                <Text numberOfLines={1} style={styles.smallText}>
                  {t('Minimize')}
                </Text>
              </Pressable>
            </View>
            <CoinLine before="Total Pot:" coins={pot} after={` (${splitText(match)}) • 5% fee`} />
          </View>
          <ErrorBanner error={error} />
          <LudoBoardView
            match={match}
            myUserId={userId}
            width={boardWidthIn(window.width, window.height - top - bottom - AROUND + 60)}
            isRolling={isRolling}
            onRollDice={roll}
            onMoveToken={move}
          />
          <PlainButton title={t('resignLeaveMatch')} onPress={leaveMatch} />
        </ScrollView>
      ) : (
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={page}>
          {match?.status === 'waiting' ? (
            <>
              <ErrorBanner error={error} />
              <WaitingLobby
                match={match}
                myUserId={userId}
                isStarting={start.isPending}
                onStart={() => start.mutate(match._id)}
                onLeave={leaveMatch}
              />
            </>
          ) : (
            <>
              <View style={styles.head}>
                <Pressable accessibilityRole="button" hitSlop={8} onPress={back} style={styles.small}>
                  <Text numberOfLines={1} style={styles.smallText}>
                    {t('Back')}
                  </Text>
                </Pressable>
                <Text accessibilityRole="header" numberOfLines={2} style={styles.title}>
                  {`🎲 ${t('realLudoMultiplayer')}`}
                </Text>
              </View>
              <ErrorBanner error={error} />
              <CreateOrJoin
                stake={stake}
                isCreating={create.isPending}
                isJoining={join.isPending}
                onCreate={create.mutate}
                onJoin={join.mutate}
              />
            </>
          )}
        </ScrollView>
      )}
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  grow: { flex: 1, minWidth: 0 },
  page: { flexGrow: 1, width: '100%', maxWidth: 560, alignSelf: 'center', paddingHorizontal: 16, gap: 14 },
  game: { alignItems: 'center', paddingHorizontal: 0 },
  above: { alignSelf: 'stretch', gap: 4, paddingHorizontal: 16 },
  head: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flex: 1, fontFamily: fonts.displayBold, fontSize: 18, lineHeight: 25, color: colors.accent.gold },
  small: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: 13,
    borderRadius: 18,
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
  },
  smallText: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: '#FFFFFF' },
  result: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 24 },
  cup: { fontSize: 72, lineHeight: 92 },
  over: { fontFamily: fonts.displayExtraBold, fontSize: 30, lineHeight: 40, color: colors.accent.gold },
  winner: { fontSize: 17, lineHeight: 24, fontWeight: '700', color: '#FFFFFF' },
});
