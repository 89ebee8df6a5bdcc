// The small icons before a golden name.
import { type ReactNode, useId } from 'react';
import Svg, { Circle, Defs, LinearGradient, Path, Rect, Stop } from 'react-native-svg';

interface CrestProps {
  size?: number;
}

const Crest = ({
  size,
  stops,
  children,
}: {
  size: number;
  stops: [offset: number, color: string][];
  children: (fill: string) => ReactNode;
}) => {
  const id = useId().replace(/\W/g, '_');
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24">
      <Defs>
        <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
          {stops.map(([offset, color]) => (
            <Stop key={offset} offset={offset} stopColor={color} />
          ))}
        </LinearGradient>
      </Defs>
      {children(`url(#${id})`)}
    </Svg>
  );
};

export const SovereignCrownPrefix = ({ size = 16 }: CrestProps) => (
  <Crest
    size={size}
    stops={[
      [0, '#FFFBEB'],
      [0.4, '#FDE047'],
      [1, '#F59E0B'],
    ]}
  >
    {(fill) => (
      <>
        <Path
          d="M3 17L21 17L19.5 9L15 12.5L12 6L9 12.5L4.5 9Z"
          fill={fill}
          stroke="#D97706"
          strokeWidth={0.7}
        />
        <Rect x={3} y={18.5} width={18} height={2} fill="#F59E0B" />
        <Circle cx={12} cy={5.5} r={1.3} fill="#FFFBEB" />
      </>
    )}
  </Crest>
);

export const HeirloomMedalPrefix = ({ size = 16 }: CrestProps) => (
  <Crest
    size={size}
    stops={[
      [0, '#FEF9C3'],
      [0.5, '#D4AF37'],
      [1, '#78350F'],
    ]}
  >
    {(fill) => (
      <>
        <Path
          d="M12 2L14.5 9.5L22 12L14.5 14.5L12 22L9.5 14.5L2 12L9.5 9.5Z"
          fill={fill}
          stroke="#92400E"
          strokeWidth={0.8}
        />
        <Circle cx={12} cy={12} r={2} fill="#FEF9C3" />
      </>
    )}
  </Crest>
);
