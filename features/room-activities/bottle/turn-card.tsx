/*
 * Draws what one user sees and can do during a bottle turn. TurnCard works out the remaining
 * seconds and picks a view by step: Choice while the prompt is being picked, Answer while the
 * target speaks and the others react. The target gets the buttons that move the turn on, and
 * everyone else gets the target's face and, during the answer, a clap button. Each press sends a
 * request, and a failure comes back as text through onNotice. A successful request does not change
 * the step here, because step and bottle come in as props.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { resolveRoomIdentity } from '@/features/rooms';
import { chooseBottlePromptApi, clapBottleApi, doneBottleOnMicApi } from '@/features/rooms/api';
import { useEverySecond } from '@/hooks/use-every-second';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { failureText } from '@/lib/api/server-error';
import { tapFirmly, tapLightly } from '@/lib/platform/haptics';
import { serverNow } from '@/lib/time/server-clock';
import type { BottleState } from '@/shared/wire/room-activity';
import { Avatar } from '@/ui/identity/avatar';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { promptText, secondsLeft, type TurnStep } from './turn';

interface TurnCardProps {
  roomId: string;
  /**
   * Supplies the deadline, the prompt and the round. The button handlers send nothing while it has
   * no roundId.
   */
  bottle: BottleState;
  step: TurnStep;
  /**
   * True for the person the bottle points to. That user chooses the prompt and ends the answer,
   * while the others watch and clap.
   */
  isTarget: boolean;
  /** The chosen person. The card may cover their seat, so it shows them itself. */
  target: ReturnType<typeof resolveRoomIdentity>;
  /**
   * Receives text that is ready to show, after a request has failed.
   */
  onNotice: (text: string) => void;
}

/** What this user can do in the current turn. Needs a new key for each turn. */
export function TurnCard(props: TurnCardProps) {
  // The deadline is compared with serverNow() and not with the phone's own clock, so a phone that
  // runs a minute fast does not lose a minute of the countdown. Without a deadline, seconds is
  // null.
  const { deadlineMs } = props.bottle;
  const seconds = useEverySecond(() => secondsLeft(deadlineMs, serverNow()));
  if (props.step === 'choosing') return <Choice {...props} seconds={seconds} />;
  if (props.step === 'on_mic' || props.step === 'reacting') return <Answer {...props} seconds={seconds} />;
  // Idle, spinning and settled have no controls, so the card takes up no space then.
  return null;
}

/**
 * The countdown runs once in TurnCard and is handed down, so both views show the same number.
 */
type StepProps = TurnCardProps & { seconds: number | null };

/**
 * Returns a fragment, so the avatar and the name become direct children of the caller's row and
 * follow its gap and alignment. A long name is cut to one line.
 */
const Face = ({ target: { userId, displayName, avatarUrl } }: Pick<TurnCardProps, 'target'>) => (
  <>
    <Avatar size={26} uri={avatarUrl} userId={userId} label={displayName} animated={false} />
    <Text numberOfLines={1} style={styles.name}>
      {displayName}
    </Text>
  </>
);

/**
 * Lets the target pick truth or dare, and shows everyone else a small pill with the target's face.
 * The target's own card leaves the face out.
 */
function Choice({ roomId, bottle, isTarget, target, seconds, onNotice }: StepProps) {
  const { t } = useTranslation('bottle');
  const { busy, run } = useOneAtATime();
  // Both null and 0 drop the suffix: 7 adds " (7s)", while an expired countdown leaves the plain
  // subtitle.
  const subtitle = `${t('choose_subtitle')}${seconds ? ` (${seconds}s)` : ''}`;
  // This return comes after the hooks, so they run in the same order for the target and for the
  // others.
  if (!isTarget)
    return (
      <View style={styles.pill}>
        <Face target={target} />
        <Text style={styles.subtitle}>{subtitle}</Text>
      </View>
    );
  // Shared by both buttons, which also share one busy flag: while a request for truth is running,
  // dare is disabled too.
  const choose = (choice: 'truth' | 'dare') => {
    if (!bottle.roundId) return;
    tapLightly();
    run(() => chooseBottlePromptApi(roomId, choice)).catch((error) =>
      onNotice(failureText(error, 'Could not select prompt')),
    );
  };
  return (
    <View style={styles.card}>
      <Text style={styles.title}>{t('choose_prompt')}</Text>
      <Text style={styles.subtitle}>{subtitle}</Text>
      <View style={styles.buttons}>
        <CardButton title={t('truth')} look={truth} disabled={busy} onPress={() => choose('truth')} />
        <CardButton title={t('dare')} look={dare} disabled={busy} onPress={() => choose('dare')} />
      </View>
    </View>
  );
}

/**
 * Serves two steps. On the microphone it shows the prompt, the countdown and, for the target, the
 * done button. While the others react, prompt is null, which removes both the prompt row and the
 * done button, but the clap button stays.
 */
