/*
 * Shows a match that hasn't started: its terms, the joined players, the open seats and a way out.
 * It is drawn from its props and holds no state, so each new match from the parent updates it. The
 * host gets the start button and everyone else a waiting line, while onStart and onLeave hand the
 * work to the parent.
 */
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { LudoMatch } from '@/shared/wire/table-games';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Avatar } from '@/ui/identity/avatar';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { Card, CoinLine, PlainButton, styles as parts } from './parts';

/**
 * The second parameter replaces only the winner-takes-all text, as the lobby does to add '(100%)'.
 * Each other payout mode gives the split text, by which a pot of 300 would mean 200 and 100.
 */
export const splitText = ({ payoutMode }: LudoMatch, all = 'Winner Takes All') =>
  payoutMode === 'winner_takes_all' ? all : '1st (2/3) + 2nd (1/3)';

interface WaitingLobbyProps {
  match: LudoMatch;
  /**
   * Compared with the host's id to choose between start button and waiting line, and with each
   * player's id to add '(You)'.
   */
  myUserId: string;
  isStarting: boolean;
  onStart: () => void;
  onLeave: () => void;
}

export function WaitingLobby({ match, myUserId, isStarting, onStart, onLeave }: WaitingLobbyProps) {
  const { t } = useTranslation('ludo');
  // The defaults apply to undefined only. Without maxPlayers the number of joined players is used,
  // so two players read as 2/2 and no open seats follow.
  const { players = [], maxPlayers = players.length, hostUserId } = match;
  const canStart = players.length >= 2;
  // With 4 seats and 1 player, 3 placeholders are drawn. More players than seats gives 0 instead
  // of a negative count.
  const free = Math.max(0, maxPlayers - players.length);
  return (
    <>
      <Card title={`🎲 ${t('ludoWaitingLobby')}`}>
        <Text selectable style={parts.text}>
          Match ID: <Text style={styles.id}>{match._id}</Text>
        </Text>
        <CoinLine before="Stake:" coins={match.coinBuyIn ?? 0} after=" Coins" />
        <Text style={parts.text}>{`🎮 Mode: ${(match.gameMode ?? 'classic').toUpperCase()}`}</Text>
        <Text style={parts.text}>{`🏆 Pot Split: ${splitText(match, 'Winner Takes All (100%)')}`}</Text>
        <Text style={parts.text}>🛡️ Platform Fee: 5%</Text>
        {match.payoutMode === 'split_1st_2nd' && players.length === 2 && (
          <Text style={styles.small}>{t('2Players100ToWinner')}</Text>
        )}
      </Card>
      <Card title={`Joined Players (${players.length}/${maxPlayers})`}>
        {players.map(({ userId, displayName, avatarUrl, avatarFrame }, i) => (
          <View key={userId} style={styles.seat}>
            <Avatar uri={avatarUrl} label={displayName} size={44} avatarFrame={avatarFrame} userId={userId} />
            <View style={parts.shrink}>
              <Text numberOfLines={1} style={styles.name}>
                {displayName}
                {userId === myUserId ? ' (You)' : ''}
              </Text>
              <Text style={parts.label}>{userId === hostUserId ? '👑 Host' : `Player ${i + 1}`}</Text>
            </View>
          </View>
        ))}
        {Array.from({ length: free }, (_, i) => (
          <View key={players.length + i} style={[styles.seat, styles.free]}>
            <Text style={styles.nobody}>👤</Text>
            <Text style={parts.label}>{t('waiting')}</Text>
          </View>
        ))}
      </Card>
      {hostUserId === myUserId ? (
        <ZefaGoldButton
          size="lg"
          title={
            isStarting ? 'Starting...' : canStart ? '▶ Start Match Now' : 'Waiting for at least 2 players...'
          }
          disabled={isStarting || !canStart}
          onPress={onStart}
        />
      ) : (
        <View style={styles.waiting}>
          <ActivityIndicator size="small" color={colors.accent.gold} />
          <Text style={[parts.text, parts.shrink]}>{t('waitingForHostToStartMatch')}</Text>
        </View>
      )}
      <PlainButton title={t('leaveLobby')} onPress={onLeave} />
    </>
  );
}

/**
 * The figure in nobody is 44 wide like the avatar, so the texts of taken and open seats line up.
 */
const styles = StyleSheet.create({
  id: { fontWeight: '700', color: colors.accent.gold },
  small: { fontSize: 12, lineHeight: 17, color: colors.accent.gold },
  seat: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 52 },
  free: { opacity: 0.6 },
  nobody: { width: 44, fontSize: 26, lineHeight: 36, textAlign: 'center' },
  name: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: '#FFFFFF' },
  waiting: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 10, padding: 12 },
});
