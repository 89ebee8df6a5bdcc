import { useState } from 'react';
import { View, type ViewProps } from 'react-native';

const DOUBLE_TAP_MS = 350;

/**
 * For what a press opens. At first it takes all touches itself: the second tap of the double tap that opened it could
 * otherwise confirm a payment.
 */
export function TapShield(props: ViewProps) {
  // Not `Date.now()`: when the phone's clock is set back, the shield would take all touches for minutes.
  const [openedAt] = useState(() => performance.now());
  const isNew = () => performance.now() - openedAt < DOUBLE_TAP_MS;
  return <View {...props} onStartShouldSetResponderCapture={isNew} />;
}
