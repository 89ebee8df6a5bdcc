/*
 * Lets a user report another user's voice greeting for one of the listed reasons. The chosen key
 * is kept in state and sent with the user's id when the button is pressed. On success the sheet
 * closes, a dialog tells what happened to the recording, and the parent is informed. After a
 * failure the sheet stays open with the choice intact, so the user can try again.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { reportVoiceBio } from '@/features/users/api';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

/**
 * The keys are what gets sent as the reason, the labels are only shown. The order here is the
 * order on the screen.
 */
const REASONS = {
  inappropriate: 'Inappropriate or offensive speech',
  harassment: 'Harassment or abuse',
  spam: 'Spam or commercial promotion',
  other: 'Other violation',
};

interface VoiceBioReportModalProps {
  /**
   * False unmounts the form, so each opening starts again with the first reason.
   */
  visible: boolean;
  onClose: () => void;
  targetUserId: string;
  /** Gets whether the recording was hidden. */
  onReportSuccess?: (isHidden: boolean) => void;
}

export const VoiceBioReportModal = ({ visible, ...props }: VoiceBioReportModalProps) =>
  visible ? <Report {...props} /> : null;

function Report({ targetUserId, onReportSuccess, ...props }: Omit<VoiceBioReportModalProps, 'visible'>) {
  const close = useCloseIfMounted(props.onClose);
  const { t } = useTranslation('profile');
  // Starts with a valid key, so there is no state in which a report could go out without a reason.
  const [reason, setReason] = useState('inappropriate');
  const { busy, run } = useDeed(() => reportVoiceBio(targetUserId, reason), {
    changes: [],
    failure: [t('reportFailed'), 'Could not submit report'],
    // `hidden` picks the message: true says that the recording was hidden automatically, false
    // that it will be reviewed. The parent hears of it last, after the sheet was asked to close.
    onDone({ hidden }) {
      close();
      AppAlert.alert(t('reportReceivedTitle'), hidden ? t('reportAutoHiddenMsg') : t('reportReviewMsg'));
      onReportSuccess?.(hidden);
    },
  });
  // The sheet's built-in close button is turned off because the header brings its own. The rows
  // act as radio buttons: exactly one key equals `reason`, and pressing it again changes nothing.
  return (
    <RoomSheet
      visible
      animationType="fade"
      ignoresBackdropTaps
      onClose={close}
      title={t('reportVoiceBioTitle')}
      subtitle={t('reportReasonPrompt')}
      showCloseButton={false}
      headerRight={<CloseButton accessibilityLabel="Close modal" onPress={close} />}
    >
      <View style={styles.body}>
        {Object.entries(REASONS).map(([key, label]) => (
          <Pressable
            key={key}
            accessibilityRole="radio"
            accessibilityState={{ checked: key === reason }}
            onPress={() => setReason(key)}
            style={[styles.reason, key === reason && styles.chosen]}
          >
            <Icon
              name={key === reason ? 'radio-button-on' : 'radio-button-off'}
              size={20}
              color={key === reason ? colors.accent.gold : colors.text.faint}
            />
            <Text style={[styles.text, key === reason && styles.chosenText]}>{label}</Text>
          </Pressable>
        ))}
        <ZefaGoldButton title={t('submitReport')} loading={busy} disabled={busy} onPress={() => void run()} />
      </View>
    </RoomSheet>
  );
}

/**
 * `chosen` changes only colours. The border is 1 wide in both states, so a row keeps its size when
 * picked.
 */
const styles = StyleSheet.create({
  body: { gap: 10, padding: 16 },
  reason: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 50,
    paddingHorizontal: 14,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: colors.border.plain,
  },
  chosen: { borderColor: colors.accent.gold, backgroundColor: colors.surface.gold },
  text: { flex: 1, fontSize: 14.5, lineHeight: 21, color: colors.text.soft },
  chosenText: { fontWeight: '700', color: colors.accent.gold },
});
