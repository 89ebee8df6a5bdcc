/**
 * The style of texts that have no font of their own. On Xiaomi's and some other phones, users can choose a font. Such texts
 * would be drawn in it, but measured in the usual one, so their last letters could be missing. A font with a name is used for
 * both. `Setup.kt` gives the usual font this name.
 */
export const phoneFont = { fontFamily: 'phone' };
