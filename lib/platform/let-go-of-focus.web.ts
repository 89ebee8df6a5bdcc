/** A dialog gives the focus back to what was pressed last, and scrolls to it: not in lists that move on meanwhile. */
export const letGoOfFocus = (): void => {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
};

export const leavesFocus = { onMouseDown: (event: MouseEvent) => event.preventDefault() };
