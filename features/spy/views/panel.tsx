/*
 * Provides the framed box and the coloured button that the spy screens share. Neither keeps any
 * state: content, colour and behaviour come from the caller.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

/** The area for the player's actions, below the table. */
export const Panel = ({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) => (
  <View style={[styles.panel, style]}>{children}</View>
);

/**
 * The colour is required because the button has no default look; the title is always white, so the
 * colour must contrast with it.
 */
interface ActionButtonProps {
  title: string;
  color: string;
  icon?: IconName;
  disabled?: boolean;
  onPress: () => void;
}

/**
 * A long title shrinks to stay on one line beside the optional icon. While disabled, the button
 * takes no presses and fades to half strength.
 */
export const ActionButton = ({ title, color, icon, disabled = false, onPress }: ActionButtonProps) => (
  <Pressable
    disabled={disabled}
    onPress={onPress}
    style={({ pressed }) => [
      styles.button,
      { backgroundColor: color },
      disabled && styles.disabled,
      pressed && styles.pressed,
    ]}
  >
    {icon && <Icon name={icon} size={19} />}
    <Text numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
      {title}
    </Text>
  </Pressable>
);

/**
 * The panel's own style is applied before the caller's, so a screen can replace single values,
 * such as the border colour, and keep the rest.
 */
const styles = StyleSheet.create({
  panel: {
    alignSelf: 'stretch',
    gap: 10,
    marginHorizontal: 12,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1.5,
    borderColor: 'rgba(56, 189, 248, 0.45)',
    backgroundColor: 'rgba(15, 16, 42, 0.92)',
    boxShadow: '0px 8px 26px rgba(0, 0, 0, 0.5)',
  },
  button: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 16,
    borderRadius: 24,
    borderTopWidth: 1.5,
    borderTopColor: 'rgba(255, 255, 255, 0.4)',
    boxShadow: '0px 4px 14px rgba(0, 0, 0, 0.45)',
  },
  disabled: { opacity: 0.5 },
  pressed: { transform: [{ scale: 0.97 }] },
  title: {
    flexShrink: 1,
    fontFamily: fonts.displayExtraBold,
    fontSize: 16,
    lineHeight: 23,
    color: hues.white,
  },
});
