/*
 * Draws a tappable row with a person's avatar, name and one line of detail, and opens the profile
 * on tap. Only the user id is required: navigation depends on it alone, and the name and detail
 * line fall back to a text built from it when the person is missing.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import type { ConsolePerson } from '@/shared/wire/admin-content';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { nameOf, shortIdOf } from '../person';

interface PersonLinkProps {
  userId: string;
  /** Missing on older servers, which only send the account's id. */
  person?: ConsolePerson | null;
  /** Shown below the name instead of the public ID. */
  fact?: string;
}

/** The person whom a row of the console is about. A tap opens their profile. */
export function PersonLink({ userId, person, fact }: PersonLinkProps) {
  // Built even if a name exists, because it is also the second line whenever no `fact` is given.
  const id = `ID: ${shortIdOf({ displayId: person?.displayId, _id: userId })}`;
  // With neither a name nor a `fact`, both lines show the same ID. The name also labels the avatar
  // and the link for screen readers.
  const name = nameOf(person) || id;
  return (
    <Pressable
      accessibilityRole="link"
      accessibilityLabel={`Profile of ${name}`}
      onPress={() => router.push({ pathname: '/user/[id]', params: { id: userId } })}
      style={styles.link}
    >
      <Avatar
        uri={person?.avatarUrl}
        frame={person?.avatarFrame}
        userId={userId}
        label={name}
        size={34}
        animated={false}
      />
      <View style={styles.words}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <Text numberOfLines={2} style={styles.fact}>
          {fact ?? id}
        </Text>
      </View>
      <Icon name="chevron-forward" size={16} color={hues.lilac[800]} />
    </Pressable>
  );
}

/**
 * `words` takes the space left between avatar and arrow, so long names are cut off instead of
 * pushing the arrow out.
 */
const styles = StyleSheet.create({
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 11,
    paddingHorizontal: 10,
    paddingVertical: 7,
    borderRadius: 12,
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  words: { flex: 1 },
  name: { color: hues.white, fontSize: 13.5, lineHeight: 19, fontWeight: '800' },
  fact: { color: hues.lilac[700], fontSize: 11.5, lineHeight: 16, fontVariant: ['tabular-nums'] },
});
