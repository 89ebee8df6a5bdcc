// Cards above the catalogue of themes, for pictures and videos that were uploaded for this room.

import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { setRoomWallpaperApi } from '@/features/rooms/api';
import { useDeed } from '@/hooks/use-deed';
import { showServerError } from '@/lib/api/server-error';
import { tapSuccess } from '@/lib/platform/haptics';
import type { RoomSnapshot } from '@/shared/wire/room';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { changeLook } from './change-look';
import { useCustomTheme } from './use-custom-theme';

interface LookCardProps {
  room: RoomSnapshot;
  onThemeChanged: () => void;
}

export function CustomThemeCard({ room, onThemeChanged }: LookCardProps) {
  const { busy, handleUploadCustomTheme, handleClearCustomTheme } = useCustomTheme(room._id, onThemeChanged);
  const own = room.customTheme?.url ? room.customTheme : null;
  const kind = own?.kind === 'video' ? 'Dynamic video' : 'Static image';
  return (
    <View style={[styles.card, styles.golden]}>
      <View style={styles.texts}>
        <Text style={styles.title}>✨ Custom Theme (VIP)</Text>
        <Text style={styles.line}>
          {own ? `${kind} theme is active` : 'Use your own image or a short video loop'}
        </Text>
      </View>
      {own && <CardButton label="Clear" disabled={busy} onPress={handleClearCustomTheme} />}
      <CardButton
        isGolden
        label={own ? 'Change' : 'Upload'}
        disabled={busy}
        busy={busy}
        onPress={handleUploadCustomTheme}
      />
    </View>
  );
}

export function OldWallpaperCard({ room, onThemeChanged }: LookCardProps) {
  const { t } = useTranslation('rooms');
  const { busy, run } = useDeed(
    () =>
      changeLook(
        room._id,
        () => setRoomWallpaperApi(room._id, null),
        () => ({ backgroundUrl: '' }),
      ),
    {
      changes: [],
      failure: (error) => showServerError(error, 'Failed to remove custom wallpaper'),
      onDone: () => {
        onThemeChanged();
        tapSuccess();
      },
    },
  );
  return (
    <View style={styles.card}>
      <View style={styles.texts}>
        <Text style={styles.title}>{t('oldWallpaperTitle')}</Text>
        <Text style={styles.line}>{t('oldWallpaperHint')}</Text>
      </View>
      <CardButton label={t('remove')} disabled={busy} onPress={run} />
    </View>
  );
}

interface CardButtonProps {
  label: string;
  onPress: () => unknown;
  disabled: boolean;
  busy?: boolean;
  isGolden?: boolean;
}

const CardButton = ({ label, onPress, disabled, busy, isGolden }: CardButtonProps) => (
  <Pressable
    accessibilityLabel={label}
    accessibilityState={{ disabled, busy }}
    disabled={disabled}
    hitSlop={6}
    onPress={() => void onPress()}
    style={[styles.button, isGolden && styles.goldenButton]}
  >
    {busy ? (
      <ActivityIndicator size="small" color={hues.brown[800]} />
    ) : (
      <Text numberOfLines={1} style={[styles.buttonText, isGolden && styles.dark]}>
        {label}
      </Text>
    )}
  </Pressable>
);

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.08)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  golden: { borderColor: 'rgba(255, 200, 77, 0.4)', backgroundColor: 'rgba(255, 200, 77, 0.1)' },
  texts: { flex: 1, gap: 1 },
  title: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: hues.white },
  line: { fontSize: 12, lineHeight: 17, color: hues.lilac[600] },
  button: {
    minWidth: 66,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 13,
    borderRadius: 18,
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
  },
  goldenButton: { backgroundColor: colors.accent.gold },
  buttonText: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: hues.white },
  dark: { color: hues.brown[800] },
});
