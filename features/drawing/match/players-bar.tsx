/*
 * Shows a row of tiles with avatar, name and score for each player. The color of a tile comes from
 * the player's position in the list, while the role in the current turn decides the ring, the
 * badge and the avatar's size. Nothing is stored here, so a new artist or a correct guess shows as
 * soon as the props change.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { ZoomIn } from 'react-native-reanimated';
import { ScorePop } from '@/features/table-games/player-cards';
import type { DrawPlayer } from '@/shared/wire/drawing';
import { Avatar } from '@/ui/identity/avatar';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

/**
 * Assigned by position and repeated after four: the fifth player, at index 4, gets the first color
 * again.
 */
const COLORS = [hues.red[500], hues.green[500], hues.blue[500], hues.yellow[500]];
/**
 * Shared by the artist's ring and the badge, so that both match.
 */
const ARTIST_COLOR = hues.amber[400];
/**
 * The escape is a variation selector that asks for the colored emoji instead of a plain text
 * glyph.
 */
export const PENCIL = '✏\uFE0F';

interface DrawingPlayersBarProps {
  players: readonly DrawPlayer[];
  /**
   * Undefined marks nobody as the artist, as long as every player has an id.
   */
  artistUserId?: string;
  /**
   * Only replaces the name with "You"; the avatar still gets the real name as its label.
   */
  meUserId: string;
}

/** The players. Marks the artist, and those who have guessed the word. */
export const DrawingPlayersBar = memo(function DrawingPlayersBar({
  players,
  artistUserId,
  meUserId,
}: DrawingPlayersBarProps) {
  // Tiles are aligned at their lower edge, so the names stay level although the artist's avatar is
  // 44 and the others are 38.
  return (
    <View style={styles.bar}>
      {players.map((player, i) => {
        // A missing score counts as 0, for the text and for the value that `ScorePop` receives
        // alike.
        const { userId, displayName, avatarUrl, avatarFrame, score = 0 } = player;
        const isArtist = userId === artistUserId;
        // The remainder always lies within the non-empty array, which justifies the assertion. The
        // score's border keeps this color even for the artist, whose ring changes. A reordered
        // list would change the colors.
        const color = COLORS[i % COLORS.length]!;
        // The pencil wins over the check mark. The value is also the key of the animated badge, so
        // a change from one sign to the other mounts a new badge and plays the zoom again.
        const badge = isArtist ? PENCIL : player.hasGuessedThisTurn ? '✓' : null;
        // Players who have quit keep a dimmed tile. Leaving them out of the list would move the
        // others up and give them different colors.
        return (
          <View key={userId} style={[styles.tile, player.hasQuit && styles.gone]}>
            <View
              style={[styles.ring, { borderColor: isArtist ? ARTIST_COLOR : color }, isArtist && styles.lit]}
            >
              <Avatar
                uri={avatarUrl}
                label={displayName}
                size={isArtist ? 44 : 38}
                userId={userId}
                animated={false}
                frame={avatarFrame}
              />
              {badge && (
                <Animated.View
                  key={badge}
                  entering={ZoomIn.springify()}
                  style={[styles.badge, !isArtist && styles.found]}
                >
                  <Text style={styles.sign}>{badge}</Text>
                </Animated.View>
              )}
            </View>
            <View style={styles.plate}>
              <Text numberOfLines={1} style={[styles.name, isArtist && styles.artist]}>
                {userId === meUserId ? 'You' : displayName}
              </Text>
              <View style={[styles.score, { borderColor: color }]}>
                <ScorePop text={String(score)} value={score} style={styles.points} />
              </View>
            </View>
          </View>
        );
      })}
    </View>
  );
});

/**
 * Four tiles of 23% take 92% of the width, and their three gaps another 24. They fit in one row
 * from a bar width of 300; below that, the last one wraps.
 */
const styles = StyleSheet.create({
  bar: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    alignItems: 'flex-end',
    gap: 8,
    paddingTop: 4,
  },
  tile: { width: '23%', alignItems: 'center' },
  gone: { opacity: 0.35 },
  ring: { padding: 1, borderWidth: 2.5, borderRadius: 30 },
  lit: { boxShadow: '0px 0px 14px rgba(251, 191, 36, 0.75)' },
  badge: {
    position: 'absolute',
    right: -6,
    bottom: -2,
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: ARTIST_COLOR,
  },
  found: { backgroundColor: hues.green[500] },
  sign: { fontSize: 11, lineHeight: 15, fontWeight: '900', color: hues.white },
  plate: { flexDirection: 'row', alignItems: 'center', gap: 3, maxWidth: '100%', marginTop: 1 },
  name: { flexShrink: 1, maxWidth: 74, fontSize: 11, lineHeight: 16, fontWeight: '700', color: hues.white },
  artist: { color: hues.amber[200] },
  score: {
    paddingHorizontal: 5,
    borderRadius: 8,
    borderWidth: 1,
    backgroundColor: 'rgba(10, 4, 26, 0.8)',
  },
  points: {
    fontSize: 10,
    lineHeight: 14,
    fontWeight: '800',
    fontVariant: ['tabular-nums'],
    color: hues.white,
  },
});
