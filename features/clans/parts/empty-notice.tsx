// Shown in place of an empty list.
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/ui/icon';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

interface EmptyNoticeProps {
  icon: IconName;
  title: string;
  /**
   * Left out together with its margin when missing or empty.
   */
  text?: string;
  /**
   * Placed below the texts, inside the same card, for instance for a button.
   */
  children?: ReactNode;
}

/**
 * Has no condition of its own: the caller decides when the list counts as empty, as the hall of
 * champions does through its list's empty component.
 */
export const EmptyNotice = ({ icon, title, text, children }: EmptyNoticeProps) => (
  <View style={styles.card}>
    <View style={styles.disc}>
      <Icon name={icon} size={30} color={colors.accent.gold} />
    </View>
    <Text style={styles.title}>{title}</Text>
    {!!text && <Text style={styles.text}>{text}</Text>}
    {children}
  </View>
);

/**
 * The disc's radius is half its width of 64, which makes it a circle. The text is limited to 290,
 * so longer explanations wrap into a narrow centred block on wide screens.
 */
const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    paddingVertical: 30,
    paddingHorizontal: 22,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: 'rgba(196, 160, 255, 0.16)',
    backgroundColor: 'rgba(88, 52, 160, 0.18)',
  },
  disc: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 12,
    borderRadius: 32,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.35)',
    backgroundColor: 'rgba(255, 200, 77, 0.1)',
  },
  title: { color: hues.white, fontSize: 16, lineHeight: 23, fontWeight: '800', textAlign: 'center' },
  text: {
    maxWidth: 290,
    marginTop: 5,
    color: hues.lilac[600],
    fontSize: 13,
    lineHeight: 19,
    textAlign: 'center',
  },
});
