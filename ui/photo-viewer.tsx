import { Image } from 'expo-image';
import { useRef } from 'react';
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

/** A finger that has moved farther pinches or swipes. */
const TAP_REACH = 20;

/** Shows a photo from a chat on the full screen. */
export function PhotoViewer({ uri, filePrefix, onClose }: PhotoViewerProps) {
  const touch = useRef({ x: 0, y: 0, isTap: true });
  return (
    <SafeModal
      visible
      transparent
      statusBarTranslucent
      animationType="fade"
      safeBottom={false}
      onRequestClose={onClose}
    >
      <Pressable
        isPlain
        accessibilityLabel="Close photo"
        onPressIn={({ nativeEvent: { pageX, pageY } }) => {
          touch.current = { x: pageX, y: pageY, isTap: true };
        }}
        onPressMove={({ nativeEvent: { pageX, pageY, touches } }) => {
          const { x, y } = touch.current;
          if (touches.length > 1 || Math.hypot(pageX - x, pageY - y) > TAP_REACH) touch.current.isTap = false;
        }}
        onPress={() => touch.current.isTap && onClose()}
        style={styles.backdrop}
      >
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
