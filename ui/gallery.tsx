import { useRouter } from 'expo-router';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppModal } from './app-modal';
import { ZefaGoldButton } from './gold-button';
import { Icon } from './icon';
import { ZefaModalHeader } from './modal-header';
import { EmptyState } from './primitives/empty-state';
import { PrimaryButton } from './primitives/primary-button';
import { ProgressBar } from './primitives/progress-bar';
import { ScreenContainer } from './primitives/screen-container';
import { Skeleton, SkeletonCircle, SkeletonText } from './primitives/skeleton';
import { ScrollableTabs, Tabs } from './primitives/tabs';
import { Text } from './text';
import { TextField } from './text-field';
import { colors, gradients, radii, spacing, typography, ZefaTokens } from './theme';
import { ZefaCard } from './zefa-card';

const TABS = [
  { key: 'hot', label: 'Popular', icon: 'flame' },
  { key: 'new', label: 'New rooms', badge: 12 },
  { key: 'friends', label: 'Friends', icon: 'people', badgeDot: true },
  { key: 'games', label: 'Games', icon: 'game-controller' },
  { key: 'near', label: 'Near you', badge: 0 },
] as const;

const sizes = ['sm', 'md', 'lg'] as const;
const cards = ['gold', 'violet', 'elevated', 'surface'] as const;

function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <Text style={styles.heading}>{title}</Text>
      {children}
    </View>
  );
}

function Buttons() {
  const [loading, setLoading] = useState(false);
  const load = () => {
    setLoading(true);
    setTimeout(() => setLoading(false), 1500);
  };
  return (
    <Section title="Buttons">
      <View style={styles.row}>
        {sizes.map((size) => (
          <ZefaGoldButton key={size} size={size} title={`Gold ${size}`} onPress={load} />
        ))}
      </View>
      <View style={styles.row}>
        <ZefaGoldButton title="Loading" loading />
        <ZefaGoldButton title="Disabled" disabled />
      </View>
      <PrimaryButton label="Create a room" onPress={load} loading={loading} />
      <View style={styles.row}>
        <PrimaryButton label="Secondary" variant="secondary" onPress={load} />
        <PrimaryButton label="Danger" variant="danger" onPress={load} />
      </View>
      <View style={styles.row}>
        <PrimaryButton label="Loading" loading onPress={load} />
        <PrimaryButton label="Disabled" disabled onPress={load} />
      </View>
    </Section>
  );
}

function Modals() {
  const [open, setOpen] = useState<'dialog' | 'second' | 'sheet' | 'locked' | null>(null);
  const isDialog = open === 'dialog' || open === 'second';
  return (
    <Section title="Modals">
      <View style={styles.row}>
        <PrimaryButton label="Dialog" variant="secondary" onPress={() => setOpen('dialog')} />
        <PrimaryButton label="Sheet" variant="secondary" onPress={() => setOpen('sheet')} />
        <PrimaryButton label="Locked" variant="secondary" onPress={() => setOpen('locked')} />
      </View>
      <AppModal visible={isDialog} onClose={() => setOpen(null)} contentStyle={styles.centred}>
        <ZefaCard variant="elevated" style={styles.solid}>
          <ZefaModalHeader
            title="Room level"
            subtitle="Level 12"
            onClose={() => setOpen(null)}
            onInfo={() => {}}
          />
          <Text style={styles.text}>Escape or a tap beside the card closes only the topmost dialog.</Text>
          <ZefaGoldButton title="Open another" onPress={() => setOpen('second')} />
        </ZefaCard>
      </AppModal>
      <AppModal visible={open === 'second'} onClose={() => setOpen('dialog')} contentStyle={styles.centred}>
        <ZefaCard variant="gold" style={styles.solid}>
          <ZefaModalHeader title="On top" onClose={() => setOpen('dialog')} />
          <Text style={styles.text}>The dialog below stays open.</Text>
        </ZefaCard>
      </AppModal>
      <AppModal
        visible={open === 'sheet'}
        onClose={() => setOpen(null)}
        animationType="slide"
        safeBottom
        contentStyle={styles.bottom}
      >
        <View style={styles.sheet}>
          <ZefaModalHeader title="Sheet" onClose={() => setOpen(null)} />
          <EmptyState title="No gifts yet" description="Be the first to send one to the stage." />
        </View>
      </AppModal>
      <AppModal visible={open === 'locked'} mustNotDismissType="forced_update" contentStyle={styles.centred}>
        <ZefaCard variant="violet" style={styles.solid}>
          <Text style={styles.text}>Only this button closes it.</Text>
          <ZefaGoldButton title="Close" onPress={() => setOpen(null)} />
        </ZefaCard>
      </AppModal>
    </Section>
  );
}

