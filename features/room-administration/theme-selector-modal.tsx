/*
 * Shows the catalogue of themes in a sheet, and a preview of the one that was tapped. A tap on a
 * card only opens the preview, and the theme is applied from there. Which theme counts as selected
 * is not stored here but read from the room on each render, so the mark moves when the `room` prop
 * changes. The cards for a room's own looks appear above the grid, depending on the user's role
 * and on the room's background.
 */
import { useQuery } from '@tanstack/react-query';
import { memo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { applyTheme, getThemes } from '@/features/rooms/api';
import { openRoomSheet } from '@/features/rooms/room-modals.store';
import { useDeed } from '@/hooks/use-deed';
import { showServerError } from '@/lib/api/server-error';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useAuthStore } from '@/store/auth.store';
import { Loaded } from '@/ui/primitives/loaded';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { changeLook } from './looks/change-look';
import { CustomThemeCard, OldWallpaperCard } from './looks/own-look-cards';
import { ThemeCardItem } from './looks/theme-card';
import { ThemePreview } from './looks/theme-preview';
import { isCurrentTheme, type RoomThemeItem } from './looks/theme-state';

interface RoomThemeSelectorModalProps {
  visible: boolean;
  room: RoomSnapshot;
  /** Whether the user may change the room's look. */
  isHostOrAdmin: boolean;
  onClose: () => void;
  /**
   * Also handed to the cards for own looks, so that the parent can learn of a change made there.
   */
  onThemeChanged: () => void;
}

/** The themes that the room can use. Each can be previewed first. */
export const RoomThemeSelectorModal = memo(function RoomThemeSelectorModal(
  props: RoomThemeSelectorModalProps,
) {
  const { visible, room, isHostOrAdmin, onClose, onThemeChanged } = props;
  const { t } = useTranslation('rooms');
  const { height } = useWindowDimensions();
  // Compares the ids as strings, hence the conversion. Without a user id nobody counts as the
  // owner. This decides only about the custom theme card; the rest follows `isHostOrAdmin`.
  const isOwner = useAuthStore((state) => Boolean(state.userId) && state.userId === String(room.ownerId));
  // Isn't fetched while the sheet is hidden.
  const themes = useQuery({ queryKey: APP_QUERY_KEYS.catalog.themes, queryFn: getThemes, enabled: visible });
  // Holds the whole item and not just its key, so the preview doesn't have to look it up in the
  // catalogue again.
  const [previewed, setPreviewed] = useState<RoomThemeItem | null>(null);
  // Works with the item that was passed to `run`, whatever is previewed later. `changeLook` gets
  // the request and the fields of the new look as two functions, so neither runs before it is
  // called there.
  const { busy, run } = useDeed(
    ({ key, backgroundUrl }: RoomThemeItem) =>
      changeLook(
        room._id,
        () => applyTheme(room._id, key),
        () => ({ theme: key, backgroundUrl: backgroundUrl ?? '' }),
      ),
    {
      changes: [APP_QUERY_KEYS.catalog.themes],
      failure: (error) => showServerError(error, t('applyThemeFailed')),
      // `key` belongs to the theme that was applied. If the user applies A, goes back and opens B,
      // the keys differ when A is done, and B stays open. If A is still shown, its preview closes.
      onDone: (_, { key }) => {
        onThemeChanged();
        // The user may be looking at another theme by now.
        setPreviewed((shown) => (shown?.key === key ? null : shown));
      },
    },
  );
  // An uploaded wallpaper is a background that belongs to no theme. If the room's theme is missing in this catalogue,
  // the background may be the picture of that theme.
  const hasOldWallpaper =
    !!room.backgroundUrl &&
    !!themes.data?.some((item) => isCurrentTheme(item, room.theme)) &&
    !themes.data.some(({ backgroundUrl }) => backgroundUrl === room.backgroundUrl);

  // The preview has to be cleared as well. If this component stays mounted while hidden, the old
  // preview would otherwise be back at the next opening.
  const handleCloseAll = () => {
    setPreviewed(null);
    onClose();
  };

  // On a window 800 high, the sheet is 624 high and may grow to 680. The preview is placed outside
  // the scroll view, so it doesn't move with the grid. Users without the right to change the look
  // still get the cards and previews, along with a notice.
  return (
    <RoomSheet
      visible={visible}
      onClose={handleCloseAll}
      title={`🎨 ${t('RoomThemes').trim()}`}
      subtitle={t('customizeLook')}
      height={Math.round(height * 0.78)}
      maxHeight={Math.round(height * 0.85)}
    >
      <ScrollView contentContainerStyle={styles.body}>
        {!isHostOrAdmin && <Text style={styles.notice}>{t('OnlyRoomHostOrAdmins')}</Text>}
        {isOwner && <CustomThemeCard room={room} onThemeChanged={onThemeChanged} />}
        {isHostOrAdmin && hasOldWallpaper && <OldWallpaperCard room={room} onThemeChanged={onThemeChanged} />}
        <Loaded of={themes} message={t('failedToLoadThemeCatalog')}>
          {(catalogue) => (
            <View style={styles.grid}>
              {catalogue.map((item) => (
                <ThemeCardItem
                  key={item.key}
                  item={item}
                  isSelected={isCurrentTheme(item, room.theme)}
                  isHostOrAdmin={isHostOrAdmin}
                  onPress={setPreviewed}
                />
              ))}
            </View>
          )}
        </Loaded>
      </ScrollView>
      {previewed && (
        <ThemePreview
          item={previewed}
          room={room}
          isHostOrAdmin={isHostOrAdmin}
          isApplying={busy}
          onApply={() => void run(previewed)}
          onBack={() => setPreviewed(null)}
          onOpenStore={() => openRoomSheet('themeStore', { themeKey: previewed.key })}
        />
      )}
    </RoomSheet>
  );
});

/**
 * `grid` sets a gap only between rows. The space between columns is what the width of the cards
 * leaves over.
 */
const styles = StyleSheet.create({
  body: { gap: 10, padding: 14 },
  notice: {
    padding: 12,
    borderRadius: 14,
    fontSize: 13,
    lineHeight: 19,
    color: '#cfe4ff',
    backgroundColor: 'rgba(80, 140, 255, 0.14)',
  },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 12 },
});
