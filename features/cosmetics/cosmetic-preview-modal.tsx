// A cosmetic as its wearer would look in it.
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Avatar } from '@/ui/identity/avatar';
import { ZefaAnimation } from '@/ui/media/zefa-animation';
import { CenterModal } from '@/ui/sheets/center-modal';
import { PremiumCard } from '@/ui/sheets/premium-card';
import { Text } from '@/ui/text';
import { fonts } from '@/ui/theme';

interface CosmeticPreviewModalProps {
  visible: boolean;
  /** `type` is "frame", "bubble", "ride" and others. */
  item?: { type: string; title: string; assetUrl: string } | null;
  avatarUrl?: string | null;
  displayName?: string;
  onClose: () => void;
}

export function CosmeticPreviewModal({
  visible,
  item,
  avatarUrl,
  displayName = 'You',
  onClose,
}: CosmeticPreviewModalProps) {
  const { t } = useTranslation('common');
  if (!visible || !item) return null;
  return (
    <CenterModal visible onClose={onClose} maxWidth={340} backdropColor="rgba(6, 2, 16, 0.8)">
      <PremiumCard variant="purple" accentHighlight style={styles.frame}>
        <View style={styles.card}>
          <View style={styles.type}>
            <Text style={styles.typeText}>{item.type}</Text>
          </View>
          <View style={styles.stage}>
            {item.type === 'frame' ? (
              <Avatar
                uri={avatarUrl}
                label={displayName}
                size={130}
                frame={item.assetUrl}
                animated
                priority
              />
            ) : (
              <ZefaAnimation assetId={item.assetUrl} autoPlay loop style={styles.effect} />
            )}
          </View>
          <Text style={styles.title}>{item.title}</Text>
          <ZefaGoldButton title={t('close', 'Close')} onPress={onClose} />
        </View>
      </PremiumCard>
    </CenterModal>
  );
}

const styles = StyleSheet.create({
  frame: { width: '100%' },
  card: { gap: 14, padding: 20 },
  type: {
    alignSelf: 'center',
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 12,
    backgroundColor: 'rgba(255, 200, 77, 0.18)',
  },
  typeText: {
    color: '#ffd76a',
    fontSize: 11,
    fontWeight: '800',
    textTransform: 'uppercase',
    letterSpacing: 1,
  },
  stage: { height: 220, alignItems: 'center', justifyContent: 'center' },
  effect: { width: 260, height: 220 },
  title: {
    color: '#ffffff',
    fontFamily: fonts.displaySemiBold,
    fontSize: 17,
    lineHeight: 24,
    textAlign: 'center',
  },
});
