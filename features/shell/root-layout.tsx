import '@/lib/platform/code-loading';
import '@/lib/time/time-zone';
import '@/lib/i18n/i18n';
import '@/lib/i18n/language.store';
import '@/lib/platform/animation-clock';
import '@/lib/platform/media-element';
import '@/lib/platform/query-wakeups';
import '@/lib/platform/screen-reader';
import { QueryClientProvider } from '@tanstack/react-query';
import { router, usePathname } from 'expo-router';
import * as SplashScreen from 'expo-splash-screen';
import { StatusBar } from 'expo-status-bar';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { initGlobalErrorHandlers, setCurrentScreen } from '@/lib/client-errors';
import { onUnhandledBack } from '@/lib/platform/back-handler';
import { GestureRoot } from '@/lib/platform/gesture-root';
import { KeyboardProvider } from '@/lib/platform/keyboard';
import { directionProps } from '@/lib/platform/layout-direction';
import { queryClient } from '@/lib/query-client';
import { useAuthStore } from '@/store/auth.store';
import { onDemand } from '@/ui/on-demand';
import { useCaptureRootBottomInset } from '@/ui/safe-insets';
import { CrashReportBoundary } from './crash-report-boundary';
import { ErrorBoundary } from './crash-screen';
import { Overlays } from './overlays';
import { followScreen } from './push-once';
import { restoreSession } from './restore-session';
import { RootNavigator } from './root-navigator';
import { RestartAfterCrash } from './screen-boundary';
import { startLoadingFonts } from './use-fonts-ready';

initGlobalErrorHandlers();
startLoadingFonts().catch(() => {});
restoreSession().catch(() => {});
SplashScreen.preventAutoHideAsync().catch(() => {});

function RootInsetCapture() {
  useCaptureRootBottomInset();
  return null;
}

function ScreenTracker() {
  const path = usePathname();
  useEffect(() => {
    // Crash reports name it.
    setCurrentScreen(path);
    followScreen();
  }, [path]);
  return null;
}

function BackButton() {
  useEffect(
    () =>
      onUnhandledBack(() => {
        if (router.canGoBack()) router.back();
      }),
    [],
  );
  return null;
}

const ActiveRoomSessionManager = onDemand(() =>
  import('./signed-in').then((code) => code.ActiveRoomSessionManager),
);

/** Loaded once a user has signed in, and kept from then on. */
function ActiveRoom() {
  const isSignedIn = useAuthStore((s) => s.userId !== null);
  const [isNeeded, setNeeded] = useState(isSignedIn);
  if (isSignedIn && !isNeeded) setNeeded(true);
  return isNeeded && <ActiveRoomSessionManager />;
}

/** The providers of the whole application, and everything above its screens. */
export function RootLayout() {
  return (
    <GestureRoot style={styles.root} {...directionProps}>
      <SafeAreaProvider>
        <RootInsetCapture />
        <KeyboardProvider>
          <QueryClientProvider client={queryClient}>
            <StatusBar style="light" />
            <CrashReportBoundary fallback={(error, reset) => <ErrorBoundary error={error} retry={reset} />}>
              <ScreenTracker />
              <BackButton />
              <RestartAfterCrash>
                <ActiveRoom />
              </RestartAfterCrash>
              <RootNavigator />
              <Overlays />
            </CrashReportBoundary>
          </QueryClientProvider>
        </KeyboardProvider>
      </SafeAreaProvider>
    </GestureRoot>
  );
}

const styles = StyleSheet.create({ root: { flex: 1 } });
