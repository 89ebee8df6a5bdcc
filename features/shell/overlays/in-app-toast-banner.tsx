export const InAppToastBanner = (_: object) => null;
