import type { View } from 'react-native';
import { useAppActiveStore } from '@/lib/app-activity';
import { createPositionCache } from '../stage/position-cache';
import type { Place } from '../stage/viru-stage';

/** How long to wait for a measurement. Views in a hidden window never give one. */
const ANSWER_MS = 250;

interface Box extends Place {
  width: number;
  height: number;
}

const boxOf = (view: View) =>
  new Promise<Box | null>((resolve) => {
    const timer = setTimeout(resolve, ANSWER_MS, null);
    view.measureInWindow((x, y, width, height) => {
      clearTimeout(timer);
      resolve({ x, y, width, height });
    });
  });

/** The positions between which cards fly, relative to the screen view. */
export class Anchors {
  private screen: View | null = null;
  private origin: Place | null = null;
  private readonly views = new Map<string, View>();
  private readonly refs = new Map<string, (view: View | null) => void>();
  private readonly places = createPositionCache<Place>();

  /**
   * The ref for a view that cards fly from or to. Always returns the same function for a name, so that React doesn't
   * attach the ref again.
   */
  at(name: string): (view: View | null) => void {
    let ref = this.refs.get(name);
    if (!ref) {
      ref = (view) => {
        if (view) this.views.set(name, view);
        else this.views.delete(name);
      };
      this.refs.set(name, ref);
    }
    return ref;
  }

  screenRef = (view: View | null): void => {
    this.screen = view;
  };

  /** Call it when the screen view has found its place in the window. */
  settle = async (): Promise<void> => {
    this.forget();
    if (this.screen) this.origin = await boxOf(this.screen);
  };

  forget = (): void => this.places.clear();

  /** Converts window coordinates to those of the screen view. */
  within = (point?: Place): Place | undefined =>
    point && this.origin ? { x: point.x - this.origin.x, y: point.y - this.origin.y } : undefined;

  /**
   * The centre of the view with this name; null if it isn't on the screen. That includes a locked phone: otherwise all cards
   * that were played meanwhile would fly at the user's return.
   */
  measure = async (name: string): Promise<Place | null> => {
    if (!useAppActiveStore.getState().active) return null;
    const known = this.places.get(name);
    if (known) return known;
    const view = this.views.get(name);
    if (!view || !this.screen) return null;
    const [corner, box] = await Promise.all([boxOf(this.screen), boxOf(view)]);
    if (!corner || !box || box.width === 0) return null;
    const place = { x: box.x - corner.x + box.width / 2, y: box.y - corner.y + box.height / 2 };
    this.places.set(name, place);
    return place;
  };
}
