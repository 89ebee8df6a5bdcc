/*
 * Shows families as a ranking in which a row's place is simply its index plus one. Nothing here
 * sorts or reads a rank from the record, so the list must arrive complete and in order. Each row
 * takes its colours from MEDALS by place, or from OTHER after the medals run out, and the viewer's
 * own family then overrides some of them. An empty list gives a notice instead of rows.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import type { FamilyRecord } from '@/shared/wire/family';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { type Load, Loaded } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { MAX_MEMBERS } from '../hub/hero';
import { EmptyNotice } from '../parts/empty-notice';
import { plainName } from '../parts/family-name';

/**
 * Shared by every place but the first, so that only the leader has a coloured rim by default.
 */
const QUIET_RIM = 'rgba(255, 255, 255, 0.08)';
/**
 * Ordered by place: index 0 is the first. The length of this array decides how many places get a
 * medal, and with it dark digits in the badge. badge and card are the colours of gradients, while
 * ring and rim are plain border colours.
 */
const MEDALS = [
  {
    badge: [hues.gold.pure, hues.amber[500]],
    ring: hues.gold.pure,
    card: ['rgba(255, 215, 0, 0.14)', 'rgba(255, 180, 0, 0.04)'],
    rim: 'rgba(255, 215, 0, 0.5)',
  },
  {
    badge: [hues.slate[200], hues.slate[400]],
    ring: hues.slate[300],
    card: ['rgba(203, 213, 225, 0.12)', 'rgba(148, 163, 184, 0.03)'],
    rim: QUIET_RIM,
  },
  {
    badge: [hues.amber[500], hues.amber[700]],
    ring: hues.amber[500],
    card: ['rgba(217, 119, 6, 0.12)', 'rgba(180, 83, 9, 0.03)'],
    rim: QUIET_RIM,
  },
];
/**
 * Has the same fields as a medal, so a row can read its colours without asking which of the two it
 * got.
 */
const OTHER = {
  badge: ['rgba(255, 255, 255, 0.08)', 'rgba(255, 255, 255, 0.04)'],
  ring: 'rgba(255, 255, 255, 0.12)',
  card: ['rgba(255, 255, 255, 0.05)', 'rgba(255, 255, 255, 0.02)'],
  rim: QUIET_RIM,
};
/**
 * Replaces the card colours at any place, medals included. The badge keeps the colours of its
 * place, so the viewer's family still shows its rank.
 */
const OWN_CARD = ['rgba(245, 158, 11, 0.16)', 'rgba(139, 92, 246, 0.12)'];

/** All families in the server's order. The viewer's own is highlighted. */
export function RankingTab({ list, ownId }: { list: Load<FamilyRecord[]>; ownId: string }) {
  const { t } = useTranslation('clans');
  return (
    <Loaded of={list}>
      {(families) =>
        families.length === 0 ? (
          <EmptyNotice icon="shield-outline" title={t('noClansFound')} />
        ) : (
          families.map((family, index) => (
            <RankingRow key={family._id} family={family} place={index + 1} isOwn={family._id === ownId} />
          ))
        )
      }
    </Loaded>
  );
}

/**
 * The highlight of the own family gives way to the medals in part. In first place it has OWN_CARD
 * but keeps the gold rim and ring. In second or third place the rim turns amber and the ring stays
 * the medal's. From fourth place on, the rim is amber and the ring purple.
 */
function RankingRow({ family, place, isOwn }: { family: FamilyRecord; place: number; isOwn: boolean }) {
  const { t } = useTranslation('clans');
  // place counts from 1 and the array from 0, so place 3 reads MEDALS[2] and place 4 finds
  // undefined. The variable is kept for that reason: the digits and the ring below test it to tell
  // medal places from the rest.
  const medal = MEDALS[place - 1];
  const { badge, ring, card, rim } = medal ?? OTHER;
  return (
    <View
      style={[
        styles.row,
        gradient(diagonal(isOwn ? OWN_CARD : card)),
        { borderColor: isOwn && place > 1 ? 'rgba(245, 158, 11, 0.7)' : rim },
      ]}
    >
      <View style={[styles.badge, gradient(diagonal(badge))]}>
        {place === 1 ? (
          <Text allowFontScaling={false} style={styles.crown}>
            👑
          </Text>
        ) : (
          <Text allowFontScaling={false} style={[styles.number, medal && styles.ink]}>
            {place}
          </Text>
        )}
      </View>
      <View style={[styles.ring, { borderColor: isOwn && !medal ? hues.purple[500] : ring }]}>
        <Avatar uri={family.avatarUrl} label={plainName(family.name)} size={46} />
      </View>
      <View style={styles.texts}>
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.name}>
            {family.name}
          </Text>
          {!!family.tag && <Text numberOfLines={1} style={styles.tag}>{`[${family.tag}]`}</Text>}
          {isOwn && (
            <Text numberOfLines={1} style={styles.own}>
              {t('yourFamily')}
            </Text>
          )}
        </View>
        <View style={[styles.line, styles.stats]}>
          <Text numberOfLines={1} style={styles.stat}>{`Lv.${family.clanLevel}`}</Text>
          <View style={styles.line}>
            <Icon name="people" size={11} color={hues.violet[300]} />
            <Text numberOfLines={1} style={styles.stat}>{`${family.memberCount}/${MAX_MEMBERS}`}</Text>
          </View>
          <View style={styles.line}>
            <Icon name="star" size={11} color={colors.accent.gold} />
            <Text numberOfLines={1} style={styles.stat}>{`${formatNumber(family.clanXP || 0)} XP`}</Text>
          </View>
        </View>
      </View>
    </View>
  );
}

/**
 * The ring's radius follows from the avatar: 46 plus 2 of padding and 2 of border on both sides
 * makes 54, and half of that is 27. A change of the avatar's size must change it too. In the
 * name's line only the name may shrink, so a long one is cut off before the tag or the own-family
 * label is. ink has to follow number to override its colour.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 11, padding: 11, borderRadius: 20, borderWidth: 1 },
  badge: { alignItems: 'center', justifyContent: 'center', width: 32, height: 32, borderRadius: 16 },
  crown: { fontSize: 17, lineHeight: 23 },
  number: { color: 'rgba(255, 255, 255, 0.7)', fontSize: 14, lineHeight: 19, fontWeight: '900' },
  ink: { color: '#180a29' },
  ring: { padding: 2, borderWidth: 2, borderRadius: 27 },
  texts: { flex: 1, gap: 3 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  name: { flexShrink: 1, color: hues.white, fontFamily: fonts.displayBold, fontSize: 16, lineHeight: 24 },
  tag: {
    flexShrink: 0,
    paddingHorizontal: 5,
    borderRadius: 6,
    overflow: 'hidden',
    backgroundColor: 'rgba(139, 92, 246, 0.35)',
    color: hues.lilac[100],
    fontSize: 10,
    lineHeight: 16,
    fontWeight: '800',
  },
  own: {
    flexShrink: 0,
    paddingHorizontal: 6,
    borderRadius: 7,
    overflow: 'hidden',
    backgroundColor: hues.amber[500],
    color: '#180a29',
    fontSize: 9.5,
    lineHeight: 16,
    fontWeight: '900',
  },
  stats: { flexWrap: 'wrap' },
  stat: { color: '#cdbdf2', fontSize: 11.5, lineHeight: 17, fontWeight: '600' },
});
