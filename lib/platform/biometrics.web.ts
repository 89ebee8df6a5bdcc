// Pages can't use the screen lock without creating a passkey, so this behaves like a phone without one.
export const confirmOwner = async (_promptMessage: string, _fallbackLabel: string): Promise<boolean> => false;
