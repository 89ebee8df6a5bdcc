import { Tabs } from 'expo-router';
import { useEffect } from 'react';
import { useChatStore } from '@/features/chat/chat.store';
import { useChatSocketSync } from '@/features/user-socket/use-chat-socket-sync';
import { useRoomStore } from '@/store/room.store';
import { colors } from '@/ui/theme';
import { CpLevelUpModal } from './overlays/cp-level-up-modal';
import { CustomBottomTabBar } from './tab-bar/custom-bottom-tab-bar';
import { TABS } from './tabs';

/** The signed-in home. The local chats and the user's own socket live as long as it does. */
export function TabsLayout() {
  useChatSocketSync();
  useEffect(() => {
    useChatStore.getState().hydrate();
  }, []);

  return (
    <>
      <CpLevelUp />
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
    </>
  );
}

function CpLevelUp() {
  const levelUp = useRoomStore((s) => s.activeCpLevelUp);
  const setLevelUp = useRoomStore((s) => s.setActiveCpLevelUp);
  if (!levelUp) return null;
  return (
    <CpLevelUpModal visible level={levelUp.level} occasion={levelUp} onDismiss={() => setLevelUp(null)} />
  );
}
