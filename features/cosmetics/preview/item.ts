import type { CustomTitleRecord } from '@/ui/identity/custom-title';

/** A cosmetic that can be previewed before it is bought, equipped or earned. */
export interface CosmeticPreviewItem {
  /**
   * "frame", "ride", "bubble", "mic_wave", "badge", "customTitle", … All other types are played as an
   * animation.
   */
  type: string;
  title?: string;
  /** The cosmetic's key, path or URL. For a badge, its key. */
  assetUrl?: string | null;
  /** A still picture that is shown while the animation loads. */
  iconUrl?: string | null;
  description?: string;
  /** The viewer doesn't have it yet, so it can only be previewed. */
  isLocked?: boolean;
  /** The tier that includes it, such as "SVIP 5". */
  unlockLabel?: string;
  track?: 'vip' | 'svip';
  minTier?: number;
  /** Only for custom frames. */
  frameId?: string;
  customTitle?: CustomTitleRecord | null;
  /** Coins per day. */
  amount?: number;
  /** The coins are paid once instead of every day. */
  isOnce?: boolean;
}

/** The user whose picture and name the preview shows. */
export interface Viewer {
  avatarUrl?: string | null;
  displayName: string;
}

export interface StageProps {
  item: CosmeticPreviewItem;
  viewer: Viewer;
}
