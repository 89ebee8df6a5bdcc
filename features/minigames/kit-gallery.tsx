import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GIFT_RARITIES, RARITY_VISUAL_TOKENS } from '@/shared/gift-rarity';
import type { RoundGame } from '@/shared/wire/minigames';
import { ErrorState } from '@/ui/primitives/error-state';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { SkeletonList } from '@/ui/primitives/skeleton-list';
import { HELP_ILLUSTRATIONS, InfoHelpModal } from '@/ui/sheets/info-help-modal';
import { InfoIconButton } from '@/ui/sheets/info-icon-button';
import { Text } from '@/ui/text';
import { colors, hues, spacing, typography } from '@/ui/theme';
import { GameErrorBoundary } from './game-error-boundary';
import { GameInfoModal } from './game-info-modal';
import { GameSheetShell } from './game-sheet-shell';
import {
  CHIP_COLORS,
  ChipArt,
  chipColorsForAmount,
  formatBet,
  GreedyStyleBackdrop,
  ParticleBurst,
  ResultCapsule,
} from './round-decor';
import { luckyGameRules } from './rules/lucky-games';
import { tableGameRules } from './rules/table-games';
import { type GameHaptic, useGameHaptics } from './use-game-haptics';
import { useRoundGameSounds, useRoundPhaseSounds } from './use-round-game-sounds';

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <Text style={styles.heading}>{title}</Text>
    {children}
  </View>
);

const Action = ({ label, onPress }: { label: string; onPress: () => void }) => (
  <PrimaryButton label={label} variant="secondary" onPress={onPress} />
);

function Loading() {
  return (
    <>
      <Section title="Could not be loaded">
        <ErrorState onRetry={() => {}} />
        <ErrorState message="The seats of this room could not be counted." />
      </Section>
      <Section title="Still loading">
        <SkeletonList count={3} />
        <SkeletonList count={2} avatarSize={48} rowHeight={68} hasAction={false} />
      </Section>
    </>
  );
}

function Help() {
  const [isOpen, setOpen] = useState(false);
  const [game, setGame] = useState<string>();
  return (
    <Section title="Help sheets">
      <View style={styles.row}>
        <InfoIconButton onPress={() => setOpen(true)} accessibilityLabel="Guide" />
        <InfoIconButton variant="subtle" onPress={() => setOpen(true)} />
        <InfoIconButton variant="ghost" onPress={() => setOpen(true)} />
      </View>
      <View style={styles.row}>
        {Object.keys({ ...tableGameRules, ...luckyGameRules }).map((key) => (
          <Action key={key} label={key} onPress={() => setGame(key)} />
        ))}
      </View>
      {game && <GameInfoModal gameKey={game} visible onClose={() => setGame(undefined)} />}
      <InfoHelpModal
        visible={isOpen}
        onClose={() => setOpen(false)}
        title="Families"
        subtitle="Together you rise faster"
        badge="7 tiers"
        stats={[
          { label: 'Members', value: '100' },
          { label: 'Tiers', value: '7', color: hues.sky[300] },
          { label: 'Founding fee', value: '2M Gold', color: '#f0abfc' },
        ]}
        sections={Object.keys(HELP_ILLUSTRATIONS).map((image, place) => ({
          title: image.replace('illustration_', '').replaceAll('_', ' '),
          image,
          badge: place === 0 ? 'New' : undefined,
          description: 'Every gift that a member sends or receives counts for the whole family.',
          points: place % 2 ? ['Send gifts in any room.', 'Keep the fire burning every day.'] : [],
        }))}
        table={{
          headers: ['Tier', 'From', 'Seats'],
          rows: [
            { cells: ['Bronze', 0, 20], glyph: '🥉', glyphTint: '#cd7f32' },
            { cells: ['Jade', '1M', 40], glyph: '💚', glyphTint: hues.emerald[400] },
            { cells: ['Gold', '10M', 60], glyph: '🥇', highlight: true },
            { cells: ['Platinum', '50M', 80], glyph: '💠', glyphTint: hues.slate[300] },
          ],
          footerNote: 'The tier is counted anew on the first of each month.',
        }}
        footerNotes={['Gold Coins have no cash value.', 'Only the leader can close the family.']}
      />
    </Section>
  );
}

const FRUITS = ['🍊', '🍋', '🍇', '🍒', '🍏', '🍉', '🥭', '🍓'];

