import { useState } from 'react';
import { View, type ViewProps } from 'react-native';

const DOUBLE_TAP_MS = 350;

/**
 * For what a press opens. At first it takes all touches itself: the second tap of the double tap that opened it could
 * otherwise confirm a payment.
 */
export function TapShield(props: ViewProps) {
  const [openedAt] = useState(Date.now);
  return <View {...props} onStartShouldSetResponderCapture={() => Date.now() - openedAt < DOUBLE_TAP_MS} />;
}
