import { Image } from 'expo-image';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { goBackOrParent } from '@/lib/navigation';
import { tapLightly } from '@/lib/platform/haptics';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { Text } from '@/ui/text';
import { TextField } from '@/ui/text-field';
import { colors, fonts, hues } from '@/ui/theme';
import { useRoomForm } from './create/use-room-form';
import { Chips } from './parts/chips';
import { SeatLayoutPreview } from './parts/seat-layout-preview';

const TAGS = [
  'Shayari',
  'Jyotish',
  'Chai Pe Charcha',
  'Bollywood',
  'Cricket',
  'Gaming',
  'Bhajan',
  'Desi Comedy',
  'Dating',
  'Ghazal',
  'Yaari Dosti',
  'Party',
];

const HINTS: Record<number, string | undefined> = {
  3: '3 Seats: Owner seat on top + 2 seats below.',
  5: '5 Seats: Owner seat on top + 4 seats below.',
  9: '9 Seats: Owner seat on top + 2 rows of 4 seats below.',
  10: '10 Seats: two rows of 5; the first is yours.',
  13: '13 Seats: Owner seat on top + 3 rows of 4 seats.',
  16: '16 Seats: Owner seat on top + 3 rows of 5 seats.',
};

export function RoomCreateScreen() {
  const { t } = useTranslation('rooms');
  const form = useRoomForm();
  const { hasRoom } = form;
  const { roomName, photoUrl, tags, maxSeats } = form.values;
  return (
    <ScreenContainer
      scroll
      title={hasRoom ? 'Manage Room' : 'Start a Room'}
      onBack={() => goBackOrParent('/(tabs)')}
      contentContainerStyle={styles.body}
      scrollViewProps={{ keyboardShouldPersistTaps: 'handled' }}
    >
      <Loaded of={form.load}>
        <Text accessibilityRole="header" style={styles.title}>
          {hasRoom ? 'Manage Your Room' : 'Create Your Party Room'}
        </Text>
        <Text style={styles.subtitle}>
          {hasRoom
            ? 'Each host has one permanent voice party room. You can update your photo and room name anytime.'
            : 'Your permanent voice party room where friends and followers can hang out.'}
        </Text>
        <Pressable onPress={() => void form.pickPhoto()} style={styles.photo}>
          <View style={[styles.cover, !photoUrl && styles.noCover]}>
            {photoUrl ? (
              <Image source={photoUrl} style={StyleSheet.absoluteFill} contentFit="cover" />
            ) : (
              <>
                <Text style={styles.camera}>📷</Text>
                <Text style={styles.add}>{t('addPhoto')}</Text>
              </>
            )}
          </View>
          <Text style={styles.link}>{photoUrl ? 'Change Photo' : 'Upload Room Picture'}</Text>
        </Pressable>
        <TextField
          label="Room Name"
          placeholder="e.g. Late Night Hangout"
          value={roomName}
          onChangeText={form.setName}
        />
        <Text style={styles.label}>{t('roomTagsVibe')}</Text>
        <Chips tags={TAGS} chosen={tags} labelOf={(tag) => `#${tag}`} onToggle={form.toggleTag} />
        {/* The seats of an existing room are changed inside it, where the people on them can be seen. */}
        {!hasRoom && (
          <>
            <Text style={styles.label}>{`Seat Layout (${maxSeats} Seats)`}</Text>
            <View style={styles.layouts}>
              {form.allowedSeats.map((count) => (
                <Pressable
                  key={count}
                  accessibilityRole="radio"
                  aria-checked={count === maxSeats}
                  accessibilityLabel={`${count} seats`}
                  onPress={() => {
                    tapLightly();
                    form.setSeats(count);
                  }}
                  style={[styles.layout, count === maxSeats && styles.chosen]}
                >
                  <SeatLayoutPreview count={count} selected={count === maxSeats} dot={5} />
                  <Text style={[styles.count, count === maxSeats && styles.chosenCount]}>{count}</Text>
                </Pressable>
              ))}
            </View>
            <Text style={styles.hint}>{HINTS[maxSeats]}</Text>
          </>
        )}
        {form.error && (
          <Text accessibilityLiveRegion="polite" style={styles.error}>
            {form.error}
          </Text>
        )}
        <PrimaryButton
          label={hasRoom ? 'Save & Enter Room' : 'Go Live'}
          loading={form.isSaving}
          disabled={!roomName.trim()}
          onPress={form.save}
          style={styles.save}
        />
      </Loaded>
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  body: { gap: 10, paddingHorizontal: 20 },
  title: { fontFamily: fonts.displayExtraBold, fontSize: 24, lineHeight: 35, color: hues.white },
  subtitle: { fontSize: 14, lineHeight: 20, color: hues.lilac[600] },
  photo: { alignItems: 'center', gap: 8, marginVertical: 6 },
  cover: {
    width: 96,
    height: 96,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 26,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  noCover: { borderWidth: 1.5, borderStyle: 'dashed', borderColor: 'rgba(255, 201, 60, 0.6)' },
  camera: { fontSize: 26, lineHeight: 34 },
  add: { fontSize: 12, lineHeight: 17, color: hues.lilac[300] },
  link: { fontSize: 13.5, lineHeight: 19, fontWeight: '700', color: colors.accent.gold },
  label: { marginTop: 8, fontSize: 14, lineHeight: 20, fontWeight: '700', color: '#e4dcf8' },
  layouts: { flexDirection: 'row', justifyContent: 'space-between', gap: 6 },
  layout: {
    flex: 1,
    maxWidth: 68,
    aspectRatio: 0.86,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderRadius: 18,
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  chosen: { backgroundColor: colors.accent.gold },
  count: { fontSize: 14, lineHeight: 19, fontWeight: '800', color: hues.white },
  chosenCount: { color: hues.brown[800] },
  hint: { minHeight: 18, fontSize: 12.5, lineHeight: 18, color: hues.lilac[600] },
  error: { fontSize: 13.5, lineHeight: 19, color: colors.status.danger },
  save: { marginTop: 8 },
});
