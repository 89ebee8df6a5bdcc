// The on-screen keyboard. It covers the lower part of the window, and the application has to make room for it.
import type { View } from '../view';
import { emit } from './errors';
import { INSETS, KEYBOARD_HEIGHT, SCREEN } from './lent';
import { animate, around, findView, frameOf, inFront, isField, pause, send } from './views';

/** Sends the events of Android and of the keyboard library. */
function moveKeyboard(isOpening: boolean, field: View): void {
  const height = isOpening ? KEYBOARD_HEIGHT : 0;
  const event = { height, progress: isOpening ? 1 : 0, duration: 250, target: field.tag };
  const change = isOpening ? 'Show' : 'Hide';
  emit(`KeyboardController::keyboardWill${change}`, event);
  for (const part of ['Start', '', 'End'])
    send(findView('KeyboardControllerView'), `topKeyboardMove${part}`, event);
  emit(`KeyboardController::keyboardDid${change}`, event);
  const endCoordinates = { screenY: SCREEN.height - height, height: Math.max(0, height - INSETS.bottom) };
  emit(`keyboardDid${change}`, { endCoordinates });
}

const edgesOf = (view: View): [top: number, bottom: number] => {
  const { y, height } = frameOf(view);
  return [y, y + height];
};

/** Scrolls just far enough to show the field, as Android does when a scroll view shrinks. */
function scrollTo(field: View): void {
  for (const scroller of around(field).filter(({ name }) => name === 'RCTScrollView')) {
    const [top, bottom] = edgesOf(field);
    const [from, to] = edgesOf(scroller);
    const distance = bottom > to ? Math.min(bottom - to, top - from) : Math.min(top - from, 0);
    if (distance !== 0) animate(scroller, { scrollTop: (scroller.props.scrollTop ?? 0) + distance });
  }
}

/** Describes where the field is, unless it can be seen completely while the keyboard is open. */
function describeIfHidden(field: View): string | undefined {
  const outer = around(field);
  const clips = outer.filter(({ props }) => /hidden|scroll/.test(props.overflow)).map(edgesOf);
  // Bars that follow the keyboard are moved up by its height, and may cover a field, too.
  const isBarOnKeyboard = (view: View) =>
    Math.abs(view.props.transform?.[0]?.translateY + KEYBOARD_HEIGHT) <= INSETS.bottom &&
    !outer.includes(view);
  const bars = inFront().filter(isBarOnKeyboard).map(edgesOf);
  const from = Math.max(0, ...clips.map(([top]) => top));
  const to = Math.min(
    SCREEN.height - KEYBOARD_HEIGHT,
    ...clips.map(([, bottom]) => bottom),
    ...bars.map(([top]) => top),
  );
  const [top, bottom] = edgesOf(field);
  // Positions are rounded to pixels.
  if (top > from - 1 && bottom < to + 1) return undefined;
  const range = (...ends: number[]) => ends.map(Math.round).join(' to ');
  const name = field.props.placeholder || field.props.accessibilityLabel;
  return `"${name}", which is at ${range(top, bottom)}: only ${range(from, to)} can be seen`;
}

/** How often to look for a field until the application has made room. */
const MAX_LOOKS = 20;

/** Opens the keyboard for each text field in turn, and describes those that cannot be seen then. */
export async function hiddenFields(): Promise<string[]> {
  const hidden: string[] = [];
  for (const { tag } of inFront().filter(isField)) {
    const field = inFront().find((view) => view.tag === tag);
    if (!field || field.props.editable === false) continue;
    scrollTo(field);
    send(field, 'topFocus');
    moveKeyboard(true, field);
    let description: string | undefined;
    // The field must be seen twice, because it may still be moving.
    for (let looks = 0, timesSeen = 0; looks < MAX_LOOKS && timesSeen < 2; looks++) {
      await pause(100);
      scrollTo(field);
      description = describeIfHidden(field);
      timesSeen = description ? 0 : timesSeen + 1;
    }
    if (description) hidden.push(description);
    send(field, 'topBlur');
    moveKeyboard(false, field);
    await pause(50);
  }
  return hidden;
}
