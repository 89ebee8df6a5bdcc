/*
 * Shows the effects that the selected tier has on a user's name and picture, and names those that
 * only come at higher tiers. effectsAt decides which effects appear and in what order, and
 * useIdentityEffects supplies the label, picture and preview item for each. A tap completes the
 * item with its track and lock and hands it to the parent, which owns the modal.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { CosmeticPreviewItem } from '@/features/cosmetics/cosmetic-preview-modal';
import { GoldNameText } from '@/features/cosmetics/gold-name';
import type { CustomTitle as Title } from '@/shared/wire/identity';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { CustomTitle } from '@/ui/identity/custom-title';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { Heading } from '../parts/heading';
import { perkTrackOf, tierNameOf } from '../perks';
import { effectsAt, IDENTITY_EFFECT_UNLOCKS, type IdentityEffect } from './tier-cosmetics';

/**
 * Examples for each track, keyed by the result of perkTrackOf. `hint` is a translation key that
 * takes the list of later effects. `as const` keeps the keys and the "glow" effect as literal
 * types instead of plain strings.
 */
const SAMPLES = {
  svip: {
    title: { text: 'Grand Sovereign', color1: hues.pink[500], color2: hues.purple[500], effect: 'glow' },
    frameId: 'pink_crystal_royal',
    frameTitle: 'SVIP Custom Frame',
    hint: 'moreEffectsUnlockSvip',
    hintColor: hues.gold.pure,
  },
  vip: {
    title: { text: 'Crown Prince', color1: hues.gold.pure, color2: hues.amber[500], effect: 'glow' },
    frameId: 'crystal_fire_palace',
    frameTitle: 'VIP Custom Frame',
    hint: 'moreEffectsUnlockVip',
    hintColor: hues.purple[400],
  },
} as const;

/**
 * Only the name is required, because several pictures are drawn from it. CosmeticCards falls back
 * to "Player" before it gets here.
 */
interface Viewer {
  avatarUrl?: string | null;
  displayName: string;
  customTitle?: Title | null;
}

/**
 * `picture` is the small sample on the card, and `item` is the part of the preview that doesn't
 * depend on the user's tier.
 */
interface Effect {
  label: string;
  picture: ReactNode;
  item: CosmeticPreviewItem;
}

interface EffectCardsProps {
  track: string;
  selectedTier: number;
  /** 0 if the tier isn't paid. */
  currentTier: number;
  /**
   * Names the selected tier, for the heading. The unlock label of a preview is worked out
   * separately, since an effect may begin at a lower tier.
   */
  tierLabel: string;
  viewer: Viewer;
  /**
   * Called with a complete item, so the parent can store it as it is.
   */
  onPreview: (item: CosmeticPreviewItem) => void;
}

export function EffectCards({
  track,
  selectedTier,
  currentTier,
  tierLabel,
  viewer,
  onPreview,
}: EffectCardsProps) {
  const { t } = useTranslation('vip');
  const perkTrack = perkTrackOf(track);
  const { hint, hintColor } = SAMPLES[perkTrack];
  // Effects that start or improve at this tier come first, so the cards may change places when
  // another tier is selected.
  const shown = effectsAt(track, selectedTier);
  // Built for all effects, not just those shown, because the hint needs the labels of the later
  // ones.
  const all = useIdentityEffects(perkTrack, viewer);
  // effectsAt keeps an effect from its first tier onwards, so what it leaves out begins at a
  // higher tier. At the top, where nothing is left out, the hint disappears.
  const later = (Object.keys(all) as IdentityEffect[]).filter((effect) => !shown.includes(effect));
  // One effect fills the row, two share it, and three or more take a third each, so five make rows
  // of three and two. With none, the index is -1 and the width undefined, but then there is no
  // cell to use it. The cast only satisfies the style type: the value may also be one of the other
  // two widths.
  const width = ['100%', '50%', '33.333%'][Math.min(3, shown.length) - 1] as '100%' | undefined;
  return (
    <View>
      <Heading title={t('identityAndEffects')} line={t('tierEffectsFor', { tier: tierLabel })} />
      <View style={styles.grid}>
        {shown.map((effect) => {
          const { label, picture, item } = all[effect];
          // The lock depends on the tier at which the effect begins, not on the selected one. If
          // an effect begins at tier 3, a user with an active tier 4 who looks at tier 7 finds it
          // unlocked.
          const minTier = IDENTITY_EFFECT_UNLOCKS[effect][perkTrack];
          return (
            <View key={effect} style={[styles.cell, { width }]}>
              <Pressable
                accessibilityLabel={`${t('preview')} ${label}`}
                onPress={() =>
                  onPreview({
                    ...item,
                    track: perkTrack,
                    minTier,
                    isLocked: currentTier < minTier,
                    unlockLabel: tierNameOf(track, minTier),
                  })
                }
                style={styles.card}
              >
                <Text numberOfLines={1} style={styles.label}>
                  {label}
                </Text>
                <View style={styles.stage}>{picture}</View>
              </Pressable>
            </View>
          );
        })}
      </View>
      {later.length > 0 && (
        <View style={styles.hint}>
          <Icon name="sparkles" size={15} color={hintColor} />
          <Text style={styles.hintText}>
            {t(hint, { effects: later.map((effect) => all[effect].label).join(', ') })}
          </Text>
        </View>
      )}
    </View>
  );
}

