/*
 * Shows a crash and offers a reload, and changes its offer when reloads keep failing. The count of
 * reloads lives in the module and passes from one crash screen to the next: `reload` raises it,
 * and the next screen reads it when it mounts. A timer that starts when a crash screen goes away
 * resets the count, unless another crash screen mounts first.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { reportClientError } from '@/lib/client-errors';
import { queryClient } from '@/lib/query-client';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, radii, spacing, typography } from '@/ui/theme';

/**
 * Counts reloads, not crashes: the screens start with 0, 1, 2 and 3, so the fourth in a row is the
 * first to count as repeated.
 */
const REPEATED_AFTER = 3;
/** After running for this long, the application counts as recovered. */
const RECOVERED_MS = 5_000;

// Module state, because every crash mounts a new crash screen.
let reloadsSoFar = 0;
let recovery: ReturnType<typeof setTimeout> | undefined;

interface CrashScreenProps {
  error: Error;
  retry: () => void | Promise<void>;
}

/**
 * Replaces the whole application after a rendering crash. It never changes the stored session. Expo Router requires
 * the name: `app/_layout.tsx` exports it.
 */
export function ErrorBoundary({ error, retry }: CrashScreenProps) {
  // Fixed at mounting, so the text and the button don't change while `reload` updates the module's
  // count. Two presses on the same screen also count as one reload.
  const [reloads] = useState(() => reloadsSoFar);
  const repeated = reloads >= REPEATED_AFTER;

  useEffect(() => {
    // A crash 2 seconds after a reload stops the timer here, so the count survives. After more
    // than 5 seconds it has already been reset.
    clearTimeout(recovery);
    return () => {
      // Runs when the crash screen unmounts, which is when the application gets another try.
      recovery = setTimeout(() => {
        reloadsSoFar = 0;
      }, RECOVERED_MS);
    };
  }, []);

  useEffect(() => {
    console.error('[RootErrorBoundary] Caught fatal application crash:', error.name, error.message);
    reportClientError(error, 'root-layout');
  }, [error]);

  const reload = () => {
    // Drops cached query data, in case it causes the crash. The login isn't kept there, so the
    // user stays signed in.
    if (repeated) queryClient.clear();
    // Must be set before `retry`, because a new crash screen reads it as soon as it mounts.
    reloadsSoFar = repeated ? 0 : reloads + 1;
    void retry();
  };

  return (
    <SafeAreaProvider>
      <View style={styles.screen}>
        <Text style={styles.title}>{repeated ? 'Repeated Crashes Detected' : 'Something went wrong'}</Text>
        <Text style={styles.body}>
          {repeated
            ? 'The application encountered multiple errors in succession. Tap below to reload fresh while keeping your login session intact.'
            : error.message || 'An unexpected error occurred.'}
        </Text>
        <Pressable
          onPress={reload}
          style={[styles.button, { backgroundColor: repeated ? colors.accent.gold : colors.accent.purple }]}
        >
          <Text style={[styles.buttonText, repeated && styles.buttonTextOnGold]}>
            {repeated ? 'Fresh Reload (Preserve Session)' : 'Reload Application'}
          </Text>
        </Pressable>
      </View>
    </SafeAreaProvider>
  );
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.md,
    padding: spacing.lg,
    backgroundColor: colors.background.base,
  },
  title: { ...typography.title, color: colors.text.primary, textAlign: 'center' },
  body: {
    ...typography.body,
    color: colors.text.secondary,
    textAlign: 'center',
    width: '100%',
    maxWidth: 420,
  },
  button: {
    borderRadius: radii.pill,
    paddingHorizontal: spacing.lg,
    paddingVertical: 14,
    marginTop: spacing.sm,
  },
  buttonText: { ...typography.body, fontWeight: '700', color: colors.text.bright },
  buttonTextOnGold: { color: colors.onGold },
});
