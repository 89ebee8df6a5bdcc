/*
 * Draws the question that a user sees on the way out of a room: two tiles side by side, to
 * minimize or to exit, a button to stay, and sometimes a link to hand the room over. It leaves
 * nothing by itself. The tiles and the link call what the parent passed in, whereas staying, like
 * dismissing the modal, closes the sheet through the store.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { closeRoomSheet } from '@/features/rooms/room-modals.store';
import { tapLightly } from '@/lib/platform/haptics';
import { AppModal } from '@/ui/app-modal';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, hues, ZefaTokens } from '@/ui/theme';

/**
 * Needs no props, because the key is fixed. The modal's own dismissal and the stay button share
 * it, so both mean that the user stays in the room.
 */
const close = () => closeRoomSheet('exitDialog');

interface ChoiceProps {
  /**
   * Picks an entry of TONES, so a new tone needs an entry there too, or the lookup in Choice
   * doesn't compile.
   */
  tone: 'cyan' | 'red';
  icon: IconName;
  title: string;
  subtitle: string;
  pill: string;
  /**
   * Screen readers use this in place of the texts inside the tile, so it has to say by itself what
   * a press does.
   */
  label: string;
  onPress: () => void;
}

/**
 * Each tone has one colour for its icon, pill and border, and a fill that fades from its first
 * stop to its second. `as const` keeps each fill a fixed pair and not an array of unknown length.
 */
const TONES = {
  cyan: { color: hues.cyan[300], fill: ['rgba(6, 182, 212, 0.3)', 'rgba(6, 182, 212, 0.06)'] },
  red: { color: hues.red[300], fill: ['rgba(239, 68, 68, 0.32)', 'rgba(239, 68, 68, 0.06)'] },
} as const;

function Choice({ tone, icon, title, subtitle, pill, label, onPress }: ChoiceProps) {
  // The two digits that are appended to the colour below are its alpha in hex: 66 is 102 of 255,
  // or 40%, for the tile's border, and 55 is 85 of 255, about 33%, for the pill's. This needs
  // six-digit hex colours in TONES, because an rgba() string with digits after it is no colour.
  const { color, fill } = TONES[tone];
  // The haptic tap comes before the callback, which may take this dialog off the screen.
  const press = () => {
    tapLightly();
    onPress();
  };
  return (
    <Pressable
      accessibilityLabel={label}
      onPress={press}
      style={[styles.choice, { borderColor: `${color}66` }]}
    >
      <LinearGradient colors={fill} style={styles.choiceBody}>
        <Icon name={icon} size={28} color={color} />
        <Text numberOfLines={1} adjustsFontSizeToFit style={styles.choiceTitle}>
          {title}
        </Text>
        <Text numberOfLines={2} style={styles.choiceLine}>
          {subtitle}
        </Text>
        <View style={[styles.pill, { borderColor: `${color}55` }]}>
          <Text numberOfLines={1} style={[styles.pillText, { color }]}>
            {pill}
          </Text>
        </View>
      </LinearGradient>
    </Pressable>
  );
}

interface ExitDialogProps {
  /**
   * Neither this nor `onExit` is followed by a call to `close`, so taking the dialog off the
   * screen is up to the callbacks.
   */
  onMinimize: () => void;
  onExit: () => void;
  /** For owners who leave others behind: hands the room over to one of them. */
  onHandOver?: () => void;
}

