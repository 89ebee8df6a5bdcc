// The tree of views that React builds, its layout, and touches on it.
import type { Frame, View } from '../view';
import { guard } from './errors';
import { type AnyFunction, declared, defineGlobals, host, INSETS, type NativeValue, SCREEN } from './lent';
import { answers, logOnce } from './modules';

const NOWHERE: Frame = { x: 0, y: 0, width: 0, height: 0, left: 0, top: 0 };
let roots: View[] = [];
/** The views on the screen by tag, each with the tag of its parent. */
let mounted = new Map<number, { view: View; parent?: number }>();
/** JavaScript gets an empty object for each view. This maps it back to the view. */
export const viewOf = new WeakMap<object, View>();
/** Returns the object by which JavaScript knows the view. */
const wrapped = (view: View) => {
  const object = {};
  viewOf.set(object, view);
  return object;
};
const unwrapped = (object: NativeValue): View => viewOf.get(object) ?? object;
/** Returns the current version of a view. */
export function newest(object: NativeValue): View | undefined {
  const view = object && unwrapped(object);
  return view && (mounted.get(view.tag)?.view ?? view);
}

let isLaidOut = true;
export function frameOf(object: NativeValue): Frame {
  if (!isLaidOut) host.layout(roots, SCREEN);
  isLaidOut = true;
  return newest(object)?.frame ?? NOWHERE;
}

/** React's handler for the events of all views. */
let handleEvent: AnyFunction | undefined;
type EventListener = (tag: number, type: string, payload: object) => void;
let handleFirst: EventListener | undefined;
/** From now on, `listener` gets each event before React does. */
export const listenToEvents = (listener: EventListener): void => {
  handleFirst = listener;
};
/** How soon React must react to an event. React reads the numbers below. */
const PRIORITY = { default: 16, press: 1 };
let priority = PRIORITY.default;
export function send(object: NativeValue, type: string, payload: object = {}): void {
  const view = newest(object);
  if (!view) return;
  handleFirst?.(view.tag, type, payload);
  if (type.startsWith('topTouch')) priority = PRIORITY.press;
  guard(`event ${type}`, () => handleEvent?.(view.handle, type, { target: view.tag, ...payload }));
  priority = PRIORITY.default;
}

const hasView = (name: string) => declared.views.includes(name);
const screenFrame = { x: 0, y: 0, width: SCREEN.width, height: SCREEN.height };
const picture = { width: 100, height: 100, url: '', uri: '', mediaType: 'image/png', isAnimated: false };
/** The events that views send once they are on the screen. */
const FIRST_EVENTS: Record<string, [type: string, payload?: object][]> = {
  RNCSafeAreaProvider: [['topInsetsChange', { insets: INSETS, frame: screenFrame }]],
  RNSScreen: [['topWillAppear'], ['topAppear']],
  RCTModalHostView: [['topShow']],
  RCTImageView: [['topLoadStart'], ['topLoad', { source: picture }], ['topLoadEnd']],
  ViewManagerAdapter_ExpoImage: [
    ['topLoadStart'],
    ['topLoad', { cacheType: 'none', source: picture }],
    ['topDisplay'],
  ],
};

const sentLayouts = new Map<number, string>();
const newViews: View[] = [];
function sendPendingEvents() {
  for (const view of newViews.splice(0))
    if (mounted.has(view.tag))
      for (const [type, payload] of FIRST_EVENTS[view.name] ?? []) send(view, type, payload);
  for (const { view } of [...mounted.values()]) {
    if (!view.props.onLayout) continue;
    const { left: x, top: y, width, height } = frameOf(view);
    const text = [x, y, width, height].join();
    if (sentLayouts.get(view.tag) === text) continue;
    sentLayouts.set(view.tag, text);
    send(view, 'topLayout', { layout: { x, y, width, height } });
  }
}

