import { Stack } from 'expo-router';
import { colors } from '@/ui/theme';

/** The screens of one tab, on top of each other. */
export const TabStack = () => (
  <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: colors.background.base } }} />
);
