import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import { tapLightly } from '@/lib/platform/haptics';
import { Icon } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Text } from '@/ui/text';
import { colors, ZefaTokens } from '@/ui/theme';

interface SeatRequestsButtonProps {
  isModerator: boolean;
  keyboardOpen: boolean;
  /** Distance from the screen's lower edge. */
  bottom: number;
  raiseHandCount: number;
  onOpenSeatQueue: () => void;
}

/** The way to the raised hands, for those who may seat people. */
export function SeatRequestsButton(props: SeatRequestsButtonProps) {
  const { isModerator, keyboardOpen, bottom, raiseHandCount, onOpenSeatQueue } = props;
  const { t } = useTranslation('rooms');
  if (!isModerator || keyboardOpen) return null;
  const isAsked = raiseHandCount > 0;
  const press = () => {
    tapLightly();
    onOpenSeatQueue();
  };
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('seatRequests')}
      onPress={press}
      style={({ pressed }) => [
        styles.button,
        isAsked ? [styles.asked, golden] : styles.calm,
        { bottom },
        pressed && styles.pressed,
      ]}
    >
      <Icon name="hand-left" size={isAsked ? 26 : 23} color={isAsked ? '#3a2400' : colors.accent.gold} />
      {isAsked && (
        <View style={styles.badge}>
          <Text style={styles.count}>{Math.min(99, raiseHandCount)}</Text>
        </View>
      )}
    </Pressable>
  );
}

const golden = gradient(diagonal(['#ffe27a', '#ffb300', '#f07a00']));

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    end: 10,
    width: 54,
    height: 54,
    borderRadius: 27,
    zIndex: 40,
    alignItems: 'center',
    justifyContent: 'center',
  },
  /** It calls only while somebody waits for a seat. */
  asked: { boxShadow: '0px 4px 16px rgba(255, 160, 0, 0.4)' },
  calm: {
    backgroundColor: 'rgba(22, 10, 44, 0.72)',
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.45)',
  },
  pressed: { opacity: 0.85, transform: [{ scale: 0.94 }] },
  badge: {
    position: 'absolute',
    top: -3,
    end: -3,
    minWidth: 20,
    height: 20,
    paddingHorizontal: 5,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: ZefaTokens.colors.error,
    borderWidth: 1.5,
    borderColor: '#ffffff',
  },
  count: { color: '#ffffff', fontSize: 10, lineHeight: 13, fontWeight: '800' },
});
