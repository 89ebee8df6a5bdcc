// On the phone all code is there from the start.
export const fetchCodeAhead = (_load: () => Promise<object>): void => {};
