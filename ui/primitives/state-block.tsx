import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { fs, s } from '../scale';
import { Text } from '../text';
import { colors, tint, typography } from '../theme';

const tones = {
  calm: {
    title: colors.text.primary,
    light: tint(colors.accent.gold, 0.08),
    rim: tint(colors.accent.gold, 0.25),
  },
  failed: {
    title: colors.status.danger,
    light: tint(colors.status.danger, 0.1),
    rim: tint(colors.status.danger, 0.28),
  },
};

interface StateBlockProps {
  tone?: keyof typeof tones;
  /** An emoji, or any other element. */
  icon: ReactNode;
  title: string;
  text?: string | null;
  /** The button below the text. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** Shown instead of missing content, to explain why it is missing. */
export function StateBlock({ tone = 'calm', icon, title, text, children, style }: StateBlockProps) {
  const { title: color, light: backgroundColor, rim: borderColor } = tones[tone];
  return (
    <View style={[styles.block, style]}>
      <View style={[styles.disc, { backgroundColor, borderColor }]}>
        {typeof icon === 'string' ? <Text style={styles.emoji}>{icon}</Text> : icon}
      </View>
      <Text style={[styles.title, { color }]}>{title}</Text>
      {text ? <Text style={styles.text}>{text}</Text> : null}
      {children ? <View style={styles.action}>{children}</View> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  block: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: s(32),
    paddingHorizontal: s(24),
  },
  disc: {
    width: s(68),
    height: s(68),
    borderRadius: s(68) / 2,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: s(16),
    borderWidth: 1,
  },
  emoji: { fontSize: fs(32) },
  // The last argument of `fs` is the smallest font size, for narrow phones.
  title: { ...typography.title, fontSize: fs(18, undefined, 16), textAlign: 'center', marginBottom: s(4) },
  text: {
    ...typography.body,
    fontSize: fs(14, undefined, 13),
    lineHeight: Math.max(s(20), 19),
    color: colors.text.secondary,
    textAlign: 'center',
    maxWidth: s(280),
  },
  action: { marginTop: s(20), minWidth: s(160) },
});
