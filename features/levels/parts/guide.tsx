/*
 * Shows an explanation of the levels in a modal card over a dimmed screen. The content is a
 * constant table of sections, which the component maps to coloured blocks inside a scroll view. It
 * keeps no open state: the parent mounts it to open it and unmounts it when onClose is called.
 */
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { SafeModal } from '@/ui/app-modal';
import { Backdrop } from '@/ui/backdrop';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';

/**
 * Each entry is a title, an accent colour and its lines, in that order. The titles serve as React
 * keys, and so do the lines within their section, so neither may repeat there. The texts are shown
 * as they stand, bullets included, and the level numbers in them are plain text: a change to the
 * level rules needs an edit here as well.
 */
const SECTIONS: [title: string, color: string, lines: string[]][] = [
  [
    'Gifter Level Progression (1–180)',
    hues.sky[400],
    [
      '• Earn 1 Gifter XP for every 1 Gold Coin spent on gifts in rooms.',
      '• Progresses across 180 total levels in prestige tiers of 10.',
      '• Reach every 5th level (5, 10, 15, ... 180) for Gold: 5% of the value it takes to climb the last 5 levels. Every 10th level unlocks permanent frames, entry rides, bubbles, badges and emojis; the levels in between give trial frames, rides, Custom IDs, VIP and SVIP.',
      '• Higher levels display prominent prestige badges next to your name in audience lists and seat rings.',
    ],
  ],
  [
    'Popularity Level Progression (1–180)',
    hues.pink[400],
    [
      '• Earn 1 Popularity XP for every 1 Diamond earned when receiving gifts while seated or hosting on stage.',
      '• 180 levels with milestone coin bonuses, host honor frames, animated audience emojis, and custom speech bubbles.',
      '• Popularity elevates your discoverability in live room discovery.',
    ],
  ],
  [
    'Prestige Milestone Bands (10–180)',
    hues.amber[400],
    [
      '• Lv.10–50: Apprentice & Elite Badges, Entry Rides, Frames & Chat Bubbles',
      '• Lv.60–90: Master Prestige Badges & Crown Titles',
      '• Lv.100–140: Grandmaster Laurels & Exclusive Chat Styling',
      '• Lv.150–180: Sovereign Divine Badges, Maximum Seat Glow & Room Entrance Fanfare',
    ],
  ],
];

/**
 * The backdrop, the close button and the system's close request all end in the same onClose. The
 * backdrop is a sibling of the card and not its parent, so a press inside the card doesn't bubble
 * up to it and close the guide.
 */
export function LevelGuide({ onClose }: { onClose: () => void }) {
  const { t } = useTranslation('common');
  // The section's colour is used twice, for the bar at its start edge and for its title, which
  // ties the two together. The header stays outside the scroll view, so the close button remains
  // in reach however far the text is scrolled.
  return (
    <SafeModal visible transparent animationType="fade" statusBarTranslucent onRequestClose={onClose}>
      <View style={styles.screen}>
        <Backdrop accessibilityLabel={t('close')} onPress={onClose} />
        <View style={styles.card}>
          <View style={styles.head}>
            <Icon name="information-circle" size={22} color={colors.accent.gold} />
            <Text accessibilityRole="header" style={styles.title}>
              {t('levelHonorsGuide')}
            </Text>
            <Pressable accessibilityLabel={t('close')} hitSlop={10} onPress={onClose} style={styles.close}>
              <Icon name="close" size={18} color={hues.white} />
            </Pressable>
          </View>
          <ScrollView style={styles.scroll} contentContainerStyle={styles.body}>
            {SECTIONS.map(([title, color, lines]) => (
              <View key={title} style={[styles.section, { borderStartColor: color }]}>
                <Text style={[styles.sectionTitle, { color }]}>{title}</Text>
                {lines.map((line) => (
                  <Text key={line} style={styles.line}>
                    {line}
                  </Text>
                ))}
              </View>
            ))}
          </ScrollView>
        </View>
      </View>
    </SafeModal>
  );
}

/**
 * A ScrollView grows by default. With flexGrow at 0 the card fits its content, and maxHeight makes
 * longer text scroll from 420 on. The section's bar uses the start edge instead of the left one,
 * so it changes sides in right-to-left layouts.
 */
const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 16,
    backgroundColor: 'rgba(0, 0, 0, 0.85)',
  },
  card: {
    width: '100%',
    maxWidth: 420,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.35)',
    backgroundColor: '#170c2e',
    overflow: 'hidden',
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 16 },
  title: { flex: 1, color: hues.white, fontFamily: fonts.displayBold, fontSize: 18, lineHeight: 26 },
  close: {
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 15,
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
  },
  scroll: { maxHeight: 420, flexGrow: 0 },
  body: { gap: 14, paddingHorizontal: 16, paddingBottom: 18 },
  section: {
    gap: 6,
    padding: 12,
    borderRadius: 14,
    borderStartWidth: 3,
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  sectionTitle: { fontSize: 14, lineHeight: 20, fontWeight: '800' },
  line: { color: '#dcd6ee', fontSize: 13, lineHeight: 19 },
});
