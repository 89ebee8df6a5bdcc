/** Removes the focus. Otherwise a closing dialog gives it back, and scrolls a list that has moved on. */
export const letGoOfFocus = (): void => {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
};

export const leavesFocus = { onMouseDown: (event: MouseEvent) => event.preventDefault() };
