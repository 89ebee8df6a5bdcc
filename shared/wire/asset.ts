// The catalogue of the asset CDN.

export type AssetFormat =
  | 'vap'
  | 'video'
  | 'pag'
  | 'svga'
  | 'png'
  | 'webp'
  | 'jpg'
  | 'audio'
  | 'lottie'
  | 'spine'
  | 'ninepatch'
  | 'sprite';

/** A part of a video's picture: x, y, width, height. */
export type VideoFrame = [number, number, number, number];

/** A video whose colours and transparency lie side by side. */
export interface VapLayout {
  videoWidth: number;
  videoHeight: number;
  fps: number;
  rgbFrame: VideoFrame;
  alphaFrame: VideoFrame;
}

export interface AssetRecord {
  /** A path-like key without the CDN's address; for an asset named by its address, that address. */
  id: string;
  format: AssetFormat;
  url: string;
  /** Stands in for the animation while it cannot move. */
  posterUrl: string | null;
  width: number;
  height: number;
  animated: boolean;
  durationMs: number | null;
  loops: boolean;
  /** The file is a container that only the players can open. */
  encrypted: boolean;
  vap?: VapLayout;
  /** Avatar frames: diameter and centre of the hole for the picture, in the frame's own pixels. */
  holeD?: number;
  holeCx?: number;
  holeCy?: number;
}

export interface Cosmetic {
  /** Where it is worn. */
  slot: string;
  assetId: string;
  bubbleStyleId?: string;
}

export interface AssetManifest {
  assets: Record<string, AssetRecord>;
  cosmetics: Record<string, Cosmetic>;
  /** Keys of cosmetics that were renamed. */
  aliases: Record<string, string>;
}
