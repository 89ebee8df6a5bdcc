/*
 * Shows the sheet in which users record, preview, upload or remove the voice greeting on their
 * profile. `useTake` owns the recording, and its `isRecording` and `file` choose between the three
 * states of the meter and buttons: idle, recording and recorded. A finished file feeds the preview
 * player and, on saving, is read as Base64 and uploaded. Saving and removal both end in `show`,
 * which patches the user's own record and then closes the sheet.
 */
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { deleteVoiceBio, uploadVoiceBio } from '@/features/users/api';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { readFileAsBase64 } from '@/lib/platform/read-file';
import { useSoundPlayer } from '@/lib/platform/sound-player';
import type { VoiceBio } from '@/shared/wire/identity';
import { useAuthStore } from '@/store/auth.store';
import { AppModal } from '@/ui/app-modal';
import { Icon, type IconName } from '@/ui/icon';
import { down, golden, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts, gradients, spacing } from '@/ui/theme';
import { patchOwnRecord, showingUser } from './save-profile';
import { useTake } from './voice/use-take';

/**
 * Lowest height and range of each bar, in percent. The bars move by themselves and do not show the volume.
 */
const BARS = [
  [20, 60],
  [30, 70],
  [40, 60],
  [25, 75],
  [35, 55],
] as const;

interface VoiceBioRecorderModalProps {
  /**
   * While this is false the recorder isn't mounted at all. Hiding the sheet therefore also runs
   * the cleanup in `useTake`, which drops a running recording, and the next opening starts with no
   * file and the timer at 0.
   */
  visible: boolean;
  /**
   * The sheet can't hide itself. It asks here, and the parent has to set `visible` to false.
   */
  onClose: () => void;
  /**
   * Shows the link that deletes the saved greeting. If left out, it counts as false and the link
   * stays hidden.
   */
  hasExistingBio?: boolean;
}

/** Records a voice greeting for the profile. */
export const VoiceBioRecorderModal = ({ visible, ...props }: VoiceBioRecorderModalProps) =>
  visible ? <Recorder {...props} /> : null;

function Recorder({ hasExistingBio = false, ...props }: Omit<VoiceBioRecorderModalProps, 'visible'>) {
  // The close button, the modal's own close request and both finished requests leave through this
  // one function. A request can finish after the sheet has gone, so don't call `props.onClose`
  // directly.
  const close = useCloseIfMounted(props.onClose);
  const { t } = useTranslation('profile');
  const bottom = useBottomInset();
  const take = useTake();
  // Follows the take: the file is null until a long enough recording has been kept, and null again
  // once the next one has begun.
  const preview = useSoundPlayer(take.file);
  const { file, isRecording } = take;
  const userId = useAuthStore((s) => s.userId) ?? '';

  // Common end of saving and removal; null means that the greeting was removed. The record is
  // patched before closing, so the new value is already stored when the sheet goes away.
  const show = (voiceBio: VoiceBio | null) => {
    patchOwnRecord(userId, { voiceBio });
    close();
  };
  // The file is read inside the deed, so an unreadable file rejects the same promise as a failed
  // upload, and both count as a failed save.
  const saving = useDeed(async (recorded: string) => uploadVoiceBio(await readFileAsBase64(recorded)), {
    changes: showingUser(userId),
    failure: [t('saveFailed'), 'Could not upload voice bio'],
    onDone: ({ url, durationSec }) => show({ url, durationSec }),
  });
  const removal = useDeed(deleteVoiceBio, {
    changes: showingUser(userId),
    failure: [t('deleteFailed'), 'Could not delete voice bio'],
    onDone: () => show(null),
  });
  // While either request runs, the save button and the delete link are both disabled, because an
  // upload and a removal at the same time could finish in either order. The save button also shows
  // its spinner during a removal.
  const busy = saving.busy || removal.busy;
  // Nothing is deleted until the destructive button is pressed; "cancel" has no handler.
  const askToRemove = () =>
    AppAlert.alert(t('deleteVoiceBioTitle'), t('deleteVoiceBioConfirm'), [
      { text: t('common:cancel'), style: 'cancel' },
      {
        text: t('common:delete'),
        style: 'destructive',
        onPress: () => void removal.run(),
      },
    ]);

  // Recording is checked before the file. Just after stopping, neither is there yet, so the idle
  // microphone shows until the file arrives. A bar's height is its lowest value plus a share of
  // its range: at 0 ms the first bar has 20 + 60 × 0 = 20%, the second 30 + 70 × |sin 2.1|, about
  // 90%. No pair in `BARS` adds up to more than 100, so the bars stay inside their strip. The
  // timer shows 6400 ms as "6.4s / 10.0s".
  return (
    <AppModal visible animationType="slide" onClose={close} contentStyle={styles.atBottom}>
      <View style={[styles.sheet, violet, { paddingBottom: Math.max(spacing.lg, bottom + spacing.md) }]}>
        <View style={styles.head}>
          <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
            {t('voiceBioTitle')}
          </Text>
          <CloseButton accessibilityLabel="Close modal" onPress={close} />
        </View>
        <Text style={styles.text}>{t('voiceBioDesc')}</Text>
        <View style={styles.meter}>
          {isRecording ? (
            <View style={styles.bars}>
              {BARS.map(([least, range], place) => (
                <View
                  key={place}
                  style={[styles.bar, golden, { height: `${least + range * dance(take.elapsed, place)}%` }]}
                />
              ))}
            </View>
          ) : file ? (
            <Pressable accessibilityLabel="Preview recording" onPress={preview.toggle} style={styles.preview}>
              <Icon
                name={preview.isPlaying ? 'pause-circle' : 'play-circle'}
                size={56}
                color={colors.accent.gold}
              />
              <Text style={styles.previewText}>{preview.isPlaying ? t('pauseVoiceBio') : t('preview')}</Text>
            </Pressable>
          ) : (
            <Icon name="mic-outline" size={56} color={colors.text.faint} />
          )}
          <Text style={styles.timer}>{`${(take.elapsed / 1000).toFixed(1)}s / 10.0s`}</Text>
        </View>
        <View style={styles.actions}>
          {isRecording ? (
            <Action icon="stop" label={t('stopRecording')} look="stop" onPress={() => void take.stop()} />
          ) : file ? (
            <>
              <Action icon="refresh" label={t('reRecord')} look="plain" onPress={() => void take.start()} />
              <Action
                icon="checkmark"
                label={t('common:save')}
                look="gold"
                isBusy={busy}
                onPress={() => void saving.run(file)}
              />
            </>
          ) : (
            <Action icon="mic" label={t('tapToRecord')} look="gold" onPress={() => void take.start()} />
          )}
        </View>
        {hasExistingBio && !isRecording && (
          <Pressable disabled={busy} hitSlop={8} onPress={askToRemove}>
            <Text style={styles.remove}>{t('deleteExistingVoiceBio')}</Text>
          </Pressable>
        )}
      </View>
    </AppModal>
  );
}

