import { Tabs, useNavigation, useRoute } from 'expo-router';
import { Platform } from 'react-native';
import { useIsCovered } from '@/hooks/use-is-covered';
import { colors } from '@/ui/theme';
import { screenLayout } from '../screen-boundary';
import { TABS } from '../tabs';
import { CustomBottomTabBar } from './custom-bottom-tab-bar';

/** The tab that back leads to: Explore, or the one opened from a screen that itself lies over the tabs. */
function useFirstTab(): string {
  const { key, params } = useRoute();
  const isOnTop = useNavigation().getState()?.routes[0]?.key !== key;
  const opened = params && 'screen' in params ? params.screen : undefined;
  return isOnTop && typeof opened === 'string' ? opened : 'index';
}

interface TabState {
  index: number;
  routes: { key: string }[];
}

const isOpen = ({ key }: { key: string }, { index, routes }: TabState): boolean => routes[index]?.key === key;

/** The signed-in home. */
export function HomeTabs() {
  const firstTab = useFirstTab();
  const isCovered = useIsCovered();
  return (
    <Tabs
      initialRouteName={firstTab}
      backBehavior="initialRoute"
      screenLayout={screenLayout}
      // It floats over the screens: without it nothing moves.
      tabBar={(props) => !isCovered && <CustomBottomTabBar {...props} />}
      screenOptions={({ navigation, route }) => ({
        headerShown: false,
        animation: 'none',
        freezeOnBlur: true,
        // Shows until a tab's screen has loaded, and is light grey by default.
        sceneStyle: {
          backgroundColor: colors.background.app.mid,
          // A browser's keys would reach the tabs behind. The one below another screen stays: its lists would lose their place.
          display: Platform.OS === 'web' && !isOpen(route, navigation.getState()) ? 'none' : 'flex',
        },
      })}
    >
      {TABS.map((tab) => (
        <Tabs.Screen
          key={tab.route}
          name={tab.route}
          options={{ title: tab.label, popToTopOnBlur: tab.route === 'messages' }}
        />
      ))}
    </Tabs>
  );
}
