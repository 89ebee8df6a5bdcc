import { useEffect } from 'react';
import { onHardwareBack, onPageBack } from '@/lib/platform/back-handler';
import { useEvent } from '@/lib/use-event';
import { useWithin, withOpened } from './modal-window';

export interface BackLayer {
  /** The modal that owns the layer; unique among open modals. */
  id: string;
  /** Asks the owner to close. */
  onDismiss: () => void;
  /** What a back press does instead, where there is a step back within the modal. */
  onBack?: () => void;
  /** A back press that reaches this layer is swallowed. */
  mustNotDismiss: boolean;
  /** The modals that it lies in, and above. */
  within: readonly string[];
}

/** The open modals, bottom first. One back press closes at most one of them, the topmost. */
export class BackLayerRegistry {
  layers: BackLayer[] = [];
  /** Ends the subscriptions to the back buttons of phone and browser, which exists while there are layers. */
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

  /** True when the press is dealt with and must not reach the router. */
  handleBack(): boolean {
    const top = this.getTopLayer();
    if (!top) return false;
    if (!top.mustNotDismiss) (top.onBack ?? top.onDismiss)();
    return true;
  }

  /** For who goes elsewhere. Gives false, and closes none, when one of them must stay. */
  dismissAll(): boolean {
    if (this.layers.some(({ mustNotDismiss }) => mustNotDismiss)) return false;
    for (const { onDismiss } of [...this.layers].reverse()) onDismiss();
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
}

/** Keeps a layer while the caller is mounted and `active`. A new `onDismiss` does not move it in the stack. */
export function useBackLayer({
  id,
  onDismiss,
  onBack = onDismiss,
  mustNotDismiss = false,
  active = true,
}: BackLayerOptions): void {
  const dismiss = useEvent(() => onDismiss());
  const back = useEvent(() => onBack());
  const within = useWithin();
  useEffect(() => {
    if (!active) return;
    return backLayerRegistry.register({
      id,
      onDismiss: () => dismiss(),
      onBack: () => back(),
      mustNotDismiss,
      within,
    });
  }, [id, within, mustNotDismiss, active]);
}
