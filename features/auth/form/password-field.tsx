import { type ComponentProps, useState } from 'react';
import { AuthField } from './auth-field';

interface Props extends Omit<ComponentProps<typeof AuthField>, 'icon' | 'action' | 'secureTextEntry'> {
  /** Lets the phone fill in the saved password, or suggest a new one. */
  autoComplete: 'current-password' | 'new-password';
}

/** Hides the password until the user presses the eye. */
export function PasswordField(props: Props) {
  const [isShown, setIsShown] = useState(false);
  return (
    <AuthField
      {...props}
      icon="lock-closed-outline"
      action={{
        icon: isShown ? 'eye-off-outline' : 'eye-outline',
        label: isShown ? 'Hide password' : 'Show password',
        onPress: () => setIsShown(!isShown),
      }}
      secureTextEntry={!isShown}
      autoCapitalize="none"
      autoCorrect={false}
    />
  );
}
