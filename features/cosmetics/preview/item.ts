import type { CustomTitleRecord } from '@/ui/identity/custom-title';

/** What is looked at before it is bought, put on or earned. */
export interface CosmeticPreviewItem {
  /** "frame", "ride", "bubble", "mic_wave", "badge", "customTitle", … Others are played as an animation. */
  type: string;
  title?: string;
  /** The cosmetic's key, path or address; of a badge, its key. */
  assetUrl?: string | null;
  /** A still picture that shows while an animation is fetched. */
  iconUrl?: string | null;
  description?: string;
  /** Not the viewer's yet: it can only be looked at. */
  isLocked?: boolean;
  /** The tier that brings it, such as "SVIP 5". */
  unlockLabel?: string;
  track?: 'vip' | 'svip';
  minTier?: number;
  /** Of a custom frame. */
  frameId?: string;
  customTitle?: CustomTitleRecord | null;
  /** Coins a day. */
  amount?: number;
  /** The coins come once, not every day. */
  isOnce?: boolean;
}

/** Whom it is tried on. */
export interface Viewer {
  avatarUrl?: string | null;
  displayName: string;
}

export interface StageProps {
  item: CosmeticPreviewItem;
  viewer: Viewer;
}
