/** Call it before opening a dialog. Otherwise the closing dialog focuses the pressed element, and scrolls to it. */
export const letGoOfFocus = (): void => {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
};

export const keepFocusProps = { onMouseDown: (event: MouseEvent) => event.preventDefault() };
