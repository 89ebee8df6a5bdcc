/*
 * Draws the fields for a new event as one scrolling column, from its type down to a summary of the
 * resulting start and end. It holds no state: a control reads its value from the draft and reports
 * an edit as a partial object through `change`, after which the hook passes down a new draft with
 * recomputed times. The refusal line and the summary come from the same computation, so they agree
 * with each other. The time picker is there only while the event is set to start later.
 */
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, TextInput, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { refusalText } from '../api';
import { dateText, timeText } from '../card/event-times';
import { Chips } from './chips';
import { DURATIONS, durationLabel } from './schedule';
import { TimePicker } from './time-picker';
import { TypePicker } from './type-picker';
import { LONGEST_DESCRIPTION, LONGEST_TITLE, type useNewEvent } from './use-new-event';

/**
 * The props are typed as everything that the hook returns, so a field added there becomes a prop
 * here too. `error`, `busy` and `submit` are not read by the form.
 */
export function EventForm({ draft, change, times, now }: ReturnType<typeof useNewEvent>) {
  const { t } = useTranslation('events');
  // The values are booleans, so that the chosen one can go straight into `draft.startNow`.
  const whens = [
    { value: true, label: t('startNow') },
    { value: false, label: t('scheduleForLater') },
  ];
  // With "handled", a tap on a chip counts even while the keyboard is open; by default the first
  // tap would only dismiss the keyboard. `maxLength` limits the raw text, whereas the shortest
  // title is checked after trimming, on submission.
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      style={styles.scroll}
      contentContainerStyle={styles.form}
    >
      <Text style={styles.label}>{t('eventType')}</Text>
      <TypePicker type={draft.type} onType={(type) => change({ type })} />

      <Text style={styles.label}>{t('eventTitle')}</Text>
      <TextInput
        accessibilityLabel={t('eventTitle')}
        value={draft.title}
        onChangeText={(title) => change({ title })}
        maxLength={LONGEST_TITLE}
        placeholder={t('titleExample')}
        placeholderTextColor={colors.text.muted}
        selectionColor={colors.accent.gold}
        style={styles.input}
      />

      <Text style={styles.label}>{t('eventDescription')}</Text>
      <TextInput
        accessibilityLabel={t('eventDescription')}
        value={draft.description}
        onChangeText={(description) => change({ description })}
        maxLength={LONGEST_DESCRIPTION}
        multiline
        placeholder={t('descriptionExample')}
        placeholderTextColor={colors.text.muted}
        selectionColor={colors.accent.gold}
        style={[styles.input, styles.longInput]}
      />

      <Text style={styles.label}>{t('time')}</Text>
      <Chips chips={whens} chosen={draft.startNow} onChoose={(startNow) => change({ startNow })} />
      {!draft.startNow && <TimePicker picked={draft} onPick={change} now={now} />}
      {times.refusal && <Text style={styles.refusal}>{refusalText(times.refusal, t)}</Text>}

      <Text style={styles.label}>{t('duration')}</Text>
      <Chips
        chips={DURATIONS.map((minutes) => ({ value: minutes as number, label: durationLabel(minutes) }))}
        chosen={draft.durationMinutes}
        onChoose={(durationMinutes) => change({ durationMinutes })}
      />

      <View style={styles.summary}>
        <Icon name="calendar" size={22} color={colors.accent.gold} />
        <View style={styles.summaryLines}>
          <Text style={styles.summaryLine}>{`${t('startsAt')}: ${instantText(times.startsAt)}`}</Text>
          <Text style={styles.summaryLine}>{`${t('endsAt')}: ${instantText(times.endsAt)}`}</Text>
        </View>
      </View>
    </ScrollView>
  );
}

/**
 * The date is shown for both instants because an event may cross midnight: 60 minutes from 23:30
 * end at 00:30 on the next date.
 */
const instantText = (date: Date) => `${timeText(date)} (${dateText(date)})`;

/**
 * `flexShrink` lets the scroll view become smaller than its content in a parent of limited height,
 * so that it scrolls instead of overflowing. `textAlignVertical` matters on Android, where text
 * would otherwise sit in the middle of the tall input.
 */
const styles = StyleSheet.create({
  scroll: { flexShrink: 1 },
  form: { paddingHorizontal: 16, paddingBottom: 16 },
  label: {
    alignSelf: 'flex-start',
    marginTop: 16,
    marginBottom: 8,
    color: hues.lilac[300],
    fontSize: 13,
    fontWeight: '700',
  },
  input: {
    minHeight: 46,
    paddingHorizontal: 14,
    paddingVertical: 11,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
    color: hues.white,
    fontSize: 15,
  },
  longInput: { minHeight: 76, textAlignVertical: 'top' },
  refusal: { marginTop: 8, color: '#ff8f8f', fontSize: 12.5, fontWeight: '600' },
  summary: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginTop: 18,
    padding: 14,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 215, 0, 0.28)',
    backgroundColor: 'rgba(255, 200, 77, 0.08)',
  },
  summaryLines: { flex: 1, alignItems: 'flex-start', gap: 3 },
  summaryLine: { color: '#f4ead2', fontSize: 13.5, fontWeight: '600' },
});
