// Describes a picture made of boxes, shapes and texts that is drawn without being on screen.

export interface PictureFont {
  fontFamily: string;
  fontSize: number;
  fontWeight: 'bold' | '600' | 'normal';
}

export type PicturePiece =
  | {
      kind: 'box';
      x: number;
      y: number;
      width: number;
      height: number;
      radius?: number;
      fill: string;
      line?: { color: string; width: number };
    }
  | { kind: 'glow'; x: number; y: number; radius: number; color: string; opacity: number }
  | { kind: 'shape'; x: number; y: number; scale: number; path: string; color: string; lineWidth?: number }
  /** `y` is the baseline of the text. */
  | { kind: 'text'; x: number; y: number; text: string; font: PictureFont; color: string; centred?: boolean };

export interface DrawnPicture {
  width: number;
  height: number;
  /** Pixels for each unit. */
  density: number;
  pieces: readonly PicturePiece[];
}