/** The props that the native side has changed, by tag. They take precedence over React's. */
const animated = new Map<number, object>();
const KEEPS_LAYOUT = /^(opacity|transform|scrollTop|stroke\w+|.*[cC]olor)$/;
/** Changes props without React's knowledge, as animations do. */
export function animate(object: NativeValue, changes: object): void {
  const view = newest(object);
  if (!view) return;
  animated.set(view.tag, { ...animated.get(view.tag), ...changes });
  view.props = merged(view.props, changes);
  isLaidOut = false;
  if (!Object.keys(changes).every((name) => KEEPS_LAYOUT.test(name))) host.timer(sendPendingEvents, 4);
}

let lastChange = 0;
function mount(views: View[]) {
  lastChange = host.now();
  const before = mounted;
  mounted = new Map();
  roots = views;
  isLaidOut = false;
  const add = (view: View, parent?: number) => {
    mounted.set(view.tag, { view, parent });
    if (animated.has(view.tag)) view.props = merged(view.props, animated.get(view.tag)!);
    if (!before.has(view.tag)) newViews.push(view);
    for (const child of view.children) add(child, view.tag);
  };
  for (const view of views) add(view);
  for (const tag of before.keys()) if (!mounted.has(tag)) animated.delete(tag);
  host.timer(sendPendingEvents, 4);
}

const merged = (old: object, changes: object) =>
  Object.fromEntries(Object.entries({ ...old, ...changes }).filter(([, value]) => value != null));
const revised = (object: NativeValue, changes: Partial<View>) => {
  const { frame: _, ...view } = unwrapped(object);
  return wrapped({ ...view, children: [...view.children], ...changes });
};
const childrenOf = (list: NativeValue[] | undefined) => (list ?? []).map(unwrapped);

const rect = (object: NativeValue) => {
  const { x, y, width, height } = frameOf(object);
  return [x, y, width, height];
};
const measuring = {
  measure(object: NativeValue, done: AnyFunction) {
    const { x, y, left, top, width, height } = frameOf(object);
    done(left, top, width, height, x, y);
  },
  measureInWindow: (object: NativeValue, done: AnyFunction) => done(...rect(object)),
  measureLayout(object: NativeValue, relative: NativeValue, _fail: AnyFunction, done: AnyFunction) {
    const [one, other] = [frameOf(object), frameOf(relative)];
    done(one.x - other.x, one.y - other.y, one.width, one.height);
  },
  setNativeProps(object: NativeValue, props: object) {
    const view = newest(object);
    if (view) view.props = merged(view.props, props);
  },
  compareDocumentPosition: () => 0,
  getBoundingClientRect: rect,
};

export function command(object: NativeValue, name: string, args: NativeValue[]): void {
  const view = newest(object);
  if (name === 'focus' || name === 'blur') send(view, name === 'focus' ? 'topFocus' : 'topBlur');
  if (view && name === 'setTextAndSelection' && args[1] !== null) view.props.text = args[1];
}

