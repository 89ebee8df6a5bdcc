import type { ReactNode } from 'react';
import { ActivityIndicator } from 'react-native';
import { retryFailedLoads } from '@/lib/query-client';
import { colors } from '../theme';
import { ErrorState, type ErrorStateProps } from './error-state';

/** A query of any kind, or the part of one that a hook returns. */
export interface Load<Data = unknown> {
  data: Data | undefined;
  isError: boolean;
  refetch: () => unknown;
}

type DataOf<One> = One extends Load ? Exclude<One['data'], undefined> : never;
type Known<Of> = Of extends readonly Load[] ? { [Place in keyof Of]: DataOf<Of[Place]> } : DataOf<Of>;

interface LoadedProps<Of> extends Omit<ErrorStateProps, 'onRetry'> {
  /** One query or several. The children appear when all have data. */
  of: Of;
  /** Shown while loading, instead of a spinner. */
  waiting?: ReactNode;
  children?: ReactNode | ((data: Known<Of>) => ReactNode);
}

/**
 * Shows a spinner, an error with a retry button, or the children. Once there is data, the children stay, even
 * if a refresh fails. As a list's `ListEmptyComponent`, the children say that the list is empty.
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
      // The same press reloads whatever else has failed on the screen.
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

// The spinner is as high as the error that may replace it.
const SMALL = { minHeight: 44 };
const LARGE = { minHeight: 160 };
