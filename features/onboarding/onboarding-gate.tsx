import { onDemand } from '@/ui/on-demand';
import { useOnboarding } from './gate/use-onboarding';

const GateWindow = onDemand(() => import('./gate/gate-window').then((code) => code.GateWindow));

/** Covers the application until a new user has completed all required steps. */
export function OnboardingGate({ userId }: { userId: string }) {
  const onboarding = useOnboarding(userId);
  return onboarding.step && <GateWindow userId={userId} onboarding={onboarding} />;
}