/** A number from 0 to 1 that changes with every tick. */
const dance = (elapsed: number, place: number) => Math.abs(Math.sin(elapsed / 130 + place * 2.1));

interface ActionProps {
  icon: IconName;
  label: string;
  /**
   * Picks the background and the ink. Only `gold` uses the ink made for gold; the other two share
   * the bright one.
   */
  look: 'gold' | 'plain' | 'stop';
  /**
   * Swaps the icon and label for a spinner and blocks presses. The accessibility label stays, so
   * the button keeps its name meanwhile.
   */
  isBusy?: boolean;
  onPress: () => void;
}

const Action = ({ icon, label, look, isBusy = false, onPress }: ActionProps) => {
  const ink = look === 'gold' ? colors.onGold : colors.text.bright;
  return (
    <Pressable
      // "Stop Recording" becomes "Tap to Record" for a moment.
      isToggle
      accessibilityLabel={label}
      disabled={isBusy}
      onPress={onPress}
      style={[styles.action, look === 'gold' ? golden : look === 'stop' ? styles.stop : styles.plain]}
    >
      {isBusy ? (
        <ActivityIndicator size="small" color={ink} />
      ) : (
        <>
          <Icon name={icon} size={20} color={ink} />
          <Text numberOfLines={1} style={[styles.actionText, { color: ink }]}>
            {label}
          </Text>
        </>
      )}
    </Pressable>
  );
};

const violet = gradient(down(gradients.sheet));

/**
 * The fixed height of `meter` keeps the sheet from jumping between its three states, and `bars`
 * needs its own because the bars' heights are percentages of it. `tabular-nums` gives all digits
 * one width, so the running timer doesn't wobble.
 */
const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  sheet: {
    gap: 14,
    padding: 20,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderTopWidth: 1,
    borderColor: colors.border.gold,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flex: 1, fontFamily: fonts.displayBold, fontSize: 20, lineHeight: 29, color: colors.text.bright },
  text: { fontSize: 14, lineHeight: 21, color: colors.text.soft },
  meter: {
    height: 168,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: colors.border.subtle,
    backgroundColor: colors.surface.sunken,
  },
  bars: { flexDirection: 'row', alignItems: 'center', gap: 9, height: 74 },
  bar: { width: 9, borderRadius: 5 },
  preview: { alignItems: 'center', gap: 2 },
  previewText: { fontSize: 13, lineHeight: 19, fontWeight: '700', color: colors.accent.gold },
  timer: {
    fontSize: 15,
    lineHeight: 22,
    fontWeight: '700',
    color: colors.text.pale,
    fontVariant: ['tabular-nums'],
  },
  actions: { flexDirection: 'row', gap: 12 },
  action: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 52,
    paddingHorizontal: 14,
    borderRadius: 26,
  },
  plain: {
    borderWidth: 1,
    borderColor: colors.border.bright,
    backgroundColor: colors.surface.soft,
  },
  stop: { backgroundColor: colors.status.dangerFill },
  actionText: { flexShrink: 1, fontSize: 16, lineHeight: 23, fontWeight: '800' },
  remove: {
    paddingVertical: 6,
    fontSize: 14,
    lineHeight: 20,
    fontWeight: '700',
    textAlign: 'center',
    color: colors.status.dangerText,
  },
});
