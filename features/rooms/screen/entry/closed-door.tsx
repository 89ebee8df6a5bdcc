// What is shown instead of a room: it loads, it cannot be entered, or it cannot be reached.
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, Pressable, View } from 'react-native';
import { ApiError } from '@/lib/api-client';
import { goBackOrParent } from '@/lib/navigation';
import { failureText } from '@/lib/server-error';
import { AppBackground } from '@/ui/app-background';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon, type IconName } from '@/ui/icon';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { getRoomStyles } from '../room-styles';

export function RoomLoading() {
  const styles = getRoomStyles(useScale().scale);
  return (
    <AppBackground>
      <View style={[styles.loadingContainer, { backgroundColor: 'transparent' }]}>
        <ActivityIndicator size="large" color={colors.accent.gold} />
      </View>
    </AppBackground>
  );
}

interface ClosedDoorProps {
  icon: IconName;
  title: string;
  text: string;
  onRetry?: () => void;
}

function ClosedDoor({ icon, title, text, onRetry }: ClosedDoorProps) {
  const { t } = useTranslation('rooms');
  const styles = getRoomStyles(useScale().scale);
  return (
    <AppBackground>
      <View style={[styles.loadingContainer, { backgroundColor: 'transparent' }]}>
        <View style={styles.pinCard}>
          <View style={styles.pinLockIconContainer}>
            <Icon name={icon} size={36} color={colors.accent.gold} />
          </View>
          <Text accessibilityRole="header" style={styles.roomTitle}>
            {title}
          </Text>
          <Text style={styles.subtitle}>{text}</Text>
          {onRetry && (
            <ZefaGoldButton title={t('retry', 'Retry')} onPress={onRetry} style={{ alignSelf: 'stretch' }} />
          )}
          <Pressable
            accessibilityRole="button"
            onPress={() => goBackOrParent('/(tabs)')}
            style={styles.backButton}
          >
            <Text style={styles.backButtonText}>{t('goBack', 'Go back')}</Text>
          </Pressable>
        </View>
      </View>
    </AppBackground>
  );
}

export function RoomBanned() {
  const { t } = useTranslation('rooms');
  return <ClosedDoor icon="ban" title={t('youCanapostRejoinThisRoom')} text={t('theHostHasBannedYouFrom')} />;
}

const isRoomGone = (error: unknown): boolean =>
  error instanceof ApiError &&
  (error.status === 404 || error.code === 'ROOM_CLOSED' || error.code === 'NOT_FOUND');

export function RoomFailure({ error, onRetry }: { error: unknown; onRetry: () => void }) {
  const { t } = useTranslation('rooms');
  if (isRoomGone(error))
    return (
      <ClosedDoor
        icon="home"
        title={t('roomUnavailable', 'Room unavailable')}
        text={t('roomClosedOrMissing', 'This room has been closed or does not exist.')}
      />
    );
  // A kick, for example, passes after a while.
  if (error instanceof ApiError && error.status === 403)
    return (
      <ClosedDoor icon="hand-left" title={t('cannotJoinTitle')} text={failureText(error)} onRetry={onRetry} />
    );
  return (
    <ClosedDoor
      icon="cloud-offline"
      title={t('couldntLoadRoom', "Couldn't load this room")}
      text={t('checkConnectionRetry', 'Check your connection and try again.')}
      onRetry={onRetry}
    />
  );
}
