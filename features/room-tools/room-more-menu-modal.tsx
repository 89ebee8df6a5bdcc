// The room's menu: games, quests and, on a second page, everything that changes the sound.
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet } from 'react-native';
import { SoundboardSheet } from '@/features/rooms/soundboard-sheet';
import { useCached } from '@/hooks/use-cached';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { UserIdentity } from '@/shared/wire/identity';
import { useAuthStore } from '@/store/auth.store';
import { HandleSheet } from './handle-sheet';
import { DevicesPage } from './menu/devices-page';
import { EffectsPage } from './menu/effects-page';
import { MainPage, type MainPageProps } from './menu/main-page';
import { MorePage, type SubSheet } from './menu/more-page';
import { useOutputs } from './menu/outputs';
import { NoiseCancellationSheet } from './noise-cancellation/noise-cancellation-sheet';
import { VoiceChangerSheet } from './voice-changer/voice-changer-sheet';

interface RoomMoreMenuProps extends Omit<MainPageProps, 'onOpenMore'> {
  visible: boolean;
}

export const MORE_SUBSHEET_MIN_HEIGHT = 340;

type Page = 'menu' | 'more' | 'effects' | 'devices';

const HEADERS: Record<Page, { title: string; subtitle: string; back?: Page }> = {
  menu: { title: 'toolsAndMore', subtitle: 'toolsSubtitle' },
  more: { title: 'moreTools', subtitle: 'moreToolsSubtitle', back: 'menu' },
  effects: { title: 'effectsAndSoundSection', subtitle: 'effectsSubtitle', back: 'more' },
  devices: { title: 'audioDeviceTitle', subtitle: 'audioDeviceSubtitle', back: 'more' },
};

/** The items that the user owns, from the cached record. */
function useUnlockedAssets() {
  const userId = useAuthStore((s) => s.userId);
  return useCached<UserIdentity[]>(APP_QUERY_KEYS.user.me(userId))?.[0]?.unlockedAssets;
}

export function RoomMoreMenuModal(props: RoomMoreMenuProps) {
  return props.visible ? <OpenMenu {...props} /> : null;
}

function OpenMenu(props: RoomMoreMenuProps) {
  const { roomId, isOwnerOrAdmin, isHost = false, onClose } = props;
  const { t } = useTranslation('rooms');
  const [page, setPage] = useState<Page>('menu');
  const [subSheet, setSubSheet] = useState<SubSheet | null>(null);
  const outputs = useOutputs(page);
  const unlockedAssets = useUnlockedAssets();
  const { title, subtitle, back } = HEADERS[page];
  const closeSubSheet = () => setSubSheet(null);

  return (
    <>
      <HandleSheet
        title={t(title)}
        subtitle={t(subtitle)}
        onBack={back && (() => setPage(back))}
        onClose={onClose}
        maxHeight="86%"
      >
        <ScrollView
          key={page}
          contentContainerStyle={[
            styles.body,
            (page === 'effects' || page === 'devices') && { minHeight: MORE_SUBSHEET_MIN_HEIGHT },
          ]}
        >
          {page === 'menu' && <MainPage {...props} onOpenMore={() => setPage('more')} />}
          {page === 'more' && (
            <MorePage
              roomId={roomId}
              isOwnerOrAdmin={isOwnerOrAdmin}
              isHost={isHost}
              currentOutput={outputs.current}
              onOpenPage={setPage}
              onOpenSheet={setSubSheet}
              onClose={onClose}
            />
          )}
          {page === 'effects' && <EffectsPage />}
          {page === 'devices' && (
            <DevicesPage available={outputs.available} current={outputs.current} onPick={outputs.pick} />
          )}
        </ScrollView>
      </HandleSheet>
      <SoundboardSheet
        visible={subSheet === 'soundboard'}
        roomId={roomId}
        userUnlockedAssets={unlockedAssets}
        onClose={closeSubSheet}
      />
      {subSheet === 'voiceChanger' && <VoiceChangerSheet visible roomId={roomId} onClose={closeSubSheet} />}
      {subSheet === 'noiseCancellation' && <NoiseCancellationSheet visible onClose={closeSubSheet} />}
    </>
  );
}

const styles = StyleSheet.create({ body: { padding: 14, paddingTop: 4, gap: 22 } });