defineGlobals({
  nativeFabricUIManager: {
    createNode(tag: number, name: string, _root: number, props: object, handle: NativeValue) {
      if (!hasView(name)) logOnce('absent', `native view ${name}`);
      return wrapped({ tag, name, props: merged({}, props), handle, children: [] });
    },
    cloneNode: (object: NativeValue) => revised(object, {}),
    cloneNodeWithNewChildren: (object: NativeValue, children?: NativeValue[]) =>
      revised(object, { children: childrenOf(children) }),
    cloneNodeWithNewProps: (object: NativeValue, props: object) =>
      revised(object, { props: merged(unwrapped(object).props, props) }),
    cloneNodeWithNewChildrenAndProps: (object: NativeValue, first: NativeValue, second?: object) =>
      revised(object, {
        props: merged(unwrapped(object).props, second ?? first),
        children: childrenOf(second && first),
      }),
    createChildSet: () => [],
    appendChild(parent: NativeValue, child: NativeValue) {
      unwrapped(parent).children.push(unwrapped(child));
      return parent;
    },
    appendChildToSet: (set: NativeValue[], child: NativeValue) => void set.push(child),
    completeRoot: (_root: number, set: NativeValue[]) => mount(set.map(unwrapped)),
    registerEventHandler(handler: AnyFunction) {
      handleEvent = handler;
    },
    findShadowNodeByTag_DEPRECATED: (tag: number) => mounted.get(tag)?.view ?? null,
    setIsJSResponder() {},
    getRelativeLayoutMetrics: frameOf,
    dispatchCommand: command,
    sendAccessibilityEvent() {},
    configureNextLayoutAnimation() {},
    unstable_getCurrentEventPriority: () => priority,
    unstable_DefaultEventPriority: PRIORITY.default,
    unstable_DiscreteEventPriority: PRIORITY.press,
    unstable_ContinuousEventPriority: 4,
    unstable_IdleEventPriority: 536_870_912,
    ...measuring,
  },
  __nativeComponentRegistry__hasComponent: hasView,
  RN$LegacyInterop_UIManager_getConstants: () => ({}),
  RN$LegacyInterop_UIManager_getDefaultEventTypes: () => ({}),
  RN$LegacyInterop_UIManager_getConstantsForViewManager: (name: string) =>
    hasView(name) ? { NativeProps: {}, Commands: {}, bubblingEventTypes: {}, directEventTypes: {} } : null,
});

let rootHandle: NativeValue = null;
answers.native.NativeDOMCxx = {
  linkRootNode(tag: number, handle: NativeValue) {
    rootHandle = handle;
    return wrapped({ tag, name: 'RootView', props: {}, handle, children: [] });
  },
  getChildNodes: (object: NativeValue) => (newest(object)?.children ?? []).map((child) => child.handle),
  getParentNode(object: NativeValue) {
    const here = mounted.get(newest(object)?.tag ?? 0);
    return here ? (mounted.get(here.parent ?? 0)?.view.handle ?? rootHandle) : null;
  },
  isConnected: (object: NativeValue) => mounted.has(newest(object)?.tag ?? 0),
  ...measuring,
};

// --- What a user sees and does ----------------------------------------------------------------------------------------

export const textOf = ({ name, props, children }: View): string =>
  name === 'RCTRawText' ? String(props.text ?? '') : children.map(textOf).join('');
const isText = ({ name }: View) => /^RCT(Text|SelectableText)$/.test(name);
export const isField = ({ name }: View) => /TextInput/.test(name);
const isHidden = ({ name, props }: View) =>
  props.display === 'none' || (name === 'RNSScreen' && props.activityState === 0);

const isWindow = ({ name }: View) => name === 'RCTModalHostView';

/** Yields the visible views from back to front. */
function* shown(views: View[], hasWindows = true): Generator<View> {
  for (const view of views) {
    if (isHidden(view) || (!hasWindows && isWindow(view))) continue;
    yield view;
    // In a stack of screens, only the last one is visible.
    const screens =
      view.name === 'RNSScreenStack' ? view.children.filter(({ name }) => name === 'RNSScreen') : [];
    const children = view.children.filter((child) => !screens.includes(child) || child === screens.at(-1));
    yield* shown(children, hasWindows);
  }
}
/**
 * Returns the visible views of the front window, because only that one can be pressed. Android opens a window as soon as React has
 * created it. So the one with the highest tag is in front, wherever it is in the tree: inner views are created first.
 */
export const inFront = (): View[] => {
  const all = [...shown(roots)];
  const [front] = all.filter(isWindow).sort((a, b) => b.tag - a.tag);
  return front ? [front, ...shown(front.children, false)] : all;
};

/** Returns the visible texts, the contents of fields, and the labels of views without a text. */
export const texts = (): string[] =>
  inFront().flatMap((view) => {
    const { accessibilityLabel: label, placeholder = '', text, defaultValue = '' } = view.props;
    if (isField(view)) return [`[${placeholder}: ${text ?? defaultValue}]`];
    const letters = textOf(view).trim();
    return letters ? (isText(view) ? [letters] : []) : label ? [`<${label}>`] : [];
  });

