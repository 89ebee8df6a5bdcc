/** In a browser a dialog gives the focus back to what was pressed last, and scrolls to it. */
export const letGoOfFocus = (): void => {};
