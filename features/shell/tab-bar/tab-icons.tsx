// Icons of the tabs: coloured and filled when selected, grey outlines otherwise.
import type { ReactNode } from 'react';
import Svg, { Circle, Defs, G, Line, LinearGradient, Path, Rect, Stop } from 'react-native-svg';

export interface TabIconProps {
  active: boolean;
  size?: number;
}

const QUIET = '#8E8A9F';
const outline = {
  stroke: QUIET,
  strokeWidth: 1.8,
  fill: 'none',
  strokeLinecap: 'round',
  strokeLinejoin: 'round',
} as const;

interface CanvasProps {
  size: number;
  grid?: number;
  /** Colours of gradients by id, from top left to bottom right. */
  paints?: Record<string, readonly string[]>;
  children: ReactNode;
}

function Canvas({ size, grid = 28, paints = {}, children }: CanvasProps) {
  return (
    <Svg width={size} height={size} viewBox={`0 0 ${grid} ${grid}`}>
      <Defs>
        {Object.entries(paints).map(([id, colors]) => (
          <LinearGradient key={id} id={id} x1="0" y1="0" x2="1" y2="1">
            {colors.map((color, i) => (
              <Stop key={color} offset={i / (colors.length - 1)} stopColor={color} />
            ))}
          </LinearGradient>
        ))}
      </Defs>
      {children}
    </Svg>
  );
}

const FRONT_BODY = 'M2.5 23.5c0-4.6 3.6-7.4 8-7.4s8 2.8 8 7.4c0 .8-.6 1.3-1.4 1.3H3.9c-.8 0-1.4-.5-1.4-1.3z';
const REAR_BODY = 'M17 15.4c4.6-.5 8.5 2 8.5 6 0 .8-.6 1.3-1.4 1.3h-3.6';
const SPARKLE = 'M23.6 1.8l.9 2.5 2.5.9-2.5.9-.9 2.5-.9-2.5-2.5-.9 2.5-.9z';

export function SocialTabIcon({ active, size = 26 }: TabIconProps) {
  if (!active) {
    return (
      <Canvas size={size}>
        <Circle cx={10.5} cy={10} r={4.4} {...outline} />
        <Path d={FRONT_BODY} {...outline} />
        <Path d="M16.8 13.3a3.6 3.6 0 1 0-.8-6.9" {...outline} />
        <Path d={REAR_BODY} {...outline} />
        <Path d={SPARKLE} fill={QUIET} opacity={0.6} />
      </Canvas>
    );
  }
  return (
    <Canvas
      size={size}
      paints={{
        socialFront: ['#FFC9A3', '#FF6FB5', '#9B5CFF'],
        socialRear: ['#FFE066', '#FF8A3D'],
        socialSpark: ['#FFFFFF', '#FFC84D'],
      }}
    >
      <G opacity={0.88}>
        <Circle cx={18.6} cy={10} r={3.9} fill="url(#socialRear)" />
        <Path
          d="M12 23.2c0-4.4 2.6-7.8 6.8-7.8 4 0 7 2.4 7 6.2 0 .9-.6 1.6-1.5 1.6z"
          fill="url(#socialRear)"
        />
      </G>
      <Circle cx={10.5} cy={9.8} r={4.9} fill="url(#socialFront)" />
      <Path d={FRONT_BODY} fill="url(#socialFront)" />
      <Path
        d="M7.6 8.4a3.2 3.2 0 0 1 2.6-2"
        stroke="#fff"
        strokeWidth={1.3}
        strokeLinecap="round"
        fill="none"
      />
      <Path d={SPARKLE} fill="url(#socialSpark)" />
      <Circle cx={23.6} cy={5.2} r={0.8} fill="#fff" />
    </Canvas>
  );
}

const FRONT_BUBBLE =
  'M6.2 9.2h10.6a4 4 0 0 1 4 4v4.6a4 4 0 0 1-4 4h-6.2l-4 3.3c-.5.4-1.1.1-1.1-.5v-2.9a4 4 0 0 1-3.3-3.9v-4.6a4 4 0 0 1 4-4z';
