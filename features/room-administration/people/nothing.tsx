/*
 * Draws a card with a centred icon and one line of explanation; the caller passes the text already
 * translated, and the lists of admins, bans and subscribers use it when they have no rows.
 */
import { StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/ui/icon';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

/** Shown instead of an empty list of people. */
export const Nothing = ({ icon, text }: { icon: IconName; text: string }) => (
  <View style={styles.card}>
    <Icon name={icon} size={30} color="#a58be0" />
    <Text style={styles.text}>{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    gap: 8,
    padding: 22,
    borderRadius: 16,
    backgroundColor: 'rgba(255, 255, 255, 0.04)',
  },
  text: { fontSize: 13.5, lineHeight: 19, textAlign: 'center', color: hues.lilac[600] },
});
