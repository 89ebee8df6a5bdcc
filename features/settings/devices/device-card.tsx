/*
 * Draws one trusted device as a card with its name, identifier, two dates and a button to forget
 * it. The card keeps no state of its own: the parent passes in the device and a busy flag, and a
 * press does nothing but call back. Asking for confirmation and sending the request are therefore
 * the caller's work. One flag, `isCurrent`, adds both the gold border and the badge.
 */
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { TrustedDevice } from '@/features/auth/api';
import { formatDay } from '@/lib/formatters';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, ZefaTokens } from '@/ui/theme';

interface Props {
  device: TrustedDevice;
  /**
   * While true, the button is disabled, so a second press cannot start another removal, and a
   * spinner takes the place of the bin icon. The label stays as it is.
   */
  isBeingRemoved: boolean;
  /**
   * Receives no argument, so the parent has to bind the right device to the callback of its card.
   */
  onForget: () => void;
}

/**
 * Shared by the spinner, the bin icon and the label, so the button keeps its colour when it turns
 * busy.
 */
const DANGER = '#FF8A8A';

/**
 * An empty label falls back to 'Device', just like a missing one, because the test is `||`. The
 * name and the identifier are held to one line, so a long value is cut short instead of making the
 * card taller.
 */
export function DeviceCard({ device, isBeingRemoved, onForget }: Props) {
  const { t } = useTranslation('settings');
  return (
    <View style={[styles.card, device.isCurrent && styles.current]}>
      <View style={styles.top}>
        <View style={styles.tile}>
          <Icon name="phone-portrait-outline" size={22} color={colors.accent.gold} />
        </View>
        <View style={styles.words}>
          <View style={styles.nameLine}>
            <Text numberOfLines={1} style={styles.name}>
              {device.label || 'Device'}
            </Text>
            {device.isCurrent && <Text style={styles.badge}>{t('currentDevice')}</Text>}
          </View>
          <Text numberOfLines={1} ellipsizeMode="tail" style={styles.id}>
            {device.deviceId}
          </Text>
        </View>
      </View>
      <View style={styles.dates}>
        <Text style={styles.date}>{t('deviceAddedOn', { date: formatDay(device.createdAt) })}</Text>
        <Text style={styles.date}>{t('deviceLastActive', { date: formatDay(device.lastUsedAt) })}</Text>
      </View>
      <Pressable
        accessibilityState={{ disabled: isBeingRemoved, busy: isBeingRemoved }}
        disabled={isBeingRemoved}
        onPress={onForget}
        style={styles.forget}
      >
        {isBeingRemoved ? (
          <ActivityIndicator size="small" color={DANGER} />
        ) : (
          <Icon name="trash-outline" size={17} color={DANGER} />
        )}
        <Text style={styles.forgetText}>{t('forgetThisDevice')}</Text>
      </Pressable>
    </View>
  );
}

/**
 * `current` comes after `card` in the style array and replaces nothing but the border colour.
 * `name` may shrink, so a long name gives way to the badge beside it. `dates` wraps, which puts
 * the second date on its own line when both don't fit.
 */
const styles = StyleSheet.create({
  card: {
    gap: 12,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(168, 85, 247, 0.24)',
    backgroundColor: 'rgba(46, 20, 88, 0.55)',
    boxShadow: '0px 6px 16px rgba(5, 1, 14, 0.35), inset 0px 1px 0px rgba(255, 255, 255, 0.07)',
  },
  current: { borderColor: 'rgba(255, 200, 77, 0.5)' },
  top: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  tile: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: 'rgba(255, 200, 77, 0.12)',
  },
  words: { flex: 1 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 1, fontSize: 16, lineHeight: 22, fontWeight: '600', color: colors.text.primary },
  badge: {
    paddingVertical: 2,
    paddingHorizontal: 8,
    borderRadius: 999,
    overflow: 'hidden',
    fontSize: 11,
    fontWeight: '700',
    color: '#1d0b36',
    backgroundColor: colors.accent.gold,
  },
  id: { fontSize: 12, lineHeight: 17, color: ZefaTokens.colors.textMuted },
  dates: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 12 },
  date: { fontSize: 12, lineHeight: 18, color: ZefaTokens.colors.textSecondary },
  forget: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 42,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255, 122, 122, 0.3)',
    backgroundColor: 'rgba(255, 77, 77, 0.1)',
  },
  forgetText: { fontSize: 14, fontWeight: '600', color: DANGER },
});
