import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { PhotoButtons } from './photo-buttons';
import { Pressable } from './pressable';
import { SafeModal } from './safe-modal';

interface PhotoViewerProps {
  uri: string;
  /** Prefix for the name of the saved file. */
  filePrefix: string;
  onClose: () => void;
}

/** Shows a photo from a chat on the full screen. */
export function PhotoViewer({ uri, filePrefix, onClose }: PhotoViewerProps) {
  return (
    <SafeModal
      visible
      transparent
      statusBarTranslucent
      animationType="fade"
      safeBottom={false}
      onRequestClose={onClose}
    >
      <Pressable isPlain accessibilityLabel="Close photo" onPress={onClose} style={styles.backdrop}>
        <Image source={uri} contentFit="contain" style={styles.photo} />
      </Pressable>
      <View style={styles.buttons}>
        <PhotoButtons uri={uri} filePrefix={filePrefix} onClose={onClose} />
      </View>
    </SafeModal>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.95)' },
  photo: { alignSelf: 'center', width: '92%', height: '80%' },
  buttons: { position: 'absolute', top: 48, right: 18 },
});
