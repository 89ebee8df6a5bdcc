// Shows the user's balances. An unknown balance must not appear as 0.
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { useWallet, type WalletBalances } from '@/hooks/use-wallet';
import { formatKnown } from '@/lib/formatters';
import { Loaded } from '@/ui/primitives/loaded';
import { Skeleton } from '@/ui/primitives/skeleton';
import { Text } from '@/ui/text';

/** Longer amounts get a smaller font, so that all digits stay readable. */
const FULL_SIZE_LENGTH = 10;

export function Balance({ of, style }: { of: keyof WalletBalances; style: StyleProp<TextStyle> }) {
  const { isError, [of]: value } = useWallet();
  const { fontSize = 16, lineHeight = fontSize * 1.4 } = StyleSheet.flatten(style);
  if (value === undefined && !isError)
    return <Skeleton width="75%" height={fontSize} style={{ marginVertical: (lineHeight - fontSize) / 2 }} />;
  const text = formatKnown(value);
  return (
    <Text
      numberOfLines={1}
      adjustsFontSizeToFit
      style={[style, { fontSize: fontSize * Math.min(1, FULL_SIZE_LENGTH / text.length) }]}
    >
      {text}
    </Text>
  );
}

/** An error with a retry button if the balances could not be loaded; otherwise nothing. */
export const WalletFailure = () => <Loaded of={useWallet()} isSmall waiting={null} />;
