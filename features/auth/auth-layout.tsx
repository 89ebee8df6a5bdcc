import { Stack } from 'expo-router';
import { colors } from '@/ui/theme';

/** The screens for signed-out users. The shell removes them as soon as a user is signed in. */
export const AuthLayout = () => (
  <Stack
    screenOptions={{ headerShown: false, contentStyle: { backgroundColor: colors.background.base } }}
    initialRouteName="login"
  >
    <Stack.Screen name="login" />
    <Stack.Screen name="register" />
    <Stack.Screen name="forgot-password" />
  </Stack>
);
