import Svg, { Circle, Defs, LinearGradient, Path, Stop } from 'react-native-svg';

const BACK =
  'M72.5 15C84 20 97 17 107 23C129 36 135 66 128 97C125 113 119 125 109 133H36C26 125 20 113 17 97C10 66 16 36 38 23C48 17 61 20 72.5 15Z';
const PIPING =
  'M72.5 21C83 25 95 22 104 28C123 41 128 68 122 95C119 109 113 120 105 127H40C32 120 26 109 23 95C17 68 22 41 41 28C50 22 62 25 72.5 21Z';
const LEFT_ARM = 'M3 99A10 10 0 0 1 23 99L27 126Q28 135 20 135H14Q7 135 6 127Z';
const RIGHT_ARM = 'M142 99A10 10 0 0 0 122 99L118 126Q117 135 125 135H131Q138 135 139 127Z';

/** The velvet armchair behind special seats, and behind all seats while a video is playing. */
export function SeatBackdrop({ size }: { size: number }) {
  const place = {
    position: 'absolute',
    top: -Math.round(size * 0.28),
    left: -Math.round((size * 0.45) / 2),
    pointerEvents: 'none',
  } as const;
  return (
    <Svg width={Math.round(size * 1.45)} height={Math.round(size * 1.7)} viewBox="0 0 145 170" style={place}>
      <Defs>
        <LinearGradient id="seat-velvet" x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor="#9146e8" />
          <Stop offset="0.45" stopColor="#5b1fae" />
          <Stop offset="1" stopColor="#2a0a55" />
        </LinearGradient>
        <LinearGradient id="seat-gold" x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor="#fff3c4" />
          <Stop offset="0.4" stopColor="#f0b93a" />
          <Stop offset="1" stopColor="#8a560e" />
        </LinearGradient>
      </Defs>
      <Path d={BACK} fill="url(#seat-velvet)" stroke="url(#seat-gold)" strokeWidth="3.5" />
      <Path d={PIPING} fill="none" stroke="#c79bff" strokeOpacity="0.45" strokeWidth="1.2" />
      <Path d={LEFT_ARM} fill="url(#seat-velvet)" stroke="url(#seat-gold)" strokeWidth="2.5" />
      <Path d={RIGHT_ARM} fill="url(#seat-velvet)" stroke="url(#seat-gold)" strokeWidth="2.5" />
      <Circle cx="72.5" cy="18" r="6" fill="url(#seat-gold)" />
      <Circle cx="72.5" cy="18" r="3.4" fill="#ff4da6" />
      <Circle cx="71.3" cy="16.8" r="1.2" fill="#ffffff" fillOpacity="0.85" />
    </Svg>
  );
}
