import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, ZefaTokens } from '@/ui/theme';

interface Props {
  names: string[];
  onPick: (name: string) => void;
}

/** Free usernames, offered if the wanted one is taken. */
export function Suggestions({ names, onPick }: Props) {
  const { t } = useTranslation('auth');
  if (names.length === 0) return null;
  return (
    <View style={styles.block}>
      <Text style={styles.label}>{t('availableUsernames')}</Text>
      <View style={styles.badges}>
        {names.map((name) => (
          <Pressable
            key={name}
            onPress={() => onPick(name)}
            style={({ pressed }) => [styles.badge, pressed && styles.pressed]}
          >
            <Text style={styles.name}>{name}</Text>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { marginBottom: 12 },
  label: { marginBottom: 8, fontSize: 13, color: ZefaTokens.colors.textSecondary },
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  badge: {
    paddingVertical: 7,
    paddingHorizontal: 14,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: ZefaTokens.colors.borderGold,
    backgroundColor: 'rgba(255, 200, 77, 0.1)',
  },
  pressed: { backgroundColor: 'rgba(255, 200, 77, 0.24)' },
  name: { fontSize: 13, fontWeight: '600', color: colors.accent.gold },
});
