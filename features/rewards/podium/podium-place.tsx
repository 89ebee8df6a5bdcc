/*
 * Defines the three steps of the podium and draws one of them as a column. `PLACES` fixes order,
 * sizes, colours and titles; the caller picks an entry and passes the winner of that rank, if
 * there is one. A step without a winner keeps its column, so the others stay in position. An
 * anonymous winner appears without picture or frame and can't be visited.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { TopSpender } from '@/shared/wire/rewards';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

/** From left to right. `stage` is the height of the step, `avatar` the size of the picture. */
export const PLACES = [
  {
    rank: 2,
    stage: 36,
    avatar: 34,
    colors: [hues.slate[400], hues.slate[500], hues.slate[700]],
    title: ['giftOverlord', 'Gift Overlord'],
    titleColor: hues.slate[200],
  },
  {
    rank: 1,
    stage: 50,
    avatar: 40,
    colors: [hues.amber[400], hues.amber[600], '#78350f'],
    title: ['giftSovereign', 'Gift Sovereign'],
    titleColor: hues.gold.pure,
  },
  {
    rank: 3,
    stage: 26,
    avatar: 30,
    colors: [hues.amber[600], hues.amber[700], '#78350f'],
    title: ['giftChampion', 'Gift Champion'],
    titleColor: hues.amber[500],
  },
] as const;

/**
 * `as const` makes this a union of the three literal entries, so ranks and title keys keep their
 * exact types.
 */
type Place = (typeof PLACES)[number];

/** A winner on the podium, or an empty step. */
export function PodiumPlace({ place, winner }: { place: Place; winner?: TopSpender }) {
  const { t } = useTranslation('common');
  const { s, fs } = useScale();
  const { rank, colors, title, titleColor } = place;
  // Used by both branches, so a blank step is as high as a filled one of the same rank.
  const stage = s(place.stage);
  if (!winner) {
    return (
      <View style={[styles.column, { height: stage + s(80) }]}>
        <View style={[styles.blank, { height: stage }]} />
      </View>
    );
  }
  // A missing `isAnonymous` counts as not anonymous.
  const { userId, isAnonymous = false, displayName } = winner;
  // Also justifies the `userId!` in `visit`: without an id the picture is disabled and can't be
  // pressed.
  const mayVisit = !!userId && !isAnonymous;
  const visit = () => router.push({ pathname: '/user/[id]', params: { id: userId! } });
  // `t` uses its second argument only if it finds no translation for the key. The title therefore
  // falls back to the winner's own `title`, and if that is empty to the English one, for example
  // "Gift Champion" for rank 3.
  return (
    <View style={styles.column}>
      <Text style={{ fontSize: fs(rank === 1 ? 20 : 15) }}>👑</Text>
      <Pressable isPlain accessibilityLabel={displayName} disabled={!mayVisit} hitSlop={6} onPress={visit}>
        <Avatar
          uri={isAnonymous ? null : winner.avatarUrl}
          frame={isAnonymous ? null : winner.avatarFrame}
          label={displayName}
          isAnonymous={isAnonymous}
          size={s(place.avatar)}
          animated={false}
        />
      </Pressable>
      <Text numberOfLines={1} style={[styles.name, { fontSize: fs(14, 11.5) }]}>
        {displayName}
      </Text>
      <Text numberOfLines={1} adjustsFontSizeToFit style={[styles.title, { color: titleColor }]}>
        {t(title[0], winner.title || title[1])}
      </Text>
      <View style={styles.spent}>
        <CurrencyIcon type="gold" size={12} />
        <Text style={styles.amount}>{winner.compactSpent}</Text>
      </View>
      <LinearGradient colors={colors} style={[styles.stage, { height: stage }]}>
        <Text style={[styles.rank, { fontSize: fs(rank === 1 ? 26 : 19) }]}>{rank}</Text>
      </LinearGradient>
    </View>
  );
}

/**
 * The column centres its children, so the steps need `stretch` to fill its width. `maxWidth` holds
 * long names and titles inside the column, where they are limited to one line.
 */
const styles = StyleSheet.create({
  column: { flex: 1, alignItems: 'center', gap: 1 },
  blank: {
    alignSelf: 'stretch',
    borderTopLeftRadius: 10,
    borderTopRightRadius: 10,
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  name: { maxWidth: '100%', marginTop: 4, color: hues.white, fontWeight: '700' },
  title: { maxWidth: '100%', fontSize: 10.5, fontWeight: '700' },
  spent: { flexDirection: 'row', alignItems: 'center', gap: 3, marginTop: 1, marginBottom: 4 },
  amount: { color: hues.gold[200], fontSize: 11.5, fontWeight: '800' },
  stage: {
    alignSelf: 'stretch',
    alignItems: 'center',
    justifyContent: 'center',
    borderTopLeftRadius: 10,
    borderTopRightRadius: 10,
    boxShadow: 'inset 0px 1.5px 1px rgba(255, 255, 255, 0.5)',
  },
  rank: { color: 'rgba(255, 255, 255, 0.92)', fontFamily: fonts.displayExtraBold, lineHeight: 30 },
});
