// On the phone all code is there from the start.
export {};
