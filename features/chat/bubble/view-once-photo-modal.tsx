/*
 * Shows a photo that the server releases only once, on a black page in a modal. While visible, it
 * mounts a viewer that asks for screen capture to be blocked and requests the photo, but draws
 * nothing until the block has called back. The answer leads to the photo or to a notice, which
 * offers a retry unless the photo is gone. The parent hears of a released photo through one
 * callback and of each request's result through another. The photo's address lives only in the
 * viewer's state, so closing drops it.
 */
import { Image } from 'expo-image';
import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useIsMounted } from '@/hooks/use-is-mounted';
import { ApiError } from '@/lib/api/client';
import { isOutcomeUnknown } from '@/lib/api/server-error';
import { blockScreenCapture } from '@/lib/platform/screen-capture';
import { useEvent } from '@/lib/use-event';
import { AppModal } from '@/ui/app-modal';
import { Icon } from '@/ui/icon';
import { CloseButton } from '@/ui/primitives/close-button';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { useTopInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, hues, typography } from '@/ui/theme';
import { openViewOnceMedia } from '../api';

interface ViewOncePhotoModalProps {
  visible: boolean;
  messageId: string;
  onClose: () => void;
  /** Called when the server has released the photo, which it does only once. */
  onViewed: (viewedAt: string) => void;
  /**
   * Called after each request. `isLost` means that no response arrived. Then the photo can be requested again, even if
   * the server has already released it.
   */
  onAnswer?: (isLost: boolean) => void;
}

/**
 * Either sign is enough: HTTP status 410 or the code ALREADY_VIEWED. Other errors count as
 * 'failed', which keeps the retry button.
 */
const isGone = (error: unknown) =>
  error instanceof ApiError && (error.status === 410 || error.code === 'ALREADY_VIEWED');

/** Requests the photo when it opens, and drops it when it closes. */
export const ViewOncePhotoModal = ({ visible, messageId, ...props }: ViewOncePhotoModalProps) =>
  visible ? <Viewer key={messageId} messageId={messageId} {...props} /> : null;

type Problem = 'gone' | 'failed';

const PROBLEMS: Record<Problem, string> = {
  gone: 'This photo has already been viewed or expired.',
  failed: 'Unable to load view-once photo.',
};

/**
 * The key set by the parent gives each message a new Viewer, so the photo or problem of one
 * message can't show up under another.
 */
function Viewer({ messageId, onClose, onViewed, onAnswer }: Omit<ViewOncePhotoModalProps, 'visible'>) {
  const [photo, setPhoto] = useState<string | null>(null);
  const [problem, setProblem] = useState<Problem | null>(null);
  const [isProtected, setProtected] = useState(false);
  const top = useTopInset(16);
  const isOpen = useIsMounted();
  const noteViewed = useEvent(onViewed);

  // Serves both the first request and "Try Again". If only the image failed to load, photo is
  // still set: clearing the problem mounts the Image anew with the same address, and no second
  // request goes out for a photo that is released only once.
  const open = useEvent(async () => {
    setProblem(null);
    // The photo was released already, and only the image failed to load.
    if (photo) return;
    try {
      const { url, viewedAt } = await openViewOnceMedia(messageId, isOpen);
      onAnswer?.(false);
      // The modal may have been closed while the request ran. Then the photo is neither kept nor
      // reported as viewed, but onAnswer has already told the parent that a response came.
      if (!isOpen()) return;
      setPhoto(url);
      noteViewed(viewedAt);
    } catch (error) {
      // Runs even if the modal was closed meanwhile, as a lost response still matters to the
      // parent then.
      onAnswer?.(isOutcomeUnknown(error));
      setProblem(isGone(error) ? 'gone' : 'failed');
    }
  });
  useEffect(() => {
    if (!messageId) return;
    // The block is requested before the photo. The function it returns becomes the effect's
    // cleanup, so it runs when the viewer unmounts.
    const allowCapture = blockScreenCapture('dm-view-once', () => setProtected(true));
    void open();
    return allowCapture;
  }, [messageId]);

  // The request runs meanwhile, so its answer may come first. It then waits in the state until the
  // block is in place.
  if (messageId && !isProtected) return null;
  // The problem is tested before the photo, because after a loading error both are set and the
  // notice has to win.
  return (
    <AppModal visible onClose={onClose} safeBottom backdropColor={hues.black} dismissOnBackdropPress>
      <View style={[styles.page, { paddingTop: top }]}>
        <View style={styles.header}>
          <View style={styles.pill}>
            <Icon name="timer" size={16} color={colors.onGold} />
            <Text accessibilityRole="header" style={styles.pillText}>
              View-Once Photo
            </Text>
          </View>
          <CloseButton accessibilityLabel="Close photo viewer" onPress={onClose} />
        </View>
        {problem ? (
          <View style={styles.notice}>
            <Icon name="alert-circle" size={48} color={colors.status.dangerFill} />
            <Text style={styles.text}>{PROBLEMS[problem]}</Text>
            {problem === 'failed' && (
              <PrimaryButton label="Try Again" onPress={() => void open()} style={styles.done} />
            )}
            <PrimaryButton
              label="Done"
              variant={problem === 'gone' ? 'primary' : 'secondary'}
              onPress={onClose}
              style={styles.done}
            />
          </View>
        ) : photo ? (
          <Image
            source={photo}
            accessibilityLabel="View-once photo"
            contentFit="contain"
            cachePolicy="none"
            onError={() => setProblem('failed')}
            style={styles.photo}
          />
        ) : (
          <View style={styles.notice}>
            <ActivityIndicator size="large" color={colors.accent.gold} />
            <Text style={styles.text}>Opening photo...</Text>
          </View>
        )}
      </View>
    </AppModal>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: hues.black },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
    paddingBottom: 12,
  },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingVertical: 6,
    paddingHorizontal: 12,
    borderRadius: 999,
    backgroundColor: colors.accent.gold,
  },
  pillText: { fontSize: 12, lineHeight: 16, fontWeight: '800', color: colors.onGold },
  photo: { flex: 1, width: '100%' },
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, paddingHorizontal: 32 },
  text: { ...typography.body, color: colors.text.primary, textAlign: 'center' },
  done: { minWidth: 160 },
});