function Decor() {
  const [isBursting, setBursting] = useState(false);
  const rounds = Array.from({ length: 20 }, (_, round) => ({
    key: FRUITS[(round * 3) % 8]!,
    content: <Text style={styles.fruit}>{FRUITS[(round * 3) % 8]}</Text>,
    ring: round % 5 === 0 ? hues.amber[400] : undefined,
  }));
  return (
    <Section title="Chips, sparks and results">
      <View style={styles.stage}>
        <GreedyStyleBackdrop />
        <View style={[styles.row, styles.chips]}>
          {Object.keys(CHIP_COLORS).map((value) => (
            <ChipArt
              key={value}
              size={54}
              colors={CHIP_COLORS[Number(value) as keyof typeof CHIP_COLORS]}
              label={formatBet(Number(value)).replace('.0', '')}
            />
          ))}
        </View>
        <View style={[styles.row, styles.chips]}>
          {[999, 12_500, 499_999, 2_500_000].map((coins) => (
            <View key={coins} style={styles.stake}>
              <ChipArt size={16} colors={chipColorsForAmount(coins)} />
              <Text style={styles.amount}>{formatBet(coins)}</Text>
            </View>
          ))}
        </View>
        <ResultCapsule items={rounds} />
        <ResultCapsule items={[]} />
        <View style={styles.burst}>
          <ParticleBurst active={isBursting} onDone={() => setBursting(false)} />
          <Action label="Sparks" onPress={() => setBursting(true)} />
        </View>
      </View>
    </Section>
  );
}

function Sounds({ game }: { game: RoundGame }) {
  const sounds = useRoundGameSounds(game);
  const isOpen = true;
  useRoundPhaseSounds(sounds, 'betting', isOpen);
  return (
    <View style={styles.row}>
      <Action label="Stake" onPress={sounds.playSelect} />
      <Action label="Spin" onPress={() => sounds.playDrawing()} />
      <Action label="Stop" onPress={sounds.stopSpin} />
      <Action label="Win" onPress={sounds.playWin} />
      <Action label="Lose" onPress={sounds.playLose} />
      <Action
        label={sounds.soundEnabled ? 'Sound on' : 'Sound off'}
        onPress={() => sounds.setSoundEnabled((isOn) => !isOn)}
      />
    </View>
  );
}

const HAPTICS: GameHaptic[] = ['tick', 'tap', 'stop', 'rare', 'super_prize', 'error'];

function SoundsAndHaptics() {
  const { trigger } = useGameHaptics();
  return (
    <Section title="Sounds and haptics">
      <Sounds game="greedy" />
      <Sounds game="crash-rocket" />
      <View style={styles.row}>
        {HAPTICS.map((kind) => (
          <Action key={kind} label={kind} onPress={() => trigger(kind)} />
        ))}
      </View>
    </Section>
  );
}

function Crash({ isBroken }: { isBroken: boolean }): ReactNode {
  if (isBroken) throw new Error('The wheel has lost a tile.');
  return <Text style={styles.text}>The game runs.</Text>;
}

function Windows() {
  const [isOpen, setOpen] = useState(false);
  const [isBroken, setBroken] = useState(false);
  return (
    <Section title="Windows of a game">
      <View style={styles.row}>
        <Action label="Game sheet" onPress={() => setOpen(true)} />
        <Action label="Crash" onPress={() => setBroken(true)} />
      </View>
      <GameErrorBoundary gameName="Vodiza" onDismiss={() => setBroken(false)}>
        <Crash isBroken={isBroken} />
      </GameErrorBoundary>
      <GameSheetShell
        visible={isOpen}
        onClose={() => setOpen(false)}
        title="My last 10 bets"
        subtitle="Rounds · Stakes · Outcomes"
        badge="Live"
        headerRight={<Text style={styles.amount}>Refresh</Text>}
      >
        <SkeletonList count={14} />
      </GameSheetShell>
    </Section>
  );
}

const Rarities = () => (
  <Section title="Gift rarity">
    <View style={styles.row}>
      {GIFT_RARITIES.map((rarity) => {
        const { borderColors, badgeBg, badgeTextColor, glowColor } = RARITY_VISUAL_TOKENS[rarity];
        return (
          <LinearGradient
            key={rarity}
            colors={borderColors}
            end={{ x: 1, y: 1 }}
            style={[styles.rarity, { boxShadow: `0px 0px 12px ${glowColor}` }]}
          >
            <Text style={[styles.badge, { backgroundColor: badgeBg, color: badgeTextColor }]}>{rarity}</Text>
          </LinearGradient>
        );
      })}
    </View>
  </Section>
);

/** Shows developers what games and their sheets are built from, in all states. */
export default function KitGallery() {
  return (
    <ScreenContainer title="Kit" scroll contentContainerStyle={styles.page}>
      <Help />
      <Decor />
      <Windows />
      <SoundsAndHaptics />
      <Rarities />
      <Loading />
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  page: { paddingHorizontal: spacing.md, gap: spacing.lg },
  section: { gap: 12 },
  heading: { ...typography.h3, color: colors.text.primary },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10 },
  stage: { gap: 14, padding: 14, borderRadius: 20, overflow: 'hidden' },
  chips: { justifyContent: 'center' },
  stake: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  amount: { fontSize: 13, fontWeight: '700', color: hues.white },
  fruit: { fontSize: 18 },
  burst: { height: 240, alignItems: 'center', justifyContent: 'center' },
  rarity: { padding: 3, borderRadius: 12 },
  badge: {
    overflow: 'hidden',
    borderRadius: 9,
    paddingHorizontal: 14,
    paddingVertical: 8,
    fontWeight: '700',
  },
  text: { ...typography.body, color: colors.text.secondary },
});
