/*
 * Draws the attached photos in three columns, each with its upload state and small buttons,
 * followed by a tile for adding more. It keeps no state of its own: the composer supplies the
 * photos, and each tap calls one of its methods. During publishing, the editing buttons and the
 * add tile disappear, but progress and Retry remain.
 */
import { Image } from 'expo-image';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { MAX_PHOTOS, type PhotoItem } from './media-rules';
import type { Composer } from './use-composer';

/**
 * Has just the two statuses that show a spinner, so `PhotoState` must check for them before it
 * looks up a text.
 */
const WAITING = { compressing: 'Optimizing...', uploading: 'Uploading...' } as const;

/** The attached photos, in the order in which the moment will show them. */
export function PhotoGrid({ composer }: { composer: Composer }) {
  // Plain keys such as `add` come from the common namespace, and the others name theirs with the
  // prefix `moments:`.
  const { t } = useTranslation('common');
  const { photos, isPublishing } = composer;
  // Cells are keyed by id, so a moved photo keeps its view. Removing and retrying go by id too,
  // but moving needs the index. The first photo can't move forward nor the last one back, which
  // keeps the target inside the list: of three photos, index 0 has only ▶ and index 2 only ◀.
  // Labels count from 1.
  return (
    <View style={styles.grid}>
      {photos.map((item, index) => (
        <View key={item.id} style={styles.cell}>
          <View style={styles.photo}>
            <Image source={item.picture.uri} contentFit="cover" style={StyleSheet.absoluteFill} />
            <PhotoState item={item} onRetry={() => composer.retry(item.id)} />
            {!isPublishing && (
              <>
                <SmallButton
                  sign="✕"
                  label={t('moments:removePhoto', { number: index + 1 })}
                  style={styles.remove}
                  onPress={() => composer.removePhoto(item.id)}
                />
                {index > 0 && (
                  <SmallButton
                    sign="◀"
                    label={t('moments:movePhotoToFront', { number: index + 1 })}
                    style={styles.left}
                    onPress={() => composer.movePhoto(index, -1)}
                  />
                )}
                {index < photos.length - 1 && (
                  <SmallButton
                    sign="▶"
                    label={t('moments:movePhotoToEnd', { number: index + 1 })}
                    style={styles.right}
                    onPress={() => composer.movePhoto(index, 1)}
                  />
                )}
              </>
            )}
          </View>
        </View>
      ))}
      {photos.length < MAX_PHOTOS && !isPublishing && (
        <View style={styles.cell}>
          <Pressable onPress={composer.addPhotos} style={[styles.photo, styles.add]}>
            <Icon name="camera" size={26} color={colors.accent.gold} />
            <Text style={styles.addText}>{`+ ${t('add')}`}</Text>
          </Pressable>
        </View>
      )}
    </View>
  );
}

function PhotoState({ item: { status }, onRetry }: { item: PhotoItem; onRetry: () => void }) {
  if (status === 'compressing' || status === 'uploading')
    return (
      <View style={styles.cover}>
        <ActivityIndicator size="small" color={colors.text.bright} />
        <Text style={styles.coverText}>{WAITING[status]}</Text>
      </View>
    );
  if (status === 'done') return <Text style={styles.done}>✓</Text>;
  // Only 'idle' is left besides 'error', and it shows the bare photo.
  if (status !== 'error') return null;
  return (
    <View style={styles.cover}>
      <Pressable hitSlop={10} onPress={onRetry} style={styles.retry}>
        <Text style={styles.coverText}>↻ Retry</Text>
      </Pressable>
    </View>
  );
}

/**
 * The sign alone would mean little to a screen reader, so the label names the action. With a
 * hitSlop of 7 on each side, the button of 26 reacts to touches across 40.
 */
const SmallButton = ({
  sign,
  label,
  style,
  onPress,
}: {
  sign: string;
  label: string;
  /**
   * Sets the corner of the photo, because `small` is positioned absolutely but has no place of its
   * own.
   */
  style: object;
  onPress: () => void;
}) => (
  <Pressable accessibilityLabel={label} hitSlop={7} onPress={onPress} style={[styles.small, style]}>
    <Text style={styles.sign}>{sign}</Text>
  </Pressable>
);

/**
 * The padding of 4 in each cell leaves 8 between photos, and the margin of -4 cancels it at the
 * outer edge of the grid. Three cells of 33.33% stay just under the full width, so the third one
 * still fits in the row. The tick is centred vertically by a line height equal to its height of
 * 22.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -4 },
  cell: { width: '33.33%', aspectRatio: 1, padding: 4 },
  photo: { flex: 1, borderRadius: 16, backgroundColor: colors.surface.picture, overflow: 'hidden' },
  add: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: colors.border.gold,
    backgroundColor: colors.surface.gold,
  },
  addText: { fontSize: 13, lineHeight: 19, fontWeight: '700', color: colors.accent.gold },
  cover: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    backgroundColor: colors.surface.scrim,
  },
  coverText: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: colors.text.bright },
  retry: {
    paddingHorizontal: 12,
    paddingVertical: 7,
    borderRadius: 16,
    backgroundColor: colors.status.dangerFill,
  },
  done: {
    position: 'absolute',
    top: 6,
    left: 6,
    width: 22,
    height: 22,
    borderRadius: 11,
    overflow: 'hidden',
    textAlign: 'center',
    fontSize: 13,
    lineHeight: 22,
    fontWeight: '800',
    color: colors.text.bright,
    backgroundColor: colors.status.successFill,
  },
  small: {
    position: 'absolute',
    width: 26,
    height: 26,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
    backgroundColor: colors.surface.scrim,
  },
  sign: { fontSize: 12, lineHeight: 17, color: colors.text.bright },
  remove: { top: 5, right: 5 },
  left: { bottom: 5, left: 5 },
  right: { bottom: 5, right: 5 },
});
