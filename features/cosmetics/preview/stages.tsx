// One preview for each kind of cosmetic, on the viewer's own picture and name.

import { Image } from 'expo-image';
import type { ComponentType } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Avatar } from '@/ui/identity/avatar';
import { ChatBubble } from '@/ui/identity/chat-bubble';
import { down, gradient } from '@/ui/identity/gradient';
import { LevelBadge } from '@/ui/identity/level-badges';
import { TierBadge } from '@/ui/identity/tier-badge';
import { AssetImage } from '@/ui/media/asset-image';
import { Text } from '@/ui/text';
import { colors, hues, radii } from '@/ui/theme';
import { MicWaveView } from '../mic-wave-view';
import { getProfileThemeImage } from '../profile-themes';
import { badgeOf } from './badge-of';
import { EffectStage } from './effect-stage';
import { FrameStage } from './frame-stage';
import type { StageProps } from './item';
import {
  CustomFrameStage,
  GoldNameStage,
  MovingPictureStage,
  NameColorStage,
  TitleStage,
} from './perk-stages';
import { styles as shared } from './styles';

/**
 * Coins per day for items that don't state an amount.
 */
const USUAL_COINS = 25_000;

/**
 * The defaults replace only undefined values, so an amount of 0 is shown as 0. The usual 25,000 a
 * day gives a total of 750,000 for 30 days; coins that are paid once have no such total.
 */
function CoinsStage({ item: { amount = USUAL_COINS, isOnce = false } }: StageProps) {
  return (
    <View style={shared.column}>
      <View style={styles.coin}>
        <CurrencyIcon type="coins" size={60} />
      </View>
      <Text style={shared.line}>{`+${formatNumber(amount)} ${isOnce ? 'Gold' : 'Free Coins / Day'}`}</Text>
      {!isOnce && (
        <View style={shared.chip}>
          <Text style={shared.chipText}>{`30-Day Total: +${formatNumber(amount * 30)} Coins`}</Text>
        </View>
      )}
    </View>
  );
}

/**
 * The emoji covers the whole avatar, and the box clips both to a circle.
 */
const EmojiStage = ({ item, viewer }: StageProps) => (
  <View style={styles.emoji}>
    <Avatar uri={viewer.avatarUrl} label={viewer.displayName} size={100} />
    <AssetImage uri={item.assetUrl} style={StyleSheet.absoluteFill} />
  </View>
);

function BadgeStage({ item, viewer }: StageProps) {
  const badge = badgeOf(item);
  // `kind` decides which one of the three is rendered, and also tells TypeScript which fields the
  // badge has.
  return (
    <View style={shared.column}>
      <Avatar uri={viewer.avatarUrl} label={viewer.displayName} size={90} />
      {badge.kind === 'level' && <LevelBadge {...badge} size="xl" animated />}
      {badge.kind === 'picture' && <AssetImage uri={badge.assetKey} width={80} height={80} />}
      {badge.kind === 'tier' && <TierBadge kind={badge.track} tier={badge.tier} size="large" />}
    </View>
  );
}

/**
 * `ChatBubble` hands the text style that belongs to the bubble to its child function. `bubbleText`
 * comes after it, so its weight and alignment win.
 */
function BubbleStage({ item }: StageProps) {
  const { t } = useTranslation('common');
  return (
    <ChatBubble bubble={item.assetUrl} style={styles.bubble}>
      {(textStyle) => (
        <Text style={[textStyle, styles.bubbleText]}>{`🚀 ${t('missionTargetReachedLetapossParty')}`}</Text>
      )}
    </ChatBubble>
  );
}

/**
 * The background comes first so that the caption and the seats lie above it. The empty seats have
 * the avatar's size of 44, which keeps the row even.
 */
function RoomStage({ item, viewer }: StageProps) {
  const { t } = useTranslation('common');
  return (
    <View style={[styles.scene, styles.room]}>
      <AssetImage uri={item.assetUrl} resizeMode="cover" style={StyleSheet.absoluteFill} />
      <Text style={styles.caption}>{t('VoiceRoomTheme')}</Text>
      <View style={styles.seats}>
        <Avatar uri={viewer.avatarUrl} label={viewer.displayName} size={44} />
        <View style={styles.emptySeat} />
        <View style={styles.emptySeat} />
      </View>
    </View>
  );
}

/**
 * Shows the item's `title` as plain text in a golden box, unlike `TitleStage`, which draws a
 * styled `customTitle`. Without a title, only the crown remains.
 */
const AwardStage = ({ item, viewer }: StageProps) => (
  <View style={shared.column}>
    <Avatar uri={viewer.avatarUrl} label={viewer.displayName} size={90} />
    <Text style={shared.name}>{viewer.displayName}</Text>
    <View style={styles.award}>
      <Text style={shared.line}>{`👑 ${item.title ?? ''}`}</Text>
    </View>
  </View>
);

