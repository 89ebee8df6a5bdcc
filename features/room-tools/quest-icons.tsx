// The three icons of the room's quests.
import type { ReactNode } from 'react';
import Svg, { Circle, Defs, G, Line, LinearGradient, Path, Rect, Stop, Text } from 'react-native-svg';

interface QuestIconProps {
  size?: number;
}

interface BlendProps {
  id: string;
  from: string;
  to: string;
  isDiagonal?: boolean;
}

const Blend = ({ id, from, to, isDiagonal }: BlendProps) => (
  <LinearGradient id={id} x1="0" y1="0" x2={isDiagonal ? '1' : '0'} y2="1">
    <Stop offset="0" stopColor={from} />
    <Stop offset="1" stopColor={to} />
  </LinearGradient>
);

const Canvas = ({ size = 34, children }: QuestIconProps & { children: ReactNode }) => (
  <Svg width={size} height={size} viewBox="0 0 40 40">
    {children}
  </Svg>
);

interface PageProps {
  prefix: string;
  label: string;
  header: readonly [string, string];
}

const CalendarPage = ({ prefix, label, header }: PageProps) => (
  <>
    <Defs>
      <Blend id={`${prefix}p`} from="#FFFFFF" to="#E6E9F2" />
      <Blend id={`${prefix}h`} from={header[0]} to={header[1]} />
    </Defs>
    <Rect x="4" y="7" width="32" height="29" rx="6" fill={`url(#${prefix}p)`} />
    <Path d="M4 17V13a6 6 0 0 1 6-6h20a6 6 0 0 1 6 6v4z" fill={`url(#${prefix}h)`} />
    <Rect x="11" y="2" width="3.4" height="7" rx="1.7" fill="#4B3A66" />
    <Rect x="25.6" y="2" width="3.4" height="7" rx="1.7" fill="#4B3A66" />
    <Text
      x="20"
      y="14.6"
      fontSize="5.6"
      fontWeight="900"
      letterSpacing="0.4"
      fill="#FFFFFF"
      textAnchor="middle"
    >
      {label}
    </Text>
  </>
);

const RAYS = [0, 45, 90, 135, 180, 225, 270, 315];

export const DailyTasksIcon = ({ size }: QuestIconProps) => (
  <Canvas size={size}>
    <CalendarPage prefix="dy" label="DAILY" header={['#34D399', '#059669']} />
    <Defs>
      <Blend id="dSun" from="#FFE76A" to="#F59E0B" isDiagonal />
    </Defs>
    {RAYS.map((angle) => (
      <G key={angle} transform={`rotate(${angle} 20 27)`}>
        <Rect x="19.1" y="18" width="1.8" height="3.2" rx="0.9" fill="#F59E0B" />
      </G>
    ))}
    <Circle cx="20" cy="27" r="5" fill="url(#dSun)" />
  </Canvas>
);

export const NewbieTasksIcon = ({ size }: QuestIconProps) => (
  <Canvas size={size}>
    <Defs>
      <Blend id="nBadge" from="#FFFFFF" to="#DDE3F0" />
      <Blend id="nLeaf" from="#B6F27A" to="#22A245" isDiagonal />
      <Blend id="nRib" from="#FF8A5B" to="#E5484D" />
    </Defs>
    <Circle
      cx="20"
      cy="18"
      r="15.5"
      fill="url(#nBadge)"
      stroke="#FFFFFF"
      strokeOpacity="0.6"
      strokeWidth="1"
    />
    <Line x1="20" y1="27" x2="20" y2="17" stroke="#1E8E3E" strokeWidth="2" strokeLinecap="round" />
    <Path d="M20 19C13.5 19 11 15 11 9.5 17 9.5 20 13 20 19z" fill="url(#nLeaf)" />
    <Path d="M20 16.5C20 10.5 23 7.5 29 7.5 29 13 26.5 16.5 20 16.500z" fill="url(#nLeaf)" />
    <Path d="M16.5 28h7l-1.1 3.500h-4.800z" fill="#B45309" />
    <Rect x="7" y="29.5" width="26" height="9" rx="3" fill="url(#nRib)" />
    <Text
      x="20"
      y="36.4"
      fontSize="6.8"
      fontWeight="900"
      letterSpacing="0.6"
      fill="#FFFFFF"
      textAnchor="middle"
    >
      NEW
    </Text>
  </Canvas>
);

/** The horizontal positions of seven dots, one for each day, in a row of four above a row of three. */
const DAYS = [9, 14, 19, 24, 9, 14, 19];
const TARGET = [
  { r: 4.7, fill: '#FFFFFF' },
  { r: 2.8, fill: '#E5484D' },
  { r: 1, fill: '#FFFFFF' },
];

export const WeeklyTasksIcon = ({ size }: QuestIconProps) => (
  <Canvas size={size}>
    <CalendarPage prefix="wk" label="WEEKLY" header={['#A78BFA', '#6D28D9']} />
    <Defs>
      <Blend id="wDot" from="#C4B5FD" to="#7C3AED" isDiagonal />
    </Defs>
    {DAYS.map((x, day) => {
      const y = day < 4 ? 22.5 : 29.5;
      return <Circle key={`${x}-${y}`} cx={x} cy={y} r="1.9" fill={day < 5 ? 'url(#wDot)' : '#CBD2E3'} />;
    })}
    <Circle cx="29.5" cy="30" r="7" fill="#E5484D" stroke="#E5484D" strokeWidth="1" />
    {TARGET.map(({ r, fill }) => (
      <Circle key={r} cx="29.5" cy="30" r={r} fill={fill} />
    ))}
    <Line x1="29.5" y1="30" x2="36" y2="23.5" stroke="#4B3A66" strokeWidth="1.6" strokeLinecap="round" />
    <Path
      d="M33.9 23 36.8 22.8 36.6 25.7"
      fill="none"
      stroke="#4B3A66"
      strokeWidth="1.4"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Canvas>
);
