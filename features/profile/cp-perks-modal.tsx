/*
 * Shows the couple rewards in a sheet that slides up from the bottom, one card per reward level.
 * The wrapper mounts the sheet only while visible is true, so its hooks don't run when it is
 * closed. The sheet takes the server's perks or the default list, compares each perk's level with
 * the couple's level, and hands the result to a card. A card then draws small previews, a single
 * picture or a gift icon, depending on what the perk carries.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import type { CpPerk } from '@/shared/wire/social';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { AssetImage } from '@/ui/media/asset-image';
import { ZefaAnimation } from '@/ui/media/zefa-animation';
import { CloseButton } from '@/ui/primitives/close-button';
import { useBottomInset } from '@/ui/safe-insets';
import { SafeModal } from '@/ui/safe-modal';
import { Text } from '@/ui/text';
import { colors, fonts, hues, tint } from '@/ui/theme';
import { DEFAULT_CP_PERKS } from './bonds/cp-perks';

interface CpPerksModalProps {
  visible: boolean;
  onClose: () => void;
  /**
   * The couple's current level. A perk whose level equals it already counts as unlocked.
   */
  cpLevel: number;
  /**
   * Null or undefined brings in DEFAULT_CP_PERKS. An empty array counts as an answer and leaves
   * the sheet without cards.
   */
  perks?: CpPerk[] | null;
}

/** The rewards for couples, by level. */
export const CpPerksModal = ({ visible, ...props }: CpPerksModalProps) =>
  visible ? <Rewards {...props} /> : null;

/**
 * At cpLevel 3, perks of levels 1 to 3 are unlocked, and one of level 5 reads "Unlocks at Lv.5".
 * Levels must be unique within the list, since they are the React keys. The modal's own bottom
 * spacing is switched off, so the list adds the inset to its padding: an inset of 34 gives 20 + 34
 * = 54, and the last card can scroll clear of the screen's edge.
 */
function Rewards({ onClose, cpLevel, perks }: Omit<CpPerksModalProps, 'visible'>) {
  const bottom = useBottomInset();
  return (
    <SafeModal
      visible
      transparent
      statusBarTranslucent
      safeBottom={false}
      animationType="slide"
      onRequestClose={onClose}
    >
      <View style={styles.screen}>
        <View style={styles.sheet}>
          <View style={[styles.head, rose]}>
            <View style={styles.titles}>
              <Text accessibilityRole="header" style={styles.title}>
                CP Rewards
              </Text>
              <Text style={styles.level}>{`CP Lv.${cpLevel}`}</Text>
              <View style={styles.grow} />
              <CloseButton onPress={onClose} />
            </View>
            <Text style={styles.lead}>
              Send gifts to each other to level up and unlock these rewards together.
            </Text>
          </View>
          <ScrollView
            showsVerticalScrollIndicator={false}
            contentContainerStyle={[styles.list, { paddingBottom: 20 + bottom }]}
          >
            {(perks ?? DEFAULT_CP_PERKS).map((perk) => (
              <PerkCard key={perk.level} perk={perk} isUnlocked={cpLevel >= perk.level} />
            ))}
          </ScrollView>
        </View>
      </View>
    </SafeModal>
  );
}

/**
 * The unlocked state changes the border, the background, the icon and the status text; the reward
 * itself stays readable either way. Previews win over a picture, and a missing or empty previews
 * list falls through to the picture.
 */
function PerkCard({ perk, isUnlocked }: { perk: CpPerk; isUnlocked: boolean }) {
  const { level, title, description, assets, previews } = perk;
  // Takes the first of preview, icon and effect that isn't null or undefined. The default perks
  // have an empty assets object and no previews, so they end up with the gift icon.
  const picture = assets?.preview ?? assets?.icon ?? assets?.effect;
  return (
    <View style={[styles.card, isUnlocked && styles.unlocked]}>
      <View style={styles.top}>
        <Text style={styles.chip}>{`Lv.${level}`}</Text>
        <View style={styles.status}>
          <Icon
            name={isUnlocked ? 'checkmark-circle' : 'lock-closed'}
            size={14}
            color={isUnlocked ? colors.status.successText : colors.text.quiet}
          />
          <Text style={[styles.statusText, isUnlocked && styles.statusOn]}>
            {isUnlocked ? 'Unlocked' : `Unlocks at Lv.${level}`}
          </Text>
        </View>
      </View>
      <View style={styles.body}>
        {previews?.length ? (
          <PerkPreviews previews={previews} dim={!isUnlocked} />
        ) : picture ? (
          <AssetImage uri={picture} width={54} height={54} />
        ) : (
          <View style={styles.placeholder}>
            <Icon name="gift-outline" size={26} color={colors.accent.gold} />
          </View>
        )}
        <View style={styles.grow}>
          <Text style={styles.perk}>{title}</Text>
          <Text style={styles.text}>{description}</Text>
        </View>
      </View>
    </View>
  );
}

