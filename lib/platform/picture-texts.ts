/** Screen readers of phones skip pictures without a text. */
export {};