function Answer(props: StepProps) {
  const { roomId, bottle, step, isTarget, target, seconds, onNotice } = props;
  const { t } = useTranslation('bottle');
  const { busy, run } = useOneAtATime();
  // Set after the server has accepted the end of the answer. It hides the countdown and the done
  // button until the next step arrives. Nothing sets it back to false, which is why each turn
  // needs a fresh key.
  const [isDone, setDone] = useState(false);
  // Null means that this user has not clapped in this turn. A number is the total from the
  // server's answer, so null and 0 differ: 0 still disables the clap button, but shows no count
  // below.
  const [claps, setClaps] = useState<number | null>(null);
  const prompt = step === 'on_mic' ? promptText(bottle) : null;
  const isDare = bottle.promptType === 'dare';
  // An answer without a prompt type or id has nothing to show. The check stands below the hooks,
  // so that their order doesn't depend on the prompt.
  if (step === 'on_mic' && !prompt) return null;

  // The done button disappears on success, not on the press. After a failure it is still there, so
  // the target can try again.
  const finish = () => {
    if (!bottle.roundId) return;
    tapFirmly();
    run(() => doneBottleOnMicApi(roomId)).then(
      () => setDone(true),
      (error) => onNotice(failureText(error, t('wait_mic'))),
    );
  };
  return (
    <View style={styles.card}>
      {/* In one row, so that the card covers fewer seats. */}
      <View style={styles.head}>
        <Face target={target} />
        {seconds !== null && !isDone && <Text style={styles.seconds}>{`${seconds}s`}</Text>}
        <View style={styles.space} />
        {!isTarget && <Applause {...props} hasClapped={claps !== null} onClapped={setClaps} />}
        {isTarget && prompt && !isDone && (
          <CardButton title={t('done')} look={[styles.small, done]} disabled={busy} onPress={finish} />
        )}
      </View>
      {prompt && (
        <View style={styles.head}>
          <View style={[styles.badge, isDare ? dare : truth]}>
            <Text style={styles.badgeText}>{t(isDare ? 'dare' : 'truth')}</Text>
          </View>
          <Text style={styles.prompt}>{prompt}</Text>
        </View>
      )}
      {!!claps && <Text style={styles.claps}>{t('claps_count', { count: claps })}</Text>}
    </View>
  );
}

interface ApplauseProps extends StepProps {
  /**
   * Kept in Answer and not in the button, because the count is drawn below the row that holds the
   * button.
   */
  hasClapped: boolean;
  onClapped: (count: number) => void;
}

/**
 * The clap button for everyone but the target. While the request runs, busy blocks a second press;
 * after that, hasClapped does.
 */
function Applause({ roomId, bottle, hasClapped, onClapped, onNotice }: ApplauseProps) {
  const { t } = useTranslation('bottle');
  const { busy, run } = useOneAtATime();
  const clap = () => {
    if (!bottle.roundId) return;
    tapLightly();
    // An answer without content leaves the count at null, so the button keeps its "clap" title and
    // can be pressed again.
    run(() => clapBottleApi(roomId)).then(
      (answer) => answer && onClapped(answer.clapsCount),
      (error) => onNotice(failureText(error, t('already_clapped'))),
    );
  };
  return (
    <CardButton
      title={hasClapped ? t('already_clapped') : `👏 ${t('clap')}`}
      look={[styles.small, applause]}
      disabled={busy || hasClapped}
      onPress={clap}
    />
  );
}

interface CardButtonProps {
  title: string;
  /**
   * Applied after the base button style, so a look can override its sizes as well as add a
   * background.
   */
  look: StyleProp<ViewStyle>;
  disabled: boolean;
  onPress: () => void;
}

const CardButton = ({ title, look, disabled, onPress }: CardButtonProps) => (
  <Pressable disabled={disabled} hitSlop={4} onPress={onPress} style={[styles.button, look]}>
    <Text numberOfLines={1} style={styles.buttonText}>
      {title}
    </Text>
  </Pressable>
);

/**
 * These constants stand below the components that use them. That works because they are read
 * during rendering, after the whole module has been evaluated.
 */
const truth = gradient(diagonal([hues.sky[400], hues.blue[600]]));
const dare = gradient(diagonal([hues.pink[400], hues.pink[600]]));
const done = gradient(diagonal([hues.emerald[400], hues.emerald[600]]));
const applause = gradient(diagonal([hues.amber[400], '#ea580c']));

/**
 * The background, border and shadow that the card and the pill have in common. Each adds its own
 * size and padding.
 */
const surface = {
  backgroundColor: 'rgba(24, 9, 48, 0.94)',
  borderWidth: 1,
  borderColor: 'rgba(255, 200, 77, 0.45)',
  boxShadow: '0px 6px 18px rgba(0, 0, 0, 0.45)',
} as const;

/**
 * A button grows from a basis of 0, so truth and dare get equal widths whatever their titles. The
 * small variant undoes this and takes the width of its text, which leaves room for the name in the
 * same row.
 */
const styles = StyleSheet.create({
  card: {
    ...surface,
    width: '88%',
    maxWidth: 340,
    gap: 7,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 18,
  },
  pill: {
    ...surface,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    paddingVertical: 7,
    borderRadius: 20,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  space: { flex: 1 },
  title: {
    color: hues.gold[200],
    fontFamily: fonts.displayBold,
    fontSize: 17,
    lineHeight: 24,
    textAlign: 'center',
  },
  name: {
    flexShrink: 1,
    minWidth: 40,
    color: hues.gold[200],
    fontSize: 14,
    lineHeight: 20,
    fontWeight: '800',
  },
  subtitle: { color: '#e3d8f7', fontSize: 13, lineHeight: 18, textAlign: 'center' },
  badge: { paddingHorizontal: 12, paddingVertical: 2, borderRadius: 12 },
  badgeText: { color: hues.white, fontSize: 13, lineHeight: 18, fontWeight: '800' },
  seconds: { color: colors.accent.gold, fontSize: 14, fontWeight: '800', fontVariant: ['tabular-nums'] },
  prompt: { flex: 1, color: hues.white, fontSize: 15, lineHeight: 21, fontWeight: '600' },
  buttons: { flexDirection: 'row', gap: 10 },
  button: {
    flexGrow: 1,
    flexBasis: 0,
    minHeight: 38,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 19,
  },
  small: { flexGrow: 0, flexBasis: 'auto', minHeight: 34 },
  claps: { color: hues.gold[400], fontSize: 12, lineHeight: 17, fontWeight: '700', textAlign: 'center' },
  buttonText: { color: hues.white, fontSize: 15, fontWeight: '800' },
});
