// Pickers for the rewards of a campaign: frames, and themes for rooms.

import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { EventArtImage } from '@/features/campaigns/event-art-image';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import type { AdminEventAssets } from '@/shared/wire/admin-content';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { SearchField } from '@/ui/primitives/search-field';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { Field } from '../fields';
import { Pill } from '../rows';
import { createAdminEventTheme } from './api';
import { MAX_THEMES } from './event-form';
import { pickImage } from './pick-image';
import { Sheet } from './sheet';

const COLUMNS = 3;
const THEME_QUALITY = 0.8;
const SHORTEST_NAME = 2;

interface FramePickerProps {
  assets: AdminEventAssets;
  onPick: (key: string | null) => void;
  onClose: () => void;
}

export function FramePicker({ assets: { frames }, onPick, onClose }: FramePickerProps) {
  const [search, setSearch] = useState('');
  const wanted = search.toLowerCase();
  return (
    <Sheet title={`Pick a frame (${frames.length})`} onClose={onClose}>
      <SearchField value={search} placeholder="Search frames" onChangeText={setSearch} />
      <Pill label="No frame" onPress={() => onPick(null)} />
      <FlatList
        data={frames.filter(({ name }) => name.toLowerCase().includes(wanted))}
        keyExtractor={({ key }) => key}
        numColumns={COLUMNS}
        initialNumToRender={12}
        maxToRenderPerBatch={9}
        windowSize={5}
        keyboardShouldPersistTaps="handled"
        columnWrapperStyle={styles.line}
        contentContainerStyle={styles.grid}
        renderItem={({ item: { key, name, previewUrl } }) => (
          <Pressable accessibilityLabel={name} onPress={() => onPick(key)} style={styles.cell}>
            <View style={styles.frame}>
              {previewUrl ? (
                <EventArtImage source={{ uri: previewUrl }} contentFit="contain" style={styles.frameArt} />
              ) : (
                <Text style={styles.drawn}>code-drawn</Text>
              )}
            </View>
            <Text numberOfLines={2} style={styles.name}>
              {name}
            </Text>
          </Pressable>
        )}
      />
    </Sheet>
  );
}

interface ThemePickerProps {
  assets: AdminEventAssets;
  selected: string[];
  onToggle: (key: string) => void;
  /** Called after an upload. The assets contain the new theme once they have been loaded again. */
  onUploaded: () => void;
  onClose: () => void;
}

export function ThemePicker({ assets, selected, onToggle, onUploaded, onClose }: ThemePickerProps) {
  const [name, setName] = useState('');
  const { busy, run } = useOneAtATime();
  const upload = async () => {
    const newName = name.trim();
    if (newName.length < SHORTEST_NAME)
      return AppAlert.alert('Theme name', 'Enter a name (2+ characters) first.');
    await run(async () => {
      try {
        const image = await pickImage({ quality: THEME_QUALITY });
        if (!image) return;
        await createAdminEventTheme(newName, image.base64);
        setName('');
        onUploaded();
      } catch (error) {
        showOutcome(error, 'Upload failed', 'Could not upload the theme.');
      }
    });
  };
  return (
    <Sheet
      title={`Room themes (max ${MAX_THEMES})`}
      end={<Pill label="Done" tone="gold" onPress={onClose} />}
      onClose={onClose}
    >
      <View style={styles.upload}>
        <View style={styles.grow}>
          <Field label="New theme name" value={name} onChangeText={setName} />
        </View>
        <Pill
          icon="image"
          label="Upload image"
          busy={busy}
          hasSpinner
          onPress={upload}
          style={styles.button}
        />
      </View>
      <Text style={styles.note}>Recommended 1080 × 1920 px (portrait). PNG, JPEG or WebP, up to 5 MB.</Text>
      <FlatList
        data={assets.themes}
        keyExtractor={({ key }) => key}
        numColumns={COLUMNS}
        initialNumToRender={9}
        windowSize={5}
        keyboardShouldPersistTaps="handled"
        columnWrapperStyle={styles.line}
        contentContainerStyle={styles.grid}
        renderItem={({ item: { key, name: title, previewUrl, uploaded } }) => {
          const isChosen = selected.includes(key);
          return (
            <Pressable
              accessibilityRole="checkbox"
              accessibilityLabel={title}
              accessibilityState={{ checked: isChosen }}
              onPress={() => onToggle(key)}
              style={styles.cell}
            >
              <View style={[styles.theme, isChosen && styles.chosen]}>
                {!!previewUrl && (
                  <EventArtImage source={{ uri: previewUrl }} style={StyleSheet.absoluteFill} />
                )}
                {isChosen && (
                  <View style={styles.tick}>
                    <Icon name="checkmark" size={14} color="#241300" />
                  </View>
                )}
              </View>
              <Text numberOfLines={2} style={styles.name}>
                {uploaded ? `${title} ★` : title}
              </Text>
            </Pressable>
          );
        }}
      />
    </Sheet>
  );
}

const styles = StyleSheet.create({
  line: { gap: 8 },
  grid: { gap: 10, paddingBottom: 18 },
  cell: { flex: 1, maxWidth: '32%', gap: 4 },
  frame: {
    aspectRatio: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 8,
    borderRadius: 13,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  frameArt: { width: '100%', height: '100%' },
  drawn: { color: colors.text.faint, fontSize: 11, lineHeight: 16 },
  name: { color: hues.lilac[200], fontSize: 11.5, lineHeight: 15, textAlign: 'center' },
  theme: {
    aspectRatio: 0.7,
    borderRadius: 13,
    borderWidth: 2,
    borderColor: 'transparent',
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  chosen: { borderColor: colors.accent.gold },
  tick: {
    position: 'absolute',
    top: 6,
    end: 6,
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: colors.accent.gold,
  },
  upload: { flexDirection: 'row', alignItems: 'flex-end', gap: 9 },
  grow: { flex: 1 },
  button: { minHeight: 44 },
  note: { color: hues.lilac[700], fontSize: 11.5, lineHeight: 16 },
});
