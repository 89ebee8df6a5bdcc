/** Only browsers need this. On a phone, the system manages the window of `openAuthBrowser`. */
export function closeAuthWindow(): void {}
