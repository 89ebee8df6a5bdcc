import { Tabs, useNavigation, useRoute } from 'expo-router';
import { Platform } from 'react-native';
import { useIsBelowRoom } from '@/hooks/use-is-below-room';
import { colors } from '@/ui/theme';
import { screenLayout } from '../screen-boundary';
import { TABS } from '../tabs';
import { CustomBottomTabBar } from './custom-bottom-tab-bar';

/** Before the back button leaves the tabs, it returns to this one: Explore, or the tab that another screen opened. */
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

const isSelected = ({ key }: { key: string }, { index, routes }: TabState): boolean =>
  routes[index]?.key === key;

export function HomeTabs() {
  const firstTab = useFirstTab();
  const isBelowRoom = useIsBelowRoom();
  return (
    <Tabs
      initialRouteName={firstTab}
      backBehavior="initialRoute"
      screenLayout={screenLayout}
      // The bar floats over the screens, so removing it doesn't move them.
      tabBar={(props) => !isBelowRoom && <CustomBottomTabBar {...props} />}
      screenOptions={({ navigation, route }) => ({
        headerShown: false,
        animation: 'none',
        // Don't freeze hidden tabs: React would render them again and again without end (react-freeze, pull request 42).
        freezeOnBlur: false,
        // Background while a tab's screen loads. The default is light grey.
        sceneStyle: {
          backgroundColor: colors.background.app.mid,
          // Hides inactive tabs from the browser's keyboard focus. The tab below an open screen stays, or its
          // lists would lose their scroll position.
          display: Platform.OS === 'web' && !isSelected(route, navigation.getState()) ? 'none' : 'flex',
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
