import { useId } from 'react';
import Svg, { Circle, Defs, Ellipse, G, LinearGradient, Path, RadialGradient, Stop } from 'react-native-svg';

const LOOKS = {
  rose: { back: ['#ff8fc7', '#7a1457'], skin: '#4a0d3a', mask: ['#ffe9a8', '#f5a623'] },
  violet: { back: ['#b79bff', '#3a1a86'], skin: '#220e57', mask: ['#ffd0ea', '#ff5fae'] },
};

interface MaskedFaceProps {
  size: number;
  look?: keyof typeof LOOKS;
}

/** An anonymous face with a carnival mask. */
export function MaskedFace({ size, look = 'rose' }: MaskedFaceProps) {
  const id = useId().replace(/\W/g, '');
  const { back, skin, mask } = LOOKS[look];
  return (
    <Svg width={size} height={size} viewBox="0 0 100 100">
      <Defs>
        <RadialGradient id={`${id}b`} cx="50%" cy="30%" r="75%">
          <Stop offset={0} stopColor={back[0]} />
          <Stop offset={1} stopColor={back[1]} />
        </RadialGradient>
        <LinearGradient id={`${id}m`} x1={0} y1={0} x2={0} y2={1}>
          <Stop offset={0} stopColor={mask[0]} />
          <Stop offset={1} stopColor={mask[1]} />
        </LinearGradient>
      </Defs>
      <Circle cx={50} cy={50} r={50} fill={`url(#${id}b)`} />
      <Path d="M14 86C18 70 34 67 41 64V56H59V64C66 67 82 70 86 86A50 50 0 0 1 14 86z" fill={skin} />
      <Ellipse cx={50} cy={42} rx={19} ry={23} fill={skin} />
      <Path d="M30 40C26 18 40 12 51 13C66 12 75 23 70 41C68 32 62 28 55 27C46 32 35 31 30 40z" fill={skin} />
      <G>
        <Path d="M72 34C80 24 84 15 83 8C76 12 70 20 67 31z" fill={`url(#${id}m)`} opacity={0.9} />
        <Path d="M76 36C86 31 92 24 93 18C85 19 76 25 70 33z" fill={`url(#${id}m)`} opacity={0.7} />
        <Path
          fillRule="evenodd"
          fill={`url(#${id}m)`}
          d="M26 33C34 31 43 32 50 36C57 32 66 31 74 33C76 44 71 52 62 52C56 52 53 48 50 45C47 48 44 52 38 52C29 52 24 44 26 33zM33 41C36 47 42 47 46 43C42 38 36 37 33 41zM67 41C64 47 58 47 54 43C58 38 64 37 67 41z"
        />
        <Circle cx={50} cy={38.5} r={2.2} fill="#fff" />
      </G>
    </Svg>
  );
}
