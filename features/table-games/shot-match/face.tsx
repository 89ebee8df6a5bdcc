/*
 * Draws a player's avatar, with a crown on top for the host. Picture, name and frame are looked up
 * by user id; an unknown id still gets the fallback name from `nameOf`.
 */
import { StyleSheet, View } from 'react-native';
import { Avatar } from '@/ui/identity/avatar';
import { Text } from '@/ui/text';
import type { People } from './people';

interface FaceProps {
  people: People;
  userId: string;
  size: number;
  isHost?: boolean;
}

export const Face = ({ people, userId, size, isHost = false }: FaceProps) => (
  <View>
    <Avatar
      uri={people.playerOf(userId)?.avatarUrl}
      label={people.nameOf(userId)}
      size={size}
      animated={false}
      avatarFrame={people.frames?.[userId]}
      userId={userId}
    />
    {isHost && <Text style={styles.crown}>👑</Text>}
  </View>
);

/**
 * Positioned absolutely, so the crown overlaps the corner without changing the layout size.
 */
const styles = StyleSheet.create({
  crown: { position: 'absolute', top: -9, end: -6, fontSize: 13, lineHeight: 18 },
});
