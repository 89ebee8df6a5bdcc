import '@/lib/i18n/i18n';
import '@/lib/i18n/language.store';
import { QueryClientProvider } from '@tanstack/react-query';
import * as SplashScreen from 'expo-splash-screen';
import { StatusBar } from 'expo-status-bar';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { KeyboardProvider } from 'react-native-keyboard-controller';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { directionProps } from '@/lib/platform/layout-direction';
import { queryClient } from '@/lib/query-client';
import { useCaptureRootBottomInset } from '@/ui/safe-insets';
import { CrashReportBoundary } from './crash-report-boundary';
import { ErrorBoundary } from './crash-screen';
import { RootNavigator } from './root-navigator';

SplashScreen.preventAutoHideAsync().catch(() => {});

function RootInsetCapture() {
  useCaptureRootBottomInset();
  return null;
}

/** The providers of the whole application, and everything that floats above its screens. */
export function RootLayout() {
  return (
    <GestureHandlerRootView style={styles.root} {...directionProps}>
      <SafeAreaProvider>
        <RootInsetCapture />
        <KeyboardProvider>
          <QueryClientProvider client={queryClient}>
            <StatusBar style="light" />
            <CrashReportBoundary fallback={(error, reset) => <ErrorBoundary error={error} retry={reset} />}>
              <RootNavigator />
            </CrashReportBoundary>
          </QueryClientProvider>
        </KeyboardProvider>
      </SafeAreaProvider>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({ root: { flex: 1 } });
