import { router, Stack, useGlobalSearchParams, usePathname } from 'expo-router';
import { type ComponentProps, useEffect } from 'react';
import { colors } from '@/ui/theme';
import { screenLayout } from './screen-boundary';

type Listeners = Extract<ComponentProps<typeof Stack>['screenListeners'], (...args: never) => unknown>;

/**
 * The first page of a tab can be one that another tab has opened, such as a chat. It would stay below all others, and
 * going back from them would lead to it. So only the tab's own page remains when the user leaves the tab.
 */
export const restoreOwnPage: Listeners = ({ navigation }) => ({
  blur: () => {
    const tab = navigation.getParent();
    // A screen above the tabs also hides the selected one.
    const hasLeft = tab?.getParent()?.isFocused() && !tab.isFocused();
    if (hasLeft && navigation.getState().routes[0]?.name !== 'index')
      navigation.reset({ index: 0, routes: [{ name: 'index' }] });
  },
});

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
      screenListeners={restoreOwnPage}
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
