import { useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useOwnRecord } from '@/features/users/use-own-record';
import { formatNumber } from '@/lib/formatters';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { AristocracyPage } from '@/shared/wire/leaderboard';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { getMyLevels } from '../api';
import { BOARDS, type BoardId, isGuestBoard, rankNameOf } from '../boards/boards';
import { type LeaderboardRow, nameOf } from '../boards/ranking-row';
import type { CardSubject } from '../boards/use-user-card';

interface Standing {
  rank: string;
  name: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  line: string;
  icon?: 'gold' | 'diamond';
  onPress?: () => void;
}

interface OwnStandingProps {
  board: BoardId;
  userId: string | null;
  ownRow?: LeaderboardRow;
  myPosition?: AristocracyPage['myPosition'];
  onClose: () => void;
  onUser: (subject: CardSubject) => void;
}

const HINT = 'Send or receive gifts to rise on the leaderboard!';
const TRACKS = {
  blue: { icon: 'gold', unit: 'coins' },
  pink: { icon: 'diamond', unit: 'diamonds' },
} as const;

export function OwnStanding(props: OwnStandingProps) {
  const bottom = useBottomInset(12);
  const royal = useRoyalStanding(props);
  const common = useStanding(props);
  const standing = props.board === 'royal' ? royal : common;
  return (
    <Pressable
      disabled={!standing.onPress}
      onPress={standing.onPress}
      style={[styles.footer, { paddingBottom: bottom }]}
    >
      <Text style={styles.rank}>{standing.rank}</Text>
      <View style={styles.face}>
        <Avatar
          uri={standing.avatarUrl}
          frame={standing.avatarFrame}
          label={standing.avatarUrl ? standing.name : 'Me'}
          size={36}
          animated={false}
        />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {standing.name}
        </Text>
        <View style={styles.line}>
          {standing.icon && <CurrencyIcon type={standing.icon} size={13} />}
          <Text numberOfLines={2} style={styles.lineText}>
            {standing.line}
          </Text>
        </View>
      </View>
    </Pressable>
  );
}

function useStanding({ board, userId, ownRow, onUser }: OwnStandingProps): Standing {
  const { user: me } = useOwnRecord();
  const { data: levels } = useQuery({
    queryKey: APP_QUERY_KEYS.user.levels,
    queryFn: getMyLevels,
    enabled: userId !== null,
  });
  const track = board === 'blue' || board === 'pink' ? board : null;
  const mine = track && levels?.[track];
  const unit = track && TRACKS[track].unit;
  const line = () => {
    if (ownRow && !track) {
      const look = isGuestBoard(board) ? undefined : BOARDS[board].scoreLook;
      return look ? look(ownRow.score)[1] : ownRow.score;
    }
    if (ownRow) return `${formatNumber(ownRow.rawValue ?? 0)} ${unit} • Level ${ownRow.level}`;
    return mine ? `Level ${mine.level} • ${formatNumber(mine.total ?? 0)} ${unit}` : HINT;
  };
  // A couple's row has the picture of its first partner, who may not be the user.
  const face = ownRow && !ownRow.userB ? ownRow : me;
  return {
    rank: ownRow ? `#${ownRow.rank}` : '—',
    name: ownRow?.name ?? 'My Standing',
    avatarUrl: face?.avatarUrl,
    avatarFrame: face?.avatarFrame,
    line: line(),
    icon: track && (ownRow || mine) ? TRACKS[track].icon : undefined,
    onPress: userId
      ? () =>
          onUser({
            userId,
            name: me ? nameOf(me) : 'Me',
            avatarUrl: me?.avatarUrl,
            level: ownRow?.level ?? 1,
          })
      : undefined,
  };
}

function useRoyalStanding({ ownRow, myPosition, onClose, onUser }: OwnStandingProps): Standing {
  const { t } = useTranslation('common');
  const { user: me } = useOwnRecord();
  const entry = myPosition?.entry;
  const holder = entry ?? ownRow;
  if (!holder) {
    return {
      rank: '—',
      name: t('yourPosition'),
      avatarUrl: me?.avatarUrl,
      avatarFrame: me?.avatarFrame,
      line: t('noPatentHold'),
      onPress() {
        onClose();
        router.push('/vip-center');
      },
    };
  }
  const isHidden = entry?.isAnonymous === true;
  const name = isHidden ? 'Anonymous (You)' : entry ? nameOf(entry) : (ownRow?.name ?? '');
  return {
    rank: `#${myPosition?.rank ?? ownRow?.rank}`,
    name,
    avatarUrl: isHidden ? null : holder.avatarUrl,
    avatarFrame: isHidden ? null : holder.avatarFrame,
    line: `👑 ${rankNameOf(holder.vipTier ?? 1)} • ${holder.seniorityMonths ?? 0} mo seniority`,
    onPress:
      entry && !isHidden
        ? () => onUser({ userId: entry.userId, name, avatarUrl: entry.avatarUrl, level: entry.vipTier })
        : undefined,
  };
}

const styles = StyleSheet.create({
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 16,
    paddingTop: 12,
    borderTopWidth: 1,
    borderTopColor: 'rgba(255, 200, 77, 0.4)',
    backgroundColor: '#2a1254',
    boxShadow: '0px -8px 24px rgba(0, 0, 0, 0.4)',
  },
  rank: {
    minWidth: 34,
    color: colors.accent.gold,
    fontFamily: fonts.displayBold,
    fontSize: 18,
    lineHeight: 25,
    textAlign: 'center',
  },
  // Leaves room for avatar frames, which are larger than the picture.
  face: { marginHorizontal: 4 },
  texts: { flex: 1, alignItems: 'flex-start' },
  name: { maxWidth: '100%', color: hues.white, fontSize: 15, fontWeight: '800' },
  line: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 5, marginTop: 2 },
  lineText: { flexShrink: 1, color: '#c9b8f5', fontSize: 12 },
});
