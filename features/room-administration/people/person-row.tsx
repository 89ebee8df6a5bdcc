/*
 * Draws the row that the lists of admins, bans and subscribers share, along with its small buttons
 * and tags. The avatar, name, detail and badges form one pressable area, while the actions come in
 * as `children` and sit beside it. Because they lie outside that area, pressing an action doesn't
 * also trigger the `onPress` of the row. The caller decides which actions a user gets; nothing
 * here checks rights.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { UserIdentity } from '@/shared/wire/identity';
import { Avatar } from '@/ui/identity/avatar';
import { LevelBadges } from '@/ui/identity/level-badges';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

/**
 * Just the fields that a row draws, so that records with less than a full identity, such as bans,
 * can be shown too.
 */
export type Person = Pick<
  UserIdentity,
  'userId' | 'username' | 'displayName' | 'avatarUrl' | 'avatarFrame' | 'identity'
>;

interface PersonRowProps {
  person: Person;
  /** Shown below the name. */
  detail?: string;
  /** Shown beside the levels. */
  tags?: string[];
  /** Whether the person's levels are shown. By default, only rows without a `detail` show them. */
  showsLevels?: boolean;
  /**
   * Sets the row apart with a gold background and name. The admins tab uses it for the owner.
   */
  isGolden?: boolean;
  /**
   * Added right after the visible name without a space, so the caller must include one. The label
   * of the avatar doesn't get it.
   */
  suffix?: string;
  /**
   * Without it the pressable area is disabled and isn't announced as a button. The `children` keep
   * working.
   */
  onPress?: () => void;
  children?: ReactNode;
}

/**
 * Uses `||`, so empty strings are skipped as well: a display name of '' with the username 'sun'
 * gives 'sun', and two empty names give 'User'.
 */
export const nameOf = ({ displayName, username }: Partial<Person>): string =>
  displayName || username || 'User';

/** A person in one of the room's lists, with the actions for them. */
export const PersonRow = (props: PersonRowProps) => {
  // Each tag also serves as its React key, so the tags of one row must differ from each other.
  const { person, detail, tags = [], isGolden, suffix = '', onPress, children } = props;
  // The default looks at whether `detail` was passed, not at whether it has text. A `detail` of ''
  // therefore hides the levels, unless `showsLevels` is set. Tags are drawn either way.
  const { showsLevels = detail === undefined } = props;
  // `identity` may be missing. Levels that are missing or 0 are then shown as 1, and the VIP text
  // is left out.
  const { avatarUrl, avatarFrame, userId, identity } = person;
  return (
    <View style={[styles.row, isGolden && styles.golden]}>
      <Pressable
        accessibilityRole={onPress ? 'button' : 'none'}
        disabled={!onPress}
        onPress={onPress}
        style={styles.person}
      >
        <Avatar
          size={42}
          uri={avatarUrl}
          avatarFrame={avatarFrame}
          userId={userId}
          label={nameOf(person)}
          animated={false}
        />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={[styles.name, isGolden && styles.goldenName]}>
            {`${nameOf(person)}${suffix}`}
          </Text>
          {detail !== undefined && (
            <Text numberOfLines={1} style={styles.detail}>
              {detail}
            </Text>
          )}
          {(showsLevels || tags.length > 0) && (
            <View style={styles.badges}>
              {showsLevels && (
                <LevelBadges
                  size="xs"
                  blueLevel={identity?.blueLevel || 1}
                  pinkLevel={identity?.pinkLevel || 1}
                />
              )}
              {showsLevels && !!identity?.vipTier && (
                <Text numberOfLines={1} style={styles.vip}>{`💎 VIP ${identity.vipTier}`}</Text>
              )}
              {tags.map((tag) => (
                <RowTag key={tag} text={tag} />
              ))}
            </View>
          )}
        </View>
      </Pressable>
      {children}
    </View>
  );
};

interface RowButtonProps {
  label: string;
  onPress: () => void;
  isDanger?: boolean;
  disabled?: boolean;
}

/**
 * The `hitSlop` widens the touch area by 6 on each side: the button is 34 high but reacts over 46.
 */
export const RowButton = ({ label, onPress, isDanger, disabled }: RowButtonProps) => (
  <Pressable
    disabled={disabled}
    hitSlop={6}
    onPress={onPress}
    style={[styles.button, isDanger && styles.danger]}
  >
    <Text numberOfLines={1} style={[styles.buttonText, isDanger && styles.dangerText]}>
      {label}
    </Text>
  </Pressable>
);

export const RowTag = ({ text }: { text: string }) => <Text style={styles.tag}>{text}</Text>;

/**
 * `golden`, `goldenName`, `danger` and `dangerText` hold only what differs. They must come after
 * their base style in the style arrays, because the later entry wins.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 62,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 16,
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 16 },
  golden: { backgroundColor: 'rgba(255, 201, 60, 0.12)' },
  texts: { flex: 1, gap: 3 },
  name: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: hues.white },
  goldenName: { color: colors.accent.gold },
  badges: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6, rowGap: 3 },
  vip: { fontSize: 11, lineHeight: 16, fontWeight: '700', color: '#9be7ff' },
  detail: { fontSize: 12.5, lineHeight: 18, color: hues.lilac[600] },
  button: {
    height: 34,
    justifyContent: 'center',
    paddingHorizontal: 13,
    borderRadius: 17,
    backgroundColor: 'rgba(255, 201, 60, 0.18)',
  },
  buttonText: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: colors.accent.gold },
  danger: { backgroundColor: 'rgba(255, 90, 110, 0.16)' },
  dangerText: { color: '#ff8c9c' },
  tag: {
    flexShrink: 0,
    overflow: 'hidden',
    paddingHorizontal: 8,
    borderRadius: 10,
    fontSize: 11.5,
    lineHeight: 20,
    fontWeight: '700',
    color: '#e4dcf8',
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
});
