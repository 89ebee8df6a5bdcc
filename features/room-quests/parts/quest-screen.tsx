/*
 * Puts its children on a violet gradient inside a full-screen modal that slides in.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { AppModal } from '@/ui/app-modal';
import { useTopInset } from '@/ui/safe-insets';
import { hues } from '@/ui/theme';

interface QuestScreenProps {
  onClose: () => void;
  children: ReactNode;
}

/** The full screen around the tasks for room owners. */
export function QuestScreen({ onClose, children }: QuestScreenProps) {
  // Pads the gradient itself, so the colour runs to the top edge while the children start below
  // the inset.
  const paddingTop = useTopInset();
  // `visible` is constant: callers open and close the screen by mounting and unmounting it.
  return (
    <AppModal visible animationType="slide" onClose={onClose}>
      <LinearGradient colors={[hues.violet[900], '#2a0e5c', '#150727']} style={{ flex: 1, paddingTop }}>
        {children}
      </LinearGradient>
    </AppModal>
  );
}
