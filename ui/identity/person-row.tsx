// A person in a list: picture, name, one or two lines, and actions at the end.

import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { PersonSummary } from '@/shared/wire/social';
import { Pressable } from '../pressable';
import { Text } from '../text';
import { colors } from '../theme';
import { Avatar } from './avatar';

export const nameOf = ({ displayName, username }: Partial<PersonSummary>): string =>
  displayName || username || 'User';

interface PersonRowProps {
  person: Partial<PersonSummary>;
  size?: number;
  /** A line below the name. */
  note?: string;
  children?: ReactNode;
  end?: ReactNode;
  onPress?: () => void;
}

export const PersonRow = ({ person, size = 44, note, children, end, onPress }: PersonRowProps) => (
  <View style={styles.row}>
    <Pressable
      accessibilityRole={onPress && 'button'}
      disabled={!onPress}
      onPress={onPress}
      style={styles.person}
    >
      <Avatar
        uri={person.avatarUrl}
        frame={person.avatarFrame ?? null}
        userId={person.userId}
        label={nameOf(person)}
        size={size}
        animated={false}
      />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {nameOf(person)}
        </Text>
        {note !== undefined && (
          <Text numberOfLines={1} style={styles.note}>
            {note}
          </Text>
        )}
        {children}
      </View>
    </Pressable>
    {end}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 64, paddingVertical: 8 },
  // A wide gap, because frames are larger than their pictures.
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 18 },
  texts: { flex: 1, gap: 2, alignItems: 'flex-start' },
  name: { fontSize: 15.5, lineHeight: 22, fontWeight: '700', color: colors.text.bright },
  note: { fontSize: 12.5, lineHeight: 18, color: colors.text.quiet },
});
