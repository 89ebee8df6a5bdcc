export const OnboardingGate = (_: { userId: string }) => null;
