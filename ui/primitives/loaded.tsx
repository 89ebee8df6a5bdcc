import type { ReactNode } from 'react';
import { ActivityIndicator } from 'react-native';
import { retryFailedLoads } from '@/lib/query-client';
import { colors } from '../theme';
import { ErrorState, type ErrorStateProps } from './error-state';

/** A query of any kind, or what a hook hands on of one. */
export interface Load<Data = unknown> {
  data: Data | undefined;
  isError: boolean;
  refetch: () => unknown;
}

type DataOf<One> = One extends Load ? Exclude<One['data'], undefined> : never;
type Known<Of> = Of extends readonly Load[] ? { [Place in keyof Of]: DataOf<Of[Place]> } : DataOf<Of>;

interface LoadedProps<Of> extends Omit<ErrorStateProps, 'onRetry'> {
  /** Several are shown once all of them are there. */
  of: Of;
  /** Stands there until it is known. Usually a spinner. */
  waiting?: ReactNode;
  children?: ReactNode | ((data: Known<Of>) => ReactNode);
}

/**
 * Shows what is loaded once it is known, and from then on whatever becomes of a refresh. Before that it shows that it
 * is awaited, or that it failed. As the `ListEmptyComponent` of a list its children say that there is nothing.
 */
export function Loaded<const Of extends Load | readonly Load[]>({
  of,
  waiting,
  children,
  ...look
}: LoadedProps<Of>) {
  const loads: readonly Load[] = isSeveral(of) ? of : [of];
  const missing = loads.filter(({ data }) => data === undefined);
  const failed = missing.filter(({ isError }) => isError);
  if (failed.length > 0) {
    const retry = () => {
      for (const { refetch } of failed) void refetch();
      // What a bad moment took elsewhere on the screen comes back with the same press.
      void retryFailedLoads();
    };
    return <ErrorState {...look} onRetry={retry} />;
  }
  if (missing.length > 0)
    return waiting !== undefined ? (
      waiting
    ) : (
      <ActivityIndicator
        size={look.isSmall ? 'small' : 'large'}
        color={colors.accent.gold}
        style={[look.isSmall ? SMALL : LARGE, look.style]}
      />
    );
  if (typeof children !== 'function') return children;
  return children((isSeveral(of) ? of.map(({ data }) => data) : loads[0]?.data) as Known<Of>);
}

const isSeveral = (of: Load | readonly Load[]): of is readonly Load[] => Array.isArray(of);

// As high as the line and the block that a failure puts there.
const SMALL = { minHeight: 44 };
const LARGE = { minHeight: 160 };
