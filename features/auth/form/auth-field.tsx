/*
 * Draws a label above a box that holds an icon, a text input and, if the caller wants one, a small
 * button. The field itself keeps only whether it has focus; the value and the remaining input
 * props come from the caller.
 */
import { type Ref, useState } from 'react';
import { StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { tick } from '@/lib/platform/haptics';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, ZefaTokens } from '@/ui/theme';
import { fieldStyles } from './field-styles';

interface Props extends TextInputProps {
  /**
   * Also names the input for screen readers, since the visible text isn't tied to it.
   */
  label: string;
  icon: IconName;
  /** The small button at the end of the field. */
  action?: { icon: IconName; label: string; onPress: () => void };
  /**
   * Stays among the remaining props and so reaches the TextInput, which lets a form move the focus
   * here.
   */
  ref?: Ref<TextInput>;
}

/** A text input for signed-out screens. It turns gold while it has focus. */
export function AuthField({ label, icon, action, ...input }: Props) {
  // The focus handlers and the style come after the caller's props and replace them; the
  // placeholder and selection colours come before and can be overridden.
  const [focused, setFocused] = useState(false);
  return (
    <View style={fieldStyles.field}>
      <Text style={fieldStyles.label}>{label}</Text>
      <View style={[fieldStyles.box, styles.box, focused && styles.boxFocused]}>
        <Icon name={icon} size={20} color={focused ? colors.accent.gold : ZefaTokens.colors.textMuted} />
        <TextInput
          accessibilityLabel={label}
          placeholderTextColor="#8D86A8"
          selectionColor={colors.accent.gold}
          {...input}
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
          style={styles.input}
        />
        {action && (
          <Pressable
            accessibilityLabel={action.label}
            hitSlop={8}
            onPress={() => {
              // The haptic comes first, so that it doesn't wait for the action.
              tick();
              action.onPress();
            }}
            style={styles.action}
          >
            <Icon name={action.icon} size={20} color={ZefaTokens.colors.textSecondary} />
          </Pressable>
        )}
      </View>
    </View>
  );
}

/**
 * The focus ring is a shadow, which takes no space in the layout, so nothing moves when the focus
 * changes.
 */
const styles = StyleSheet.create({
  box: { paddingStart: 14 },
  boxFocused: {
    borderColor: colors.accent.gold,
    backgroundColor: 'rgba(255, 200, 77, 0.07)',
    boxShadow: '0px 0px 0px 3px rgba(255, 200, 77, 0.14)',
  },
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    paddingHorizontal: 10,
    paddingVertical: 0,
    fontSize: 15,
    color: colors.text.primary,
    // The box shows the focus; a browser would add its own ring.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  action: { width: 40, height: '100%', alignItems: 'center', justifyContent: 'center', marginEnd: 4 },
});
