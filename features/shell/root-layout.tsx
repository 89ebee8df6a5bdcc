import '@/lib/i18n/i18n';
import '@/lib/i18n/language.store';
import '@/lib/platform/animation-clock';
import { QueryClientProvider } from '@tanstack/react-query';
import { router, usePathname } from 'expo-router';
import * as SplashScreen from 'expo-splash-screen';
import { StatusBar } from 'expo-status-bar';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { KeyboardProvider } from 'react-native-keyboard-controller';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { ActiveRoomSessionManager } from '@/features/room-session/active-room-session-manager';
import { initGlobalErrorHandlers, setCurrentScreen } from '@/lib/client-errors';
import { onUnhandledBack } from '@/lib/platform/back-handler';
import { directionProps } from '@/lib/platform/layout-direction';
import { queryClient } from '@/lib/query-client';
import { useCaptureRootBottomInset } from '@/ui/safe-insets';
import './compose';
import { CrashReportBoundary } from './crash-report-boundary';
import { ErrorBoundary } from './crash-screen';
import { FloatingRoomWidget } from './overlays/floating-room-widget';
import { GhostModeBanner } from './overlays/ghost-mode-banner';
import { GlobalGiftBroadcast } from './overlays/global-gift-broadcast';
import { InAppToastBanner } from './overlays/in-app-toast-banner';
import { StyledDialogContainer } from './overlays/styled-dialog-container';
import { RootNavigator } from './root-navigator';
import { startLoadingFonts } from './use-fonts-ready';

initGlobalErrorHandlers();
startLoadingFonts().catch(() => {});
SplashScreen.preventAutoHideAsync().catch(() => {});

function RootInsetCapture() {
  useCaptureRootBottomInset();
  return null;
}

/** Names the screen for crash reports. */
function ScreenTracker() {
  const path = usePathname();
  useEffect(() => setCurrentScreen(path), [path]);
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
              <ScreenTracker />
              <BackButton />
              <ActiveRoomSessionManager />
              <RootNavigator />
              <FloatingRoomWidget />
              <GlobalGiftBroadcast />
              <InAppToastBanner />
              <StyledDialogContainer />
              <GhostModeBanner />
            </CrashReportBoundary>
          </QueryClientProvider>
        </KeyboardProvider>
      </SafeAreaProvider>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({ root: { flex: 1 } });
