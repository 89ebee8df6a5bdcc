import { NavigationContext } from 'expo-router/react-navigation';
import { use, useEffect } from 'react';
import { areModalsCovered, onHardwareBack, onPageBack } from '@/lib/platform/back-handler';
import { useEvent } from '@/lib/use-event';
import { useWithin, withOpened } from './modal-window';

export interface BackLayer {
  /** The modal that owns the layer; unique among open modals. */
  id: string;
  /** Asks the owner to close. */
  onDismiss: () => void;
  /** Handles a back press instead, if there is a step back within the modal. */
  onBack?: () => void;
  /** The layer ignores back presses, and they don't reach the layers below. */
  mustNotDismiss: boolean;
  /** Ids of the modals that contain this one. It lies above them. */
  within: readonly string[];
  /** Lies in its modal's window, and has none of its own. */
  isCard?: boolean;
  /** Whether another screen covers the modal, which then gets no back presses. */
  isCovered?: () => boolean;
}

/** The open modals, from bottom to top. A back press closes only the topmost one. */
export class BackLayerRegistry {
  layers: BackLayer[] = [];
  /** Removes the listeners for the back buttons of phone and browser. Set while there are layers. */
  sub: (() => void) | undefined;

  register(layer: BackLayer): () => void {
    const others = this.layers.filter(({ id }) => id !== layer.id);
    this.layers = withOpened(others, layer);
    this.ensureListener();
    return () => this.unregister(layer.id);
  }

  unregister(id: string): void {
    this.layers = this.layers.filter((layer) => layer.id !== id);
    if (this.layers.length === 0) this.endListener();
  }

  getLayers(): BackLayer[] {
    return [...this.layers];
  }

  getTopLayer(): BackLayer | undefined {
    return this.layers.at(-1);
  }

  clear(): void {
    this.layers = [];
    this.endListener();
  }

  /** Returns true if the press was handled, and must not reach the router. */
  handleBack(): boolean {
    const top = this.layers.findLast(({ isCovered }) => !isCovered?.());
    if (!top) return false;
    if (!top.mustNotDismiss) (top.onBack ?? top.onDismiss)();
    return true;
  }

  /**
   * Phones pass a back press to the topmost window. Returns true if a card in this window has handled it, and the modal must
   * stay open.
   */
  handleBackIn(id: string): boolean {
    const card = this.layers.findLast(({ isCard, within }) => isCard && within.at(-1) === id);
    card?.onDismiss();
    return card !== undefined;
  }

  /** Closes all modals in sight before a navigation. Returns false, and closes none, if one of them must stay. */
  dismissAll(): boolean {
    const inSight = this.layers.filter(({ isCovered }) => !isCovered?.());
    if (inSight.some(({ mustNotDismiss }) => mustNotDismiss)) return false;
    for (const { onDismiss } of inSight.reverse()) onDismiss();
    return true;
  }

  ensureListener(): void {
    if (this.sub) return;
    const ends = [onHardwareBack(() => this.handleBack()), onPageBack(() => this.handleBack())];
    this.sub = () => {
      for (const end of ends) end();
    };
  }

  private endListener(): void {
    this.sub?.();
    this.sub = undefined;
  }
}

export const backLayerRegistry = new BackLayerRegistry();

interface BackLayerOptions {
  id: string;
  onDismiss: () => void;
  onBack?: () => void;
  mustNotDismiss?: boolean;
  active?: boolean;
  isCard?: boolean;
}

/** Registers a layer while the caller is mounted and `active`. The layer keeps its place when the callbacks change. */
export function useBackLayer({
  id,
  onDismiss,
  onBack = onDismiss,
  mustNotDismiss = false,
  active = true,
  isCard,
}: BackLayerOptions): void {
  const dismiss = useEvent(() => onDismiss());
  const back = useEvent(() => onBack());
  const within = useWithin();
  const navigation = use(NavigationContext);
  useEffect(() => {
    if (!active) return;
    return backLayerRegistry.register({
      id,
      onDismiss: () => dismiss(),
      onBack: () => back(),
      mustNotDismiss,
      within,
      isCard,
      isCovered: () => areModalsCovered && navigation?.isFocused() === false,
    });
  }, [id, within, mustNotDismiss, active, isCard, navigation]);
}
