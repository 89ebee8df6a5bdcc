import { router, usePathname } from 'expo-router';
import { type ReactNode, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { goBackOrParent } from '@/lib/navigation';
import { queryClient } from '@/lib/query-client';
import { AppBackground } from '@/ui/app-background';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { StateBlock } from '@/ui/primitives/state-block';
import { CrashReportBoundary } from './crash-report-boundary';

function CrashedScreen({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation('common');
  const isHome = usePathname() === '/';
  const retry = () => {
    // The crash may have been caused by cached data.
    queryClient.removeQueries({ type: 'inactive' });
    onRetry();
  };
  return (
    <AppBackground style={styles.screen}>
      <StateBlock tone="failed" icon="⚠️" title={t('screenCrashed')} text={t('screenCrashedText')}>
        <View style={styles.buttons}>
          <PrimaryButton label={t('tryAgain')} onPress={retry} />
          {(!isHome || router.canGoBack()) && (
            <PrimaryButton variant="secondary" label={t('back')} onPress={() => goBackOrParent('/(tabs)')} />
          )}
        </View>
      </StateBlock>
    </AppBackground>
  );
}

/** For the `screenLayout` of navigators: a crash affects only its own screen. */
export const screenLayout = ({ children }: { children: ReactNode }) => (
  <CrashReportBoundary fallback={(_error, reset) => <CrashedScreen onRetry={reset} />}>
    {children}
  </CrashReportBoundary>
);

const FIRST_PAUSE_MS = 2_000;
const LONGEST_PAUSE_MS = 60_000;

function Pause({ ms, onOver }: { ms: number; onOver: () => void }) {
  useEffect(() => {
    const timer = setTimeout(onOver, ms);
    return () => clearTimeout(timer);
  }, [ms, onOver]);
  return null;
}

/** For components beside the screens. After a crash they disappear, and mount again after a pause. */
export function RestartAfterCrash({ children }: { children: ReactNode }) {
  const [pause, setPause] = useState(FIRST_PAUSE_MS);
  return (
    <CrashReportBoundary
      fallback={(_error, reset) => (
        <Pause
          ms={pause}
          onOver={() => {
            setPause(Math.min(pause * 2, LONGEST_PAUSE_MS));
            reset();
          }}
        />
      )}
    >
      {children}
    </CrashReportBoundary>
  );
}

const styles = StyleSheet.create({
  screen: { justifyContent: 'center' },
  buttons: { gap: 12 },
});
