/*
 * Slides up a sheet with a title, the given actions and a row to cancel. It has no open or closed
 * state: it is visible for as long as the parent renders it, and the parent must stop rendering it
 * when onClose is called. The backdrop, the system's request to close and each row all end in that
 * one callback.
 */
import { StyleSheet, View } from 'react-native';
import { Backdrop } from '@/ui/backdrop';
import { Icon, type IconName } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { useBottomInset } from '@/ui/safe-insets';
import { SafeModal } from '@/ui/safe-modal';
import { Text } from '@/ui/text';
import { colors, fonts, gradients, tint } from '@/ui/theme';

export interface PostMenuItem {
  icon: IconName;
  /**
   * Also the key of the row, so the texts in one menu must differ from each other and from
   * "Cancel".
   */
  text: string;
  /**
   * Colours both the icon and the text as dangerous. It does not ask for confirmation.
   */
  isDestructive?: boolean;
  /**
   * Called after onClose, so an action need not close the menu itself.
   */
  onPress: () => void;
}

interface PostMenuProps {
  title: string;
  items: PostMenuItem[];
  onClose: () => void;
}

/** A menu of the actions for a post. */
export function PostMenu({ title, items, onClose }: PostMenuProps) {
  const bottom = useBottomInset(14);
  // Cancel needs no action of its own, because each row closes the menu anyway. The items are
  // copied, so the caller's array stays unchanged.
  const rows: PostMenuItem[] = [...items, { icon: 'close', text: 'Cancel', onPress: () => {} }];
  return (
    <SafeModal visible transparent statusBarTranslucent animationType="slide" onRequestClose={onClose}>
      <View style={styles.screen}>
        <Backdrop accessibilityLabel="Close menu" onPress={onClose} style={styles.backdrop} />
        <View style={[styles.sheet, violet, { paddingBottom: bottom }]}>
          <Text accessibilityRole="header" style={styles.title}>
            {title}
          </Text>
          {rows.map(({ icon, text, isDestructive, onPress }) => {
            const color = isDestructive ? colors.status.danger : colors.text.pale;
            return (
              <Pressable
                key={text}
                onPress={() => {
                  // Closing comes first, so the parent's state is already set to closed when the
                  // action changes it, for example to open something else.
                  onClose();
                  onPress();
                }}
                style={({ pressed }) => [styles.row, pressed && styles.pressed]}
              >
                <Icon name={icon} size={21} color={color} />
                <Text numberOfLines={1} style={[styles.text, { color }]}>
                  {text}
                </Text>
              </Pressable>
            );
          })}
        </View>
      </View>
    </SafeModal>
  );
}

/**
 * Built once for the module and not in each render.
 */
const violet = gradient(diagonal(gradients.sheet));

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end' },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: colors.surface.scrim },
  sheet: {
    paddingTop: 14,
    paddingHorizontal: 10,
    borderTopLeftRadius: 26,
    borderTopRightRadius: 26,
    borderTopWidth: 1,
    borderColor: colors.border.lilac,
  },
  title: {
    paddingHorizontal: 14,
    paddingBottom: 6,
    fontFamily: fonts.displayBold,
    fontSize: 18,
    lineHeight: 27,
    color: colors.text.bright,
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    minHeight: 50,
    paddingHorizontal: 14,
    borderRadius: 16,
  },
  pressed: { backgroundColor: tint(colors.accent.purple, 0.15) },
  text: { flex: 1, fontSize: 15.5, lineHeight: 23, fontWeight: '600' },
});
