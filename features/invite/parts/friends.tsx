import { StyleSheet, View } from 'react-native';
import { formatDay, formatNumber } from '@/lib/formatters';
import type { InvitedFriend } from '@/shared/wire/invites';
import { Avatar } from '@/ui/identity/avatar';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { chipsOf } from '../invite-rules';
import { styles as shared } from './styles';

export const Friends = ({ invites }: { invites: InvitedFriend[] }) => (
  <View style={styles.list}>
    <Text accessibilityRole="header" style={shared.section}>{`Invited Friends (${invites.length})`}</Text>
    {invites.length === 0 ? (
      <View style={[shared.card, styles.empty]}>
        <Text style={styles.sign}>💌</Text>
        <Text style={styles.emptyTitle}>No friends invited yet</Text>
        <Text style={[shared.text, styles.centred]}>
          Share your invite code or WhatsApp link above to get started!
        </Text>
      </View>
    ) : (
      invites.map((friend) => <Friend key={friend.id ?? friend.inviteeId} friend={friend} />)
    )}
  </View>
);

function Friend({ friend }: { friend: InvitedFriend }) {
  const { displayName, avatarUrl, avatarFrame, blueLevel, pinkLevel, createdAt, totalEarnedGold } = friend;
  return (
    <View style={shared.card}>
      <View style={styles.top}>
        <Avatar
          uri={avatarUrl}
          label={displayName}
          avatarFrame={avatarFrame}
          userId={friend.inviteeId}
          size={46}
          animated={false}
        />
        <View style={styles.words}>
          <Text numberOfLines={1} style={styles.name}>
            {displayName}
          </Text>
          <View style={styles.levels}>
            {!!blueLevel && <Text style={[styles.level, styles.blue]}>{`🛡️ Lv.${blueLevel}`}</Text>}
            {!!pinkLevel && <Text style={[styles.level, styles.pink]}>{`💖 Lv.${pinkLevel}`}</Text>}
            {createdAt && <Text style={styles.date}>{formatDay(createdAt)}</Text>}
          </View>
        </View>
        <View style={styles.earned}>
          <Text style={styles.gold}>{`+${formatNumber(totalEarnedGold)}`}</Text>
          <Text style={styles.date}>Gold Earned</Text>
        </View>
      </View>
      <View style={styles.chips}>
        {chipsOf(friend).map(({ text, look }) => (
          <Text key={text} style={[styles.chip, styles[look]]}>
            {text}
          </Text>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 10 },
  empty: { alignItems: 'center', paddingVertical: 24 },
  sign: { fontSize: 38, lineHeight: 48 },
  emptyTitle: { color: hues.white, fontSize: 15.5, lineHeight: 21, fontWeight: '800' },
  centred: { textAlign: 'center' },
  top: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  words: { flex: 1, gap: 4 },
  name: { color: hues.white, fontSize: 15, lineHeight: 20, fontWeight: '700' },
  levels: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  level: {
    paddingHorizontal: 7,
    borderRadius: 8,
    overflow: 'hidden',
    fontSize: 10.5,
    lineHeight: 18,
    fontWeight: '800',
  },
  blue: { backgroundColor: 'rgba(76, 141, 255, 0.22)', color: '#a9c9ff' },
  pink: { backgroundColor: 'rgba(255, 77, 166, 0.2)', color: '#ffb3d9' },
  date: { color: '#9d90bd', fontSize: 11, lineHeight: 16 },
  earned: { alignItems: 'flex-end' },
  gold: { color: hues.gold[500], fontSize: 15, lineHeight: 21, fontWeight: '900' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  chip: {
    paddingHorizontal: 8,
    borderRadius: 9,
    overflow: 'hidden',
    fontSize: 11,
    lineHeight: 20,
    fontWeight: '700',
  },
  reached: { backgroundColor: 'rgba(61, 220, 132, 0.15)', color: '#7df0ae' },
  pending: { backgroundColor: 'rgba(255, 255, 255, 0.07)', color: '#9d90bd' },
  paid: { backgroundColor: 'rgba(255, 200, 77, 0.18)', color: hues.gold[500] },
});
