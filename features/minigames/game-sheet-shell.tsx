/*
 * Gives the games' sheets one look: a violet sheet with sizes scaled to the window and content
 * that scrolls or not. The outer component renders nothing while closed, so the inner one is
 * mounted anew each time it opens, and its hooks and the state of its children last only until it
 * closes.
 */
import { memo, type ReactNode } from 'react';
import { type DimensionValue, type StyleProp, View, type ViewStyle } from 'react-native';
import { useBottomInset } from '@/ui/safe-insets';
import { SheetBody } from '@/ui/sheets/sheet-body';
import { VioletSheet } from '@/ui/sheets/violet-sheet';
import { useGameScale } from './game-scale';

interface GameSheetShellProps {
  visible: boolean;
  onClose: () => void;
  title: string;
  subtitle?: string;
  /** Small label next to the title. */
  badge?: string;
  /** Shown next to the close button. */
  headerRight?: ReactNode;
  children?: ReactNode;
  /**
   * With false, the content gets a plain view that may shrink to fit under maxHeight, and has to
   * scroll by itself if it needs to.
   */
  scrollable?: boolean;
  maxHeight?: DimensionValue;
  contentContainerStyle?: StyleProp<ViewStyle>;
  /** Label of the area around the sheet, which closes it. */
  accessibilityLabel?: string;
}

/** The bottom sheet of the games, for history, rankings and rules. */
export const GameSheetShell = memo(({ visible, ...props }: GameSheetShellProps) =>
  visible ? <OpenSheet {...props} /> : null,
);

function OpenSheet({
  onClose,
  title,
  subtitle,
  badge,
  headerRight,
  children,
  scrollable = true,
  maxHeight = '85%',
  contentContainerStyle,
  accessibilityLabel = 'Game sheet dialog',
}: Omit<GameSheetShellProps, 'visible'>) {
  const { s, fs, fontProps } = useGameScale();
  const inset = useBottomInset(16);
  // Scaled with the window: s(16) is 16 at a width of 390 and 13 at 300. The caller's
  // contentContainerStyle comes after it in both branches and can override it.
  const padding = { paddingHorizontal: s(16), paddingTop: s(8) };
  return (
    <VioletSheet
      onClose={onClose}
      title={title}
      subtitle={subtitle}
      badge={badge}
      headerRight={headerRight}
      closeLabel="Close"
      backdropLabel={accessibilityLabel}
      animationType="fade"
      gradient={['#2b1670', '#190c48', '#0f0730']}
      maxHeight={maxHeight}
      s={s}
      fs={fs}
      {...fontProps}
    >
      {scrollable ? (
        <SheetBody
          showsVerticalScrollIndicator
          contentContainerStyle={[padding, { paddingBottom: inset + s(20) }, contentContainerStyle]}
        >
          {children}
        </SheetBody>
      ) : (
        <View style={[{ flexShrink: 1 }, padding, { paddingBottom: inset + s(16) }, contentContainerStyle]}>
          {children}
        </View>
      )}
    </VioletSheet>
  );
}