const BACK_BUBBLE = 'M11.5 9V7a3.8 3.8 0 0 1 3.8-3.8h7a3.8 3.8 0 0 1 3.8 3.8v4.6a3.8 3.8 0 0 1-3.8 3.8h-1.4';

export function MessagesTabIcon({ active, size = 26 }: TabIconProps) {
  const dots = [7.4, 11.5, 15.6];
  if (!active) {
    return (
      <Canvas size={size}>
        <Path d={BACK_BUBBLE} {...outline} opacity={0.65} />
        <Path d={FRONT_BUBBLE} {...outline} />
        {dots.map((x) => (
          <Circle key={x} cx={x} cy={15.5} r={1.1} fill={QUIET} />
        ))}
      </Canvas>
    );
  }
  return (
    <Canvas size={size} paints={{ bubbleBack: ['#C4A5FF', '#7C3AED'], bubbleFront: ['#FFE082', '#FF8F00'] }}>
      <Rect x={11.4} y={3} width={15} height={12.6} rx={4} fill="url(#bubbleBack)" opacity={0.85} />
      <Path d={FRONT_BUBBLE} fill="url(#bubbleFront)" />
      {dots.map((x) => (
        <Circle key={x} cx={x} cy={15.5} r={1.3} fill="#fff" />
      ))}
    </Canvas>
  );
}

const LONG_POINTS = [0, 90, 180, 270];
const SHORT_POINTS = [45, 135, 225, 315];
const QUIET_POINTS = ['#B9B4CC', '#8E8A9F', '#767189', '#9D98B3'];

export function ExploreCenterpieceIcon({ active, size = 34 }: TabIconProps) {
  const ring = active ? '#FFC84D' : QUIET;
  return (
    <Canvas size={size} grid={40} paints={{ compassHeart: ['#FFF3C4', '#FFB300'] }}>
      <Circle
        cx={20}
        cy={20}
        r={17.6}
        stroke={ring}
        strokeWidth={1.2}
        strokeDasharray="1.6 2.6"
        fill="none"
      />
      {active && (
        <Circle cx={20} cy={20} r={14.8} stroke="#FFC84D" strokeWidth={0.6} opacity={0.6} fill="none" />
      )}
      {LONG_POINTS.map((turn) => (
        <Line
          key={turn}
          x1={20}
          y1={0.8}
          x2={20}
          y2={3.6}
          stroke={ring}
          strokeWidth={1.4}
          strokeLinecap="round"
          transform={`rotate(${turn} 20 20)`}
        />
      ))}
      {SHORT_POINTS.map((turn) => (
        <Path
          key={turn}
          d="M20 10.4l2.2 7.4h-4.4z"
          transform={`rotate(${turn} 20 20)`}
          fill={active ? '#E0A030' : 'none'}
          stroke={active ? 'none' : QUIET}
          strokeWidth={0.8}
          opacity={active ? 1 : 0.6}
        />
      ))}
      {LONG_POINTS.map((turn, i) => {
        const [light, dark] = !active
          ? [QUIET_POINTS[i]!, QUIET_POINTS[(i + 2) % 4]!]
          : turn === 0
            ? ['#FF5A7A', '#C2183F']
            : ['#FFE082', '#D98E04'];
        return (
          <G key={turn} transform={`rotate(${turn} 20 20)`}>
            <Path d="M20 4.6L16.8 17.6 20 20z" fill={light} />
            <Path d="M20 4.6L23.2 17.6 20 20z" fill={dark} />
          </G>
        );
      })}
      {active && (
        <Line x1={19.3} y1={8.4} x2={18.3} y2={15.4} stroke="#fff" strokeWidth={0.7} opacity={0.8} />
      )}
      <Circle
        cx={20}
        cy={20}
        r={3.5}
        fill={active ? 'url(#compassHeart)' : '#1A1430'}
        stroke={active ? 'none' : '#B9B4CC'}
      />
      <Circle cx={20} cy={20} r={1.3} fill={active ? '#fff' : '#FFC84D'} />
    </Canvas>
  );
}

