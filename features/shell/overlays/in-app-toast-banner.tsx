import { Image } from 'expo-image';
import { router, usePathname } from 'expo-router';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { openLink } from '@/features/notifications/open-link';
import { useRoomModalsStore } from '@/features/rooms/room-modals.store';
import { tellOfRunningTable } from '@/features/table-games/table-deeds';
import { type Toast, useDialogStore, useInAppToastStore } from '@/lib/alert';
import { announceStatus } from '@/lib/platform/screen-reader';
import { TapShield } from '@/lib/platform/tap-shield';
import { backLayerRegistry } from '@/ui/back-layers';
import { Icon, type IconName } from '@/ui/icon';
import { avatarImageSource } from '@/ui/identity/default-avatars';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues, spacing, ZefaTokens } from '@/ui/theme';

const SHOWN_MS = 4_000;
const HIDDEN_OFFSET = -100;

const kinds: Record<string, { color: string; icon: IconName }> = {
  dm: { color: hues.sky[400], icon: 'chatbubble-ellipses' },
  friend_request: { color: '#4efa8b', icon: 'person-add' },
  follow: { color: hues.purple[500], icon: 'person' },
  gift: { color: hues.pink[500], icon: 'gift' },
  room_invite: { color: hues.amber[500], icon: 'mic' },
  cp: { color: hues.red[500], icon: 'heart' },
  reward: { color: hues.yellow[500], icon: 'trophy' },
};
const otherKind = { color: colors.accent.gold, icon: 'notifications' } as const;

/** The chat to which a notification's link leads, as its path below /messages/. */
function chatOf(link = ''): string | undefined {
  const [, folder, id] = /^tavrio:\/\/(messages|groups)\/([^/]+)$/.exec(link) ?? [];
  return id && `${folder === 'groups' ? 'group' : 'dm'}/${id}`;
}

const wordsOf = ({ title, body }: Toast) => `${title}. ${body}`;

/** Shows the latest notice for four seconds at the top of any screen. */
export function InAppToastBanner() {
  const toast = useInAppToastStore((s) => s.currentToast);
  return toast && <ShownToast toast={toast} />;
}

/** Slides in only once: a newer notice replaces the text. */
function ShownToast({ toast }: { toast: Toast }) {
  const dismiss = useInAppToastStore((s) => s.dismissToast);
  const openChat = /^\/messages\/((?:dm|group)\/[^/]+)$/.exec(usePathname())?.[1];
  const linkedChat = chatOf(toast.url);
  const { top } = useSafeAreaInsets();
  const offset = useSharedValue(HIDDEN_OFFSET);
  const opacity = useSharedValue(0);
  const moving = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateY: offset.get() }],
  }));

  useEffect(() => {
    const timing = { duration: 220, easing: Easing.out(Easing.quad) };
    offset.set(withTiming(0, timing));
    opacity.set(withTiming(1, timing));
  }, [offset, opacity]);

  useEffect(() => {
    announceStatus(wordsOf(toast));
    const timer = setTimeout(dismiss, SHOWN_MS);
    return () => clearTimeout(timer);
  }, [toast, dismiss]);

  const follow = () => {
    dismiss();
    const wasInGame = useRoomModalsStore.getState().activeSheet === 'game';
    // The link opens only if all sheets could be closed. One may first ask whether to discard its changes.
    if (!toast.url || !backLayerRegistry.dismissAll() || useDialogStore.getState().currentDialog) return;
    // Otherwise, "back" would lead through every chat from which the user has switched.
    if (openChat && linkedChat && openChat !== linkedChat) router.replace(`/(tabs)/messages/${linkedChat}`);
    else openLink(toast.url);
    if (wasInGame) void tellOfRunningTable();
  };

  return (
    <Animated.View style={[styles.place, { top: top + spacing.xs }, moving]}>
      <ToastCard key={toast.id} toast={toast} onPress={follow} onClose={dismiss} />
    </Animated.View>
  );
}

interface ToastCardProps {
  toast: Toast;
  onPress: () => void;
  onClose: () => void;
}

function ToastCard({ toast, onPress, onClose }: ToastCardProps) {
  const { color, icon } = kinds[toast.type] ?? otherKind;
  return (
    <TapShield role="status" style={styles.card}>
      <Pressable accessibilityLabel={wordsOf(toast)} onPress={onPress} style={styles.content}>
        {toast.avatarUrl ? (
          <Image
            source={avatarImageSource(toast.avatarUrl)}
            style={[styles.circle, styles.avatar, { borderColor: `${color}55` }]}
          />
        ) : (
          <View style={[styles.circle, { backgroundColor: `${color}22` }]}>
            <Icon name={icon} size={18} color={color} />
          </View>
        )}
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.title}>
            {toast.title}
          </Text>
          <Text numberOfLines={2} style={styles.body}>
            {toast.body}
          </Text>
        </View>
      </Pressable>
      <Pressable accessibilityLabel="Close" hitSlop={8} onPress={onClose} style={styles.close}>
        <Icon name="close" size={16} color={colors.text.secondary} />
      </Pressable>
    </TapShield>
  );
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: spacing.md,
    right: spacing.md,
    alignItems: 'center',
    zIndex: 9999,
    pointerEvents: 'box-none',
  },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    width: '100%',
    maxWidth: 480,
    paddingRight: 10,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: colors.border.plain,
    backgroundColor: colors.surface.sheet,
    boxShadow: '0 8px 24px rgba(0, 0, 0, 0.5)',
  },
  content: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10, padding: 10 },
  circle: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center', borderRadius: 18 },
  avatar: { borderWidth: 1.5 },
  texts: { flex: 1 },
  title: { fontSize: 12, lineHeight: 17, fontWeight: '800', color: colors.text.bright },
  body: { fontSize: 11, lineHeight: 15, color: ZefaTokens.colors.textSecondary },
  close: { padding: 4 },
});
