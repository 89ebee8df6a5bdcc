/*
 * Shows the user's trusted devices, each with a way to forget it. `useTrustedDevices` holds the
 * data and the actions, and this component only arranges them. `Loaded` calls its child function
 * with the list, which then chooses between the empty state and one card per device.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { goBackOrParent } from '@/lib/navigation';
import { Icon } from '@/ui/icon';
import { EmptyState } from '@/ui/primitives/empty-state';
import { Loaded } from '@/ui/primitives/loaded';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { Text } from '@/ui/text';
import { colors, ZefaTokens } from '@/ui/theme';
import { DeviceCard } from './devices/device-card';
import { useTrustedDevices } from './devices/use-trusted-devices';

export function TrustedDevicesScreen() {
  const { t } = useTranslation('settings');
  // `devices` goes to `Loaded` as a whole, and its length is read only inside the child function,
  // so the empty state depends on a list that has been handed over. `isBeingRemoved` is asked with
  // the id of each card, so a removal can be shown on the card concerned.
  const { devices, isBeingRemoved, askToForget } = useTrustedDevices();
  return (
    <ScreenContainer
      title={t('trustedDevices')}
      onBack={() => goBackOrParent('/settings')}
      scroll
      contentContainerStyle={styles.body}
      extraBottomPadding={24}
    >
      <Text style={styles.description}>{t('trustedDevicesDescription')}</Text>
      <Loaded of={devices}>
        {(known) =>
          known.length === 0 ? (
            <EmptyState
              icon={<Icon name="phone-portrait-outline" size={30} color={colors.accent.gold} />}
              title={t('noTrustedDevices')}
            />
          ) : (
            known.map((device) => (
              <DeviceCard
                key={device.id}
                device={device}
                isBeingRemoved={isBeingRemoved(device.id)}
                onForget={() => askToForget(device)}
              />
            ))
          )
        }
      </Loaded>
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  body: { gap: 14, paddingHorizontal: 16, paddingTop: 8 },
  description: { paddingHorizontal: 4, fontSize: 14, lineHeight: 20, color: ZefaTokens.colors.textSecondary },
});