/**
 * Returns a record over IdentityEffect, so a new effect in IDENTITY_EFFECT_UNLOCKS doesn't compile
 * until it has an entry here. It's a hook because of the translations, and has to be called
 * unconditionally.
 */
function useIdentityEffects(perkTrack: 'vip' | 'svip', viewer: Viewer): Record<IdentityEffect, Effect> {
  const { t } = useTranslation('vip');
  // The sample title is drawn only if the user's own title has no text. The sample frame is always
  // used, with the user's name on it. Its ID appears bare in `frameId` and with the prefix
  // "custom:" in `frame` and `assetUrl`, and all of them have to name the same frame for the card
  // and the preview to match.
  const { title, frameId, frameTitle } = SAMPLES[perkTrack];
  const { avatarUrl, displayName, customTitle } = viewer;
  return {
    customTitle: {
      label: t('customTitle'),
      picture: <CustomTitle customTitle={customTitle?.text ? customTitle : title} size="sm" />,
      item: {
        type: 'customTitle',
        title: 'Custom Title Preview',
        assetUrl: '',
        customTitle,
        description: 'Distinctive illuminated title rendered directly above your avatar.',
      },
    },
    colorNickname: {
      label: t('colorNickname'),
      picture: (
        <Text numberOfLines={1} style={styles.colored}>
          {displayName}
        </Text>
      ),
      item: {
        type: 'nameColor',
        title: 'Colorful Nickname',
        assetUrl: '',
        description: 'Vibrant custom color styling for your username across the entire platform.',
      },
    },
    customFrame: {
      label: t('customFrame'),
      picture: (
        <Avatar
          uri={avatarUrl}
          label={displayName}
          size={34}
          animated={false}
          frame={`custom:${frameId}`}
          customFrame={{ frameId, text: displayName }}
        />
      ),
      item: {
        type: 'customFrame',
        frameId,
        title: frameTitle,
        assetUrl: `custom:${frameId}`,
        description: 'Exclusive luxury frame engraved with your personalized nameplate.',
      },
    },
    animatedAvatar: {
      label: t('animatedAvatar'),
      picture: (
        <View style={styles.ring}>
          <Icon name="sparkles" size={18} color="#5ee7df" />
        </View>
      ),
      item: {
        type: 'animatedAvatar',
        title: 'Animated Profile Picture',
        assetUrl: '',
        description: 'Fluid motion profile picture with glittering VIP aura.',
      },
    },
    goldName: {
      label: t('goldNameHighlight'),
      picture: (
        <View style={styles.plate}>
          <GoldNameText
            name={displayName}
            goldNameKey="sovereign_gold_name"
            showCrest
            style={styles.golden}
          />
        </View>
      ),
      item: {
        type: 'goldName',
        title: 'Gold Name Highlight',
        assetUrl: '',
        description: 'Gleaming royal gold name gradient with royal crest emblem in all chat lists.',
      },
    },
  };
}

/**
 * As in the grid of cosmetics, the negative margin cancels the outer padding of the cells, here 4
 * on each side for a gap of 8. The stage has a fixed height so that pictures of different sizes
 * give cards of equal height. The limits on width and the hidden overflow keep a long name inside
 * a card that may be only a third of the row.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -4, rowGap: 8 },
  cell: { paddingHorizontal: 4 },
  card: {
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 6,
    paddingVertical: 10,
    overflow: 'hidden',
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(190, 140, 255, 0.28)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  label: { fontSize: 11, lineHeight: 16, fontWeight: '700', color: hues.lilac[200] },
  stage: { height: 56, maxWidth: '100%', alignItems: 'center', justifyContent: 'center' },
  colored: {
    maxWidth: '100%',
    fontSize: 14,
    lineHeight: 20,
    fontWeight: '800',
    color: '#e879f9',
    textShadowColor: 'rgba(232, 121, 249, 0.7)',
    textShadowOffset: { width: 0, height: 0 },
    textShadowRadius: 8,
  },
  ring: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    borderWidth: 2,
    borderColor: '#5ee7df',
    boxShadow: '0px 0px 10px rgba(94, 231, 223, 0.5)',
  },
  plate: {
    maxWidth: '100%',
    overflow: 'hidden',
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: 10,
    backgroundColor: 'rgba(0, 0, 0, 0.45)',
  },
  golden: { flexShrink: 1, fontSize: 12, lineHeight: 18 },
  hint: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 10, paddingHorizontal: 4 },
  hintText: { flex: 1, fontSize: 12, lineHeight: 17, color: '#c9b8dc' },
});
