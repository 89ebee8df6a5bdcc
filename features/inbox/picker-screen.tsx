import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { goBackOrParent } from '@/lib/navigation';
import { KeyboardAvoidingView } from '@/lib/platform/keyboard';
import { AppBackground } from '@/ui/app-background';
import { CloseButton } from '@/ui/primitives/close-button';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';

/** A screen over the inbox on which people are chosen. */
export function PickerScreen({ title, children }: { title: string; children: ReactNode }) {
  const top = useTopInset(6);
  const bottom = useBottomInset(12);
  return (
    <AppBackground>
      <KeyboardAvoidingView style={[styles.screen, { paddingTop: top, paddingBottom: bottom }]}>
        <View style={styles.header}>
          <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
            {title}
          </Text>
          <CloseButton onPress={() => goBackOrParent('/(tabs)/messages')} />
        </View>
        {children}
      </KeyboardAvoidingView>
    </AppBackground>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, paddingHorizontal: 16 },
  header: { flexDirection: 'row', alignItems: 'center', paddingBottom: 12 },
  title: {
    flex: 1,
    fontFamily: fonts.displayExtraBold,
    fontSize: 24,
    lineHeight: 36,
    color: colors.text.bright,
  },
});
