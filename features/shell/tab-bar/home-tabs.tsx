import { Tabs } from 'expo-router';
import { colors } from '@/ui/theme';
import { TABS } from '../tabs';
import { CustomBottomTabBar } from './custom-bottom-tab-bar';

/** The signed-in home. */
export function HomeTabs() {
  return (
    <Tabs
      initialRouteName="index"
      backBehavior="initialRoute"
      tabBar={(props) => <CustomBottomTabBar {...props} />}
      screenOptions={{
        headerShown: false,
        animation: 'none',
        freezeOnBlur: true,
        // Shows until a tab's screen has loaded, and is light grey by default.
        sceneStyle: { backgroundColor: colors.background.app.mid },
      }}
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
