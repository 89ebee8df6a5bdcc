import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { RoomLevelBadge } from '@/features/rooms';
import { tapSuccess } from '@/lib/platform/haptics';
import { useEvent } from '@/lib/use-event';
import { adminSlotsFor } from '@/shared/room-levels';
import type { RoomLevelUp } from '@/store/room.store';
import confetti from '@/ui/celebration-confetti';
import { ZefaGoldButton } from '@/ui/gold-button';
import { LottieView } from '@/ui/media/lottie-view';
import { Pressable } from '@/ui/pressable';
import { SafeModal } from '@/ui/safe-modal';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';

interface RoomLevelUpModalProps {
  visible: boolean;
  event: RoomLevelUp | null;
  onClose: () => void;
}

const SHOWN_MS = 5_500;
const SMALL = 0.6;

/** Celebrates that the room has reached the next level. */
export const RoomLevelUpModal = ({ visible, event, onClose }: RoomLevelUpModalProps) =>
  visible && event ? (
    <Celebration key={`${event.roomId}:${event.newLevel}`} event={event} onClose={onClose} />
  ) : null;

function Celebration({ event, onClose }: { event: RoomLevelUp; onClose: () => void }) {
  const { t } = useTranslation('rooms');
  const isStill = useReducedMotion();
  const scale = useSharedValue(isStill ? 1 : SMALL);
  const opacity = useSharedValue(0);
  const moving = useAnimatedStyle(() => ({ opacity: opacity.get(), transform: [{ scale: scale.get() }] }));
  const close = useEvent(() => onClose());
  useEffect(() => {
    tapSuccess();
    scale.set(withSpring(1, { damping: 12, stiffness: 140, mass: 1 }));
    opacity.set(withTiming(1, { duration: 250 }));
    const timer = setTimeout(() => close(), SHOWN_MS);
    return () => clearTimeout(timer);
  }, [scale, opacity]);

  const { newLevel, previousLevel = newLevel - 1, adminSlots = adminSlotsFor(newLevel) } = event;
  return (
    <SafeModal visible transparent statusBarTranslucent animationType="fade" onRequestClose={onClose}>
      {/* Without the button role, because it contains a button. */}
      <Pressable
        isPlain
        accessibilityRole={undefined}
        accessibilityLabel={t('common:close')}
        onPress={onClose}
        style={styles.screen}
      >
        <Animated.View style={[styles.card, moving]}>
          <Text style={styles.title}>{`🏆 ${t('roomLevelUpTitle')}`}</Text>
          <RoomLevelBadge level={newLevel} size="lg" />
          <Text accessibilityRole="header" accessibilityLiveRegion="polite" style={styles.heading}>
            {t('levelProgressHeading', { from: previousLevel, to: newLevel })}
          </Text>
          <View style={styles.perks}>
            <Text style={styles.perk}>{`👥 ${t('adminSlotsExpanded', { slots: adminSlots })}`}</Text>
            {event.unlockedWallpaper && (
              <Text style={styles.perk}>{`🎨 ${t('customWallpaperUnlocked')}`}</Text>
            )}
          </View>
          <ZefaGoldButton title={t('celebrateAwesome')} onPress={onClose} style={styles.button} />
        </Animated.View>
        {!isStill && (
          <View style={styles.confetti}>
            <LottieView source={confetti} autoPlay loop={false} style={StyleSheet.absoluteFill} />
          </View>
        )}
      </Pressable>
    </SafeModal>
  );
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    backgroundColor: 'rgba(6, 2, 16, 0.78)',
  },
  card: {
    width: '100%',
    maxWidth: 340,
    alignItems: 'center',
    gap: 14,
    padding: 24,
    borderRadius: 28,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 200, 77, 0.55)',
    backgroundColor: '#241147',
    boxShadow: '0px 0px 44px rgba(255, 200, 77, 0.35)',
  },
  title: {
    fontSize: 13,
    lineHeight: 20,
    fontWeight: '800',
    letterSpacing: 1.4,
    textAlign: 'center',
    color: colors.accent.gold,
  },
  heading: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 24,
    lineHeight: 34,
    textAlign: 'center',
    color: hues.white,
  },
  perks: {
    alignSelf: 'stretch',
    gap: 6,
    padding: 13,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    backgroundColor: 'rgba(0, 0, 0, 0.22)',
  },
  perk: { fontSize: 14, lineHeight: 21, color: '#f0e9ff' },
  button: { alignSelf: 'stretch' },
  confetti: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
