import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { SafeImage } from '@/ui/identity/safe-image';
import { PhotoViewer } from '@/ui/photo-viewer';
import { Pressable } from '@/ui/pressable';
import { colors } from '@/ui/theme';

/** A photo in the chat. Pressing it shows it in full screen. */
export function PhotoTile({ uri }: { uri: string | null }) {
  const { t } = useTranslation('chat');
  /** The photo on the full screen. The list may meanwhile reuse this row for another message. */
  const [opened, setOpened] = useState<string | null>(null);
  return (
    <>
      <Pressable
        accessibilityLabel={t('openPhoto')}
        disabled={!uri}
        onPress={() => setOpened(uri)}
        style={styles.tile}
      >
        <SafeImage
          source={uri}
          fallback={null}
          recyclingKey={uri ?? undefined}
          contentFit="cover"
          transition={150}
          style={StyleSheet.absoluteFill}
        />
      </Pressable>
      {opened && <PhotoViewer uri={opened} filePrefix="Tavrio_chat_photo" onClose={() => setOpened(null)} />}
    </>
  );
}

const styles = StyleSheet.create({
  tile: {
    width: 220,
    height: 180,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: colors.surface.shade,
  },
});
