import { Component, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { Text } from '@/ui/text';
import { colors, radii, typography } from '@/ui/theme';

interface State {
  error: unknown;
  hasError: boolean;
}

/** Catches rendering errors of a chat, so that the rest of the application keeps working. */
export class ChatErrorBoundary extends Component<{ children: ReactNode }, State> {
  override state: State = { error: null, hasError: false };

  static getDerivedStateFromError = (error: unknown): State => ({ error, hasError: true });

  override render() {
    const { error, hasError } = this.state;
    if (!hasError) return this.props.children;
    return (
      <View style={styles.page}>
        <Text style={styles.title}>Something went wrong in this chat</Text>
        <Text style={styles.text}>
          {(error as Error)?.message || 'An unexpected error occurred while rendering messages.'}
        </Text>
        <PrimaryButton
          label="Try Again"
          variant="secondary"
          onPress={() => this.setState({ error: null, hasError: false })}
          style={styles.retry}
        />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 14,
    padding: 32,
    backgroundColor: colors.background.base,
  },
  title: { ...typography.h3, color: colors.text.primary, textAlign: 'center' },
  text: { ...typography.body, color: colors.text.secondary, textAlign: 'center' },
  retry: { borderWidth: 0, borderRadius: radii.md, backgroundColor: colors.accent.purple },
});
