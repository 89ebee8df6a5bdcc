import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { AppModal } from '@/ui/app-modal';
import { Icon, type IconName } from '@/ui/icon';
import { down, golden, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';

interface SheetFrameProps {
  onClose: () => void;
  icon: IconName;
  title: string;
  subtitle?: string;
  /** Shown before the close button. */
  headerRight?: ReactNode;
  children: ReactNode;
  testID: string;
}

/** The tall sheet that the store and the backpack share. */
export function SheetFrame({
  onClose,
  icon,
  title,
  subtitle,
  headerRight,
  children,
  testID,
}: SheetFrameProps) {
  const { height } = useWindowDimensions();
  return (
    <AppModal
      visible
      onClose={onClose}
      animationType="slide"
      safeTop
      safeBottom
      contentStyle={styles.place}
      testID={testID}
    >
      <View style={[styles.sheet, night, { height: height * 0.92 }]}>
        <View style={styles.handle} />
        <View style={styles.header}>
          <View style={[styles.disc, golden]}>
            <Icon name={icon} size={20} color={colors.onGold} />
          </View>
          <View style={styles.titles}>
            <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
              {title}
            </Text>
            {!!subtitle && (
              <Text numberOfLines={1} style={styles.subtitle}>
                {subtitle}
              </Text>
            )}
          </View>
          {headerRight}
          <CloseButton onPress={onClose} />
        </View>
        {children}
      </View>
    </AppModal>
  );
}

interface RoundButtonProps {
  icon: IconName;
  label: string;
  onPress: () => void;
}

export const RoundButton = ({ icon, label, onPress }: RoundButtonProps) => (
  <Pressable accessibilityLabel={label} hitSlop={6} onPress={onPress} style={styles.round}>
    <Icon name={icon} size={18} color={colors.accent.gold} />
  </Pressable>
);

const night = gradient(
  'radial-gradient(ellipse 80% 26% at 50% 0%, rgba(190, 110, 255, 0.34), rgba(190, 110, 255, 0))',
  down(['#2b1156', '#170a33 34%', '#0d0620']),
);

const styles = StyleSheet.create({
  place: { justifyContent: 'flex-end' },
  sheet: {
    width: '100%',
    maxHeight: '100%',
    overflow: 'hidden',
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderWidth: 1,
    borderBottomWidth: 0,
    borderColor: 'rgba(255, 200, 77, 0.35)',
  },
  handle: {
    alignSelf: 'center',
    width: 42,
    height: 4,
    marginTop: 8,
    borderRadius: 2,
    backgroundColor: 'rgba(255, 255, 255, 0.25)',
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 16,
    paddingTop: 10,
    paddingBottom: 10,
  },
  disc: {
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
    boxShadow: '0px 2px 12px rgba(255, 179, 0, 0.45)',
  },
  titles: { flex: 1 },
  title: { fontFamily: fonts.displayBold, fontSize: 20, lineHeight: 27, color: hues.white },
  subtitle: { fontSize: 12, color: hues.lilac[600] },
  round: {
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 17,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.35)',
    backgroundColor: 'rgba(255, 200, 77, 0.12)',
  },
});
