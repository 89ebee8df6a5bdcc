/*
 * Draws the top row of a post: the author with avatar, flag and age, then the room the author is
 * active in, if any, and the button for the post's menu. Everything shown is derived from the
 * post, and the three kinds of press go to the parent. The author, the room and the menu are
 * separate press areas side by side, so a press on one does not trigger another.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Moment } from '@/shared/wire/social';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, tint } from '@/ui/theme';
import { useShortAge } from '../short-age';
import { CountryFlag } from './country-flag';

interface PostHeaderProps {
  post: Moment;
  /**
   * If it is missing, the author area is disabled and is not announced as a button.
   */
  onPressAuthor?: () => void;
  onPressMenu: () => void;
  /**
   * Gets the id of the author's active room, not that of the post.
   */
  onPressActiveRoom: (roomId: string) => void;
}

export const PostHeader = memo(function PostHeader({
  post,
  onPressAuthor,
  onPressMenu,
  onPressActiveRoom,
}: PostHeaderProps) {
  const { author, authorId, authorCountry, createdAt } = post;
  const age = useShortAge(createdAt);
  // Empty names are skipped as well, so the label is never blank. The same name serves as the
  // visible text, the avatar's label and the accessibility label.
  const name = author?.displayName || author?.username || 'Tavrio User';
  // Without an active room the badge is left out and the author area takes up its space. A room
  // without a name is labelled "Live".
  const room = author?.activeRoom;
  return (
    <View style={styles.row}>
      <Pressable
        accessibilityRole={onPressAuthor && 'button'}
        accessibilityLabel={name}
        disabled={!onPressAuthor}
        onPress={onPressAuthor}
        style={styles.author}
      >
        <View>
          <Avatar
            userId={authorId}
            label={name}
            size={40}
            uri={author?.avatarUrl}
            avatarFrame={author?.avatarFrame}
            animated={false}
          />
          {author?.isOnline && <View style={styles.online} />}
        </View>
        <View style={styles.words}>
          <View style={styles.nameRow}>
            <Text numberOfLines={1} style={styles.name}>
              {name}
            </Text>
            <CountryFlag country={authorCountry} size={16} />
          </View>
          <Text style={styles.age}>{age}</Text>
        </View>
      </Pressable>
      {room && (
        <Pressable
          accessibilityLabel={`Join ${room.roomName || 'Live'}`}
          hitSlop={8}
          onPress={() => onPressActiveRoom(room.roomId)}
          style={styles.room}
        >
          <Icon name="mic" size={12} color={colors.text.pink} />
          <Text numberOfLines={1} style={styles.roomName}>
            {room.roomName || 'Live'}
          </Text>
        </Pressable>
      )}
      <Pressable accessibilityLabel="Post options" hitSlop={12} onPress={onPressMenu}>
        <Icon name="ellipsis-horizontal" size={20} color={colors.text.soft} />
      </Pressable>
    </View>
  );
});

/**
 * The widths work together: the author area takes the remaining space and may shrink below its
 * content (minWidth 0), and the room badge gets at most 36% of the row. Long names are therefore
 * cut off and do not push the menu button out. The online dot is placed relative to the view
 * around the avatar, so it has to stay inside that view.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingStart: 18,
    paddingEnd: 14,
    paddingVertical: 12,
  },
  author: { flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center', gap: 16 },
  online: {
    position: 'absolute',
    right: -1,
    bottom: -1,
    width: 12,
    height: 12,
    borderRadius: 6,
    borderWidth: 2,
    borderColor: colors.surface.ground,
    backgroundColor: colors.status.success,
  },
  words: { flex: 1, minWidth: 0 },
  nameRow: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1, fontSize: 15, lineHeight: 21, fontWeight: '700', color: colors.text.bright },
  age: { fontSize: 12, lineHeight: 17, color: colors.text.quiet },
  room: {
    maxWidth: '36%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 10,
    paddingVertical: 6,
    borderRadius: 99,
    borderWidth: 1,
    borderColor: tint(colors.accent.pink, 0.45),
    backgroundColor: tint(colors.accent.pink, 0.15),
  },
  roomName: { flexShrink: 1, fontSize: 12, lineHeight: 17, fontWeight: '700', color: colors.text.pink },
});
