import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { SafeImage } from '@/ui/identity/safe-image';
import { PhotoViewer } from '@/ui/photo-viewer';
import { Pressable } from '@/ui/pressable';
import { colors } from '@/ui/theme';
import { LONG_PRESS_MS } from './long-press';

interface PhotoTileProps {
  uri: string | null;
  onLongPress: () => void;
}

/** A photo in the chat. Pressing it shows it in full screen. */
export function PhotoTile({ uri, onLongPress }: PhotoTileProps) {
  const { t } = useTranslation('chat');
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <Pressable
        accessibilityLabel={t('openPhoto')}
        disabled={!uri}
        delayLongPress={LONG_PRESS_MS}
        onPress={() => setOpen(true)}
        onLongPress={onLongPress}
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
      {isOpen && uri && (
        <PhotoViewer uri={uri} filePrefix="Tavrio_chat_photo" onClose={() => setOpen(false)} />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  tile: {
    width: 220,
    height: 180,
    borderRadius: 14,
    overflow: 'hidden',
    backgroundColor: colors.surface.shade,
  },
});
