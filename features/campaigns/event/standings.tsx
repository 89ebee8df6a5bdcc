// The ranking of a campaign: the first three on a podium, the others in a list, and the viewer's position.
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { CampaignBoard, CampaignStanding } from '@/shared/wire/campaign';
import { Avatar } from '@/ui/identity/avatar';
import { down, gradient } from '@/ui/identity/gradient';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { Amount } from './amount';

/** How the first three are shown. `size` is for their avatar, `step` is the height of the podium below them. */
const PLACES = {
  1: { size: 66, step: 62, color: colors.accent.gold, sign: '👑', label: 'TOP 1' },
  2: { size: 54, step: 46, color: '#5aa2ff', sign: '🥈', label: 'TOP 2' },
  3: { size: 54, step: 46, color: '#ff9d3c', sign: '🥉', label: 'TOP 3' },
} as const;

interface PodiumSlotProps {
  rank: keyof typeof PLACES;
  row?: CampaignStanding;
}

export const PodiumSlot = memo(function PodiumSlot({ rank, row }: PodiumSlotProps) {
  const { t } = useTranslation('common');
  const { size, step, color, sign, label } = PLACES[rank];
  const isFirst = rank === 1;
  return (
    <View style={[styles.slot, isFirst && styles.first]}>
      {row ? (
        <>
          <View style={[styles.halo, { borderRadius: size, boxShadow: `0px 0px 22px ${color}88` }]}>
            <Avatar
              uri={row.avatarUrl}
              label={row.userName}
              userId={row.userId}
              avatarFrame={row.avatarFrame}
              size={size}
              animated={false}
            />
          </View>
          <Text
            style={[styles.badge, { backgroundColor: color }]}
          >{`${sign} ${t(`top${rank}`, label)}`}</Text>
          <Text numberOfLines={1} style={[styles.name, isFirst && styles.firstName]}>
            {row.userName}
          </Text>
          <Amount amount={row.score} size={isFirst ? 16 : 13} style={isFirst && styles.firstScore} />
        </>
      ) : (
        <View style={[styles.nobody, { width: size, height: size, borderRadius: size / 2 }]}>
          <Text style={styles.nobodyRank}>{rank}</Text>
        </View>
      )}
      <View
        style={[
          styles.step,
          { height: step, borderColor: color },
          gradient(down([`${color}66`, `${color}05`])),
        ]}
      >
        <Text style={[styles.stepRank, { color }]}>{rank}</Text>
      </View>
    </View>
  );
});

export const BoardRow = memo(function BoardRow({ row }: { row: CampaignStanding }) {
  return (
    <View style={styles.row}>
      <Text style={styles.rank}>{row.rank}</Text>
      <Avatar
        uri={row.avatarUrl}
        label={row.userName}
        userId={row.userId}
        avatarFrame={row.avatarFrame}
        size={38}
        animated={false}
      />
      <Text numberOfLines={1} style={styles.rowName}>
        {row.userName}
      </Text>
      <View style={styles.score}>
        <Amount amount={row.score} />
      </View>
    </View>
  );
});

export function Standings({ top }: { top: CampaignStanding[] }) {
  const at = (rank: number) => top.find((row) => row.rank === rank);
  return (
    <View>
      <View style={styles.podium}>
        <PodiumSlot rank={2} row={at(2)} />
        <PodiumSlot rank={1} row={at(1)} />
        <PodiumSlot rank={3} row={at(3)} />
      </View>
      {top
        .filter(({ rank }) => rank > 3)
        .map((row) => (
          <BoardRow key={`${row.rank}:${row.userId}`} row={row} />
        ))}
    </View>
  );
}

interface OwnStandingProps {
  me: NonNullable<CampaignBoard['me']>;
  name: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  bottom: number;
}

