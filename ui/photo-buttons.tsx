import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { usePhotoDownload } from '@/hooks/use-photo-download';
import { Icon } from './icon';
import { Pressable } from './pressable';
import { colors } from './theme';

interface PhotoButtonsProps {
  uri: string;
  /** Prefix for the name of the saved file. */
  filePrefix?: string;
  onClose: () => void;
}

/** The buttons above a full-screen photo, to save it and to close it. */
export function PhotoButtons({ uri, filePrefix, onClose }: PhotoButtonsProps) {
  const { isSaving, isSaved, download } = usePhotoDownload(uri, filePrefix);
  return (
    <View style={styles.row}>
      <Pressable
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
        accessibilityLabel="Close photo viewer"
        onPress={onClose}
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      >
        <Icon name="close" size={20} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  button: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.border.bright,
    backgroundColor: colors.surface.strong,
  },
  pressed: { backgroundColor: colors.surface.bright, transform: [{ scale: 0.94 }] },
});
