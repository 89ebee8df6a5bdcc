import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import { tick } from '@/lib/platform/haptics';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { colors, ZefaTokens } from '@/ui/theme';
import { sized } from '../form/auth-size';

export type ResetMethod = 'phone' | 'email';

interface Props {
  method: ResetMethod;
  onChange: (method: ResetMethod) => void;
}

export function MethodTabs({ method, onChange }: Props) {
  const { t } = useTranslation('auth');
  return (
    <View accessibilityRole="tablist" style={styles.tabs}>
      {(['phone', 'email'] as const).map((option) => {
        const isActive = option === method;
        const color = isActive ? '#1d0b36' : ZefaTokens.colors.textSecondary;
        return (
          <Pressable
            key={option}
            accessibilityRole="tab"
            accessibilityState={{ selected: isActive }}
            aria-selected={isActive}
            onPress={() => {
              tick();
              onChange(option);
            }}
            style={[styles.tab, isActive && styles.active]}
          >
            <Icon
              name={option === 'phone' ? 'phone-portrait-outline' : 'mail-outline'}
              size={17}
              color={color}
            />
            <Text numberOfLines={1} style={[styles.text, { color }]}>
              {t(option)}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  tabs: {
    flexDirection: 'row',
    gap: 4,
    marginBottom: sized(12, 18),
    padding: 4,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: ZefaTokens.colors.borderSubtle,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  tab: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    height: sized(34, 38),
    borderRadius: 999,
  },
  active: { backgroundColor: colors.accent.gold, boxShadow: '0px 2px 10px rgba(255, 200, 77, 0.35)' },
  text: { fontSize: 14, fontWeight: '700' },
});
