// A page cannot use the screen lock without leaving a passkey behind: it behaves as a phone without one.
export const confirmOwner = async (_promptMessage: string, _fallbackLabel: string): Promise<boolean> => false;
