// Browsers make room for the keyboard themselves, and don't report whether it is open.
import type { ReactNode } from 'react';
import { ScrollView, type ScrollViewProps, View, type ViewProps } from 'react-native';
import './tap-shield';

export const KeyboardProvider = ({ children }: { children: ReactNode }) => children;

export const KeyboardAwareScrollView = (props: ScrollViewProps) => <ScrollView {...props} />;

export const KeyboardAvoidingView = ({ above: _, ...props }: ViewProps & { above?: number }) => (
  <View {...props} />
);

export const OverKeyboardBar = ({ children }: { children: ReactNode }) => children;

export const WindowBody = ({ children }: { children: ReactNode }) => children;

export const KeyboardStickyView = ({ offset: _, ...props }: ViewProps & { offset?: object }) => (
  <View {...props} />
);

export const useKeyboardState = <T,>(select: (state: { isVisible: boolean }) => T): T =>
  select({ isVisible: false });
