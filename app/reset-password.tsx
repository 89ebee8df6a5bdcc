/*
 * Leads to the forgot-password screen and carries the token along, encoded, if there is one.
 */
import { Alias, useTextParams } from '@/features/shell/alias';

export default function ResetPasswordRouteFallback() {
  const { token } = useTextParams();
  return <Alias to={`/(auth)/forgot-password${token ? `?token=${encodeURIComponent(token)}` : ''}`} />;
}
