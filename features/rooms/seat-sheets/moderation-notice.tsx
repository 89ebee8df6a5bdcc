import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { getModerationMessage, moderationLanguage } from '../handlers/moderation-messages';

const TEXTS = {
  en: { title: 'Action Not Allowed', button: 'Understood' },
  hi: { title: 'कार्रवाई की अनुमति नहीं है', button: 'समझ गए' },
  bn: { title: 'কাজটি অনুমোদিত নয়', button: 'বুঝেছি' },
};

interface ModerationNoticeModalProps {
  visible: boolean;
  code: string | null;
  message: string | null;
  onClose: () => void;
}

/** Explains which rule of the room forbids a moderator's action. */
export function ModerationNoticeModal({ visible, code, message, onClose }: ModerationNoticeModalProps) {
  const { language } = useTranslation().i18n;
  const { title, button } = TEXTS[moderationLanguage(language)];
  return (
    <RoomSheet visible={visible} onClose={onClose} contentStyle={styles.body}>
      <View style={styles.disc}>
        <Icon name="shield-outline" size={36} color={colors.status.warning} />
      </View>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <Text style={styles.message}>{getModerationMessage(code, language, message)}</Text>
      <ZefaGoldButton title={button} size="lg" onPress={onClose} style={styles.button} />
    </RoomSheet>
  );
}

const styles = StyleSheet.create({
  body: { alignItems: 'center', padding: 24, paddingTop: 16 },
  disc: {
    width: 80,
    height: 80,
    borderRadius: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: 'rgba(255, 176, 32, 0.45)',
    backgroundColor: 'rgba(255, 176, 32, 0.12)',
    boxShadow: '0px 0px 28px rgba(255, 176, 32, 0.22)',
  },
  title: {
    marginTop: 16,
    fontSize: 19,
    lineHeight: 27,
    fontWeight: '800',
    color: hues.white,
    textAlign: 'center',
  },
  message: { marginTop: 6, fontSize: 14, lineHeight: 21, color: '#c9c4de', textAlign: 'center' },
  button: { alignSelf: 'stretch', marginTop: 22 },
});