/** Asks a user who leaves a room whether to keep listening. */
export function ExitDialog({ onMinimize, onExit, onHandOver }: ExitDialogProps) {
  // The keys below are looked up in this namespace and need no prefix: `exit` is `rooms:exit`.
  const { t } = useTranslation('rooms');
  // `visible` is constant, so mounting the dialog opens it and unmounting it takes it away. A
  // caller hides the link for handing over by leaving out `onHandOver`.
  return (
    <AppModal visible onClose={close} safeBottom contentStyle={styles.centre}>
      <View style={styles.card}>
        <LinearGradient colors={[hues.violet[950], '#150a2e']} style={styles.body}>
          <View style={styles.badge}>
            <Icon name="radio" size={30} color={colors.accent.gold} />
          </View>
          <Text accessibilityRole="header" style={styles.title}>
            {t('leaveVoiceRoom')}
          </Text>
          <Text style={styles.text}>{t('chooseHowYouWantToExit')}</Text>
          <View style={styles.choices}>
            <Choice
              tone="cyan"
              icon="contract"
              title={t('minimize')}
              subtitle={t('keepListening')}
              pill="Background"
              label="Minimize room and keep listening"
              onPress={onMinimize}
            />
            <Choice
              tone="red"
              icon="log-out"
              title={t('exit')}
              subtitle={t('disconnect')}
              pill="Leave"
              label="Disconnect audio and exit room"
              onPress={onExit}
            />
          </View>
          <Pressable accessibilityLabel="Stay in room" onPress={close} style={styles.stay}>
            <Text style={styles.stayText}>{t('stayInRoom')}</Text>
          </Pressable>
          {onHandOver && (
            <Pressable hitSlop={8} onPress={onHandOver} style={styles.handOver}>
              <Text style={styles.handOverText}>{`👑 ${t('transferOwnerTitle')}`}</Text>
            </Pressable>
          )}
        </LinearGradient>
      </View>
    </AppModal>
  );
}

/**
 * Both tiles get half of the row and stretch to the same height. In each of them `choiceLine`
 * takes up the spare space, which pushes the pills to the bottom, so they line up even if one
 * subtitle wraps and the other doesn't.
 */
const styles = StyleSheet.create({
  centre: { alignItems: 'center', justifyContent: 'center', padding: 20 },
  card: {
    width: '100%',
    maxWidth: 360,
    borderRadius: 28,
    borderWidth: 1,
    borderColor: ZefaTokens.colors.borderGold,
    overflow: 'hidden',
    boxShadow: '0px 24px 64px rgba(0, 0, 0, 0.6)',
  },
  body: { alignItems: 'center', padding: 22 },
  badge: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 32,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.5)',
    backgroundColor: 'rgba(255, 200, 77, 0.12)',
    boxShadow: '0px 0px 24px rgba(255, 200, 77, 0.3)',
  },
  title: {
    marginTop: 12,
    fontFamily: fonts.displayBold,
    fontSize: 22,
    lineHeight: 32,
    color: hues.white,
    textAlign: 'center',
  },
  text: { fontSize: 14, lineHeight: 20, color: colors.text.secondary, textAlign: 'center' },
  choices: { flexDirection: 'row', alignSelf: 'stretch', gap: 12, marginTop: 18 },
  choice: { flex: 1, borderRadius: 20, borderWidth: 1, overflow: 'hidden' },
  choiceBody: { flex: 1, alignItems: 'center', paddingVertical: 16, paddingHorizontal: 8, gap: 4 },
  choiceTitle: {
    marginTop: 4,
    fontFamily: fonts.displayBold,
    fontSize: 17,
    lineHeight: 25,
    color: hues.white,
  },
  choiceLine: { flexGrow: 1, fontSize: 12, lineHeight: 16, color: hues.slate[300], textAlign: 'center' },
  pill: { marginTop: 6, paddingHorizontal: 10, paddingVertical: 3, borderRadius: 999, borderWidth: 1 },
  pillText: { fontSize: 11, fontWeight: '700' },
  stay: {
    alignSelf: 'stretch',
    alignItems: 'center',
    marginTop: 16,
    paddingVertical: 12,
    borderRadius: 999,
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  handOver: { marginTop: 14 },
  handOverText: { fontSize: 13.5, lineHeight: 20, fontWeight: '600', color: '#c9bfe6' },
  stayText: { fontFamily: fonts.displayBold, fontSize: 16, lineHeight: 24, color: hues.white },
});
