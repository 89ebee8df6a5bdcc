// Describes a picture made of boxes and texts that is drawn without being on screen.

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
  /** `y` is the baseline of the text. */
  | { kind: 'text'; x: number; y: number; text: string; font: PictureFont; color: string };

export interface DrawnPicture {
  width: number;
  height: number;
  pieces: readonly PicturePiece[];
}