/** Floats above the end of the page, so that viewers always see their position. */
export function OwnStanding({ me, name, avatarUrl, avatarFrame, bottom }: OwnStandingProps) {
  const { t } = useTranslation('common');
  return (
    <View testID="own-standing" style={[styles.own, { bottom }]}>
      <Text style={styles.ownRank}>{me.rank ? `#${me.rank}` : '—'}</Text>
      <Avatar uri={avatarUrl} label={name} avatarFrame={avatarFrame} size={36} animated={false} />
      <View style={styles.ownWords}>
        <Text numberOfLines={1} style={styles.ownLabel}>
          {t('eventYourRank')}
        </Text>
        <Text numberOfLines={1} style={styles.ownName}>
          {name}
        </Text>
      </View>
      <Amount amount={me.score} size={17} style={styles.firstScore} />
    </View>
  );
}

const styles = StyleSheet.create({
  podium: { flexDirection: 'row', alignItems: 'flex-end', gap: 8, paddingTop: 14, marginBottom: 14 },
  slot: { flex: 1, alignItems: 'center', gap: 3 },
  first: { flex: 1.15 },
  halo: { marginBottom: 3 },
  badge: {
    paddingHorizontal: 8,
    borderRadius: 9,
    overflow: 'hidden',
    color: '#1a0a2e',
    fontSize: 10.5,
    lineHeight: 18,
    fontWeight: '900',
  },
  name: { maxWidth: '100%', color: '#f2ecff', fontSize: 12.5, lineHeight: 18, fontWeight: '700' },
  firstName: { color: hues.gold[300], fontSize: 15, lineHeight: 21, fontWeight: '800' },
  firstScore: { fontSize: 14, lineHeight: 19 },
  nobody: {
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 8,
    borderWidth: 2,
    borderStyle: 'dashed',
    borderColor: 'rgba(255, 255, 255, 0.35)',
  },
  nobodyRank: { color: 'rgba(255, 255, 255, 0.5)', fontSize: 18, lineHeight: 25, fontWeight: '800' },
  step: {
    width: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 4,
    borderTopWidth: 2,
    borderTopLeftRadius: 10,
    borderTopRightRadius: 10,
  },
  stepRank: { fontFamily: fonts.displayExtraBold, fontSize: 24, lineHeight: 32, opacity: 0.85 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 18,
    minHeight: 56,
    paddingHorizontal: 10,
    paddingVertical: 7,
    marginBottom: 6,
    borderRadius: 14,
    backgroundColor: 'rgba(255, 255, 255, 0.055)',
  },
  rank: {
    minWidth: 26,
    paddingHorizontal: 5,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
    color: hues.lilac[200],
    fontSize: 12,
    lineHeight: 22,
    fontWeight: '800',
    textAlign: 'center',
  },
  rowName: { flex: 1, color: hues.white, fontSize: 14, lineHeight: 20, fontWeight: '600' },
  score: {
    paddingHorizontal: 9,
    paddingVertical: 3,
    borderRadius: 12,
    backgroundColor: 'rgba(255, 200, 77, 0.12)',
  },
  own: {
    position: 'absolute',
    left: 12,
    right: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 12,
    paddingVertical: 9,
    borderRadius: 18,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 215, 106, 0.6)',
    ...gradient(down(['#3a1a72', '#200b45'])),
    boxShadow: '0px 6px 22px rgba(0, 0, 0, 0.6), 0px 0px 18px rgba(255, 200, 77, 0.25)',
  },
  ownRank: {
    minWidth: 40,
    paddingHorizontal: 7,
    borderRadius: 11,
    overflow: 'hidden',
    backgroundColor: hues.gold[500],
    color: '#2b1353',
    fontSize: 14,
    lineHeight: 27,
    fontWeight: '900',
    textAlign: 'center',
  },
  ownWords: { flex: 1 },
  ownLabel: { color: '#c9b8ee', fontSize: 11, lineHeight: 15 },
  ownName: { color: hues.white, fontSize: 14, lineHeight: 20, fontWeight: '800' },
});
