// On a phone all code is already there.
export const fetchCodeAhead = (_load: () => Promise<object>): void => {};