function Fields() {
  const [name, setName] = useState('');
  return (
    <Section title="Text fields">
      <TextField label="Room name" placeholder="Sunset Lounge" value={name} onChangeText={setName} />
      <TextField label="PIN" defaultValue="12" error="The PIN has four digits." />
    </Section>
  );
}

function Loading() {
  return (
    <Section title="Loading and progress">
      <View style={styles.row}>
        <SkeletonCircle />
        <View style={styles.lines}>
          <SkeletonText />
          <SkeletonText width="45%" height={11} />
        </View>
      </View>
      <Skeleton height={96} borderRadius={radii.md} />
      <ProgressBar
        label="Level"
        progress={0.35}
        color={colors.accent.gold}
        trackColor="rgba(255, 255, 255, 0.08)"
      />
      <ProgressBar
        label="Quest"
        progress={0.8}
        color={colors.accent.purple}
        trackColor="rgba(255, 255, 255, 0.08)"
        height={12}
      />
    </Section>
  );
}

/** Shows developers what screens are built from, at /dev/primitives. */
export default function Gallery() {
  const router = useRouter();
  const [tab, setTab] = useState<(typeof TABS)[number]['key']>('hot');
  return (
    <ScreenContainer
      scroll
      title="Primitives"
      subtitle="Everything that screens are made of"
      onBack={() => router.replace('/')}
      onHelpPress={() => {}}
      contentContainerStyle={styles.page}
    >
      <ScrollableTabs tabs={TABS} activeKey={tab} onSelect={setTab} />
      <Tabs tabs={TABS.slice(0, 3)} activeKey={tab} onSelect={setTab} />
      <Buttons />
      <Section title="Cards">
        {cards.map((variant) => (
          <ZefaCard key={variant} variant={variant}>
            <Text style={styles.cardTitle}>{variant}</Text>
            <Text style={styles.cardText}>Glass over violet, with a lit rim.</Text>
          </ZefaCard>
        ))}
      </Section>
      <Modals />
      <Fields />
      <Loading />
      <Section title="Nothing to show">
        <EmptyState
          icon={<Icon name="mic" size={28} color={colors.accent.gold} />}
          title="No rooms here yet"
          description="Open one and invite your friends to take a seat."
          actionLabel="Create a room"
          onAction={() => {}}
        />
      </Section>
      <Section title="Text styles">
        {(['display', 'title', 'h3', 'body', 'caption'] as const).map((name) => (
          <Text key={name} style={[typography[name], styles.sample]}>
            {name} Tavrio नमस्ते
          </Text>
        ))}
        <View style={styles.row}>
          {gradients.gold.map((color) => (
            <View key={color} style={[styles.swatch, { backgroundColor: color }]} />
          ))}
        </View>
      </Section>
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  page: { paddingHorizontal: spacing.md, gap: spacing.lg },
  section: { gap: 12 },
  heading: { ...typography.h3, color: colors.text.primary },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  lines: { flex: 1, gap: 8 },
  centred: { justifyContent: 'center', padding: spacing.lg },
  solid: { backgroundColor: ZefaTokens.colors.bgSurface },
  bottom: { justifyContent: 'flex-end' },
  sheet: {
    backgroundColor: ZefaTokens.colors.bgSurface,
    borderTopLeftRadius: radii.lg,
    borderTopRightRadius: radii.lg,
  },
  text: { ...typography.body, color: colors.text.secondary, textAlign: 'center', marginVertical: spacing.md },
  cardTitle: { ...typography.h3, color: colors.text.primary },
  cardText: { ...typography.body, color: colors.text.secondary },
  sample: { color: colors.text.primary },
  swatch: { width: 32, height: 32, borderRadius: radii.md },
});
