/** In a browser a dialog gives the focus back to what was pressed last, and scrolls to it. */
export const letGoOfFocus = (): void => {};

/** For a button beside a field: pressed, it leaves the keyboard as it is. On a phone every button does. */
export const leavesFocus = {};
