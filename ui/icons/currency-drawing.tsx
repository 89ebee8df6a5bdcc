import type { ReactNode } from 'react';
import Svg, { Circle, Defs, LinearGradient, Path, Stop } from 'react-native-svg';

export type CurrencyKind = 'gold_coin' | 'super_coin' | 'diamond' | 'super_diamond';

/** Colour, position and opacity. */
type Shade = [color: string, offset: number, opacity?: number];

interface ShadingProps {
  id: string;
  shades: Shade[];
  /** The gradient runs from top to bottom instead of diagonally. */
  isDown?: boolean;
}

const Shading = ({ id, shades, isDown = false }: ShadingProps) => (
  <LinearGradient id={id} x1="0" y1="0" x2={isDown ? '0' : '1'} y2="1">
    {shades.map(([color, offset, opacity = 1]) => (
      <Stop key={offset} offset={offset} stopColor={color} stopOpacity={opacity} />
    ))}
  </LinearGradient>
);

interface GemColors {
  body: [string, string, string];
  rim: string;
  facets: string;
  facetOpacity: number;
  shine: number;
}

function gem(id: string, { body, rim, facets, facetOpacity, shine }: GemColors): ReactNode {
  const [from, middle, to] = body;
  return (
    <>
      <Defs>
        <Shading
          id={`diamondGrad_${id}`}
          shades={[
            [from, 0],
            [middle, 0.5],
            [to, 1],
          ]}
        />
        <Shading
          id={`diamondShine_${id}`}
          shades={[
            ['#ffffff', 0, shine],
            ['#ffffff', 1, 0],
          ]}
          isDown
        />
      </Defs>
      <Path
        d="M6 3H18L22.5 9L12 21.5L1.5 9Z"
        fill={`url(#diamondGrad_${id})`}
        stroke={rim}
        strokeWidth={1}
        strokeLinejoin="round"
      />
      <Path
        d="M6 3L12 9L18 3M1.5 9H22.5M6 3H18M12 21.5L6 9M12 21.5L18 9"
        fill="none"
        stroke={facets}
        strokeWidth={0.8}
        opacity={facetOpacity}
      />
      <Path d="M7 4H17L20 9H4Z" fill={`url(#diamondShine_${id})`} />
    </>
  );
}

const superCoin = (id: string): ReactNode => (
  <>
    <Defs>
      <Shading
        id={`superOuterGrad_${id}`}
        shades={[
          ['#fbbf24', 0],
          ['#f59e0b', 0.5],
          ['#d97706', 1],
        ]}
      />
      <Shading
        id={`superInnerGrad_${id}`}
        shades={[
          ['#7c3aed', 0],
          ['#5b21b6', 0.5],
          ['#3b0764', 1],
        ]}
      />
      <Shading
        id={`superStarGrad_${id}`}
        shades={[
          ['#ffffff', 0, 0.95],
          ['#fbbf24', 1, 0.5],
        ]}
        isDown
      />
    </Defs>
    <Circle cx={12} cy={12} r={11} fill={`url(#superOuterGrad_${id})`} stroke="#b45309" strokeWidth={1} />
    <Circle cx={12} cy={12} r={8} fill={`url(#superInnerGrad_${id})`} stroke="#fbbf24" strokeWidth={0.8} />
    <Path
      d="M12 6.5L13.4 10.3H17.2L14.1 12.6L15.2 16.5L12 14.2L8.8 16.5L9.9 12.6L6.8 10.3H10.6Z"
      fill={`url(#superStarGrad_${id})`}
    />
  </>
);

const goldCoin = (id: string): ReactNode => (
  <>
    <Defs>
      <Shading
        id={`goldOuterGrad_${id}`}
        shades={[
          ['#fffbeb', 0],
          ['#fde047', 0.3],
          ['#eab308', 0.7],
          ['#a16207', 1],
        ]}
      />
      <Shading
        id={`goldInnerGrad_${id}`}
        shades={[
          ['#fef08a', 0],
          ['#ca8a04', 0.5],
          ['#854d0e', 1],
        ]}
      />
      <Shading
        id={`goldLetterGrad_${id}`}
        shades={[
          ['#ffffff', 0, 0.95],
          ['#fef08a', 1, 0.3],
        ]}
        isDown
      />
    </Defs>
    <Circle cx={12} cy={12} r={11} fill={`url(#goldOuterGrad_${id})`} stroke="#713f12" strokeWidth={0.8} />
    <Circle cx={12} cy={12} r={8.5} fill={`url(#goldInnerGrad_${id})`} stroke="#eab308" strokeWidth={0.6} />
    <Path
      d="M16.6 8.6A5.8 5.8 0 1 0 17.4 14.4V11.3H12.2V13.3H15.1V14.2A3.7 3.7 0 1 1 14.9 9.7Z"
      fill={`url(#goldLetterGrad_${id})`}
      stroke="#713f12"
      strokeWidth={0.3}
    />
    <Path
      d="M5 8Q8.5 3 15 3.5"
      fill="none"
      stroke="#ffffff"
      strokeWidth={1.2}
      strokeLinecap="round"
      opacity={0.9}
    />
  </>
);

const drawings: Record<CurrencyKind, (id: string) => ReactNode> = {
  gold_coin: goldCoin,
  super_coin: superCoin,
  diamond: (id) =>
    gem(id, {
      body: ['#67e8f9', '#06b6d4', '#0284c7'],
      rim: '#0891b2',
      facets: '#e0f2fe',
      facetOpacity: 0.7,
      shine: 0.6,
    }),
  super_diamond: (id) =>
    gem(id, {
      body: ['#f472b6', '#c084fc', '#7c3aed'],
      rim: '#a855f7',
      facets: '#fae8ff',
      facetOpacity: 0.8,
      shine: 0.7,
    }),
};

/** A currency icon that needs no download. `id` must be unique on the screen: the gradients use it. */
export const CurrencyDrawing = ({ kind, size, id }: { kind: CurrencyKind; size: number; id: string }) => (
  <Svg width={size} height={size} viewBox="0 0 24 24">
    {drawings[kind](id)}
  </Svg>
);
