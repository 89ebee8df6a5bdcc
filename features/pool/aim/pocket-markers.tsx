/*
 * Draws one round button over each pocket and reports the index of the pressed one through
 * `onCall`. The called pocket comes in as a prop, so the parent keeps the choice and the buttons
 * only mirror it. The table is drawn turned: a pocket's `y` sets its distance from the left and
 * its `x` counts upwards from the bottom edge.
 */
import { StyleSheet } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { POCKETS, TABLE_W } from '@/shared/pool/table';
import { Pressable } from '@/ui/pressable';
import { FRAME, type TableLayout } from '../scene/layout';

const SIZE = 44;
/**
 * Paired with `POCKETS` by index, so both lists must keep the same order. The names also serve as
 * React keys and must stay unique.
 */
const NAMES = ['Bottom left', 'Left', 'Top left', 'Bottom right', 'Right', 'Top right'];

interface PocketMarkersProps {
  layout: TableLayout;
  /**
   * Index into `POCKETS`; null leaves all buttons unchecked.
   */
  called: number | null;
  onCall: (pocket: number) => void;
}

/** Buttons to call a pocket, which the pro game requires before every shot. */
export const PocketMarkers = ({ layout: { k }, called, onCall }: PocketMarkersProps) =>
  POCKETS.map(({ x, y }, i) => (
    <Pressable
      key={NAMES[i]}
      accessibilityRole="radio"
      accessibilityLabel={`${NAMES[i]} pocket`}
      accessibilityState={{ checked: called === i }}
      onPress={() => onCall(i)}
      style={[
        styles.marker,
        { left: (FRAME + y) * k - SIZE / 2, top: (FRAME + TABLE_W - x) * k - SIZE / 2 },
        called === i && styles.called,
      ]}
    >
      {called === i && (
        <Svg width={24} height={24} viewBox="0 0 24 24">
          <Circle cx={12} cy={12} r={7} fill="none" stroke="#facc15" strokeWidth={2} />
          <Path d="M12 1v6M12 17v6M1 12h6M17 12h6" stroke="#facc15" strokeWidth={2} strokeLinecap="round" />
        </Svg>
      )}
    </Pressable>
  ));

const styles = StyleSheet.create({
  marker: {
    position: 'absolute',
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: SIZE / 2,
  },
  called: {
    borderWidth: 1.5,
    borderColor: '#facc15',
    backgroundColor: 'rgba(250, 204, 21, 0.25)',
    boxShadow: '0px 0px 14px rgba(250, 204, 21, 0.6)',
  },
});
