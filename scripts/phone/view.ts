/** A value that passes between JavaScript and the native side. */
// biome-ignore lint/suspicious/noExplicitAny: the types of native values are known only at run time.
export type NativeValue = any;

export interface Frame {
  /** The position on the screen. */
  x: number;
  y: number;
  width: number;
  height: number;
  /** The position in the parent view. */
  left: number;
  top: number;
}

/** One version of a view. React creates another one for each change. */
export interface View {
  tag: number;
  name: string;
  props: Record<string, NativeValue>;
  /** React's internal object for the view, which receives its events. */
  handle: NativeValue;
  children: View[];
  frame?: Frame;
}
