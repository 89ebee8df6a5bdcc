import { useEffect, useRef, useState } from 'react';
import { openMediaUri } from '@/modules/tavrio-torv/open-media';
import { type PictureCanvasProps, visiblePieces } from './picture-pieces';

async function loadPicture(uri: string): Promise<HTMLImageElement> {
  const picture = new Image();
  picture.src = await openMediaUri(uri);
  await picture.decode();
  return picture;
}

/** Draws pieces of a picture, later ones over earlier ones. */
export function PictureCanvas({ uri, width, height, pieces }: PictureCanvasProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const [picture, setPicture] = useState<HTMLImageElement>();

  useEffect(() => {
    let isCurrent = true;
    loadPicture(uri).then(
      (loaded) => isCurrent && setPicture(loaded),
      // If the picture can't be loaded, the canvas stays empty.
      () => isCurrent && setPicture(undefined),
    );
    return () => {
      isCurrent = false;
    };
  }, [uri]);

  useEffect(() => {
    const element = canvas.current;
    const context = element?.getContext('2d');
    if (!element || !context) return;
    const ratio = window.devicePixelRatio;
    element.width = Math.round(width * ratio);
    element.height = Math.round(height * ratio);
    if (!picture) return;
    context.scale(ratio, ratio);
    const size = { width: picture.naturalWidth, height: picture.naturalHeight };
    for (const { from, to } of visiblePieces(pieces(size)))
      context.drawImage(picture, from.x, from.y, from.width, from.height, to.x, to.y, to.width, to.height);
  }, [picture, pieces, width, height]);

  return <canvas ref={canvas} aria-hidden style={{ width, height }} />;
}
