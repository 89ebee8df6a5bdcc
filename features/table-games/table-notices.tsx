import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { returnToTable } from '@/features/matching/go-to-table';
import { AppAlert, type Dialog, useDialogStore } from '@/lib/alert';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { confirmForfeit } from './shot-match/confirm-forfeit';
import { type OwnTable, stillAtTable } from './table-deeds';
import type { useTableMatchSession } from './use-table-match-session';

interface OtherTableProps {
  table: OwnTable | null;
  isBusy: boolean;
  onGiveUp: (table: OwnTable) => unknown;
  /** Closes the window of this game. */
  onClose: () => void;
}

/** Shown if the user is at a table of another game. They can return to it or give it up. */
export function OtherTable({ table, isBusy, onGiveUp, onClose }: OtherTableProps) {
  const { t } = useTranslation('games');
  if (!table) return null;
  // Only a waiting table returns the stake, so others need a confirmation.
  const leave = () =>
    table.status === 'waiting'
      ? onGiveUp(table)
      : confirmForfeit({}, async () => void (await onGiveUp(table)));
  const goBack = () => {
    onClose();
    void returnToTable(table);
  };
  return (
    <View style={styles.notice}>
      <Text style={styles.text}>{stillAtTable(table.gameType)}</Text>
      <View style={styles.buttons}>
        <Pressable
          accessibilityState={{ disabled: isBusy, busy: isBusy }}
          disabled={isBusy}
          hitSlop={6}
          onPress={leave}
          style={styles.button}
        >
          <Text style={styles.buttonText}>{t('ownMatch.giveUp')}</Text>
        </Pressable>
        <Pressable disabled={isBusy} hitSlop={6} onPress={goBack} style={[styles.button, styles.back]}>
          <Text style={[styles.buttonText, styles.backText]}>{t('ownMatch.goBack')}</Text>
        </Pressable>
      </View>
    </View>
  );
}

type Session = Pick<ReturnType<typeof useTableMatchSession>, 'match' | 'busy' | 'reset'>;

/** Shows a dialog if the match was cancelled, and resets the session. For games that have no page for it. */
export function useCancelledNotice({ match, busy, reset }: Session): void {
  const { t } = useTranslation('games');
  const isCancelled = match?.status === 'cancelled';
  const isOwnDoing = busy === 'leave' || busy === 'quit';
  // A layout effect, so that the cancelled table is never rendered.
  useLayoutEffect(() => {
    if (!isCancelled) return;
    if (!isOwnDoing) AppAlert.alert(t('lobby.closed'), t('lobby.cancelled'));
    reset();
  }, [isCancelled, isOwnDoing, reset, t]);
}

/**
 * Opens dialogs that only make sense during the match, such as "Forfeit match?". They close when it ends. Otherwise they
 * would still be there when the user is back in the room.
 */
export function useMatchDialog(isPlaying: boolean): (open: () => void) => void {
  const dialog = useRef<Dialog | null>(null);
  useEffect(() => {
    if (!isPlaying) return;
    return () => {
      const { currentDialog, dismissDialog } = useDialogStore.getState();
      if (dialog.current && dialog.current === currentDialog) dismissDialog();
    };
  }, [isPlaying]);
  return (open) => {
    open();
    dialog.current = useDialogStore.getState().currentDialog;
  };
}

const SHOWN_MS = 6_000;

/** Shows an error above the game for a few seconds. Ignores touches. */
export const GameNotice = ({ text }: { text: string | null | undefined }) =>
  text ? <TimedNotice key={text} text={text} /> : null;

function TimedNotice({ text }: { text: string }) {
  const [isOver, setOver] = useState(false);
  useEffect(() => {
    const timer = setTimeout(setOver, SHOWN_MS, true);
    return () => clearTimeout(timer);
  }, []);
  return isOver ? null : (
    // On Android, only a view can ignore touches, not a text.
    <View style={styles.place}>
      <Text accessibilityLiveRegion="assertive" numberOfLines={2} style={styles.error}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', top: 52, left: 16, right: 16, zIndex: 950, pointerEvents: 'none' },
  error: {
    paddingHorizontal: 14,
    paddingVertical: 9,
    borderRadius: 14,
    overflow: 'hidden',
    backgroundColor: 'rgba(127, 29, 29, 0.92)',
    fontSize: 13,
    lineHeight: 18,
    fontWeight: '700',
    color: hues.white,
    textAlign: 'center',
  },
  notice: {
    gap: 8,
    marginHorizontal: 12,
    marginTop: 6,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255, 214, 107, 0.5)',
    backgroundColor: 'rgba(60, 30, 8, 0.9)',
  },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 10 },
  text: { fontSize: 13, lineHeight: 18, fontWeight: '600', color: hues.gold[200] },
  button: { paddingHorizontal: 13, paddingVertical: 6, borderRadius: 14, backgroundColor: '#B3163A' },
  back: { backgroundColor: colors.accent.gold },
  backText: { color: '#2A1204' },
  buttonText: { fontFamily: fonts.displayBold, fontSize: 13, lineHeight: 18, color: hues.white },
});