/**
 * Each kind needs its own renderer: a frame is drawn around a placeholder avatar, a link plays as
 * a looping animation, and other kinds are shown as a still image. The key joins kind and id, so
 * the same id may occur under two kinds, but a repeated pair would clash. Previews of a locked
 * perk are dimmed as a group.
 */
const PerkPreviews = ({ previews, dim }: { previews: NonNullable<CpPerk['previews']>; dim: boolean }) => (
  <View style={[styles.previews, dim && styles.dim]}>
    {previews.map(({ kind, id }) => (
      <View key={`${kind}:${id}`} style={styles.cell}>
        {kind === 'frame' ? (
          <Avatar size={30} label="?" frame={id} animated={false} />
        ) : kind === 'link' ? (
          <ZefaAnimation assetId={id} loop autoPlay style={styles.link} />
        ) : (
          <AssetImage uri={id} width={36} height={36} animated={false} />
        )}
      </View>
    ))}
  </View>
);

/**
 * Built once at module level, as it depends on no props, and reused on each render of the header.
 */
const rose = gradient(diagonal([hues.pink[500], '#a21caf', hues.violet[700]]));

/**
 * The previews box is 96 wide and its cells are at least 44, so two small cells fit in a row: 44 +
 * 4 + 44 = 92. A link is 70 wide and gets a row to itself, since 70 + 4 + 44 = 118. The sheet
 * needs overflow: 'hidden' so that the header's gradient follows the rounded top corners.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end', backgroundColor: colors.surface.backdrop },
  sheet: {
    maxHeight: '85%',
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    backgroundColor: colors.surface.sheet,
    overflow: 'hidden',
  },
  head: { gap: 4, padding: 18 },
  titles: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { fontFamily: fonts.displayBold, fontSize: 21, lineHeight: 30, color: colors.text.bright },
  level: {
    paddingHorizontal: 11,
    paddingVertical: 2,
    borderRadius: 99,
    fontSize: 12.5,
    lineHeight: 19,
    fontWeight: '800',
    color: colors.text.bright,
    backgroundColor: colors.surface.shade,
    overflow: 'hidden',
  },
  grow: { flex: 1 },
  lead: { fontSize: 13.5, lineHeight: 20, color: colors.text.pink },
  list: { gap: 12, padding: 16 },
  card: {
    gap: 10,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: colors.border.subtle,
    backgroundColor: colors.surface.faint,
  },
  unlocked: { borderColor: tint(colors.accent.pink, 0.45), backgroundColor: tint(colors.accent.pink, 0.15) },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  chip: {
    paddingHorizontal: 10,
    paddingVertical: 1,
    borderRadius: 99,
    fontSize: 12,
    lineHeight: 18,
    fontWeight: '800',
    color: colors.text.bright,
    backgroundColor: colors.accent.deepPink,
    overflow: 'hidden',
  },
  status: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  statusText: { fontSize: 12, lineHeight: 18, fontWeight: '700', color: colors.text.quiet },
  statusOn: { color: colors.status.successText },
  body: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  placeholder: {
    width: 54,
    height: 54,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 17,
    backgroundColor: colors.surface.gold,
  },
  perk: { fontSize: 15, lineHeight: 22, fontWeight: '800', color: colors.text.bright },
  text: { fontSize: 13, lineHeight: 19, color: colors.text.soft },
  previews: { width: 96, flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
  dim: { opacity: 0.55 },
  cell: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  link: { width: 70, height: 26 },
});
