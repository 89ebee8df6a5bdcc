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
  /** Path of the asset, without the CDN's address. If it was requested by URL, that URL. */
  id: string;
  format: AssetFormat;
  url: string;
  /** Still picture, shown while the animation can't play. */
  posterUrl: string | null;
  width: number;
  height: number;
  animated: boolean;
  durationMs: number | null;
  loops: boolean;
  /** Only the media players can decrypt the file. */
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
  /** Old keys of renamed cosmetics, with their new keys. */
  aliases: Record<string, string>;
}
