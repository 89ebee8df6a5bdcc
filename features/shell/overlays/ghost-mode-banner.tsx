export const GhostModeBanner = (_: object) => null;
