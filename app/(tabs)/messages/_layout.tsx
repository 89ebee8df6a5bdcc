/*
 * Stacks the chats, the two forms for new ones and the starred messages above the inbox, all
 * without the navigator's own header. Each screen is wrapped by the shared screenLayout, and the
 * listeners of restoreOwnPage apply to the whole stack.
 */
import { Stack } from 'expo-router';
import { screenLayout } from '@/features/shell/screen-boundary';
import { restoreOwnPage } from '@/features/shell/tab-stack';

/**
 * A link straight to a chat puts the inbox beneath it, so that going back has somewhere to lead.
 */
export const unstable_settings = { initialRouteName: 'index' };

/** The inbox, with the chats on top of it. */
export default function MessagesLayout() {
  return (
    <Stack
      screenLayout={screenLayout}
      screenListeners={restoreOwnPage}
      screenOptions={{
        headerShown: false,
        contentStyle: { backgroundColor: '#11091e' },
      }}
    >
      <Stack.Screen name="index" />
      <Stack.Screen name="new-dm" options={{ presentation: 'modal' }} />
      <Stack.Screen name="new-group" options={{ presentation: 'modal' }} />
      <Stack.Screen name="dm/[userId]" />
      <Stack.Screen name="group/[groupId]" />
      <Stack.Screen name="starred" />
    </Stack>
  );
}
