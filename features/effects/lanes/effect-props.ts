import type { EffectItem } from '../effects.store';

export interface EffectProps {
  item: EffectItem;
  /** Null if there is no file to play. */
  uri: string | null;
  onEnd: () => void;
}

export const DEFAULT_EFFECT_DURATION_MS = 4000;
