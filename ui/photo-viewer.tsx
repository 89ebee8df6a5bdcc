import { Image } from 'expo-image';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { usePhotoDownload } from '@/hooks/use-photo-download';
import { Icon } from './icon';
import { SafeModal } from './safe-modal';
import { colors } from './theme';

interface PhotoViewerProps {
  uri: string;
  /** Begins the name of the saved file. */
  filePrefix: string;
  onClose: () => void;
}

/** A photo of a chat over the whole screen. */
export function PhotoViewer({ uri, filePrefix, onClose }: PhotoViewerProps) {
  const { isSaving, isSaved, download } = usePhotoDownload(uri, filePrefix);
  return (
    <SafeModal
      visible
      transparent
      statusBarTranslucent
      animationType="fade"
      safeBottom={false}
      onRequestClose={onClose}
    >
      <Pressable accessibilityLabel="Close photo" onPress={onClose} style={styles.backdrop}>
        <Image source={uri} contentFit="contain" style={styles.photo} />
      </Pressable>
      <View style={styles.buttons}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="Download photo"
          disabled={isSaving}
          onPress={download}
          style={({ pressed }) => [styles.button, pressed && styles.pressed]}
        >
          {isSaving ? (
            <ActivityIndicator size="small" color={colors.text.bright} />
          ) : isSaved ? (
            <Icon name="checkmark-circle" size={22} color={colors.status.successText} />
          ) : (
            <Icon name="download-outline" size={20} />
          )}
        </Pressable>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="Close photo viewer"
          onPress={onClose}
          style={({ pressed }) => [styles.button, pressed && styles.pressed]}
        >
          <Icon name="close" size={20} />
        </Pressable>
      </View>
    </SafeModal>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.95)' },
  photo: { width: '100%', height: '80%' },
  buttons: { position: 'absolute', top: 48, right: 18, flexDirection: 'row', gap: 12 },
  button: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.border.bright,
    backgroundColor: colors.surface.strong,
  },
  pressed: { backgroundColor: colors.surface.bright, transform: [{ scale: 0.94 }] },
});
