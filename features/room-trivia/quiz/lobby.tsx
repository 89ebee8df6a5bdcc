/*
 * Draws the screen before a quiz, where the user picks a category and then a mode. The category
 * lives in local state and is passed on when a mode card is pressed, so it can be changed freely
 * until then. Starting is left to `game`, whose `isStarting` flag disables the cards and shows the
 * loading line. The room mode appears only for users who may start it.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import type { TriviaCategory } from '@/shared/wire/party-games';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { fonts, hues } from '@/ui/theme';
import { Text } from './text';
import type { TriviaGame } from './use-trivia';

/**
 * Each entry holds the id passed to the game, the label and the icon. The id and the label can
 * differ: 'all' is shown as "General". The chips follow this order.
 */
const CATEGORIES: [TriviaCategory, string, string][] = [
  ['all', 'General', '🌐'],
  ['science', 'Science', '🔬'],
  ['history', 'History', '🏛️'],
  ['pop', 'Pop Culture', '🎬'],
  ['sports', 'Sports', '⚽'],
  ['geo', 'Geography', '🗺️'],
];

interface TriviaLobbyProps {
  /**
   * Supplies the start actions, the haptics and the flag for a start in progress.
   */
  game: TriviaGame;
  /** Whether the user may start a quiz for everybody in the room. */
  canStartRoom: boolean;
}

export function TriviaLobby({ game, canStartRoom }: TriviaLobbyProps) {
  // Begins with 'all', so a mode can be started without touching the chips. The choice is lost
  // when the lobby unmounts.
  const [category, setCategory] = useState<TriviaCategory>('all');
  // While `isStarting` is true both cards are disabled, so a second tap can't ask for another
  // quiz. The chips stay usable, but the running start keeps the category it was given.
  const { isStarting, haptics } = game;
  // The chips act as radio buttons: exactly one id equals `category`, so choosing one clears the
  // other without further code.
  return (
    <ScrollView contentContainerStyle={styles.lobby}>
      <LinearGradient
        colors={[hues.violet[600], '#4338ca', '#0e7490']}
        start={[0, 0]}
        end={[1, 1]}
        style={styles.header}
      >
        <Text style={styles.brain}>🧠</Text>
        <Text accessibilityRole="header" style={styles.title}>
          Trivia Showdown
        </Text>
        <Text style={styles.subtitle}>10 questions • Fast answers • Coin rewards</Text>
      </LinearGradient>

      <Text style={styles.section}>CHOOSE CATEGORY</Text>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.chipScroll}
        contentContainerStyle={styles.chips}
      >
        {CATEGORIES.map(([id, label, icon]) => (
          <Pressable
            key={id}
            accessibilityRole="radio"
            accessibilityState={{ checked: id === category }}
            onPress={() => {
              haptics.tick();
              setCategory(id);
            }}
            style={[styles.chip, id === category && styles.chosen]}
          >
            <Text style={styles.chipText}>{`${icon} ${label}`}</Text>
          </Pressable>
        ))}
      </ScrollView>

      <Text style={styles.section}>SELECT GAMEPLAY MODE</Text>
      {canStartRoom && (
        <ModeCard
          icon="people"
          colors={[hues.amber[500], hues.amber[700]]}
          title="Room Showdown"
          text="Compete against all room listeners live. Top score wins extra Coins."
          disabled={isStarting}
          onPress={() => game.startRoom(category)}
        />
      )}
      <ModeCard
        icon="person"
        colors={[hues.cyan[500], '#155e75']}
        title="Solo Challenge"
        text="Test your knowledge at your own pace. Win Coins for every correct answer."
        disabled={isStarting}
        onPress={() => game.startSolo(category)}
      />
      {isStarting && (
        <View style={styles.starting}>
          <ActivityIndicator color="#22d3ee" />
          <Text style={styles.subtitle}>Loading question bank...</Text>
        </View>
      )}
    </ScrollView>
  );
}

/**
 * `title` and `text` are used twice, as the visible lines and as the label and hint for screen
 * readers.
 */
interface ModeCardProps {
  icon: IconName;
  /**
   * The two colours of the gradient behind the icon.
   */
  colors: readonly [string, string];
  title: string;
  text: string;
  /**
   * Blocks presses only. The card gets no other look from it, so the loading line below the cards
   * is what shows the wait.
   */
  disabled: boolean;
  onPress: () => void;
}

/**
 * Holds no state and knows nothing about the modes. What a press starts is decided by the
 * `onPress` it is given.
 */
const ModeCard = ({ icon, colors, title, text, disabled, onPress }: ModeCardProps) => (
  <Pressable
    accessibilityLabel={title}
    accessibilityHint={text}
    disabled={disabled}
    onPress={onPress}
    style={styles.mode}
  >
    <LinearGradient colors={colors} style={styles.disc}>
      <Icon name={icon} size={26} />
    </LinearGradient>
    <View style={styles.modeTexts}>
      <Text style={styles.modeTitle}>{title}</Text>
      <Text style={styles.modeText}>{text}</Text>
    </View>
    <Icon name="chevron-forward" size={20} color={hues.violet[300]} />
  </Pressable>
);

/**
 * The margin of -16 in `chipScroll` cancels the padding of `lobby`, so chips scroll to the screen
 * edges, and the padding of 16 in `chips` lines the first one up with the rest again. Change these
 * three together. `flexGrow: 0` keeps the row from taking spare height. `chosen` sets no sizes, so
 * a chip doesn't move when picked. The radius of 27 is half of 54, which makes `disc` round.
 */
const styles = StyleSheet.create({
  lobby: { gap: 14, padding: 16, paddingBottom: 32 },
  header: {
    alignItems: 'center',
    paddingVertical: 22,
    paddingHorizontal: 16,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.3)',
    boxShadow: '0px 10px 30px rgba(67, 56, 202, 0.5)',
  },
  brain: { fontSize: 52, lineHeight: 68 },
  title: { fontFamily: fonts.displayExtraBold, fontSize: 26, lineHeight: 37, color: hues.white },
  subtitle: { fontSize: 13, lineHeight: 19, color: '#e0e7ff', textAlign: 'center' },
  section: {
    marginTop: 4,
    fontSize: 12,
    lineHeight: 17,
    fontWeight: '800',
    letterSpacing: 1,
    color: '#a5b4fc',
  },
  chipScroll: { flexGrow: 0, marginHorizontal: -16 },
  chips: { gap: 8, paddingHorizontal: 16 },
  chip: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 22,
    borderWidth: 1.5,
    borderColor: 'rgba(165, 180, 252, 0.25)',
    backgroundColor: 'rgba(30, 27, 75, 0.7)',
  },
  chosen: {
    borderColor: '#22d3ee',
    backgroundColor: 'rgba(34, 211, 238, 0.2)',
    boxShadow: '0px 0px 12px rgba(34, 211, 238, 0.35)',
  },
  chipText: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: hues.white },
  mode: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(165, 180, 252, 0.3)',
    backgroundColor: 'rgba(49, 46, 129, 0.55)',
  },
  disc: { width: 54, height: 54, alignItems: 'center', justifyContent: 'center', borderRadius: 27 },
  modeTexts: { flex: 1, gap: 2 },
  modeTitle: { fontFamily: fonts.displayBold, fontSize: 17, lineHeight: 24, color: hues.white },
  modeText: { fontSize: 12.5, lineHeight: 18, color: '#c7d2fe' },
  starting: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 10, padding: 8 },
});
