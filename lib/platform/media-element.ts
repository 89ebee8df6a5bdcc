// On a phone, stopping a player before it has started causes no error.
export {};
