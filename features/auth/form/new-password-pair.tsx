/*
 * Links two password fields, so that the keyboard leads from the first to the second and then
 * submits. The caller holds both values and has to compare them.
 */
import { useRef } from 'react';
import type { TextInput } from 'react-native';
import { PasswordField } from './password-field';

interface PairField {
  label: string;
  placeholder: string;
  value: string;
  onChangeText: (text: string) => void;
}

interface Props {
  password: PairField;
  confirmation: PairField;
  onSubmit: () => void;
}

/** Two fields for a new password and its confirmation. */
export function NewPasswordPair({ password, confirmation, onSubmit }: Props) {
  // Reaches the second TextInput through PasswordField and AuthField, which pass the ref on with
  // their other props.
  const confirmationInput = useRef<TextInput>(null);
  return (
    <>
      <PasswordField
        {...password}
        autoComplete="new-password"
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => confirmationInput.current?.focus()}
      />
      <PasswordField
        {...confirmation}
        ref={confirmationInput}
        autoComplete="new-password"
        returnKeyType="go"
        onSubmitEditing={onSubmit}
      />
    </>
  );
}
