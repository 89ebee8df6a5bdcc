export interface Rect {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** A part of a picture, and where it is drawn. */
export interface Piece {
  from: Rect;
  to: Rect;
}

export interface PictureCanvasProps {
  /** The picture that the pieces are cut from. Nothing is drawn until it has loaded. */
  uri: string;
  width: number;
  height: number;
  pieces: (picture: { width: number; height: number }) => Piece[];
}

const isVisible = ({ width, height }: Rect) => width > 0 && height > 0;

export const visiblePieces = (pieces: Piece[]): Piece[] =>
  pieces.filter(({ from, to }) => isVisible(from) && isVisible(to));
