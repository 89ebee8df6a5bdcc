/** Distinguishes phone numbers from e-mail addresses, which may contain a "+", too. */
export const isPhoneNumber = (identifier: string): boolean =>
  !identifier.includes('@') &&
  (identifier.includes('+') || /^\d{10,15}$/.test(identifier.replace(/[\s-]/g, '')));
