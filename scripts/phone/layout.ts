// Calculates the positions of views with React Native's layout engine. The size of texts is estimated from
// their length.
import type { Node, Yoga } from 'yoga-layout/load';
import type { View } from './view';

/** The layout engine's numbers for edges, by the ending of a style's name. A name without an ending means all edges. */
const EDGES = { '': 8, Left: 0, Top: 1, Right: 2, Bottom: 3, Start: 4, End: 5, Horizontal: 6, Vertical: 7 };
const GAPS = { columnGap: 0, rowGap: 1, gap: 2 };
const SIZES = ['width', 'height', 'minWidth', 'minHeight', 'maxWidth', 'maxHeight', 'flexBasis'];
/** Styles whose value is a word, each with the group of the engine's constants for it. */
const CHOICES = {
  flexDirection: 'FLEX_DIRECTION',
  flexWrap: 'WRAP',
  alignItems: 'ALIGN',
  alignSelf: 'ALIGN',
  alignContent: 'ALIGN',
  justifyContent: 'JUSTIFY',
  position: 'POSITION_TYPE',
  display: 'DISPLAY',
  overflow: 'OVERFLOW',
};
const capital = (name: string) => name[0]!.toUpperCase() + name.slice(1);

/** How far a view's `transform` moves it. Relative distances are ignored. */
const shiftOf = ({ props }: View, direction: 'translateX' | 'translateY'): number =>
  [props.transform ?? []].flat().reduce((sum, one) => sum + (Number(one[direction]) || 0), 0);

/** Fields have this vertical padding if their style has none. */
const ANDROID_FIELD_PADDING = 20;

interface SizedText {
  text: string;
  /** The largest one in the text. */
  fontSize: number;
}
function sizedTextOf(view: View, fontSize = 14): SizedText {
  if (view.name === 'RCTRawText') return { text: String(view.props.text ?? ''), fontSize };
  const parts = view.children.map((child) => sizedTextOf(child, view.props.fontSize ?? fontSize));
  return {
    text: parts.map(({ text }) => text).join(''),
    fontSize: Math.max(0, ...parts.map((one) => one.fontSize)) || fontSize,
  };
}

export async function makeLayout() {
  const { loadYoga } = await import('yoga-layout/load');
  const yoga: Yoga = await loadYoga();
  const config = yoga.Config.create();
  // The density of the simulated screen.
  config.setPointScaleFactor(2.75);
  config.setUseWebDefaults(false);

  const choose = (kind: string, value: string) =>
    Reflect.get(yoga, `${kind}_${value.replace('nowrap', 'no-wrap').replace(/-/g, '_').toUpperCase()}`);

  function style(node: Node, props: View['props']) {
    const set = (name: string, ...values: unknown[]) => Reflect.get(node, `set${name}`).apply(node, values);
    for (const name of SIZES)
      if (typeof props[name] === 'number' || /^auto$|%$/.test(props[name] ?? ''))
        set(capital(name), props[name]);
    const { flex, flexGrow, flexShrink, flexBasis, aspectRatio } = props;
    if (flex !== undefined) {
      node.setFlexGrow(Math.max(0, flex));
      node.setFlexShrink(flex > 0 ? 1 : -flex);
      if (flex > 0 && flexBasis === undefined) node.setFlexBasis(0);
    }
    if (flexGrow !== undefined) node.setFlexGrow(flexGrow);
    if (flexShrink !== undefined) node.setFlexShrink(flexShrink);
    if (typeof aspectRatio === 'number') node.setAspectRatio(aspectRatio);
    for (const [name, kind] of Object.entries(CHOICES)) {
      const choice = props[name] && choose(kind, props[name]);
      if (choice !== undefined)
        set(kind === 'WRAP' ? 'FlexWrap' : capital(name === 'position' ? 'positionType' : name), choice);
    }
    for (const [edge, index] of Object.entries(EDGES)) {
      const position = index < 6 ? props[edge.toLowerCase()] : props[`inset${edge}`];
      if (props[`margin${edge}`] !== undefined) node.setMargin(index, props[`margin${edge}`]);
      if (props[`padding${edge}`] !== undefined) node.setPadding(index, props[`padding${edge}`]);
      if (props[`border${edge}Width`] !== undefined) node.setBorder(index, props[`border${edge}Width`]);
      if (position !== undefined) node.setPosition(index, position);
    }
    for (const [name, index] of Object.entries(GAPS))
      if (typeof props[name] === 'number') node.setGap(index, props[name]);
  }

  const measure = (view: View) => (width: number, mode: number) => {
    const { text, fontSize } = sizedTextOf(view);
    const maxWidth = mode === yoga.MEASURE_MODE_UNDEFINED ? Number.POSITIVE_INFINITY : width;
    const widths = text.split('\n').map((line) => line.length * fontSize * 0.52);
    const lines = widths.reduce((sum, one) => sum + Math.max(1, Math.ceil(one / maxWidth)), 0);
    return {
      width: Math.min(maxWidth, Math.max(...widths)),
      height: Math.min(lines, view.props.numberOfLines || lines) * (view.props.lineHeight ?? fontSize * 1.35),
    };
  };

  /** A field for one line. */
  const measureField = (view: View) => (width: number, mode: number) => {
    const { fontSize = 14, lineHeight = fontSize * 1.35, ...props } = view.props;
    const hasPadding = ['padding', 'paddingVertical', 'paddingTop'].some((name) => name in props);
    return {
      width: mode === yoga.MEASURE_MODE_UNDEFINED ? 100 : width,
      height: lineHeight + (hasPadding ? 0 : ANDROID_FIELD_PADDING),
    };
  };

  const isWindow = ({ name }: View) => name === 'RCTModalHostView';

  function build(view: View, screen: Size): Node {
    const node = yoga.Node.create(config);
    style(node, view.props);
    if (isWindow(view)) {
      node.setPositionType(yoga.POSITION_TYPE_ABSOLUTE);
      node.setWidth(screen.width);
      node.setHeight(screen.height);
    }
    if (/^RCT(Text|SelectableText)$/.test(view.name)) node.setMeasureFunc(measure(view));
    else if (/TextInput/.test(view.name)) node.setMeasureFunc(measureField(view));
    else view.children.forEach((child, at) => void node.insertChild(build(child, screen), at));
    return node;
  }

  function setFrames(view: View, node: Node, x: number, y: number) {
    const { left, top, width, height } = node.getComputedLayout();
    const at = isWindow(view)
      ? { x: 0, y: 0 }
      : { x: x + left + shiftOf(view, 'translateX'), y: y + top + shiftOf(view, 'translateY') };
    view.frame = { left, top, width, height, ...at };
    const contentTop = at.y - (view.props.scrollTop ?? 0);
    if (node.getChildCount() > 0)
      view.children.forEach((child, index) => void setFrames(child, node.getChild(index), at.x, contentTop));
  }

  /** Sets the frame of each view. */
  return (views: View[], screen: Size) => {
    const root = yoga.Node.create(config);
    root.setWidth(screen.width);
    root.setHeight(screen.height);
    views.forEach((view, at) => void root.insertChild(build(view, screen), at));
    root.calculateLayout(screen.width, screen.height, yoga.DIRECTION_LTR);
    views.forEach((view, at) => void setFrames(view, root.getChild(at), 0, 0));
    root.freeRecursive();
  };
}

interface Size {
  width: number;
  height: number;
}
