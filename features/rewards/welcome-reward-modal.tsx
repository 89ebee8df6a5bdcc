// Welcomes new users, and shows the gift that they have received.
import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAssetRef } from '@/lib/assets';
import type { UserIdentity } from '@/shared/wire/identity';
import { Backdrop } from '@/ui/backdrop';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Avatar } from '@/ui/identity/avatar';
import { AssetImage } from '@/ui/media/asset-image';
import { SafeModal } from '@/ui/safe-modal';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

/**
 * The frame to show if the user has none or isn't known. The same key goes to the asset lookup and
 * to the avatar.
 */
const STARTER_FRAME = 'new_joiner_frame';
/**
 * Reaches only the coin icon. The text beside it comes from the `200Gold` translation, so another
 * amount has to be changed in both places.
 */
const STARTER_GOLD = 200;

interface WelcomeRewardModalProps {
  visible: boolean;
  /**
   * May be missing or null while the modal is visible; the name and the frame then use their
   * fallbacks.
   */
  user?: Pick<UserIdentity, 'displayName' | 'username' | 'avatarUrl' | 'avatarFrame'> | null;
  /**
   * Called for every way out: the backdrop, the button and the system's request to close, such as
   * Android's back button. The modal stays open until the parent sets `visible` to false.
   */
  onClose: () => void;
}

/**
 * Shows a greeting, the avatar in its frame and a row with the two gifts. It keeps no state and
 * claims nothing: the text presents the gift as credited already, and the button merely closes the
 * modal.
 */
export function WelcomeRewardModal({ visible, user, onClose }: WelcomeRewardModalProps) {
  const { t } = useTranslation('common');
  // `||` instead of `??`, so an empty key is replaced as well.
  const frame = user?.avatarFrame || STARTER_FRAME;
  const asset = useAssetRef(frame);
  // The gift row needs a small still picture, so the poster is preferred to the asset's own file.
  // Without either, the row shows an emoji.
  const framePicture = asset?.posterUrl || asset?.url;
  // The first name that isn't empty: a blank `displayName` with the username "star7" gives
  // "star7". It is also the label of the avatar.
  const name = user?.displayName || user?.username || 'Tavrio Star';
  // Has to stay below the hooks, since React requires the same hooks in the same order on each
  // render, whether the modal is visible or not.
  if (!visible) return null;
  // The backdrop is a sibling before the card, not its parent. The card is therefore drawn over
  // it, and a press on the card doesn't bubble up to the backdrop's `onClose`.
  return (
    <SafeModal visible transparent statusBarTranslucent animationType="fade" onRequestClose={onClose}>
      <View style={styles.screen}>
        <Backdrop accessibilityLabel="Close welcome gift" onPress={onClose} style={styles.backdrop} />
        <LinearGradient
          colors={[hues.violet[600], hues.violet[900], '#220a4a']}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={styles.card}
        >
          <Text style={styles.party}>🎉</Text>
          <Text accessibilityRole="header" style={styles.title}>
            {t('welcomeToTavrio')}
          </Text>
          <Text style={styles.greeting}>
            {'Hello '}
            <Text style={styles.name}>{name}</Text>
            {', your starter welcome gift has been credited!'}
          </Text>
          <View style={styles.preview}>
            <View style={styles.avatar}>
              <Avatar uri={user?.avatarUrl} label={name} size={84} frame={frame} animated priority />
            </View>
            <Text style={styles.caption}>{t('equippedStarterFrame')}</Text>
          </View>
          <View style={styles.gifts}>
            <View style={styles.gift}>
              <CurrencyIcon type="gold" amount={STARTER_GOLD} size={28} />
              <View style={styles.giftTexts}>
                <Text numberOfLines={1} style={styles.giftName}>
                  {t('200Gold')}
                </Text>
                <Text numberOfLines={1} style={styles.giftKind}>
                  {t('starterCoins')}
                </Text>
              </View>
            </View>
            <View style={styles.gift}>
              {framePicture ? (
                <AssetImage uri={framePicture} animated={false} width={28} height={28} />
              ) : (
                <Text style={styles.noPicture}>🖼️</Text>
              )}
              <View style={styles.giftTexts}>
                <Text numberOfLines={1} style={styles.giftName}>
                  {t('permanent')}
                </Text>
                <Text numberOfLines={1} style={styles.giftKind}>
                  {t('starterFrame')}
                </Text>
              </View>
            </View>
          </View>
          <ZefaGoldButton title={t('letsGo')} size="lg" onPress={onClose} style={styles.button} />
        </LinearGradient>
      </View>
    </SafeModal>
  );
}

/**
 * The padding of 20 leaves the card 320 on a screen 360 wide, and `maxWidth` stops it at 370 on
 * wider ones. Both gifts have `flex: 1` and share the row equally; `giftTexts` takes what the icon
 * leaves, so long translations are cut to one line instead of widening the row.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 20 },
  backdrop: { backgroundColor: 'rgba(6, 2, 16, 0.78)' },
  card: {
    width: '100%',
    maxWidth: 370,
    alignItems: 'center',
    paddingHorizontal: 18,
    paddingTop: 18,
    paddingBottom: 22,
    borderRadius: 28,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 215, 0, 0.5)',
    boxShadow: '0px 10px 60px rgba(139, 92, 246, 0.65)',
  },
  party: { fontSize: 44 },
  title: {
    color: hues.gold[300],
    fontFamily: fonts.displayExtraBold,
    fontSize: 25,
    lineHeight: 35,
    textAlign: 'center',
  },
  greeting: { marginTop: 4, color: '#ddd0ff', fontSize: 14.5, lineHeight: 21, textAlign: 'center' },
  name: { color: hues.white, fontWeight: '800' },
  preview: {
    alignSelf: 'stretch',
    alignItems: 'center',
    gap: 8,
    marginTop: 16,
    paddingTop: 26,
    paddingBottom: 12,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.14)',
    backgroundColor: 'rgba(10, 4, 22, 0.35)',
  },
  avatar: { marginBottom: 18 },
  caption: { color: hues.gold[500], fontSize: 12.5, fontWeight: '700' },
  gifts: { alignSelf: 'stretch', flexDirection: 'row', gap: 10, marginTop: 12 },
  gift: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 7,
    paddingVertical: 10,
    paddingHorizontal: 8,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.35)',
    backgroundColor: 'rgba(255, 200, 77, 0.1)',
  },
  giftTexts: { flex: 1 },
  giftName: { color: hues.white, fontSize: 13.5, fontWeight: '800' },
  giftKind: { color: '#c9b8f5', fontSize: 11 },
  noPicture: { fontSize: 24 },
  button: { alignSelf: 'stretch', marginTop: 18 },
});
