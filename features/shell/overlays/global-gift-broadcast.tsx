export const GlobalGiftBroadcast = (_: object) => null;
