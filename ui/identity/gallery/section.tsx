/*
 * Provides the frame for the gallery pages: a Section puts a heading over a wrapping row, and a
 * Sample inside it puts a caption under one widget.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '../../text';
import { colors, typography } from '../../theme';

/**
 * The children become direct items of the row, so they may be Samples or bare widgets.
 */
export function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <Text style={styles.heading}>{title}</Text>
      <View style={styles.row}>{children}</View>
    </View>
  );
}

/** A widget with its name below. */
export function Sample({ name, children }: { name: string; children: ReactNode }) {
  return (
    <View style={styles.sample}>
      {children}
      <Text style={styles.name}>{name}</Text>
    </View>
  );
}

/**
 * Without flexWrap, long sections would run off the side of the screen.
 */
const styles = StyleSheet.create({
  section: { gap: 12 },
  heading: { ...typography.h3, color: colors.text.primary },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  sample: { alignItems: 'center', gap: 4 },
  name: { ...typography.caption, fontSize: 10, color: colors.text.secondary },
});
