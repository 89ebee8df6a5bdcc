import { useEffect, useState } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { serverNow } from '@/lib/time/server-clock';
import { useEvent } from '@/lib/use-event';
import type { ServerTime } from '@/shared/wire/table-games';
import { Text } from '@/ui/text';

const USUAL_SECONDS = 30;

interface TurnSecondsLabelProps {
  turnExpiresAt?: ServerTime | null;
  /** Shown while no turn is running. */
  defaultSec?: number;
  suffix?: string;
  style?: StyleProp<TextStyle>;
  /** Called once per expired turn. */
  onExpire?: () => void;
}

/** Shows the remaining seconds of a turn. Updates exactly when a second has passed. */
export function TurnSecondsLabel({
  turnExpiresAt,
  defaultSec = USUAL_SECONDS,
  suffix = 's',
  style,
  onExpire,
}: TurnSecondsLabelProps) {
  const [left, setLeft] = useState<number | null>(null);
  const expire = useEvent(() => onExpire?.());
  useEffect(() => {
    const end = turnExpiresAt ? new Date(turnExpiresAt).getTime() : Number.NaN;
    if (Number.isNaN(end)) return setLeft(null);
    let timer: ReturnType<typeof setTimeout>;
    const count = () => {
      const rest = end - serverNow();
      setLeft(Math.max(0, Math.ceil(rest / 1000)));
      if (rest > 0) timer = setTimeout(count, rest % 1000 || 1000);
      else expire();
    };
    count();
    return () => clearTimeout(timer);
  }, [turnExpiresAt]);
  return <Text style={style}>{`${left ?? defaultSec}${suffix}`}</Text>;
}
