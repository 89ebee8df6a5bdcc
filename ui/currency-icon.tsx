// The icon of a currency beside an amount. It comes from the CDN. If that fails, a drawing replaces it.
import { Image } from 'expo-image';
import { useId, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { env } from '@/config/env';
import { useAsset } from '@/lib/assets';
import { CurrencyDrawing, type CurrencyKind } from './icons/currency-drawing';

const KINDS: Record<string, CurrencyKind> = {
  diamond: 'diamond',
  diamonds: 'diamond',
  superDiamond: 'super_diamond',
  superDiamonds: 'super_diamond',
  superCoin: 'super_coin',
  superCoins: 'super_coin',
};

const kindOf = (currency: string): CurrencyKind =>
  Object.hasOwn(KINDS, currency) ? KINDS[currency]! : 'gold_coin';

/** Up to this size the small picture is sharp enough. */
const SMALL = 32;

/** The larger the amount, the richer the picture: 1 to 4. */
export function getCurrencyTier(amount = 0): number {
  if (!(amount > 1_000)) return 1;
  if (amount <= 99_999) return 2;
  return amount <= 999_999 ? 3 : 4;
}

export const getCurrencyAssetKey = (
  currency: string,
  amount?: number,
  tier?: number,
  small = false,
): string => `currency/${kindOf(currency)}_${tier ?? getCurrencyTier(amount)}${small ? '_64' : ''}`;

interface CurrencyIconProps {
  /** "gold", "superCoins", "diamonds", "superDiamonds" and their singulars. */
  type?: string;
  /** Another name for `type`. */
  currency?: string;
  /** The amount beside the icon. */
  amount?: number;
  tier?: number;
  size?: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function CurrencyIcon({ type, currency, amount, tier, size = 18, style, testID }: CurrencyIconProps) {
  const name = type ?? currency ?? 'gold';
  const key = getCurrencyAssetKey(name, amount, tier, size <= SMALL);
  const asset = useAsset(key);
  const [hasFailed, setFailed] = useState(false);
  const id = useId().replace(/[^a-z0-9]/gi, '_');
  return (
    <View style={[styles.box, { width: size, height: size }, style]}>
      {hasFailed ? (
        <CurrencyDrawing kind={kindOf(name)} size={size} id={id} />
      ) : (
        <Image
          source={asset?.url ?? `${env.cdnBaseUrl}/${key}.webp`}
          contentFit="contain"
          cachePolicy="memory-disk"
          onError={() => setFailed(true)}
          style={StyleSheet.absoluteFill}
          testID={testID}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ box: { alignItems: 'center', justifyContent: 'center' } });
