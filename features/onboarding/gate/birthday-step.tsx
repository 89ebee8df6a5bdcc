import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { dobError } from '@/lib/time/date-of-birth';
import { serverNow } from '@/lib/time/server-clock';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, hues, ZefaTokens as zefa } from '@/ui/theme';
import { type Birthday, choicesFor, type DateField, dateText, labelOf } from './birthday';
import { ChoiceGrid } from './choice-grid';
import { ErrorLine, StepFooter, StepHeader, sized } from './step-parts';
import type { Onboarding } from './use-onboarding';

const FIELDS: DateField[] = ['year', 'month', 'day'];
const NEXT_FIELD: Record<DateField, DateField> = { year: 'month', month: 'day', day: 'day' };

interface BirthdayStepProps {
  onboarding: Onboarding;
  birthday: Birthday;
  onChange: (birthday: Birthday) => void;
}

export function BirthdayStep({ onboarding, birthday, onChange }: BirthdayStepProps) {
  const { t } = useTranslation('auth');
  const [field, setField] = useState<DateField>('year');
  const [thisYear] = useState(() => new Date(serverNow()).getFullYear());

  const choose = (value: number) => {
    onChange({ ...birthday, [field]: value });
    setField(NEXT_FIELD[field]);
  };
  const submit = () => {
    const date = dateText(birthday);
    const mistake = dobError(date);
    if (mistake) onboarding.setError(mistake);
    else void onboarding.submitDob(date);
  };

  return (
    <>
      <StepHeader
        icon="shield-checkmark"
        badge={t('18Verification')}
        title={t('whenWereYouBorn')}
        subtitle={t('tavrioIsAnAdultAudioentertainmentPlatform')}
      />
      <View style={styles.fields}>
        {FIELDS.map((name) => (
          <Pressable
            key={name}
            accessibilityLabel={`${t(name)} ${labelOf(name, birthday[name])}`}
            accessibilityState={{ selected: name === field }}
            onPress={() => setField(name)}
            style={[styles.field, name === field && styles.activeField]}
          >
            <Text style={styles.fieldName}>{t(name)}</Text>
            <Text style={[styles.fieldValue, name === field && styles.activeValue]}>
              {labelOf(name, birthday[name])}
            </Text>
          </Pressable>
        ))}
      </View>
      <View style={styles.box}>
        <Text style={styles.boxTitle}>{t('selectField', { field: t(field).toUpperCase() })}</Text>
        <ChoiceGrid
          key={field}
          choices={choicesFor(field, birthday, thisYear)}
          selected={birthday[field]}
          labelOf={(value) => labelOf(field, value)}
          onSelect={choose}
        />
      </View>
      <ErrorLine text={onboarding.error} />
      <StepFooter
        label={t('confirmDateOfBirth')}
        isBusy={onboarding.isBusy}
        disabled={onboarding.isBusy}
        onPress={submit}
      />
    </>
  );
}

const styles = StyleSheet.create({
  fields: { flexDirection: 'row', gap: 10, paddingHorizontal: 20 },
  field: {
    flex: 1,
    alignItems: 'center',
    paddingVertical: sized(5, 9),
    borderRadius: 16,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    backgroundColor: 'rgba(33, 16, 66, 0.78)',
  },
  activeField: { borderColor: colors.accent.gold, backgroundColor: 'rgba(74, 38, 120, 0.85)' },
  fieldName: { fontSize: 12, lineHeight: 16, color: zefa.colors.textSecondary },
  fieldValue: {
    fontFamily: fonts.displayBold,
    fontSize: sized(18, 21),
    lineHeight: sized(25, 29),
    color: hues.white,
  },
  activeValue: { color: colors.accent.gold },
  box: {
    flex: 1,
    minHeight: 180,
    marginTop: sized(8, 14),
    marginHorizontal: 20,
    paddingTop: 10,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: zefa.colors.borderGlass,
    backgroundColor: 'rgba(20, 8, 46, 0.78)',
    overflow: 'hidden',
  },
  boxTitle: {
    paddingBottom: 6,
    fontSize: 12,
    lineHeight: 17,
    fontWeight: '800',
    letterSpacing: 0.8,
    color: zefa.colors.goldLight,
    textAlign: 'center',
  },
});
