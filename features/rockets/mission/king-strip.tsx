/*
 * Draws a tappable strip with the avatars of up to three leading contributors, each under a small
 * place marker. Places come purely from the order of the given list, and an empty list is replaced
 * by an invitation to gift. The whole strip is one button, so it reacts to a tap in either case.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { RocketContributor } from '@/shared/wire/room-activity';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

/**
 * One entry for each place shown, in order. Showing a fourth person would need a fourth entry
 * here, or reading its colours would throw.
 */
const CROWNS = [
  { mark: '👑', backgroundColor: hues.amber[500] },
  { mark: '2', backgroundColor: hues.slate[400] },
  { mark: '3', backgroundColor: hues.amber[700] },
];

interface KingStripProps {
  /**
   * Must arrive sorted with the leader first, because the strip neither sorts nor checks. Extra
   * entries are ignored, and fewer than three simply give fewer avatars.
   */
  givers: RocketContributor[];
  onPress: () => void;
}

/** The top three contributors. A tap opens the whole ranking. */
export const KingStrip = memo(function KingStrip({ givers, onPress }: KingStripProps) {
  return (
    <Pressable accessibilityLabel="Rocket king" onPress={onPress} style={styles.strip}>
      <View style={styles.text}>
        <Text style={styles.title}>Rocket king</Text>
        <Text style={styles.small}>today</Text>
      </View>
      {givers.length > 0 ? (
        <View style={styles.people}>
          {givers.slice(0, 3).map(({ userId, userName, avatarUrl, avatarFrame }, place) => {
            // The place counts from 0, so the third person has place 2 and gets the mark "3". The
            // slice above limits the index to 0 to 2, which is what justifies the non-null
            // assertion.
            const { mark, backgroundColor } = CROWNS[place]!;
            return (
              <View key={userId} style={styles.person}>
                <Avatar uri={avatarUrl} userId={userId} label={userName} frame={avatarFrame} size={36} />
                <View style={[styles.crown, { backgroundColor }]}>
                  <Text style={[styles.mark, place === 0 && styles.king]}>{mark}</Text>
                </View>
              </View>
            );
          })}
        </View>
      ) : (
        <Text style={styles.nobody}>No contributors yet — gift to be #1!</Text>
      )}
      <Icon name="chevron-forward" size={18} color={hues.gold[400]} />
    </Pressable>
  );
});

/**
 * The automatic end margin on the text takes up the free width and pushes the avatars and the
 * arrow to the far side. The crown sits at -6, above the avatar's own box, and the padding of 4 on
 * each person leaves part of the room for it.
 */
const styles = StyleSheet.create({
  strip: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 14,
    paddingVertical: 5,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 211, 78, 0.35)',
    backgroundColor: 'rgba(255, 211, 78, 0.1)',
  },
  text: { flexShrink: 0, marginEnd: 'auto' },
  title: { fontSize: 14, fontWeight: '800', color: hues.gold[400] },
  small: { fontSize: 11, lineHeight: 15, color: hues.lilac[600] },
  people: { flexDirection: 'row', gap: 16 },
  person: { paddingTop: 4 },
  crown: {
    position: 'absolute',
    top: -6,
    alignSelf: 'center',
    width: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
    borderWidth: 1,
    borderColor: '#190a33',
    zIndex: 20,
  },
  mark: { fontSize: 10, lineHeight: 13, fontWeight: '900', color: hues.white },
  king: { fontSize: 9 },
  nobody: { flexShrink: 1, fontSize: 12, lineHeight: 17, color: hues.lilac[300] },
});
