// Keeps text fields above the keyboard. Android doesn't do so here, because the application draws behind its bars.
import { createContext, type ReactNode, use, useState } from 'react';
import { ScrollView, type ScrollViewProps, StyleSheet, View, type ViewProps } from 'react-native';
import { KeyboardAvoidingView as PaddedView } from 'react-native-keyboard-controller';
import { TapShield } from './tap-shield';

export { KeyboardProvider, KeyboardStickyView, useKeyboardState } from 'react-native-keyboard-controller';

/** The height of a bar that lies on the keyboard. Null if a component around this one already makes room. */
const BarHeight = createContext<number | null>(0);

interface KeyboardAvoidingViewProps extends ViewProps {
  /** How far above the keyboard the view ends. If negative, the keyboard covers so much of it. */
  above?: number;
}

/**
 * Makes room for the keyboard at its lower edge, wherever it lies in the window. Inside another one it does nothing.
 * Its style must not have a padding at the bottom.
 */
export function KeyboardAvoidingView({ above = 0, ...props }: KeyboardAvoidingViewProps) {
  const barHeight = use(BarHeight);
  const [parentTop, setParentTop] = useState(0);
  if (barHeight === null) return <View {...props} />;
  return (
    <BarHeight value={null}>
      <PaddedView
        {...props}
        behavior="padding"
        // The library only knows the view's place in its parent. (Its `automaticOffset` is wrong in split screens.)
        keyboardVerticalOffset={parentTop + barHeight + above}
        onLayout={({ currentTarget }) =>
          currentTarget.measure((_x, y, _width, _height, _pageX, pageY) => setParentTop(pageY - y))
        }
      />
    </BarHeight>
  );
}

/** Scrolls to the focused field when the keyboard opens. */
export const KeyboardAwareScrollView = (props: ScrollViewProps) => (
  <KeyboardAvoidingView style={styles.flexible}>
    <ScrollView {...props} />
  </KeyboardAvoidingView>
);

/** Keeps fields above a bar that follows the keyboard. */
export const OverKeyboardBar = ({ height, children }: { height: number; children: ReactNode }) => (
  <BarHeight value={height}>{children}</BarHeight>
);

interface WindowBodyProps {
  children: ReactNode;
  /** For games, which keep their size. Fields inside need a `KeyboardAvoidingView` of their own. */
  ignoresKeyboard?: boolean;
  /** Content keeps this space free for the phone's bar, outside of scroll views. The open keyboard covers it. */
  bottomInset: number;
}

/** The content of a modal's window. It ends above the keyboard. */
export const WindowBody = ({ children, ignoresKeyboard = false, bottomInset }: WindowBodyProps) => (
  <BarHeight value={0}>
    <TapShield style={styles.fill}>
      {ignoresKeyboard ? (
        children
      ) : (
        <KeyboardAvoidingView above={-bottomInset} style={styles.fill}>
          {children}
        </KeyboardAvoidingView>
      )}
    </TapShield>
  </BarHeight>
);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  flexible: { flexGrow: 1, flexShrink: 1 },
});
