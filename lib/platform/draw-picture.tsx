import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Rect, Text } from 'react-native-svg';
import type { DrawnPicture, PicturePiece } from './drawn-picture';

interface Work {
  picture: DrawnPicture;
  finish: (base64: string) => void;
}

/** Null while no `PictureDesk` is mounted. */
let startDrawing: ((work: Work) => void) | null = null;

/** Draws a picture as PNG, in base64. Phones can only draw in a view, so a `PictureDesk` must be mounted. */
export function drawPicture(picture: DrawnPicture): Promise<string> {
  return new Promise((finish, fail) => {
    if (startDrawing) startDrawing({ picture, finish });
    else fail(new Error('Could not initialize graphics surface'));
  });
}

/** The invisible view in which pictures are drawn. */
export function PictureDesk() {
  const [work, setWork] = useState<Work | null>(null);
  useEffect(() => {
    startDrawing = setWork;
    return () => {
      startDrawing = null;
    };
  }, []);
  if (!work) return null;
  const { picture, finish } = work;
  const { width, height, pieces } = picture;
  const take = (svg: Svg | null) =>
    svg?.toDataURL(
      (base64) => {
        setWork(null);
        finish(base64.replace(/\s/g, ''));
      },
      { width, height },
    );
  return (
    <View style={styles.desk}>
      <Svg ref={take} width={2} height={2} viewBox={`0 0 ${width} ${height}`}>
        {pieces.map((piece, index) => (
          <Piece key={index} piece={piece} />
        ))}
      </Svg>
    </View>
  );
}

function Piece({ piece }: { piece: PicturePiece }) {
  switch (piece.kind) {
    case 'box': {
      const { x, y, width, height, radius, fill, line } = piece;
      return (
        <Rect
          {...{ x, y, width, height, fill }}
          rx={radius}
          stroke={line?.color}
          strokeWidth={line?.width ?? 0}
        />
      );
    }
    case 'text': {
      const { x, y, text, font, color } = piece;
      return (
        <Text {...font} x={x} y={y} fill={color}>
          {text}
        </Text>
      );
    }
  }
}

// Almost invisible: phones don't draw a view that is fully transparent.
const styles = StyleSheet.create({
  desk: { position: 'absolute', top: 0, left: 0, width: 2, height: 2, opacity: 0.02, pointerEvents: 'none' },
});