function ProfileStage({ item, viewer }: StageProps) {
  // A theme for which this lookup finds a picture is shown directly; otherwise `assetUrl` is
  // loaded as an asset.
  const picture = getProfileThemeImage(item.assetUrl);
  // The order matters: the veil must lie above the backdrop but below the caption and the owner,
  // or it would darken them as well.
  return (
    <View style={[styles.scene, styles.profile]}>
      {picture ? (
        <Image source={picture} style={StyleSheet.absoluteFill} contentFit="cover" />
      ) : (
        <AssetImage uri={item.assetUrl} resizeMode="cover" style={StyleSheet.absoluteFill} />
      )}
      <View style={[StyleSheet.absoluteFill, veil]} />
      <Text style={styles.caption}>Profile Backdrop</Text>
      <View style={styles.owner}>
        <Avatar uri={viewer.avatarUrl} label={viewer.displayName} size={64} />
        <Text style={shared.name}>{viewer.displayName}</Text>
      </View>
    </View>
  );
}

/**
 * Its opacity runs from 0.4 to 0.88, so the backdrop shines through while light text stays
 * readable. Built once, outside of the component, because it depends on no props.
 */
const veil = gradient(down(['rgba(22, 11, 41, 0.4)', 'rgba(22, 11, 41, 0.88)']));

/**
 * `isSpeaking` is fixed to true and the number of speakers is left out, which counts as 1, so the
 * limit on waves never hides this one. The wave fills the `speaker` box, whose 84 must equal both
 * `size` props. Although it precedes the avatar, its `zIndex` puts it on top.
 */
const WaveStage = ({ item, viewer }: StageProps) => (
  <View style={shared.column}>
    <View style={styles.wave}>
      <View style={styles.speaker}>
        <MicWaveView styleKey={item.assetUrl} size={84} isSpeaking />
        <Avatar uri={viewer.avatarUrl} label={viewer.displayName} size={84} />
      </View>
    </View>
    <View style={shared.chip}>
      <Text style={shared.chipText}>🗣️ Speaking Preview</Text>
    </View>
    <Text style={shared.name}>{viewer.displayName}</Text>
  </View>
);

/**
 * Must stay below the stages that are declared as constants, since reading them earlier would
 * throw when the module loads. "mic_wave" and "micWave" are two spellings of one kind, whereas
 * "title" and "customTitle" are different ones. A `Map` has no inherited keys, so a type such as
 * "constructor" finds nothing.
 */
const STAGES = new Map<string, ComponentType<StageProps>>([
  ['coins', CoinsStage],
  ['animatedAvatar', MovingPictureStage],
  ['customTitle', TitleStage],
  ['nameColor', NameColorStage],
  ['goldName', GoldNameStage],
  ['customFrame', CustomFrameStage],
  ['frame', FrameStage],
  ['emoji', EmojiStage],
  ['badge', BadgeStage],
  ['bubble', BubbleStage],
  ['background', RoomStage],
  ['title', AwardStage],
  ['profileTheme', ProfileStage],
  ['mic_wave', WaveStage],
  ['micWave', WaveStage],
]);

/**
 * Types without an entry, such as "ride", are played as animations. The same type always returns
 * the same component, so a caller may look it up in each render without remounting the preview.
 */
export const stageOf = (type: string): ComponentType<StageProps> => STAGES.get(type) ?? EffectStage;

/**
 * The widest ring of a wave has a radius of 0.9 times the size: 84 gives a diameter of 151.2,
 * which fits into the 160 of `wave`. The coin's box is 100 wide (60 for the icon, 36 of padding, 4
 * of border), so a radius of 60 makes it round.
 */
const styles = StyleSheet.create({
  coin: {
    padding: 18,
    borderRadius: 60,
    borderWidth: 2,
    borderColor: colors.accent.gold,
    backgroundColor: 'rgba(255, 200, 77, 0.12)',
    boxShadow: '0px 0px 24px rgba(255, 200, 77, 0.5)',
  },
  emoji: { width: 100, height: 100, borderRadius: 50, overflow: 'hidden' },
  bubble: { minWidth: 200, maxWidth: 280, minHeight: 64, justifyContent: 'center' },
  bubbleText: { fontWeight: '700', textAlign: 'center' },
  scene: {
    width: '100%',
    overflow: 'hidden',
    borderRadius: radii.md,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.16)',
    backgroundColor: '#160b29',
  },
  room: { height: 140, justifyContent: 'space-between', padding: 10 },
  profile: { aspectRatio: 16 / 9, padding: 10 },
  caption: {
    alignSelf: 'flex-start',
    color: hues.white,
    fontSize: 12,
    fontWeight: '700',
    textShadowColor: 'rgba(0, 0, 0, 0.8)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 3,
  },
  seats: { flexDirection: 'row', justifyContent: 'center', gap: 18 },
  emptySeat: {
    width: 44,
    height: 44,
    borderRadius: 22,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: 'rgba(255, 255, 255, 0.6)',
    backgroundColor: 'rgba(0, 0, 0, 0.25)',
  },
  owner: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 6 },
  award: {
    paddingHorizontal: 16,
    paddingVertical: 7,
    borderRadius: radii.md,
    borderWidth: 1.5,
    borderColor: colors.accent.gold,
    backgroundColor: 'rgba(255, 200, 77, 0.12)',
  },
  wave: { width: 160, height: 160, alignItems: 'center', justifyContent: 'center' },
  speaker: { width: 84, height: 84 },
});
