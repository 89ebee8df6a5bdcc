import { Image } from 'expo-image';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { getEventThemeArt } from '@/features/campaigns/art';
import { useAssetRef } from '@/lib/assets';
import { isEffectFormat } from '@/ui/media/animation-format';
import { AssetImage } from '@/ui/media/asset-image';
import { ZefaAnimation } from '@/ui/media/zefa-animation';
import { Pressable } from '@/ui/pressable';
import { SafeModal } from '@/ui/safe-modal';
import { Text } from '@/ui/text';
import { fonts, hues, radii } from '@/ui/theme';
import { getProfileThemeImage, useProfileThemeAsset } from './profile-themes';

export interface PreviewedTheme {
  /** The picture or animation, as an asset id, a path or a URL. */
  uri?: string | null;
  key?: string | null;
  name: string;
}

interface ThemePreviewModalProps {
  theme?: PreviewedTheme | null;
  /** How long the theme lasts. Null means forever. */
  days?: number | null;
  /** Shown instead of the duration. */
  subTitle?: string;
  onClose: () => void;
}

/** Previews the backdrop of a room or a profile in full screen. A tap anywhere closes it. */
export function ThemePreviewModal({ theme, ...props }: ThemePreviewModalProps) {
  return theme ? <ThemePreview theme={theme} {...props} /> : null;
}

const MAX_CARD_WIDTH = 360;
const MARGIN = 24;
/** Height of the texts below the picture, with all margins. */
const TEXTS_HEIGHT = 190;

function ThemePreview({
  theme,
  days = null,
  subTitle,
  onClose,
}: ThemePreviewModalProps & { theme: PreviewedTheme }) {
  const { t } = useTranslation('common');
  const { width, height } = useWindowDimensions();
  const reference = theme.uri || theme.key;
  const key = theme.key || theme.uri;
  const referencedAsset = useAssetRef(reference);
  const asset = useProfileThemeAsset(key) ?? referencedAsset;
  const picture = getProfileThemeImage(key);
  const remotePicture = theme.uri && !asset ? { uri: theme.uri } : undefined;
  const art = getEventThemeArt(key) ?? picture ?? remotePicture;
  const isAnimated = !!asset && (isEffectFormat(asset.format) || asset.animated);

  const cardWidth = Math.min(MAX_CARD_WIDTH, width - 2 * MARGIN);
  // Only profile backdrops have a `picture` or an SVGA file. They are landscape; those of rooms are portrait.
  const isLandscape = !!picture || asset?.format === 'svga';
  // Leave room for the texts below on a low screen.
  const boxWidth = isLandscape ? cardWidth : Math.min(cardWidth * 0.78, ((height - TEXTS_HEIGHT) * 9) / 16);
  const box = { width: boxWidth, aspectRatio: isLandscape ? 16 / 9 : 9 / 16 };

  const duration =
    days === null ? t('eventThemePreviewPermanent') : t('eventThemePreviewSub', { count: days });
  return (
    <SafeModal
      visible
      transparent
      statusBarTranslucent
      animationType="fade"
      safeTop
      safeBottom
      onRequestClose={onClose}
    >
      <Pressable isPlain accessibilityLabel={t('close')} onPress={onClose} style={styles.screen}>
        <View style={[styles.box, box]}>
          {isAnimated ? (
            <ZefaAnimation asset={asset} src={reference ?? undefined} autoPlay loop style={styles.fill} />
          ) : art ? (
            <Image source={art} style={styles.fill} contentFit="cover" />
          ) : (
            <AssetImage uri={reference} animated resizeMode="cover" style={styles.fill} />
          )}
        </View>
        <Text style={[styles.name, { maxWidth: cardWidth }]}>{theme.name}</Text>
        <Text style={[styles.duration, { maxWidth: cardWidth }]}>{subTitle ?? duration}</Text>
        <Text style={styles.hint}>{t('tapToClose')}</Text>
      </Pressable>
    </SafeModal>
  );
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: MARGIN,
    backgroundColor: 'rgba(6, 2, 16, 0.96)',
  },
  box: {
    overflow: 'hidden',
    borderRadius: radii.lg,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 200, 77, 0.55)',
    backgroundColor: '#12062a',
    boxShadow: '0px 12px 40px rgba(139, 92, 246, 0.4)',
  },
  fill: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
  name: {
    marginTop: 18,
    color: hues.white,
    fontFamily: fonts.displaySemiBold,
    fontSize: 20,
    lineHeight: 28,
    textAlign: 'center',
  },
  duration: { marginTop: 2, color: hues.gold[500], fontSize: 14, fontWeight: '600', textAlign: 'center' },
  hint: { marginTop: 14, color: 'rgba(255, 255, 255, 0.55)', fontSize: 12, textAlign: 'center' },
});
