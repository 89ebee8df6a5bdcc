/** On a phone the window is the system's own. */
export function closeAuthWindow(): void {}
