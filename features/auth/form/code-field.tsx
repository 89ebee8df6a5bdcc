/*
 * Adapts the shared field to a one-time code. Each change passes through digitsOnly before it
 * reaches the caller, who owns the value. The length is neither limited nor checked here.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { digitsOnly } from '@/lib/digits';
import { Text } from '@/ui/text';
import { ZefaTokens } from '@/ui/theme';
import { AuthField } from './auth-field';
import { sized } from './auth-size';

interface Props {
  code: string;
  onChange: (code: string) => void;
  /** Tells where to look if the e-mail doesn't arrive. */
  hint: string;
  onSubmit?: () => void;
}

/** A field for the six digits that were sent by e-mail. */
export function CodeField({ code, onChange, hint, onSubmit }: Props) {
  const { t } = useTranslation('auth');
  return (
    <>
      <AuthField
        label={t('enter6digitCode')}
        icon="keypad"
        placeholder="••••••"
        value={code}
        onChangeText={(text) => onChange(digitsOnly(text))}
        keyboardType="number-pad"
        autoComplete="one-time-code"
        autoFocus
        onSubmitEditing={onSubmit}
      />
      <Text style={styles.hint}>{hint}</Text>
    </>
  );
}

/**
 * The negative margin pulls the hint into the space below the field: on regular screens 14 - 6
 * leaves 8, on compact ones 10 - 4 leaves 6.
 */
const styles = StyleSheet.create({
  hint: {
    marginTop: sized(-4, -6),
    marginBottom: sized(10, 14),
    fontSize: 12,
    lineHeight: 17,
    color: ZefaTokens.colors.textMuted,
  },
});