/** Returns the views around this one, from the inside out, as far as its window reaches. */
export function around({ tag }: View): View[] {
  const { view, parent } = mounted.get(tag) ?? {};
  const outer = view && isWindow(view) ? undefined : mounted.get(parent ?? 0)?.view;
  return outer ? [outer, ...around(outer)] : [];
}

/** Returns a test for texts: they must equal `wanted`, or match it if it is written as `/…/`. */
const matching = (wanted: string) => {
  const pattern = /^\/(.+)\/$/.exec(wanted)?.[1];
  const test = pattern ? new RegExp(pattern) : { test: (text: string) => text === wanted };
  return (text: unknown) => typeof text === 'string' && test.test(text);
};
const isDisabled = ({ tag }: View): boolean => {
  const { view, parent } = mounted.get(tag) ?? {};
  const parentView = mounted.get(parent ?? 0)?.view;
  return Boolean(view?.props.accessibilityState?.disabled || (parentView && isDisabled(parentView)));
};
/** Finds the topmost view with this text, label or type. With `mustBeEnabled`, disabled views are skipped. */
export function find(wanted: string, mustBeEnabled = false): View | undefined {
  const fits = matching(wanted);
  return inFront().findLast(
    (view) =>
      (fits(view.props.accessibilityLabel) || fits(view.name) || (isText(view) && fits(textOf(view)))) &&
      !(mustBeEnabled && isDisabled(view)),
  );
}
/** Finds a view of this type, also behind the front window. */
export const findView = (name: string): View | undefined =>
  [...mounted.values()].find(({ view }) => view.name === name)?.view;
export function findField(name: string): View | undefined {
  const fits = matching(name);
  return inFront().findLast(
    (view) => isField(view) && (fits(view.props.placeholder) || fits(view.props.accessibilityLabel)),
  );
}

/**
 * Waits until no request is running and the screen has stopped changing, but at most five seconds. Returns whether it
 * has stopped.
 */
export async function settled(): Promise<boolean> {
  for (const end = host.now() + 5000; host.now() < end; await pause(50))
    if (host.isNetworkIdle() && host.now() - lastChange > 400) return true;
  return false;
}

export const pause = (ms: number) => new Promise<void>((done) => void host.timer(done, ms));

function touch(view: View, type: 'topTouchStart' | 'topTouchEnd') {
  const { x, y, width, height } = frameOf(view);
  const finger = {
    pageX: x + width / 2,
    pageY: y + height / 2,
    locationX: width / 2,
    locationY: height / 2,
    identifier: 0,
    timestamp: host.now(),
    target: view.tag,
  };
  send(view, type, {
    ...finger,
    touches: type === 'topTouchStart' ? [finger] : [],
    changedTouches: [finger],
  });
}

export async function press(view: View): Promise<void> {
  if (view.name === 'AndroidSwitch')
    return send(view, 'topChange', { value: !view.props.on, target: view.tag });
  touch(view, 'topTouchStart');
  await pause(60);
  touch(view, 'topTouchEnd');
  await pause(30);
}

/** Presses these views as if the phone had been busy meanwhile: all touches arrive at once. */
export async function pressAtOnce(views: View[]): Promise<void> {
  for (const view of views) {
    touch(view, 'topTouchStart');
    touch(view, 'topTouchEnd');
  }
  await pause(30);
}

/** How often each field's text was changed, by tag. The events report it. */
const changeCounts = new Map<number, number>();
export async function type(view: View, text: string): Promise<void> {
  const eventCount = (changeCounts.get(view.tag) ?? 0) + 1;
  changeCounts.set(view.tag, eventCount);
  for (const [event, payload] of Object.entries({
    topFocus: {},
    topChange: { text, eventCount },
    topEndEditing: { text },
    topBlur: {},
  })) {
    send(view, event, payload);
    await pause(0);
  }
}
