import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { diagonal, down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { tableLookOf } from './table-invite-themes';
import { type TableCard, tableSeats } from './table-seats';

export { TABLE_INVITE_THEMES } from './table-invite-themes';
export type { TableCard } from './table-seats';

const MAX_CIRCLES = 4;

interface TableInviteCardProps {
  card: TableCard;
  onJoin: (matchId?: string) => void;
}

/** Invites to an open game table in the room, with a button to join it. */
export function TableInviteCard({ card, onJoin }: TableInviteCardProps) {
  const { t } = useTranslation('games');
  const { name, icon, gradient: colors, accent } = tableLookOf((card.gameType || 'ludo').toLowerCase());
  const { seats, taken, isFull } = tableSeats(card);
  const buyIn = card.buyIn ?? card.coinBuyIn ?? 0;
  const mode = card.gameMode && card.gameMode !== 'standard' ? card.gameMode.toUpperCase() : null;
  return (
    <View style={[styles.card, gradient(diagonal(colors)), { borderColor: `${accent}55` }]}>
      <View style={styles.top}>
        <View style={[styles.icon, { borderColor: `${accent}88` }]}>
          <Text style={styles.emoji}>{icon}</Text>
        </View>
        <View style={styles.titles}>
          <View style={styles.titleRow}>
            <Text numberOfLines={1} style={styles.title}>
              {name}
            </Text>
            {mode && (
              <Text numberOfLines={1} style={[styles.mode, { color: accent, borderColor: `${accent}66` }]}>
                {mode}
              </Text>
            )}
          </View>
          <Text numberOfLines={1} style={styles.host}>
            {t('lobby.hostedBy', { name: card.hostName })}
          </Text>
        </View>
        {isFull || card.isOver ? (
          <View style={[styles.join, styles.full]}>
            <Text style={styles.fullText}>{card.isOver ? t('gameEnded') : t('lobby.full')}</Text>
          </View>
        ) : (
          <Pressable
            hitSlop={6}
            onPress={() => onJoin(card.matchId)}
            style={[styles.join, styles.open]}
            pressedScale={0.96}
          >
            <Icon name="play" size={10} color={BROWN} />
            <Text style={styles.joinText}>{t(['lobby.join', 'lobby.joinMatch'])}</Text>
          </Pressable>
        )}
      </View>
      <View style={styles.meta}>
        <View style={styles.buyIn}>
          <CurrencyIcon type="coins" size={12} />
          <Text style={styles.amount}>{buyIn > 0 ? formatNumber(buyIn) : t('lobby.free')}</Text>
        </View>
        <View style={styles.seats}>
          <View style={styles.strip}>
            {Array.from({ length: Math.min(MAX_CIRCLES, seats) }, (_, i) => (
              <Seat key={i} at={i} isTaken={i < taken} player={card.players?.[i]} accent={accent} />
            ))}
          </View>
          <Text style={styles.count}>{`${taken}/${seats}`}</Text>
        </View>
      </View>
    </View>
  );
}

interface SeatProps {
  at: number;
  isTaken: boolean;
  player?: NonNullable<TableCard['players']>[number];
  accent: string;
}

function Seat({ at, isTaken, player, accent }: SeatProps) {
  const place = at > 0 && styles.overlapping;
  const color = isTaken ? accent : 'rgba(255, 255, 255, 0.3)';
  return (
    <View style={[styles.seat, place, { zIndex: MAX_CIRCLES - at, borderColor: color }]}>
      {isTaken && player?.avatarUrl ? (
        <Avatar
          uri={player.avatarUrl}
          label={player.displayName}
          userId={player.userId}
          avatarFrame={player.avatarFrame}
          size={18}
          animated={false}
        />
      ) : (
        <View style={[styles.dot, { backgroundColor: isTaken ? accent : 'rgba(255, 255, 255, 0.25)' }]} />
      )}
    </View>
  );
}

const BROWN = '#3b1d00';

const styles = StyleSheet.create({
  card: {
    width: '100%',
    maxWidth: 320,
    padding: 10,
    gap: 8,
    borderRadius: 14,
    borderWidth: 1,
    boxShadow: '0px 6px 16px rgba(0, 0, 0, 0.4)',
  },
  top: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  icon: {
    width: 32,
    height: 32,
    borderRadius: 16,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255, 255, 255, 0.14)',
  },
  emoji: { fontSize: 16, lineHeight: 22 },
  titles: { flex: 1 },
  titleRow: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 5 },
  title: { flexShrink: 1, fontSize: 13, lineHeight: 18, fontWeight: '900', color: hues.white },
  mode: {
    flexShrink: 0,
    paddingHorizontal: 4,
    borderWidth: 1,
    borderRadius: 4,
    fontSize: 8.5,
    lineHeight: 12,
    fontWeight: '800',
  },
  host: { fontSize: 10, lineHeight: 15, color: 'rgba(255, 255, 255, 0.7)' },
  join: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    height: 28,
    paddingHorizontal: 12,
    borderRadius: 14,
  },
  open: { ...gradient(down(['#ffe066', '#ff9f1c'])), boxShadow: '0px 2px 8px rgba(255, 159, 28, 0.45)' },
  full: { backgroundColor: 'rgba(255, 255, 255, 0.14)' },
  joinText: { fontSize: 11, lineHeight: 16, fontWeight: '900', color: BROWN },
  fullText: { fontSize: 11, lineHeight: 16, fontWeight: '800', color: 'rgba(255, 255, 255, 0.65)' },
  meta: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingTop: 7,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: 'rgba(255, 255, 255, 0.22)',
  },
  buyIn: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 999,
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
  },
  amount: { fontSize: 10, lineHeight: 14, fontWeight: '800', color: hues.gold[200] },
  seats: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  strip: { flexDirection: 'row' },
  seat: {
    width: 20,
    height: 20,
    borderRadius: 10,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(10, 6, 24, 0.9)',
  },
  overlapping: { marginStart: -6 },
  dot: { width: 7, height: 7, borderRadius: 3.5 },
  count: { fontSize: 10, lineHeight: 14, fontWeight: '700', color: 'rgba(255, 255, 255, 0.8)' },
});
