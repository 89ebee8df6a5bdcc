/** Tells a phone number from an e-mail address, which may hold a "+" too. */
export const isPhoneNumber = (identifier: string): boolean =>
  !identifier.includes('@') &&
  (identifier.includes('+') || /^\d{10,15}$/.test(identifier.replace(/[\s-]/g, '')));
