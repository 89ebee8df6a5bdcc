/*
 * Presets the shared field for e-mail addresses; the caller's props come last and can replace a
 * preset.
 */
import type { ComponentProps } from 'react';
import { AuthField } from './auth-field';

export const EmailField = (props: Omit<ComponentProps<typeof AuthField>, 'icon'>) => (
  <AuthField
    icon="mail-outline"
    placeholder="asha@example.com"
    keyboardType="email-address"
    autoCapitalize="none"
    autoCorrect={false}
    autoComplete="email"
    {...props}
  />
);
