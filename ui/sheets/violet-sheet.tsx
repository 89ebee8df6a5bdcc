import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { type ColorValue, type DimensionValue, StyleSheet, View } from 'react-native';
import { Backdrop } from '../backdrop';
import { SHEET_BACKDROP } from '../modal-rules';
import { CloseButton } from '../primitives/close-button';
import { SafeModal } from '../safe-modal';
import { Text } from '../text';
import { colors, fonts, ZefaTokens } from '../theme';
import { Pill } from './help/pill';

interface VioletSheetProps {
  onClose: () => void;
  title: string;
  subtitle?: string;
  /** A pill after the title. */
  badge?: string;
  /** Shown before the close button. */
  headerRight?: ReactNode;
  closeLabel: string;
  backdropLabel: string;
  animationType: 'slide' | 'fade';
  gradient: readonly [ColorValue, ColorValue, ...ColorValue[]];
  maxHeight: DimensionValue;
  backdropColor?: string;
  /** `s` scales lengths, and `fs` font sizes. By default nothing is scaled. */
  s?: (length: number) => number;
  fs?: (size: number) => number;
  maxFontSizeMultiplier?: number;
  children: ReactNode;
}

const asItIs = (size: number) => size;

/** The frame of sheets with explanations and lists: a bright violet card with a golden title. */
export function VioletSheet({
  onClose,
  title,
  subtitle,
  badge,
  headerRight,
  closeLabel,
  backdropLabel,
  animationType,
  gradient,
  maxHeight,
  backdropColor = SHEET_BACKDROP,
  s = asItIs,
  fs = asItIs,
  maxFontSizeMultiplier,
  children,
}: VioletSheetProps) {
  return (
    <SafeModal
      visible
      transparent
      statusBarTranslucent
      animationType={animationType}
      onRequestClose={onClose}
    >
      <View style={styles.screen}>
        <Backdrop
          accessibilityLabel={backdropLabel}
          onPress={onClose}
          style={{ backgroundColor: backdropColor }}
        />
        <LinearGradient colors={gradient} style={[styles.sheet, { maxHeight }]}>
          <View style={styles.handle} />
          <View style={[styles.header, { paddingHorizontal: s(16) }]}>
            <View style={styles.titles}>
              <View style={styles.titleRow}>
                <Text
                  accessibilityRole="header"
                  numberOfLines={1}
                  maxFontSizeMultiplier={maxFontSizeMultiplier}
                  style={[styles.title, { fontSize: fs(19), lineHeight: fs(26) }]}
                >
                  {title}
                </Text>
                {badge ? <Pill text={badge} maxFontSizeMultiplier={maxFontSizeMultiplier} /> : null}
              </View>
              {subtitle ? (
                <Text
                  numberOfLines={1}
                  maxFontSizeMultiplier={maxFontSizeMultiplier}
                  style={[styles.subtitle, { fontSize: fs(13), lineHeight: fs(18) }]}
                >
                  {subtitle}
                </Text>
              ) : null}
            </View>
            {headerRight}
            <CloseButton
              accessibilityLabel={closeLabel}
              hitSlop={10}
              onPress={onClose}
              style={styles.close}
            />
          </View>
          {children}
        </LinearGradient>
      </View>
    </SafeModal>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end' },
  sheet: {
    width: '100%',
    borderTopLeftRadius: 26,
    borderTopRightRadius: 26,
    borderTopWidth: 1,
    borderColor: ZefaTokens.colors.borderGold,
    overflow: 'hidden',
  },
  handle: {
    alignSelf: 'center',
    width: 40,
    height: 4,
    marginTop: 8,
    borderRadius: 2,
    backgroundColor: colors.surface.bright,
  },
  header: { flexDirection: 'row', alignItems: 'flex-start', gap: 12, paddingTop: 14, paddingBottom: 8 },
  titles: { flex: 1, gap: 2 },
  titleRow: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 2 },
  title: { maxWidth: '100%', fontFamily: fonts.displayBold, color: colors.accent.gold },
  subtitle: { color: ZefaTokens.colors.textSecondary },
  close: { width: 32, height: 32 },
});
