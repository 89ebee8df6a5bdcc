import { Image } from 'expo-image';
import { useEffect, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { downloadAndSavePhoto } from '@/lib/download-media';
import { Icon } from './icon';
import { SafeModal } from './safe-modal';

const SAVED_MS = 2500;

interface PhotoViewerProps {
  uri: string;
  /** Begins the name of the saved file. */
  filePrefix: string;
  onClose: () => void;
}

/** A photo of a chat over the whole screen. */
export function PhotoViewer({ uri, filePrefix, onClose }: PhotoViewerProps) {
  const [isSaving, setSaving] = useState(false);
  const [isSaved, setSaved] = useState(false);
  useEffect(() => {
    if (!isSaved) return;
    const timer = setTimeout(() => setSaved(false), SAVED_MS);
    return () => clearTimeout(timer);
  }, [isSaved]);

  const handleDownload = async () => {
    if (isSaving) return;
    setSaving(true);
    setSaved(await downloadAndSavePhoto(uri, filePrefix));
    setSaving(false);
  };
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
          onPress={handleDownload}
          style={({ pressed }) => [styles.button, pressed && styles.pressed]}
        >
          {isSaving ? (
            <ActivityIndicator size="small" color="#ffffff" />
          ) : isSaved ? (
            <Icon name="checkmark-circle" size={22} color="#4ade80" />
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
    borderColor: 'rgba(255, 255, 255, 0.25)',
    backgroundColor: 'rgba(255, 255, 255, 0.14)',
  },
  pressed: { backgroundColor: 'rgba(255, 255, 255, 0.28)', transform: [{ scale: 0.94 }] },
});
