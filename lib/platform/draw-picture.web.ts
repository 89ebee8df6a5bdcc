import type { DrawnPicture, PicturePiece } from './drawn-picture';

/** Draws a picture on a canvas and returns it as PNG in base64. */
export async function drawPicture({ width, height, pieces }: DrawnPicture): Promise<string> {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  const pen = canvas.getContext('2d');
  if (!pen) throw new Error('Could not initialize graphics surface');
  // A canvas doesn't wait for fonts. It would draw the text in another one.
  for (const piece of pieces)
    if (piece.kind === 'text') await document.fonts.load(fontOf(piece), piece.text).catch(() => {});
  for (const piece of pieces) draw(pen, piece);
  return canvas.toDataURL('image/png').replace(/^[^,]*,/, '');
}

/** Browsers need no view to draw in. */
export const PictureDesk = () => null;

const fontOf = ({ font }: Extract<PicturePiece, { kind: 'text' }>) =>
  `${font.fontWeight} ${font.fontSize}px ${font.fontFamily}`;

function draw(pen: CanvasRenderingContext2D, piece: PicturePiece): void {
  pen.save();
  switch (piece.kind) {
    case 'box': {
      const { x, y, width, height, radius = 0, fill, line } = piece;
      pen.beginPath();
      pen.roundRect(x, y, width, height, radius);
      pen.fillStyle = fill;
      pen.fill();
      if (line) {
        pen.strokeStyle = line.color;
        pen.lineWidth = line.width;
        pen.stroke();
      }
      break;
    }
    case 'text': {
      pen.font = fontOf(piece);
      pen.direction = 'ltr';
      pen.fillStyle = piece.color;
      pen.fillText(piece.text, piece.x, piece.y);
    }
  }
  pen.restore();
}
