import { useTranslation } from 'react-i18next';
import { Image, StyleSheet, View } from 'react-native';
import type { RoomEmoji } from '@/shared/wire/room-administration';
import { AssetImage } from '@/ui/media/asset-image';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { CP_EMOJI_NAMES, CP_EMOJI_POSTERS, type EmojiTab, glyphOf, titleCased } from './emoji-names';

const PICTURE_SIZE = 46;

interface EmojiCellProps {
  emoji: RoomEmoji;
  tab: EmojiTab;
  /** The user's finger is on this emoji. Only then is it animated. */
  isHeld: boolean;
  needsCouple: boolean;
  onPress: () => void;
  onHold: (emojiKey: string | null) => void;
}

export function EmojiCell({ emoji, tab, isHeld, needsCouple, onPress, onHold }: EmojiCellProps) {
  const { t } = useTranslation('rooms');
  const { key, name, asset, locked } = emoji;
  const segment = key.slice(key.lastIndexOf('/') + 1);
  const plainName = name || titleCased(segment);
  const nameKey = Object.hasOwn(CP_EMOJI_NAMES, segment) ? CP_EMOJI_NAMES[segment] : undefined;
  const poster = isHeld ? undefined : CP_EMOJI_POSTERS[key];
  return (
    <Pressable
      onPress={onPress}
      onLongPress={() => onHold(key)}
      onPressOut={() => onHold(null)}
      style={[styles.cell, locked && styles.locked]}
    >
      <View style={styles.disc}>
        {!poster && (
          <Text aria-hidden allowFontScaling={false} style={styles.glyph}>
            {glyphOf(tab, key)}
          </Text>
        )}
        {poster ? (
          <Image source={poster} resizeMode="contain" style={styles.picture} />
        ) : (
          <AssetImage uri={key || asset?.url} animated={isHeld} style={styles.picture} />
        )}
      </View>
      {needsCouple && (
        <Text numberOfLines={2} maxFontSizeMultiplier={1.1} style={styles.badge}>
          {t('cpLevel3Needed')}
        </Text>
      )}
      <Text numberOfLines={2} maxFontSizeMultiplier={1.1} style={styles.name}>
        {nameKey ? t(nameKey, plainName) : plainName}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  cell: { width: '18.5%', minHeight: 74, alignItems: 'center', gap: 4 },
  locked: { opacity: 0.5 },
  disc: {
    width: 54,
    height: 54,
    borderRadius: 27,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  glyph: { position: 'absolute', fontSize: 26, lineHeight: 36 },
  picture: { width: PICTURE_SIZE, height: PICTURE_SIZE },
  badge: {
    fontSize: 9,
    lineHeight: 12,
    fontWeight: '800',
    color: '#fbcfe8',
    textAlign: 'center',
  },
  name: { fontSize: 11, lineHeight: 15, color: '#d8d3ea', textAlign: 'center' },
});
