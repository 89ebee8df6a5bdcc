import { type ComponentProps, useState } from 'react';
import { AuthField } from './auth-field';

interface Props extends Omit<ComponentProps<typeof AuthField>, 'icon' | 'action' | 'secureTextEntry'> {
  /** Which of the phone's saved passwords fits: the one in use, or none, so that a new one is offered. */
  autoComplete: 'current-password' | 'new-password';
}

/** Hidden as it is typed, until the eye is pressed. */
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
