// What is shown instead of a room: that it is loading, can't be entered, or can't be reached.

import { useTranslation } from 'react-i18next';
import { ActivityIndicator, View } from 'react-native';
import { ApiError } from '@/lib/api/client';
import { failureText, isOutcomeUnknown } from '@/lib/api/server-error';
import { AppBackground } from '@/ui/app-background';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { getRoomStyles } from '../room-styles';

/**
 * Has the same background and container as the cards below, so that going from loading to a card
 * changes only what is in the middle.
 */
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
  onBack: () => void;
  /**
   * Left out where another try can't help; the card then offers only the way back.
   */
  onRetry?: () => void;
}

/**
 * The layout that the ban and the failures share. Title and text arrive translated; only the
 * labels of the buttons are looked up here.
 */
function ClosedDoor({ icon, title, text, onBack, onRetry }: ClosedDoorProps) {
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
            <ZefaGoldButton title={t('retry')} onPress={onRetry} style={{ alignSelf: 'stretch' }} />
          )}
          <Pressable onPress={onBack} style={styles.backButton}>
            <Text style={styles.backButtonText}>{t('goBack')}</Text>
          </Pressable>
        </View>
      </View>
    </AppBackground>
  );
}

/**
 * Passes no onRetry, so the card has no Retry button.
 */
export function RoomBanned({ onBack }: { onBack: () => void }) {
  const { t } = useTranslation('rooms');
  return (
    <ClosedDoor
      icon="ban"
      title={t('youCanapostRejoinThisRoom')}
      text={t('theHostHasBannedYouFrom')}
      onBack={onBack}
    />
  );
}

/**
 * The status or either code is enough: an ApiError with the code ROOM_CLOSED counts even if its
 * status isn't 404. An error of another class, such as the TypeError of a failed fetch, never
 * counts.
 */
const isRoomGone = (error: unknown): boolean =>
  error instanceof ApiError &&
  (error.status === 404 || error.code === 'ROOM_CLOSED' || error.code === 'NOT_FOUND');

interface RoomFailureProps {
  error: unknown;
  onBack: () => void;
  onRetry: () => void;
}

/**
 * The order of the checks matters. A missing room must be caught first, or it would fall through
 * to one of the two cards that offer Retry. Next come errors whose outcome is known: a 403 with
 * the code KICKED_TEMP shows the error's own text, such as "Kicked for 5 minutes."
 */
export function RoomFailure({ error, onBack, onRetry }: RoomFailureProps) {
  const { t } = useTranslation('rooms');
  if (isRoomGone(error))
    return (
      <ClosedDoor icon="home" title={t('roomUnavailable')} text={t('roomClosedOrMissing')} onBack={onBack} />
    );
  // Retrying may help: a kick ends after a while, for example, and a full room gets emptier.
  if (!isOutcomeUnknown(error))
    return (
      <ClosedDoor
        icon="hand-left"
        title={t('cannotJoinTitle')}
        text={failureText(error)}
        onBack={onBack}
        onRetry={onRetry}
      />
    );
  // What remains has an unknown outcome, so a general hint about the connection is shown instead
  // of the error's own text.
  return (
    <ClosedDoor
      icon="cloud-offline"
      title={t('couldntLoadRoom')}
      text={t('checkConnectionRetry')}
      onBack={onBack}
      onRetry={onRetry}
    />
  );
}
