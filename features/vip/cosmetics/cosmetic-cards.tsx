// The cosmetics of the selected tier, and its effects on names. A tap previews them on the user's own
// picture.

import { Image } from 'expo-image';
import { memo, type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { type CosmeticPreviewItem, CosmeticPreviewModal } from '@/features/cosmetics/cosmetic-preview-modal';
import { FramePreview } from '@/features/cosmetics/frame-preview';
import { useCosmeticPoster } from '@/lib/assets/cosmetic-poster';
import type { UserIdentity } from '@/shared/wire/identity';
import { Icon } from '@/ui/icon';
import { ChatBubble } from '@/ui/identity/chat-bubble';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { TierBadge } from '@/ui/identity/tier-badge';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { Heading } from '../parts/heading';
import { perkTrackOf } from '../perks';
import { EffectCards } from './effect-cards';
import { useTierCosmetics } from './tier-cosmetics';

/**
 * An absent isTierActive counts as false, so nothing is shown as owned until the caller says that
 * the tier is active.
 */
interface CosmeticCardsProps {
  track: string;
  selectedTier: number;
  currentTier: number;
  isTierActive?: boolean;
  userProfile?: UserIdentity & { name?: string };
}

/**
 * memo compares props by identity, so a caller that builds a new userProfile at each render loses
 * its benefit.
 */
export const CosmeticCards = memo(function CosmeticCards({
  track,
  selectedTier,
  currentTier,
  isTierActive = false,
  userProfile,
}: CosmeticCardsProps) {
  const { t } = useTranslation('vip');
  // Holds the one open preview, or null. The cosmetic cards and EffectCards both set it, so a
  // single modal serves them all.
  const [preview, setPreview] = useState<CosmeticPreviewItem | null>(null);
  // "vip" and "aristocracy" are the same track here. Lookups and previews use this common name,
  // while functions that distinguish the two get the original `track`.
  const perkTrack = perkTrackOf(track);
  // The tier is limited to the range of the track here, but the labels and the lock below use
  // selectedTier as it is. Callers should pass a tier that exists, or the two will disagree.
  const cosmetics = useTierCosmetics(track, selectedTier);
  // With an active tier 5, tiers 1 to 5 are owned and 6 is locked. Once the tier has expired, even
  // the lower ones are locked.
  const isOwned = isTierActive && currentTier >= selectedTier;
  // Gives "SVIP 3" or "Rank 3". It's the unlock label of the cosmetics and also goes into the
  // heading of the effects.
  const tierLabel = `${perkTrack === 'svip' ? 'SVIP' : 'Rank'} ${selectedTier}`;
  // Uses || so that an empty name also falls through to the next one, and the previews have a text
  // to show.
  const displayName = userProfile?.displayName || userProfile?.name || 'Player';
  const avatarUrl = userProfile?.avatarUrl;
  // Hooks have to run in the same order at each render, so both posters are fetched here and not
  // inside the list of cards. Without a ride poster, the card shows a car icon.
  const ride = useCosmeticPoster(cosmetics.ride, 'ride');
  // Only the preview uses this poster. The card itself draws the frame around the user's picture
  // with FramePreview.
  const frame = useCosmeticPoster(cosmetics.frame, 'frame');

  // Pairs what a card shows with what its preview needs. The items leave out the track, the lock
  // and the unlock label, which are the same for all cards and are added on a tap. The type of an
  // item is also its React key, so it may occur only once. A badge has no key of its own among the
  // cosmetics, so its assetUrl is made from track and tier, such as "svip_3".
  const cards: { title: string; picture: ReactNode; item: CosmeticPreviewItem }[] = [
    {
      title: t('frame'),
      picture: <FramePreview frameKey={cosmetics.frame} avatarUri={avatarUrl} size={48} />,
      item: {
        type: 'frame',
        title: cosmetics.frameTitle,
        assetUrl: cosmetics.frame,
        iconUrl: frame,
      },
    },
    {
      title: t('ride'),
      picture: ride ? (
        <Image source={ride} contentFit="contain" cachePolicy="disk" style={styles.ride} />
      ) : (
        <Icon name="car-sport" size={32} color={hues.gold.pure} />
      ),
      item: { type: 'ride', title: cosmetics.rideTitle, assetUrl: cosmetics.ride, iconUrl: ride },
    },
    {
      title: t('bubble'),
      picture: (
        <ChatBubble bubble={cosmetics.bubble} animated={false} style={styles.bubble}>
          {(textStyle) => <Text style={textStyle}>Hello!</Text>}
        </ChatBubble>
      ),
      item: { type: 'bubble', title: cosmetics.bubbleTitle, assetUrl: cosmetics.bubble },
    },
    {
      title: t('badge'),
      picture: (
        <View style={styles.badge}>
          <TierBadge kind={cosmetics.badgeKind} tier={cosmetics.tier} size="small" />
        </View>
      ),
      item: { type: 'badge', title: cosmetics.badgeTitle, assetUrl: `${perkTrack}_${selectedTier}` },
    },
  ];

  // A card that isn't owned is dimmed but can still be tapped, and its preview opens as locked.
  // EffectCards gets tier 0 when the tier isn't active, because it compares tiers only and would
  // otherwise unlock the effects of an expired one. The modal stays mounted, and clearing
  // `preview` both hides it and removes its item.
  return (
    <View style={styles.section}>
      <View>
        <Heading title={t('exclusiveCosmetics')} line={t('tapToPreviewCosmetics')} />
        <View style={styles.grid}>
          {cards.map(({ title, picture, item }) => (
            <View key={item.type} style={styles.cell}>
              <Pressable
                accessibilityLabel={`${t('preview')} ${item.title}`}
                onPress={() =>
                  setPreview({
                    ...item,
                    track: perkTrack,
                    minTier: selectedTier,
                    isLocked: !isOwned,
                    unlockLabel: tierLabel,
                  })
                }
                style={[styles.card, isOwned ? styles.owned : styles.dimmed]}
              >
                <View style={styles.stage}>{picture}</View>
                <Text numberOfLines={1} style={styles.title}>
                  {title}
                </Text>
                <View style={styles.pill}>
                  <Icon name="eye" size={12} color={hues.gold[300]} />
                  <Text numberOfLines={1} style={styles.pillText}>
                    {t('preview')}
                  </Text>
                </View>
              </Pressable>
            </View>
          ))}
        </View>
      </View>
      <EffectCards
        track={track}
        selectedTier={selectedTier}
        currentTier={isTierActive ? currentTier : 0}
        tierLabel={tierLabel}
        viewer={{ avatarUrl, displayName, customTitle: userProfile?.customTitle }}
        onPreview={setPreview}
      />
      <CosmeticPreviewModal
        visible={preview !== null}
        item={preview}
        avatarUrl={avatarUrl}
        displayName={displayName}
        onClose={() => setPreview(null)}
      />
    </View>
  );
});

/**
 * The negative margin of the grid cancels the outer padding of the cells: two cells of 50% with 5
 * on each side leave a gap of 10 between cards, equal to rowGap, and the outer edges line up with
 * the heading. `owned` follows `card` in the style array, so its gold border wins. The scaled
 * bubble and badge keep their unscaled size in the layout, so scaling doesn't push the title down.
 */
const styles = StyleSheet.create({
  section: { gap: 24 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -5, rowGap: 10 },
  cell: { width: '50%', paddingHorizontal: 5 },
  card: {
    alignItems: 'center',
    gap: 6,
    paddingTop: 6,
    paddingBottom: 12,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(190, 140, 255, 0.3)',
    ...gradient(diagonal(['rgba(98, 52, 170, 0.55)', 'rgba(30, 14, 58, 0.8)'])),
  },
  owned: { borderColor: 'rgba(255, 200, 77, 0.65)', boxShadow: '0px 2px 14px rgba(255, 200, 77, 0.2)' },
  dimmed: { opacity: 0.7 },
  // Leaves room for the ornaments of a frame, which extend far beyond the picture.
  stage: { height: 96, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
  ride: { width: 56, height: 56 },
  bubble: { transform: [{ scale: 0.75 }] },
  badge: { transform: [{ scale: 1.9 }] },
  title: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: colors.text.primary },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 13,
    borderWidth: 1,
    borderColor: 'rgba(255, 224, 138, 0.4)',
    backgroundColor: 'rgba(0, 0, 0, 0.28)',
  },
  pillText: { fontSize: 11, lineHeight: 16, fontWeight: '700', color: hues.gold[300] },
});
