/** Only needed in browsers, where a closing dialog focuses the element pressed last, and scrolls to it. */
export const letGoOfFocus = (): void => {};

/** For a button beside a text field: pressing it keeps the keyboard open. On a phone every button does. */
export const keepFocusProps = {};
