import type { DrawnPicture, PicturePiece } from './drawn-picture';

/** Draws a picture on a canvas and returns it as PNG in base64. */
export async function drawPicture({ width, height, density, pieces }: DrawnPicture): Promise<string> {
  const canvas = document.createElement('canvas');
  canvas.width = width * density;
  canvas.height = height * density;
  const pen = canvas.getContext('2d');
  if (!pen) throw new Error('Could not initialize graphics surface');
  pen.scale(density, density);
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
    case 'glow': {
      const { x, y, radius, color, opacity } = piece;
      const light = pen.createRadialGradient(x, y, 0, x, y, radius);
      light.addColorStop(0, color);
      light.addColorStop(1, `${color}00`);
      pen.globalAlpha = opacity;
      pen.fillStyle = light;
      pen.fillRect(x - radius, y - radius, radius * 2, radius * 2);
      break;
    }
    case 'shape': {
      const path = new Path2D(piece.path);
      pen.translate(piece.x, piece.y);
      pen.scale(piece.scale, piece.scale);
      if (piece.lineWidth) {
        Object.assign(pen, { strokeStyle: piece.color, lineWidth: piece.lineWidth });
        Object.assign(pen, { lineCap: 'round', lineJoin: 'round' });
        pen.stroke(path);
      } else {
        pen.fillStyle = piece.color;
        pen.fill(path, 'evenodd');
      }
      break;
    }
    case 'text': {
      pen.font = fontOf(piece);
      pen.textAlign = piece.centred ? 'center' : 'left';
      pen.direction = 'ltr';
      pen.fillStyle = piece.color;
      pen.fillText(piece.text, piece.x, piece.y);
    }
  }
  pen.restore();
}