const PAD =
  'M9 8h10c4.4 0 6.6 3.5 7.2 8.4.4 3.4-.5 5.6-2.7 5.6-1.6 0-2.5-1-3.6-2.5-.6-.9-1.3-1.3-2.3-1.3h-7.2c-1 0-1.7.4-2.3 1.3C7 21 6.1 22 4.5 22c-2.2 0-3.1-2.2-2.7-5.6C2.4 11.5 4.6 8 9 8z';

export function GamesTabIcon({ active, size = 26 }: TabIconProps) {
  const buttons = [
    [19.6, 10.9, '#F43F5E'],
    [22, 13.3, '#22D3EE'],
    [17.2, 13.3, '#4ADE80'],
    [19.6, 15.7, '#FDE047'],
  ] as const;
  return (
    <Canvas size={size} paints={{ pad: ['#FFE082', '#FFB300', '#F57C00'] }}>
      <Path d={PAD} {...(active ? { fill: 'url(#pad)', stroke: '#7A3E00', strokeWidth: 1 } : outline)} />
      {active && (
        <Path
          d="M7.2 9.9c.6-.3 1.2-.4 2-.4h6"
          stroke="#fff"
          strokeWidth={1.1}
          strokeLinecap="round"
          fill="none"
        />
      )}
      <Path d="M7.5 11h1.8v1.5h1.5v1.8H9.3v1.5H7.5v-1.5H6v-1.8h1.5z" fill={active ? '#3B1D00' : QUIET} />
      {buttons.map(([x, y, color]) => (
        <Circle key={color} cx={x} cy={y} r={1.25} fill={active ? color : QUIET} />
      ))}
      {active && (
        <>
          <Rect x={12.4} y={11} width={1.3} height={2.2} rx={0.6} fill="#3B1D00" />
          <Rect x={14.5} y={11} width={1.3} height={2.2} rx={0.6} fill="#3B1D00" />
        </>
      )}
    </Canvas>
  );
}

const CROWN = 'M8.3 7.8L7.4 2.9l3.4 2L14 1.4l3.2 3.5 3.4-2-.9 4.9z';
const SHOULDERS = 'M4.5 25c0-4.7 4-7.4 9.5-7.4s9.5 2.7 9.5 7.4c0 .8-.6 1.3-1.4 1.3H5.9c-.8 0-1.4-.5-1.4-1.3z';

export function MeTabIcon({ active, size = 26 }: TabIconProps) {
  if (!active) {
    return (
      <Canvas size={size}>
        <Path d={CROWN} {...outline} strokeWidth={1.5} />
        <Circle cx={14} cy={2.9} r={0.9} fill={QUIET} />
        <Circle cx={14} cy={12.3} r={3.9} {...outline} />
        <Path d={SHOULDERS} {...outline} />
      </Canvas>
    );
  }
  return (
    <Canvas size={size} paints={{ crown: ['#FFF3B0', '#FFB300'], person: ['#FFC46B', '#FF7A1A'] }}>
      <Circle cx={14} cy={12.3} r={4.7} fill="url(#person)" />
      <Path d={SHOULDERS} fill="url(#person)" />
      <Path
        d="M10.3 18.6c.8 2 6.6 2 7.4 0"
        stroke="#fff"
        strokeWidth={1.3}
        strokeLinecap="round"
        fill="none"
      />
      <Path
        d="M11.3 11.6a2.8 2.8 0 0 1 1.7-1.9"
        stroke="#fff"
        strokeWidth={1.1}
        strokeLinecap="round"
        fill="none"
      />
      <Path d={CROWN} fill="url(#crown)" />
      {[
        [7.4, 2.9],
        [14, 1.7],
        [20.6, 2.9],
      ].map(([x, y]) => (
        <Circle key={x} cx={x} cy={y} r={0.9} fill="#fff" />
      ))}
    </Canvas>
  );
}
