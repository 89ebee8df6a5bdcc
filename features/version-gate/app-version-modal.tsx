/*
 * Puts the update card into one of two frames: a full-screen page that takes over the back button,
 * or a fading modal that can be dismissed. `isOptional` picks the frame, and the card then gets
 * either `onLater` or `onRecheck`, from which it derives its own mode. A wrapper for the blocking
 * page also tears down the room when it mounts.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { onHardwareBack } from '@/lib/platform/back-handler';
import { teardownRoom } from '@/lib/room-teardown';
import { Pressable } from '@/ui/pressable';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { SafeModal } from '@/ui/safe-modal';
import { UpdateCard } from './card/update-card';
import type { VersionPolicy } from './version-policy';

interface AppVersionModalProps {
  policy: VersionPolicy;
  isOptional?: boolean;
  /**
   * Needed with `isOptional`: without it, the card gets no `onLater` and presents the update as
   * required.
   */
  onDismiss?: () => void;
  /** Resolves to whether the server responded. */
  onRecheck?: () => Promise<boolean>;
}

/** Announces a new version: as a card that can be postponed, or as a page that blocks the application. */
export function AppVersionModal({ policy, isOptional = false, onDismiss, onRecheck }: AppVersionModalProps) {
  const top = useTopInset();
  const bottom = useBottomInset();
  // Returning `true` marks the back press as handled. What `onHardwareBack` returns becomes the
  // effect's cleanup.
  useEffect(() => (isOptional ? undefined : onHardwareBack(() => true)), [isOptional]);

  if (!isOptional) {
    return (
      <LinearGradient colors={['#2a1052', '#14072b', '#0a0414']} style={styles.fill}>
        <ScrollView
          contentContainerStyle={[styles.page, { paddingTop: top + 20, paddingBottom: bottom + 20 }]}
        >
          <View style={styles.glow} />
          <UpdateCard policy={policy} onRecheck={onRecheck} />
        </ScrollView>
      </LinearGradient>
    );
  }
  // The backdrop's pressable comes before the card, so the card lies above it and receives its own
  // touches.
  return (
    <SafeModal visible transparent animationType="fade" onRequestClose={onDismiss} id="app-version">
      <ScrollView style={styles.backdrop} contentContainerStyle={[styles.page, { paddingTop: top + 20 }]}>
        <Pressable
          isPlain
          accessible={false}
          importantForAccessibility="no"
          onPress={onDismiss}
          style={StyleSheet.absoluteFill}
        />
        <UpdateCard policy={policy} onLater={onDismiss} />
      </ScrollView>
    </SafeModal>
  );
}

/** Takes the place of all screens. So the user leaves their room, too: nothing could mute the microphone there. */
export function ForcedUpdateModal(props: Pick<AppVersionModalProps, 'policy' | 'onRecheck'>) {
  // `void` drops the promise, since an effect may return only a cleanup function. The empty list
  // keeps a new policy from starting another teardown.
  useEffect(() => void teardownRoom(), []);
  return <AppVersionModal {...props} />;
}

/**
 * `flexGrow` centres a short card on the page and still lets a long one scroll.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 20 },
  backdrop: { backgroundColor: 'rgba(0, 0, 0, 0.75)' },
  glow: {
    position: 'absolute',
    width: 360,
    height: 360,
    borderRadius: 180,
    backgroundColor: 'rgba(139, 92, 246, 0.18)',
    boxShadow: '0 0 120px 60px rgba(139, 92, 246, 0.25)',
  },
});
