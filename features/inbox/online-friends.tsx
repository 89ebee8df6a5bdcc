import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View } from 'react-native';
import type { Friend } from '@/features/friends/api';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { OnlineMark, RoomMark } from './inbox-row';
import { openConversation } from './open-conversation';

export const isAround = ({ status }: Friend): boolean => status === 'online' || status === 'in-room';

/** How many friends are rendered at first. There may be hundreds. */
const IN_SIGHT = 8;

/** Friends who are available right now. */
export function OnlineFriends({ friends }: { friends: Friend[] }) {
  const { t } = useTranslation('chat');
  return (
    <FlatList
      horizontal
      data={friends}
      keyExtractor={({ userId }) => userId}
      initialNumToRender={IN_SIGHT}
      windowSize={3}
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
      contentContainerStyle={styles.content}
      ListHeaderComponent={
        <Pressable onPress={() => router.push('/(tabs)/messages/new-dm')} style={styles.person}>
          <View style={styles.ring}>
            <Icon name="add" size={22} color={colors.accent.gold} />
          </View>
          <Text numberOfLines={1} style={styles.name}>
            {t('newChat')}
          </Text>
        </Pressable>
      }
      renderItem={({ item: { userId, displayName, username, avatarUrl, avatarFrame, status } }) => (
        <Pressable onPress={() => openConversation('dm', userId)} style={styles.person}>
          <View style={styles.face}>
            <Avatar
              size={46}
              uri={avatarUrl}
              avatarFrame={avatarFrame}
              label={displayName || username}
              animated={false}
            />
            {status === 'in-room' ? <RoomMark /> : <OnlineMark inset={4} />}
          </View>
          <Text numberOfLines={1} style={styles.name}>
            {displayName || username}
          </Text>
        </Pressable>
      )}
    />
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  content: { gap: 6, paddingHorizontal: 12, paddingTop: 18, paddingBottom: 4 },
  person: { width: 68, alignItems: 'center', gap: 6 },
  face: { width: 54, height: 54, alignItems: 'center', justifyContent: 'center' },
  ring: {
    width: 50,
    height: 50,
    margin: 2,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 25,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: colors.accent.gold,
  },
  name: { maxWidth: 66, fontSize: 11.5, lineHeight: 16, color: colors.text.soft },
});
