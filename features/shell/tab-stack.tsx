import { router, Stack, useGlobalSearchParams, usePathname } from 'expo-router';
import { useEffect } from 'react';
import { colors } from '@/ui/theme';
import { screenLayout } from './screen-boundary';

/** The screens of the Social tab. Redirects older links to the friend requests. */
export function FriendsTabStack() {
  const isOldLink = useGlobalSearchParams().tab === 'requests';
  const isShown = usePathname() === '/friends';
  useEffect(() => {
    if (isOldLink && isShown) router.replace('/(tabs)/friends?requests=true');
  }, [isOldLink, isShown]);
  return (
    <Stack
      screenLayout={screenLayout}
      screenOptions={{
        headerShown: false,
        contentStyle: { backgroundColor: colors.background.base },
      }}
    >
      <Stack.Screen name="index" />
      <Stack.Screen name="add" options={{ presentation: 'modal' }} />
    </Stack>
  );
}
