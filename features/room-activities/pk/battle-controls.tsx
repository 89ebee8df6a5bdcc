/*
 * Draws the "Start" and "Stop" buttons of a battle and sends their requests. Each press runs
 * through `run`, which both buttons share, and then through `askBattle`, which stores the new
 * state unless an event has changed it first. Errors that `askBattle` passes on end in
 * `showOutcome`. A waiting battle offers both buttons and stops at once, while a running one
 * offers only "Stop" and asks first.
 */
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { cancelPk, startPk } from '@/features/rooms/api';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import { Icon, type IconName } from '@/ui/icon';
import { down, gradient } from '@/ui/identity/gradient';
import { perScale } from '@/ui/per-scale';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { askBattle } from './ask-battle';

interface BattleControlsProps {
  roomId: string;
  isPending: boolean;
  /** Shown beside the time instead of below it. */
  isSlim?: boolean;
}

/** Buttons for users who may start and stop the room's battle. */
export function BattleControls({ roomId, isPending, isSlim }: BattleControlsProps) {
  const { t } = useTranslation('rooms');
  // One `busy` for both buttons, so "Stop" is disabled together with "Start" and the two requests
  // can't cross.
  const { busy, run } = useOneAtATime();

  // The response may lack the battle. `askBattle` then stores nothing, and the screen waits for
  // the event that brings it.
  const start = () =>
    run(() =>
      askBattle(roomId, async () => ({ status: 'battle', battle: (await startPk(roomId))?.battle })),
    ).catch((error) => showOutcome(error, 'Battle', "Couldn't start the battle."));
  const stop = () =>
    run(() =>
      askBattle(roomId, async () => {
        // The answer of the server isn't used. `idle` is stored only after this call has
        // succeeded, so a refused stop leaves the battle as it was.
        await cancelPk(roomId);
        return { status: 'idle' };
      }),
    ).catch((error) => showOutcome(error, 'Battle', "Couldn't stop the battle."));
  // Only for a running battle, where scores would be lost. A waiting one has none to lose and goes
  // straight to `stop`.
  const confirmStop = () =>
    AppAlert.alert('End battle?', 'This cancels the battle. No winner is picked and no points are given.', [
      { text: 'Keep going', style: 'cancel' },
      { text: 'End battle', style: 'destructive', onPress: () => void stop() },
    ]);

  // The gap of 5 is wider than the 2 + 2 by which the touch areas of neighbouring buttons reach
  // towards each other, so they don't overlap.
  return (
    <View style={{ flexDirection: 'row', gap: 5, marginTop: isSlim ? 0 : 3 }}>
      {isPending && (
        <Control
          icon="play"
          label={t('pkStart')}
          colors={[hues.green[500], hues.green[600]]}
          busy={busy}
          onPress={start}
        />
      )}
      <Control
        icon="stop"
        label={t('pkStop')}
        colors={['#f05252', hues.red[600]]}
        busy={busy}
        onPress={isPending ? stop : confirmStop}
      />
    </View>
  );
}

interface ControlProps {
  icon: IconName;
  label: string;
  colors: [string, string];
  busy: boolean;
  onPress: () => unknown;
}

function Control({ icon, label, colors, busy, onPress }: ControlProps) {
  const { scale, s } = useScale();
  const styles = stylesOf(scale);
  return (
    <Pressable
      accessibilityLabel={label}
      disabled={busy}
      hitSlop={{ top: 6, bottom: 10, left: 2, right: 2 }}
      onPress={onPress}
      pressedOpacity={0.6}
      disabledOpacity={0.6}
      style={[styles.control, gradient(down(colors))]}
    >
      <Icon name={icon} size={s(12)} color={hues.white} />
      <Text numberOfLines={1} style={styles.label}>
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * The radius is half of the minimum height, 15 of 30, which makes the ends of the button round.
 */
const stylesOf = perScale((px, font) => ({
  control: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    minHeight: px(30),
    paddingHorizontal: px(9),
    borderRadius: px(15),
  } as const,
  label: { color: hues.white, fontSize: font(12), fontWeight: '800' } as const,
}));
