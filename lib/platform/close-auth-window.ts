/** On a phone, the system manages this window. */
export function closeAuthWindow(): void {}
